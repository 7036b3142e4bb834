/*
 * Checks how a date field finds its starting date and merges a picked day or time into it. Fixed
 * local dates stand in for the clock.
 */
import { expect, test } from 'vitest';
import { seedDate, shortDate, withDay, withTime } from './dateValue';

const local = (date: Date) =>
  `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()} ${date.getHours()}:${date.getMinutes()}`;

test.each([
  ['nothing, in the afternoon', undefined, '2025-3-5 15:0'],
  ['text that is no date', 'mañana', '2025-3-5 15:0'],
  ['a day', '2024-03-05', '2024-3-5 12:0'],
  ['a moment', '2024-03-05T18:45', '2024-3-5 18:45'],
])('the dialogs start at a sensible time for %s', (_, value, start) => {
  expect(local(seedDate(value, new Date(2025, 2, 5, 14, 20)))).toBe(start);
});

// Hour 23 + 1 is 24, which the `Date` constructor carries into the next day, month and year.
test('late in the evening the next full hour is tomorrow', () => {
  expect(local(seedDate(null, new Date(2025, 11, 31, 23, 30)))).toBe('2026-1-1 0:0');
});

test('a picked day keeps the time, a picked time keeps the day', () => {
  const value = new Date(2024, 0, 31, 18, 45, 12);
  // Day and month must be set together: 31 January moved to February first would overflow into
  // March.
  expect(local(withDay(value, new Date(2024, 1, 29)))).toBe('2024-2-29 18:45');
  expect(withTime(value, 7, 5)).toEqual(new Date(2024, 0, 31, 7, 5));
  expect(shortDate(value)).toBe('mié 31 ene 2024');
});
