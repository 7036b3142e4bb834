import { expect, test } from 'vitest';
import { readNumber, round, textList } from './read';

test.each([
  ['72,5', 72.5],
  ['72.5', 72.5],
  ['1.234,56', 1234.56],
  ['1,234.56', 1234.56],
  ['1.234.567', 1234567],
  ['1 234,5', 1234.5],
  ['-3', -3],
  [',5', 0.5],
  ['1.250', 1.25],
  ['', null],
  ['abc', null],
  ['12 kg', null],
  ['1e5', null],
  [Number.NaN, null],
  [null, null],
])('%s reads as %s', (typed, number) => {
  expect(readNumber(typed)).toBe(number);
});

test('a lone mark before three digits separates thousands only where thousands are typed', () => {
  expect(['1.000', '1,200', '0,125', '12,5'].map((text) => readNumber(text, { thousands: true }))).toEqual([
    1000, 1200, 0.125, 12.5,
  ]);
});

test('halves round upwards, also where binary fractions fall just short', () => {
  expect([round(1.005, 2), round(2.5), round(-2.5), round(8.45, 1), round(-0.2)]).toEqual([
    1.01, 3, -2, 8.5, 0,
  ]);
});

test('what is left out of a list of texts does not count towards its limit', () => {
  expect(textList([5, ' ', 'a ', null, 'b', 'c'], 2)).toEqual(['a', 'b']);
});
