import { expect, test } from 'vitest';
import { isHardPace, isPreset, paceOf, presetPaces, shownPace, stepPace } from './pace';

test('a pace is half a kilo until another is chosen, and stays within what a body bears', () => {
  expect([paceOf(null), paceOf({ goalRateKgPerWeek: 9 })]).toEqual([0.5, 2.3]);
  expect([stepPace(0.1, -1), stepPace(2.3, 1), stepPace(0.5, 1)]).toEqual([0.1, 2.3, 0.55]);
  expect([1, 1.361].map(isHardPace)).toEqual([false, true]);
});

test('pounds come back as they were chosen', () => {
  const paces = presetPaces('imperial');
  expect(paces.map(({ pace }) => shownPace(pace, 'imperial'))).toEqual([1, 2, 3, 5]);
  expect(shownPace(0.5, 'imperial')).toBe(1.1);
  expect(paces.some(({ pace }) => isPreset(pace, 0.5))).toBe(false);
  expect(shownPace(stepPace(0.5, 1, 'imperial'), 'imperial')).toBe(1.2);
});
