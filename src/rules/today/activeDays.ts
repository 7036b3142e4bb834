import { type DayKey, dayKey } from '#/core/days';
import { listOr } from '#/core/read';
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
