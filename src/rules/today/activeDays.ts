import { type DayKey, dayKey, readDate } from '#/core/days';
import { isRecord, listOr } from '#/core/read';

/** The days on which the app was used, newest first, each once. */
export type ActiveDays = DayKey[];

export const ACTIVE_DAYS_MAX = 3660;

/** The local day of an instant; empty when it is none. */
export const dayKeyLocal = (ms: unknown): DayKey => {
  const date = typeof ms === 'number' ? readDate(ms) : null;
  return date ? dayKey(date) : '';
};

/** Checks the form only, not the calendar: hundreds of days are read whenever the app opens. */
const isDayText = (value: unknown): value is DayKey =>
  typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value);

export const normalizeActiveDays = (list: unknown): ActiveDays =>
  [...new Set(listOr(list).filter(isDayText))].sort().reverse().slice(0, ACTIVE_DAYS_MAX);

/** The days with today among them; `changed` says whether today is new. */
export function noteActiveDay(
  days: unknown,
  now: number = Date.now(),
): { days: ActiveDays; changed: boolean } {
  const known = normalizeActiveDays(days);
  const today = dayKeyLocal(now);
  if (!today || known.includes(today)) return { days: known, changed: false };
  return { days: normalizeActiveDays([today, ...known]), changed: true };
}

/** A record's day by its `ts`, else by when it was made. */
function dayOfRecord(record: unknown): DayKey {
  if (!isRecord(record)) return '';
  const moment = typeof record.ts === 'number' && record.ts > 0 ? record.ts : record.createdAt;
  const date = readDate(moment);
  return date && date.getTime() > 0 ? dayKey(date) : '';
}

/** The days with those on which the records were made: what was done before the app kept this list. */
export function seedActiveDays(days: unknown, records: unknown): { days: ActiveDays; changed: boolean } {
  const known = normalizeActiveDays(days);
  const seeded = normalizeActiveDays([...known, ...new Set(listOr(records).map(dayOfRecord))]);
  return { days: seeded, changed: seeded.some((day, at) => day !== known[at]) };
}
