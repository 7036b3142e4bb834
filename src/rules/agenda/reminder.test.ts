/*
 * Checks when a reminder comes next, which time a list shows for it, and when it counts as done.
 * The fixtures pass through normalizeReminder and share one fixed moment; ticks are laid over
 * copies, so the cases don't affect each other.
 */
import { expect, test } from 'vitest';
import { localText, normalizeReminder } from './record';
import { askedTimeOf, isReminderDone, nextTimeOf, shownTimeOf, toggleReminderOn } from './reminder';

/**
 * Later than a birthday's nine o'clock and earlier than the evening reminder at 20:00; several
 * expected dates rest on that.
 */
const now = new Date('2026-05-12T09:41');
const reminder = (fields: object) => normalizeReminder({ title: 'x', ...fields })!;
const daily = reminder({ repeat: 'daily', dateISO: '2026-05-01T20:00' });
const yearly = reminder({ repeat: 'yearly', dateISO: '2025-05-22T10:00' });
const birthday = reminder({ kind: 'birthday', month: 5, day: 12 });

// A yearly tick counts from 60 days before the date. For 22 May 2026 that is 23 March, so a tick
// on 3 April moves it to 2027, while one on 23 May 2025 does not.
test.each([
  ['every evening', daily, '2026-05-12T20:00'],
  ['every evening, ticked this morning', { ...daily, doneOn: '2026-05-12' }, '2026-05-13T20:00'],
  [
    'every evening from next week on',
    reminder({ repeat: 'daily', dateISO: '2026-05-20T20:00' }),
    '2026-05-20T20:00',
  ],
  ['every year', { ...yearly, doneOn: '2025-05-23' }, '2026-05-22T10:00'],
  ['every year, done some weeks before', { ...yearly, doneOn: '2026-04-03' }, '2027-05-22T10:00'],
  ['a birthday whose nine o’clock has passed', birthday, '2027-05-12T09:00'],
  ['29 February in a common year', reminder({ kind: 'birthday', month: 2, day: 29 }), '2027-02-28T09:00'],
  ['once, in the past', reminder({ dateISO: '2026-05-01T20:00' }), '2026-05-01T20:00'],
])('%s comes next at its time', (_, one, expected) => {
  expect(localText(nextTimeOf(one, now)!)).toBe(expected);
});

test('a birthday is on the list all day, until it is ticked', () => {
  // Unless it was ticked today, a birthday is looked up from midnight, so its nine o'clock still
  // lies ahead at 09:41.
  const shown = (doneOn?: string) => localText(shownTimeOf({ ...birthday, doneOn }, now)!);
  expect([shown(), shown('2025-05-12'), shown('2026-05-12')]).toEqual([
    '2026-05-12T09:00',
    '2026-05-12T09:00',
    '2027-05-12T09:00',
  ]);
});

test('what comes again is done for a day, what comes once for good', () => {
  // The toggle returns only the changed field, which has to be laid over the reminder.
  const ticked = { ...daily, ...toggleReminderOn(daily, '2026-05-12') };
  expect([isReminderDone(ticked, '2026-05-12'), isReminderDone(ticked, '2026-05-13')]).toEqual([true, false]);
  const once = reminder({ dateISO: '2026-05-12T20:00' });
  expect(isReminderDone({ ...once, ...toggleReminderOn(once, '2026-05-12') }, '2026-05-13')).toBe(true);
  // Reminders ticked before that distinction come back.
  expect(isReminderDone(reminder({ repeat: 'daily', dateISO: '2026-05-01T20:00', done: true }))).toBe(false);
});

// The lists hold the answers for 20, 22 and 23 May 2026. Ticked on the 18th, the reminder is no
// longer missed on the 23rd, so that day asks for 2027, which the tick is too early to cover.
// Ticked on the 23rd itself, it counts as done there because the tick bears that very day.
test.each([
  ['missed', undefined, [false, false, false], ['05-22', '05-22', '05-22']],
  ['done days before', '2026-05-18', [true, true, false], ['05-22', '05-22', '2027']],
  ['done the day after', '2026-05-23', [true, true, true], ['05-22', '05-22', '2027']],
])('a yearly reminder that was %s is asked for until the day after', (_, doneOn, done, asked) => {
  const one = { ...yearly, doneOn };
  const days = ['2026-05-20', '2026-05-22', '2026-05-23'];
  expect(days.map((day) => isReminderDone(one, day))).toEqual(done);
  expect(days.map((day) => localText(askedTimeOf(one, day)!))).toEqual(
    asked.map((day) => expect.stringContaining(day)),
  );
});
