import { addDays, type DayKey, dayKey, daysInMonth, readDate } from '#/core/days';
import { wordsOf } from '#/core/text';
import type { Reminder } from './record';

const BIRTHDAY_HOUR = 9;

export const comesAgain = ({ kind, repeat }: Reminder): boolean => kind === 'birthday' || repeat !== 'none';

/** How people note their own birthday: nobody is told to congratulate themselves. */
const OWN = /^(yo|me|mi cumple(anos)?|my (birthday|bday))$/;
export const isOwnBirthday = (name: string): boolean => OWN.test(wordsOf(name).join(' '));

/** So long before its day an insurance can be renewed: a yearly reminder is then done for that year. */
const EARLY_DAYS = 60;

const isYearly = ({ kind, repeat }: Reminder): boolean => kind !== 'birthday' && repeat === 'yearly';

/** Whether a reminder is seen to for the day on which it comes. */
function isDoneFor(reminder: Reminder, comesOn: DayKey): boolean {
  const { done, doneOn = '' } = reminder;
  if (!comesAgain(reminder)) return done;
  return isYearly(reminder) ? doneOn >= addDays(comesOn, -EARLY_DAYS) : doneOn === comesOn;
}

/** Whether a reminder is off the list of a day: one that comes daily only on the day it was ticked. */
export function isReminderDone(reminder: Reminder, day: DayKey = dayKey()): boolean {
  if (comesAgain(reminder) && reminder.doneOn === day) return true;
  const time = isYearly(reminder) ? askedTimeOf(reminder, day) : null;
  return isDoneFor(reminder, time ? dayKey(time) : day);
}

export const toggleReminderOn = (reminder: Reminder, day: DayKey = dayKey()): Partial<Reminder> =>
  comesAgain(reminder)
    ? { doneOn: isReminderDone(reminder, day) ? undefined : day }
    : { done: !reminder.done };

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
  if (!first || repeat === 'none') return first;
  const [hour, minute] = [first.getHours(), first.getMinutes()];
  if (repeat === 'yearly') {
    const nextAfter = (when: Date) =>
      first > when ? first : nextYearly(first.getMonth() + 1, first.getDate(), hour, minute, when);
    const next = nextAfter(now);
    return isDoneFor(reminder, dayKey(next)) ? nextAfter(next) : next;
  }
  if (first > after) return first;
  const today = new Date(after.getFullYear(), after.getMonth(), after.getDate(), hour, minute);
  return today > after
    ? today
    : new Date(after.getFullYear(), after.getMonth(), after.getDate() + 1, hour, minute);
}

/** When a reminder comes on a day or next after it, ticked or not. */
const timeFrom = (reminder: Reminder, day: DayKey): Date | null =>
  nextTimeOf({ ...reminder, doneOn: undefined }, new Date(new Date(`${day}T00:00`).getTime() - 1));

/** The time for which a list of a day asks: a yearly one that was missed stays a day, as one that comes once does. */
export function askedTimeOf(reminder: Reminder, day: DayKey): Date | null {
  const yesterday = addDays(day, -1);
  const isMissed = isYearly(reminder) && isReminderOn(reminder, yesterday) && !isDoneFor(reminder, yesterday);
  return timeFrom(reminder, isMissed ? yesterday : day);
}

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
