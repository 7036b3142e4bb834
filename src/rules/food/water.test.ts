import { expect, test } from 'vitest';
import {
  addGlasses,
  glassesForWeight,
  glassMl,
  goalDays,
  mlForGlasses,
  mlOn,
  sumGlasses,
  waterGoal,
} from './water';

test.each([
  [{}, 8, 250],
  [{ __goal: 0, __glassMl: 30 }, 8, 50],
  [{ __goal: 2.4, __glassMl: 5000 }, 2, 2000],
  [{ __goal: 0.3, __glassMl: 333.4 }, 1, 333],
])('%o is a goal of %d glasses of %d ml', (water, goal, ml) => {
  expect([waterGoal(water), glassMl(water)]).toEqual([goal, ml]);
});

test('what is no day is no glass either', () => {
  const water = { '2026-05-11': 9, '2026-05-12': 3, __goal: 8, __glassMl: 500 };
  expect(sumGlasses(water)).toBe(12);
  expect(goalDays(water)).toEqual(['2026-05-11']);
  expect(mlForGlasses(3.6, water)).toBe(2000);
  expect(addGlasses(water, '2026-05-12', -5)['2026-05-12']).toBe(0);
});

test('a heavier body, or a smaller glass, needs more glasses', () => {
  expect(glassesForWeight(62, {})).toBe(8);
  expect(glassesForWeight(62, { __glassMl: 500 })).toBe(4);
  expect(glassesForWeight(null, {})).toBeNull();
});

test('what was drunk stays the same in a larger glass', () => {
  const cans = { '2026-05-12': 1.32, __glassMl: 500 };
  expect(mlOn(cans, '2026-05-12')).toBe(660);
  expect(mlOn(addGlasses(cans, '2026-05-12'), '2026-05-12')).toBe(1160);
});
