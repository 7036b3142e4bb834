import { expect, test } from 'vitest';
import { convertUnit, formatResult, marksBetween, roundAbove, unitsOf } from './units';

test.each([
  [1, 'm', 'ft', 'length', '3,2808'],
  [10, 'km', 'mi', 'length', '6,2137'],
  [1.5, 'cup', 'ml', 'volume', '354,8824'],
  [100, 'C', 'F', 'temperature', '212'],
  [-40, 'F', 'C', 'temperature', '-40'],
  [0, 'K', 'C', 'temperature', '-273,15'],
  [1234.5678, 'm', 'm', 'length', '1234,57'],
  [0.1234567, 'g', 'g', 'weight', '0,123457'],
  [1, 'kg', 'm', 'length', '—'],
] as const)('%s %s in %s', (value, from, to, category, text) => {
  expect(formatResult(convertUnit(value, from, to, category), category)).toBe(text);
});

test('every unit leads back to itself', () => {
  for (const category of ['length', 'weight', 'volume', 'temperature'] as const)
    for (const unit of unitsOf(category)) {
      const [base] = unitsOf(category);
      expect(convertUnit(convertUnit(7, unit, base!, category)!, base!, unit, category)).toBeCloseTo(7, 9);
    }
});

test('the level stands between a third and nine tenths of the scale, whatever is typed', () => {
  for (const value of [0.0003, 1, 1.5, 9.1, 37, 99, 5280]) {
    const share = value / roundAbove(value);
    expect(share).toBeGreaterThan(0.33);
    expect(share).toBeLessThanOrEqual(0.9);
  }
  expect(marksBetween(0, 4)).toEqual([0, 1, 2, 3, 4]);
  expect(marksBetween(0, 946.35)).toEqual([0, 200, 400, 600, 800]);
});
