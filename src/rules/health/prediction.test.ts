import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readCycle } from './cycle';
import { lutealLengthFor, predictCycle } from './prediction';

const TODAY = '2026-05-12';
const ago = (...days: number[]) =>
  readCycle({ periods: days.map((count) => addDays(TODAY, -count)) }).periods;

test.each([
  ['nothing logged', [], { hasData: false, cycleLength: 28, nextPeriodISO: null }],
  [
    'one period',
    ago(10),
    { dayInCycle: 11, daysToNext: 18, confidence: 'low', rangeDays: 0, ovulationISO: '2026-05-17' },
  ],
  ['a regular cycle', ago(112, 84, 56, 28, 0), { dayInCycle: 1, daysToNext: 28, confidence: 'high' }],
  [
    'cycles of two lengths',
    ago(68, 40, 10),
    { cycleLength: 29, stdev: 1, rangeDays: 1, confidence: 'medium', fertileStartISO: '2026-05-12' },
  ],
  ['a period nobody wrote down', ago(80, 10), { cycleLength: 28, basedOnCount: 0 }],
  ['one of several that nobody wrote down', ago(122, 94, 66, 10), { cycleLength: 28, basedOnCount: 2 }],
  ['cycles that are always long', ago(112, 62, 10), { cycleLength: 51, basedOnCount: 2 }],
  ['the expected day', ago(28), { dayInCycle: 1, daysToNext: 28, isLate: false }],
  ['the day after it', ago(29), { dayInCycle: 2, daysToNext: 27, isLate: true, daysLate: 1 }],
  ['a start still to come', ago(-3), { hasData: true, nextPeriodISO: null }],
])('%s', (_, periods, expected) => {
  expect(predictCycle(periods, {}, TODAY)).toMatchObject(expected);
});

test('the days after ovulation follow the length of the cycle', () => {
  expect([21, 24, 26, 28, 30, 32, 35].map(lutealLengthFor)).toEqual([11, 11, 12, 13, 14, 15, 16]);
});
