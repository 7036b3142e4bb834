import { addDays, type DayKey, dayKey, daysBetween } from '#/core/days';
import { listOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { type ActivityLogEntry, dayOfActivity } from './record';

/** The days on which the app was used, newest first, each once. */
export type ActiveDays = DayKey[];

export const ACTIVE_DAYS_MAX = 3660;

/** Checks the form only, not the calendar: hundreds of days are read whenever the app opens. */
const isDayText = (value: unknown): value is DayKey =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value);

export const normalizeActiveDays = (list: unknown): ActiveDays =>
  [...new Set(listOr(list).filter(isDayText))].sort().reverse().slice(0, ACTIVE_DAYS_MAX);

/** The days with today among them; `changed` says whether today is new. */
export function noteActiveDay(
  known: ActiveDays,
  today: DayKey = dayKey(),
): { days: ActiveDays; changed: boolean } {
  if (known.includes(today)) return { days: known, changed: false };
  return { days: normalizeActiveDays([today, ...known]), changed: true };
}

/** The days with those of the log: what was done before the app kept this list. */
export function seedActiveDays(
  known: ActiveDays,
  log: readonly ActivityLogEntry[],
): { days: ActiveDays; changed: boolean } {
  const seeded = normalizeActiveDays([...known, ...log.map(dayOfActivity)]);
  return { days: seeded, changed: seeded.some((day, at) => day !== known[at]) };
}

/** Fewer days without the app are an ordinary week: who only opens it at weekends still owes Tuesday's bill. */
const PAUSE_DAYS = 14;

type Pause = { from: DayKey; until: DayKey };

/** The days between two visits, where there are enough of them. */
const between = (before: DayKey, after: DayKey): Pause[] =>
  daysBetween(before, after) > PAUSE_DAYS ? [{ from: addDays(before, 1), until: addDays(after, -1) }] : [];

/** Kept: ten years of days are looked through once, not for each bill. */
const pausesOf = rememberFor((days: readonly DayKey[]): readonly Pause[] =>
  days.slice(1).flatMap((before, at) => between(before, days[at]!)),
);

/** All pauses up to today, the newest first. */
const pausesUntil = (days: readonly DayKey[], today: DayKey): readonly Pause[] => {
  const [newest] = days;
  return [...(newest && newest < today ? between(newest, today) : []), ...pausesOf(days)];
};

/**
 * Whether a day lies in a pause: two weeks or more in a row without the app. Nothing was ticked then, and that doesn't
 * mean that nothing was done. Before the first day, and as long as the days haven't been read, there is no pause.
 */
export function pauseOn(activeDays: readonly DayKey[], day: DayKey, today: DayKey = dayKey()): boolean {
  return pausesUntil(activeDays, today).some(({ from, until }) => day >= from && day <= until);
}

/** How many days have passed since a day on which the app may have heard of something: without those of pauses. */
export const daysHeard = (activeDays: readonly DayKey[], since: DayKey, today: DayKey = dayKey()): number =>
  daysBetween(since, today) -
  sum(
    pausesUntil(activeDays, today).map(({ from, until }) =>
      Math.max(0, daysBetween(from > since ? from : addDays(since, 1), until) + 1),
    ),
  );
