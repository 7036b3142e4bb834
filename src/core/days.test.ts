/*
 * Checks the day arithmetic where calendars and clocks are irregular: short months, leap days,
 * clock changes and text that is no day. Expected values are fixed, and some hold only in a time
 * zone like Madrid's.
 */
import { describe, expect, test } from 'vitest';
import {
  addDays,
  addMonths,
  at,
  dayKey,
  dayOf,
  daysBetween,
  lastDays,
  mondayOf,
  nextAt,
  parseDay,
  weekdayKey,
} from './days';

test.each([
  ['the last day of a long month', '2026-01-31', 1, '2026-02-28'],
  ['a leap year', '2028-01-31', 1, '2028-02-29'],
  ['back over the new year', '2026-01-31', -2, '2025-11-30'],
  ['a leap day', '2028-02-29', 12, '2029-02-28'],
])('months are added to the last day where a month is shorter: %s', (_, from, months, to) => {
  expect(addMonths(from, months)).toBe(to);
});

test('a series anchored on the 31st returns to it after February', () => {
  // Without the anchor of 31 the result would be 28 March.
  expect(addMonths('2026-02-28', 1, 31)).toBe('2026-03-31');
});

test('the days between are NaN where one side is no day', () => {
  expect(['2026-02-29', '2026-13-01', 'x'].map((day) => daysBetween(day, '2026-03-01'))).toEqual(
    Array(3).fill(Number.NaN),
  );
  // 2028 has a 29 February, and spaces around a day are ignored.
  expect(daysBetween('2028-02-29', ' 2028-03-01 ')).toBe(1);
});

describe('where the clocks change (Madrid: 29 March and 25 October 2026)', () => {
  test.each([
    ['2026-03-28', 2, '2026-03-30'],
    ['2026-10-24', 2, '2026-10-26'],
  ])('%s and %i days are %s, and that many days lie between', (from, days, to) => {
    expect(addDays(from, days)).toBe(to);
    expect(daysBetween(from, to)).toBe(days);
    expect(daysBetween(to, from)).toBe(-days);
  });

  test('the same clock time tomorrow is not 24 hours away', () => {
    // At 9:00 the time 8:00 has passed, so it is tomorrow's. The night loses an hour: adding 24
    // hours to today's 8:00 would give 9:00.
    const next = nextAt(8, 0, new Date(2026, 2, 28, 9));
    expect([dayKey(next), next.getHours()]).toEqual(['2026-03-29', 8]);
  });
});

test('an instant belongs to its local day, a bare day to itself', () => {
  // Two hours ahead of UTC in summer, this instant is already 1:30 on 1 July.
  expect(dayOf('2026-06-30T23:30:00.000Z')).toBe('2026-07-01');
  expect(dayOf('2026-06-30')).toBe('2026-06-30');
  expect(dayOf(new Date(2026, 5, 30, 0, 5).getTime())).toBe('2026-06-30');
  // Read as milliseconds this is still a valid `Date`, but far beyond the year 9999, so it gets no
  // day.
  const inMicroseconds = Date.parse('2026-06-30') * 1000;
  expect(['mañana', inMicroseconds, '+055864-01-01T00:00:00.000Z'].map(dayOf)).toEqual([null, null, null]);
});

test('text that is no calendar day is not read as one', () => {
  for (const text of ['2026-02-30', '2026-13-01', '2026-1-1', '', null, 20260101])
    expect(parseDay(text)).toBeNull();
});

test('weeks begin on Monday', () => {
  // 20 December 2026 is a Sunday, the last day of its week, so Monday lies six days back.
  expect(mondayOf('2026-12-20')).toBe('2026-12-14');
  expect(weekdayKey('2026-12-20')).toBe('dom');
  expect(lastDays('2026-03-01', 3)).toEqual(['2026-02-27', '2026-02-28', '2026-03-01']);
  // `setHours` would roll 25:00 over into the next day, so the clock text is refused before that.
  expect(at('2026-03-01', '25:00')).toBeNull();
});
