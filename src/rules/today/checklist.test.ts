/*
 * Checks how stored data and a fixed moment become the checklist of a day: water, doses and agenda
 * items with their totals. Most cases pass a small state and `now` to `getTodayItems`;
 * `dueItemsForDate` is asked about another day. The last case also changes clock and language
 * settings, which are not passed as arguments.
 */
import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { setClockPref } from '#/i18n/time';
import type { AgendaEvent } from '#/rules/agenda/record';
import { dueItemsForDate, getTodayItems } from './checklist';
import { stored } from './state.fixture';

/** A Tuesday. */
const now = new Date(2026, 2, 10, 21);
/**
 * Must stay the local day of `now`, where month 2 is March, as months count from 0.
 */
const today = '2026-03-10';

test('nothing kept yet leaves the water to drink', () => {
  const { water, totals, ...rest } = getTodayItems(null, now);
  expect(water).toMatchObject({ count: 0, goal: 8, done: false });
  expect(totals).toEqual({ done: 0, total: 1, pct: 0 });
  expect(Object.values(rest).flat()).toEqual(['']);
});

// The last day still counts: 0 days left, one dose. The -1 only appears in the test name, since no
// dose is left to compare.
test.each([
  ['2026-03-10', 0, 1],
  ['2026-03-09', -1, 0],
  ['2026-03-12', 2, 1],
])('a course until %s has %i days left and %i dose', (last, left, doses) => {
  const durationDays = 10;
  // Both ends count, so ten days until 10 March begin on 1 March, nine days earlier.
  const startDate = dayBefore(last, durationDays - 1);
  const meds = [{ id: 'm', durationDays, startDate, times: [{ hour: 8, minute: 0 }] }];
  const items = getTodayItems(stored({ meds }), now).meds;
  expect(items).toHaveLength(doses);
  if (doses) expect(items[0]!.daysRemaining).toBe(left);
});

/**
 * Parsing and printing both use UTC, so no clock change can shift the day.
 */
const dayBefore = (day: string, days: number) =>
  new Date(Date.parse(day) - days * 86_400_000).toISOString().slice(0, 10);

// The length of the id gives the hour, "done" 04:00 and "ticked" 06:00, so ids need fewer than ten
// letters.
test('what is done counts as done and what was put off is left out', () => {
  const at = (id: string, more: object) =>
    ({ id, title: id, date: `${today}T0${id.length}:00`, ...more }) as AgendaEvent;
  const weekly = { recur: { freq: 'weekly', interval: 1 }, date: '2026-03-03T07:30' };
  const agenda = [
    at('done', { done: true }),
    at('later', { deferred: true }),
    at('bill', { paymentId: 'rent' }),
    at('ticked', { completedToday: today }),
    at('weekly', weekly),
    at('old', { ...weekly, done: true, completedAt: '2026-03-04T10:00:00Z' }),
    at('utc', { date: '2026-03-09T23:30:00.000Z' }),
    at('odd', { date: `${today}Txx:yy` }),
  ];
  // Sorted by time, with the unreadable one last. "utc" belongs to 10 March only on a clock ahead
  // of UTC: at UTC+1 it is 00:30.
  expect(getTodayItems({ agenda }, now).agenda.map(({ id, done }) => [id, done])).toEqual([
    ['utc', false],
    ['done', true],
    ['ticked', true],
    ['weekly', false],
    ['odd', false],
  ]);
  // Two weeks after its first date the weekly event is due again, at its own 07:30.
  const next = dueItemsForDate({ agenda }, '2026-03-17').agenda;
  expect(next.map(({ time }) => time)).toEqual(['2026-03-17T07:30']);
  expect(dueItemsForDate({ agenda }, 'never')).toEqual({ habits: [], meds: [], agenda: [] });
});

test('a dose is shown on the clock of the user and kept on the one of the record', () => {
  setClockPref('12h');
  changeLang('en');
  const meds = [{ id: 'm', times: [{ hour: 20, minute: 0 }] }];
  expect(getTodayItems(stored({ meds }), now).meds[0]).toMatchObject({
    timeStr: '8:00\u00a0PM',
    id: `m:${today}:20:00`,
  });
  setClockPref('24h');
});
