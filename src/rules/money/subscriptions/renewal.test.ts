/*
 * Pins down the next charge day against a fixed today, 12 May 2026, so that the results don't move
 * with the clock.
 */
import { expect, test } from 'vitest';
import { nextRenewal } from './renewal';

const TODAY = '2026-05-12';

// A charge due today gives way to the next one: 7 days have passed since 5 May, 7 % 7 is 0, and a
// full week leads to the 19th.
test.each([
  ['monthly', '2016-01-31', '2026-05-31'],
  ['monthly', '2026-04-12', '2026-06-12'],
  ['semanal', '2026-05-05', '2026-05-19'],
  ['quarterly', '2025-11-30', '2026-05-30'],
  ['yearly', '2024-02-29', '2027-02-28'],
  ['yearly', '2026-08-01', '2026-08-01'],
  ['now and then', '2026-05-01', null],
  ['monthly', null, null],
])('%s, known from %s: next on %s', (cadence, anchorISO, next) => {
  expect(nextRenewal({ cadence, anchorISO }, TODAY)).toBe(next);
});

test.each([
  ['2026-04-20', '2026-06-01', '2026-06-20'],
  ['2026-04-20', '2026-05-20', '2026-05-20'],
  [null, '2026-05-30', '2026-05-30'],
  [null, '2026-05-01', '2026-06-01'],
])('known from %s, with a trial until %s: first charged on %s', (anchorISO, trialEndsISO, next) => {
  expect(nextRenewal({ cadence: 'monthly', anchorISO, trialEndsISO }, TODAY)).toBe(next);
});
