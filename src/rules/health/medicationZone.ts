import { addDays, at, DAY, dayKey, HOUR, MINUTE } from '#/core/days';
import { remember } from '#/core/remember';
import { BLOOD_THINNERS, INSULINS, isAnyOf, MINIPILLS } from '#/data/health/medicines';
import { dosesOn } from '#/rules/today/doses';
import { isSupplement } from './medication';
import { MUCH_LONGER, plannedGaps } from './medicationEdit';
import { daysApart } from './medicationTimes';
import type { Medication } from './record';

// Who flies from Madrid to Mexico has a day of 32 hours. The dose of 20:00, ticked on the plane, was taken at noon by the
// clock there: the next one would only come in 20 hours.

/** The last dose of each medicine before the phone's clock moved: its day and hour, and the instant. */
export type TakenBefore = Record<string, { dose: string; at: number }>;

/** Only who takes something every day misses it within a flight. */
const isWatched = (medication: Medication) =>
  !isSupplement(medication) && medication.times.length > 0 && daysApart(medication.everyHours) === 1;

const around = (medication: Medication, now: Date, from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, days) => addDays(dayKey(now), from + days)).flatMap((day) =>
    dosesOn([medication], day).map(({ time, done }) => ({
      dose: `${day}T${time}`,
      at: at(day, time)!.getTime(),
      done,
    })),
  );

/** What was taken by the old clock, just after it moved by so many minutes. */
export function takenBefore(
  medications: readonly Medication[],
  movedBy: number,
  now: Date,
  known: TakenBefore = {},
): TakenBefore {
  const taken: TakenBefore = {};
  for (const medication of medications.filter(isWatched)) {
    const last = around(medication, now, -2, 1).findLast(({ done }) => done);
    if (!last) continue;
    const before = known[medication.id];
    // Nothing was taken between two flights: the clock of the first one still counts.
    taken[medication.id] =
      before?.dose === last.dose
        ? before
        : { dose: last.dose, at: Math.min(last.at + movedBy * MINUTE, now.getTime()) };
  }
  return taken;
}

const isByTheHour = [INSULINS, BLOOD_THINNERS, MINIPILLS].map(isAnyOf);
/** With these, a few hours more or less than usual do harm already. */
const SHARES = { strict: [0.8, 1.15], usual: [0.5, MUCH_LONGER] } as const;

export type ZoneGap = { name: string; hours: number };

/** The medicines whose next dose comes much later, or much sooner, after the last than it should, as the clock has moved. */
export const zoneGaps = remember(
  (medications: readonly Medication[], taken: TakenBefore, minute: number): ZoneGap[] => {
    const now = minute * MINUTE;
    return medications.filter(isWatched).flatMap((medication) => {
      const last = taken[medication.id];
      if (!last || now - last.at > 2 * DAY) return [];
      const next = around(medication, new Date(now), -2, 2).find(({ dose }) => dose > last.dose);
      if (!next || next.done) return [];
      const gap = Math.max(next.at, now) - last.at;
      const usual = plannedGaps(medication).map((minutes) => minutes * MINUTE);
      const [least, most] = SHARES[isByTheHour.some((is) => is(medication.name)) ? 'strict' : 'usual'];
      const isLong = next.at > now && gap > most * Math.max(...usual);
      return isLong || gap < least * Math.min(...usual)
        ? [{ name: medication.name, hours: Math.round(gap / HOUR) }]
        : [];
    });
  },
);
