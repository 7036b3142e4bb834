/*
 * Checks the conversion between a time and the rows of the wheels, and where a released wheel
 * stops.
 */
import { expect, test } from 'vitest';
import { hmToWheel, settledRow, timeOr8, wheelToHm } from './timeWheel';

const TWELVE = Array.from({ length: 12 }, (_, at) => at + 1);

// Midnight is row (0 + 11) % 12 = 11, labelled 12, in the first half of the day.
test.each([
  ['half past midnight', { hour: 0, minute: 30 }, 12, 0],
  ['the first hour', { hour: 1, minute: 0 }, 1, 0],
  ['noon', { hour: 12, minute: 5 }, 12, 1],
  ['the last minute', { hour: 23, minute: 59 }, 11, 1],
])('%s on the 12-hour clock', (_, time, label, half) => {
  const wheel = hmToWheel(time, false);
  expect([TWELVE[wheel.hourIdx], wheel.ampmIdx]).toEqual([label, half]);
});

test('setting and reading the wheels gives the same time for every hour', () => {
  for (const is24h of [true, false]) {
    for (let hour = 0; hour < 24; hour += 1) {
      // Each hour gets a different minute, so a mix-up between hours can't pass.
      const time = { hour, minute: 59 - hour };
      expect(wheelToHm(hmToWheel(time, is24h), is24h)).toEqual(time);
    }
  }
});

// Rows are 44 high: 65 / 44 rounds to 1 and 67 / 44 to 2.
test.each([
  [-80, 0],
  [65, 1],
  [67, 2],
  [5000, 23],
])('a wheel released at %d stops on row %d', (offset, row) => {
  expect(settledRow(offset, 24)).toBe(row);
});

test('a time without an hour becomes eight o’clock', () => {
  expect(timeOr8({ hour: Number.NaN, minute: 5 })).toEqual({ hour: 8, minute: 0 });
});
