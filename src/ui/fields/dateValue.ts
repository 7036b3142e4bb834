import { readDate } from '#/core/days';
import { pick } from '#/i18n/pick';
import { weekdays } from '#/i18n/t';
import { shortDay } from '#/i18n/time';

/** The values a date field accepts: a date, a day, a text with date and time, or nothing. */
export type DateValue = Date | string | null | undefined;

/** The next full hour, as a suggestion for a new event. */
const nextFullHour = (now: Date = new Date()): Date =>
  new Date(now.getFullYear(), now.getMonth(), now.getDate(), now.getHours() + 1);

/** The date that the dialogs start with. */
export const seedDate = (value: DateValue, now?: Date): Date => readDate(value) ?? nextFullHour(now);

/** The picked day with the time of `value`. */
export function withDay(value: Date, picked: Date): Date {
  const date = new Date(value);
  date.setFullYear(picked.getFullYear(), picked.getMonth(), picked.getDate());
  return date;
}

/** The picked time on the day of `value`. */
export function withTime(value: Date, hour: number, minute: number): Date {
  const date = new Date(value);
  date.setHours(hour, minute, 0, 0);
  return date;
}

/** "mar 14 oct 2025", "Tue, Oct 14, 2025" */
export const shortDate = (date: Date): string =>
  [weekdays('short')[date.getDay()], shortDay(date, { year: true })].join(pick(' ', ', '));
