import { readDate } from '#/core/days';
import { months, weekdays } from '#/i18n/t';

/** What a date field may be given: a date, a day key, a date-time text, or nothing yet. */
export type DateValue = Date | string | null | undefined;

/** The next full hour: nobody plans anything for the minute that is passing. */
const nextFullHour = (now: Date = new Date()): Date =>
  new Date(now.getFullYear(), now.getMonth(), now.getDate(), now.getHours() + 1);

/** Where the dialogs start. */
export const seedDate = (value: DateValue, now?: Date): Date => readDate(value) ?? nextFullHour(now);

/** The picked day at the time of day that the value had. */
export function withDay(value: Date, picked: Date): Date {
  const date = new Date(value);
  date.setFullYear(picked.getFullYear(), picked.getMonth(), picked.getDate());
  return date;
}

/** The picked time on the day that the value had. */
export function withTime(value: Date, hour: number, minute: number): Date {
  const date = new Date(value);
  date.setHours(hour, minute, 0, 0);
  return date;
}

/** "mar 14 oct 2025" */
export const shortDate = (date: Date): string =>
  [
    weekdays('short')[date.getDay()],
    date.getDate(),
    months('short')[date.getMonth()],
    date.getFullYear(),
  ].join(' ');
