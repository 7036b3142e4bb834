import { type DayKey, dayNumber, dayOfNumber } from '#/core/days';
import { round } from '#/core/read';
import { dosePauseOn } from '#/rules/today/activeDays';
import { timesOn, wasBeforeAdded } from './medication';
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

export type DoseCount = { taken: number; due: number; isUnknown?: true };

function countOn(meds: readonly Medication[], day: number): DoseCount {
  const key = dayOfNumber(day);
  const count = { taken: 0, due: 0 };
  for (const medication of meds)
    for (const time of timesOn(medication, key)) {
      const taken = isTaken(medication, key, time);
      if (!taken && wasBeforeAdded(medication, key, time)) continue;
      count.due += 1;
      if (taken) count.taken += 1;
    }
  return count;
}

/**
 * The doses of the last days, today's at the end. While the app was closed for days nobody ticked any, taken or not: of
 * such days only what was ticked later counts.
 */
export function dosesByDay(
  meds: readonly Medication[],
  days: number,
  activeDays: readonly DayKey[],
  today: DayKey,
): DoseCount[] {
  const last = dayNumber(today);
  return Array.from({ length: days }, (_, at) => {
    const day = last - days + 1 + at;
    const { taken, due } = countOn(meds, day);
    return due > taken && dosePauseOn(activeDays, dayOfNumber(day), today)
      ? { taken, due: taken, isUnknown: true }
      : { taken, due };
  });
}

/** How well the doses were taken, and for how many days none was missed. Today breaks no streak before it is over. */
export function adherence(
  meds: readonly Medication[],
  day: DayKey,
  days = 30,
  activeDays: readonly DayKey[] = [],
): MedAdherence {
  const today = dayNumber(day);
  const now = countOn(meds, today);
  const sum = { ...now };
  let streakDays = now.due > 0 && now.taken >= now.due ? 1 : 0;
  let isUnbroken = meds.length > 0;
  for (let back = 1; back < FARTHEST && (isUnbroken || back < days); back += 1) {
    const { taken, due } = countOn(meds, today - back);
    if (back < days) {
      sum.taken += taken;
      sum.due += dosePauseOn(activeDays, dayOfNumber(today - back), day) ? taken : due;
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
