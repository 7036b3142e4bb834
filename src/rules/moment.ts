import { type DayKey, dayOf, readDate, twoDigits } from '#/core/days';

const INSTANT = /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|1\d|2[0-8])T([01]\d|2[0-3]):[0-5]\d:[0-5]\d\.\d{3}Z$/;

/**
 * Whether a text is an instant as the app itself writes it. A pattern tells quickly, for thousands of records at a
 * time. It leaves the 29th to the 31st to `readDate`, which knows how long each month is.
 */
export const isPlainInstant = (value: unknown): value is string =>
  typeof value === 'string' && INSTANT.test(value);

const DAY = /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|1\d|2[0-8])$/;

/** The local day of a stored moment; quick for a bare day, of which there are years at a time. */
export const storedDay = (value: unknown): DayKey | null =>
  typeof value === 'string' && DAY.test(value) ? value : dayOf(value);

/** A stored moment as text: as it was written, or the instant that a number of milliseconds means. */
export function momentText(value: unknown): string | null {
  if (isPlainInstant(value)) return value;
  const date = readDate(value);
  return date && (typeof value === 'string' ? value.trim() : date.toISOString());
}

/** A moment with its offset, "2026-05-12T21:40:00-04:00": it begins with the user's own day and is still exact. */
export function localMoment(date: Date): string {
  const ahead = -date.getTimezoneOffset();
  const shifted = new Date(date.getTime() + ahead * 60_000).toISOString().slice(0, 19);
  const [hours, minutes] = [Math.floor(Math.abs(ahead) / 60), Math.abs(ahead) % 60];
  return `${shifted}${ahead < 0 ? '-' : '+'}${twoDigits(hours)}:${twoDigits(minutes)}`;
}
