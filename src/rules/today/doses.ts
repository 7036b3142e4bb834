import { type DayKey, readClock } from '#/core/days';
import { medDaysRemainingOn, timesOn, wasBeforeAdded } from '#/rules/health/medication';
import { isTaken, takenKey } from '#/rules/health/medicationTaken';
import { daysApart } from '#/rules/health/medicationTimes';
import type { Medication } from '#/rules/health/record';

/** One dose of a medication on a day, as it is stored. */
export type Dose = {
  /** "<medication>:<day>:<HH:MM>", also the key under which the medication remembers that it was taken. */
  id: string;
  /** Its own day, which just after midnight may be yesterday. */
  day: DayKey;
  medId: string;
  name: string;
  /** "HH:MM" on the 24-hour clock. */
  time: string;
  /** Minutes after midnight; below nought for a dose of last night. */
  sortKey: number;
  done: boolean;
  /** It was due before the medicine was added, or before this hour was chosen. */
  wasBeforeAdded: boolean;
  /** The days until the next day with doses: 1 for what is taken daily. */
  apart: number;
  /** Of the course, 0 on its last day; null while it has no end. */
  daysRemaining: number | null;
  medication: Medication;
};

/** The doses of a day by their time; of the same time in the order of the medications. */
export const dosesOn = (medications: readonly Medication[], day: DayKey): Dose[] =>
  medications
    .flatMap((medication) =>
      timesOn(medication, day).map((time): Dose => {
        const sortKey = readClock(time) ?? 0;
        const id = takenKey(medication.id, day, time);
        return {
          id,
          day,
          medId: medication.id,
          name: medication.name,
          time,
          sortKey,
          done: isTaken(medication, day, time),
          wasBeforeAdded: wasBeforeAdded(medication, day, time),
          apart: daysApart(medication.everyHours),
          daysRemaining: medDaysRemainingOn(medication, day),
          medication,
        };
      }),
    )
    .sort((a, b) => a.sortKey - b.sortKey);
