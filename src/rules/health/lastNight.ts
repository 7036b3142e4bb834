import { addDays, type DayKey, dayKey, isStillNight, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { groupedBy } from '#/core/remember';
import { measured } from './day';
import type { HealthDays, HealthReading, SleepNight } from './record';

/** What is known of the body, as the scores take it. */
export type BodyRecords = {
  healthDaily?: HealthDays | null;
  /** Taken today: see `readingOf`. */
  healthLive?: HealthReading | null;
  sleep?: readonly SleepNight[] | null;
};

const nightsByDay = groupedBy(({ dateISO }: SleepNight) => dateISO);

/** The night that ended on this day, as its user wrote it down. */
export const nightOn = (sleep: readonly SleepNight[], day: DayKey): SleepNight | undefined =>
  nightsByDay(sleep).get(day)?.at(-1);

/** The live reading if it was taken on this day: until the next one comes, the state still holds yesterday's. */
export const readingOf = (healthLive: HealthReading | null | undefined, day: DayKey): HealthReading | null =>
  healthLive?.at && dayKey(healthLive.at) === day ? healthLive : null;

/**
 * The hours of the night that ended on this day, as every page tells them: what its user wrote down, else what the watch
 * says, to a tenth. Null where nobody knows.
 */
export function hoursAsleep({ healthDaily, healthLive, sleep }: BodyRecords, day: DayKey): number | null {
  const written = measured(sleep && nightOn(sleep, day)?.hours);
  const watched = measured(readingOf(healthLive, day)?.sleepMin) || measured(healthDaily?.[day]?.sleepMin);
  return written || watched ? round(written || watched / 60, 1) : null;
}

/**
 * The day on which last night ended. After midnight that is still the day before: the next night is only beginning, unless
 * something of it is known already.
 */
export function dayOfLastNight(records: BodyRecords, now: Date): DayKey {
  const today = dayKey(now);
  return isStillNight(now) && hoursAsleep(records, today) === null ? addDays(today, -1) : today;
}

/**
 * The minutes of that night as the scores take them: measured, or else written down. An older night says nothing of it.
 */
export function minutesAsleep({ healthDaily, healthLive, sleep }: BodyRecords, day: DayKey): number {
  const written = sleep && nightOn(sleep, day);
  return (
    measured(healthLive?.sleepMin) ||
    measured(healthDaily?.[day]?.sleepMin) ||
    round(measured(written?.hours) * 60)
  );
}

const LATELY = 14;

/** Whether last night is known, or at least one of the two weeks before it. */
export const knownNights = (records: BodyRecords, today: DayKey): 'last' | 'some' | 'none' => {
  const isKnown = (day: DayKey) => hoursAsleep(records, day) !== null;
  return isKnown(today) ? 'last' : lastDays(today, LATELY).some(isKnown) ? 'some' : 'none';
};
