import { type DayKey, dayKey, daysInMonth, readDate } from '#/core/days';
import type { Reminder } from './record';

const BIRTHDAY_HOUR = 9;

export const comesAgain = ({ kind, repeat }: Reminder): boolean => kind === 'birthday' || repeat !== 'none';

/** Whether a reminder is off the list of a day: one that comes again only on the day it was ticked. */
export const isReminderDone = (reminder: Reminder, day: DayKey = dayKey()): boolean =>
  comesAgain(reminder) ? reminder.doneOn === day : reminder.done;

export const toggleReminderOn = (reminder: Reminder, day: DayKey = dayKey()): Partial<Reminder> =>
  comesAgain(reminder) ? { doneOn: reminder.doneOn === day ? undefined : day } : { done: !reminder.done };

/** A day of the year as it comes after a moment; a 29 February is the 28th in most years. */
function nextYearly(month: number, day: number, hour: number, minute: number, after: Date): Date {
  const inYear = (year: number) =>
    new Date(year, month - 1, Math.min(day, daysInMonth(year, month)), hour, minute);
  const thisYear = inYear(after.getFullYear());
  return thisYear > after ? thisYear : inYear(after.getFullYear() + 1);
}

const endOf = (day: DayKey): Date => new Date(`${day}T23:59:59`);

/** When a reminder comes next; for one that comes once its only time, also when it has passed. */
export function nextTimeOf(reminder: Reminder, now: Date = new Date()): Date | null {
  const { kind, repeat, dateISO, month, day, doneOn } = reminder;
  // What was ticked early does not come again on the same day.
  const after = doneOn === dayKey(now) ? endOf(doneOn) : now;
  if (kind === 'birthday') return month && day ? nextYearly(month, day, BIRTHDAY_HOUR, 0, after) : null;
  const first = readDate(dateISO);
  if (!first || repeat === 'none' || first > after) return first;
  const [hour, minute] = [first.getHours(), first.getMinutes()];
  if (repeat === 'yearly') return nextYearly(first.getMonth() + 1, first.getDate(), hour, minute, after);
  const today = new Date(after.getFullYear(), after.getMonth(), after.getDate(), hour, minute);
  return today > after
    ? today
    : new Date(after.getFullYear(), after.getMonth(), after.getDate() + 1, hour, minute);
}

/** When a reminder comes on a day or next after it, ticked or not. */
export const timeFrom = (reminder: Reminder, day: DayKey): Date | null =>
  nextTimeOf({ ...reminder, doneOn: undefined }, new Date(new Date(`${day}T00:00`).getTime() - 1));

/** Whether a reminder belongs to a day, ticked or not. */
export function isReminderOn(reminder: Reminder, day: DayKey): boolean {
  const time = timeFrom(reminder, day);
  return time !== null && dayKey(time) === day;
}

/** The same for a list of what is ahead: a birthday is today's until midnight, though its notice came at nine. */
export function shownTimeOf(reminder: Reminder, now: Date = new Date()): Date | null {
  const lastsAllDay = reminder.kind === 'birthday' && reminder.doneOn !== dayKey(now);
  return nextTimeOf(reminder, lastsAllDay ? new Date(now.getFullYear(), now.getMonth(), now.getDate()) : now);
}
