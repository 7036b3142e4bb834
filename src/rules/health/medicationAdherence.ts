import { type DayKey, dayNumber, dayOfNumber } from '#/core/days';
import { round } from '#/core/read';
import { wasBeforeAdded } from '#/rules/today/doses';
import { timesOn } from './medication';
import { isTaken } from './medicationTaken';
import type { Medication } from './record';

export type MedAdherence = {
  /** Percent of the doses that were taken. */
  pct: number;
  /** Days in a row without a missed dose. */
  streakDays: number;
  takenToday: number;
  totalToday: number;
};

/** Days are counted back this far at most: three years. Hardly any streak is longer. */
const FARTHEST = 1098;

type Course = { medication: Medication; from: number; to: number };

function courseOf(medication: Medication): Course {
  const start = medication.startDate ? dayNumber(medication.startDate) : Number.NaN;
  if (Number.isNaN(start)) return { medication, from: -Infinity, to: Infinity };
  const { durationDays } = medication;
  return { medication, from: start, to: durationDays ? start + durationDays - 1 : Infinity };
}

export type DoseCount = { taken: number; due: number };

function countOn(courses: readonly Course[], day: number): DoseCount {
  const key = dayOfNumber(day);
  const count = { taken: 0, due: 0 };
  for (const { medication, from, to } of courses) {
    if (day < from || day > to) continue;
    for (const time of timesOn(medication, key)) {
      const taken = isTaken(medication, key, time);
      if (!taken && day === from && wasBeforeAdded({ day: key, time, medication })) continue;
      count.due += 1;
      if (taken) count.taken += 1;
    }
  }
  return count;
}

/** The doses of the last days, today's at the end. */
export function dosesByDay(meds: readonly Medication[], days: number, today: DayKey): DoseCount[] {
  const courses = meds.map(courseOf);
  const last = dayNumber(today);
  return Array.from({ length: days }, (_, at) => countOn(courses, last - days + 1 + at));
}

/** How well the doses were taken, and for how many days none was missed. Today breaks no streak before it is over. */
export function adherence(meds: readonly Medication[], day: DayKey, days = 30): MedAdherence {
  const courses = meds.map(courseOf);
  const today = dayNumber(day);
  const now = countOn(courses, today);
  const sum = { ...now };
  let streakDays = now.due > 0 && now.taken >= now.due ? 1 : 0;
  let isUnbroken = courses.length > 0;
  for (let back = 1; back < FARTHEST && (isUnbroken || back < days); back += 1) {
    const { taken, due } = countOn(courses, today - back);
    if (back < days) {
      sum.taken += taken;
      sum.due += due;
    }
    if (isUnbroken && due > 0) {
      if (taken >= due) streakDays += 1;
      else isUnbroken = false;
    }
  }
  return {
    pct: sum.due ? round((100 * sum.taken) / sum.due) : 0,
    streakDays,
    takenToday: now.taken,
    totalToday: now.due,
  };
}
