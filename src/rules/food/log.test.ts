import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { normalizeFoodItem } from './entry';
import { foodDay, foodDays } from './history';
import {
  addEntries,
  frequentItems,
  prevDayKey,
  ringsFor,
  sumLog,
  totalsForDay,
  updateEntry,
  yesterdayEntries,
} from './log';

test.each([
  [
    'energy that follows from the macros',
    { title: 'Arroz', calories: 0, macros: { protein_g: 5, carbs_g: 45, fat_g: 1 } },
    { name: 'Arroz', proteinG: 5, carbG: 45, fatG: 1, kcal: 209 },
  ],
  ['its own 0 above another source', { proteinG: 0, macros: { protein_g: 12 } }, { proteinG: 0 }],
  ['nothing below 0', { fatG: -3, kcal: '120,5' }, { fatG: 0, kcal: 120.5, name: 'Alimento' }],
])('an entry has %s', (_, item, entry) => expect(normalizeFoodItem(item)).toMatchObject(entry));

test('food is filed behind what the day has, under names of its own', () => {
  const log = { '2025-03-07': [{ id: 'a' }, { id: 'b' }, { id: 'c' }] };
  const filing = { dateLike: '2025-03-07', now: '2025-03-07T12:34:56.789Z' };
  const { next, added } = addEntries(log, [{ name: 'Pan' }, { name: 'Té' }], filing);
  expect(added.map(({ id }) => id)).toEqual(['fl_2025-03-07_3_23456789', 'fl_2025-03-07_4_23456789']);
  expect(next['2025-03-07']).toHaveLength(5);
  expect(log['2025-03-07']).toHaveLength(3);
  expect(Object.keys(addEntries([], [{}], { dateLike: '2025-02-30' }).next)).toEqual([dayKey()]);
});

test.each([
  ['2025-03-01', '2025-02-28'],
  ['2024-03-01', '2024-02-29'],
  ['yesterday', addDays(dayKey(), -1)],
])('the day before %s is %s', (day, before) => expect(prevDayKey(day)).toBe(before));

test('a change keeps what it does not name', () => {
  const entry = { ...normalizeFoodItem({ name: 'Sopa', kcal: 250, qtyN: 2, unitId: 'cup' }), id: 'x' };
  const log = { '2026-01-01': [entry], '2026-01-02': [] };
  expect(updateEntry(log, 'x', { kcal: 300 })['2026-01-01']).toEqual([{ ...entry, kcal: 300 }]);
  expect(updateEntry(log, 'x', { proteinG: 40 })['2026-01-01']?.[0]).toMatchObject({
    kcal: 250,
    proteinG: 40,
  });
  expect(updateEntry(log, 'y', { kcal: 300 })).toBe(log);
});

test('sums are rounded once, and fibre never makes carbohydrate negative', () => {
  expect(sumLog([{ proteinG: 10.04 }, { proteinG: 10.04 }, null])).toMatchObject({
    proteinG: 20.1,
    count: 3,
  });
  expect(sumLog([{ carbG: 12, fiberG: 15, kcal: 99.46 }])).toMatchObject({ netCarbG: 0, kcal: 100 });
  const { kcal, fat } = ringsFor({ kcal: 2500, fatG: 9 }, { kcal: 2000, fatG: 0 })!;
  expect(kcal).toEqual({ consumed: 2500, target: 2000, remaining: -500, frac: 1, over: true });
  expect(fat).toMatchObject({ frac: 0, over: false });
  expect(ringsFor({}, null)).toBeNull();
});

test('what is eaten most comes first, as it usually is and as it was last written', () => {
  const coffee = (name: string, kcal: number) => ({ name, kcal, qty: '1 taza' });
  const log = {
    '2026-01-01': [coffee('Café con leche', 40), { name: 'Pan', kcal: 90 }],
    '2026-01-02': [coffee('Café con leche', 60), { name: 'Té', kcal: 1 }],
    '2026-01-03': [coffee('Café con leche', 80)],
    '2026-01-04': [coffee('Cafe  con LECHE', 100)],
    '2026-01-05': [{ name: 'Té' }, { name: 'Té' }, { name: ' ' }],
  };
  const foods = frequentItems(log, { limit: -1, excludeDayKey: '2026-01-05' });
  expect(foods.map(({ key, count, kcal }) => [key, count, kcal])).toEqual([
    ['cafe con leche', 4, 70],
    ['te', 1, 1],
    ['pan', 1, 90],
  ]);
  expect(foods[0]).toMatchObject({ name: 'Cafe  con LECHE', qty: '1 taza', source: 'frequent' });
});

test('yesterday can be eaten again', () => {
  const { next } = addEntries({}, [{ name: 'Pan', kcal: 90, raw: 'un pan' }], { dateLike: '2026-01-01' });
  const [bread] = yesterdayEntries(next, '2026-01-02');
  expect(bread).toMatchObject({ name: 'Pan', kcal: 90, source: 'copy' });
  expect(Object.keys(bread!)).not.toContain('createdAt');
  expect(yesterdayEntries(next, '2026-01-01')).toEqual([]);
  // Nobody said which meal the bread was, but when; and a snack is a snack.
  const day = {
    '2026-01-01': [
      { name: 'Pan', createdAt: '2026-01-01T14:00' },
      { name: 'Té', slot: 'snack2' },
    ],
  };
  const names = (slot: 'lunch' | 'snack') =>
    yesterdayEntries(day, '2026-01-02', slot).map(({ name }) => name);
  expect([names('lunch'), names('snack')]).toEqual([['Pan'], ['Té']]);
  expect(totalsForDay(next, '2026-01-01').kcal).toBe(90);
});

test('the history knows the dishes of the plan, and one that was logged too only once', () => {
  const dish = { slot: 'lunch', name: 'Lentejas', kcal: 400, proteinG: 20, carbG: 50, fatG: 8, atISO: null };
  const meals = {
    '2026-01-01': { planned: 2, meals: [dish, { ...dish, slot: 'dinner', name: 'Tortilla' }] },
    '2026-01-03': { planned: 1, meals: [dish] },
  };
  const { next } = addEntries(
    { '2026-01-02': [] },
    [{ name: 'Lentejas de casa', slot: 'lunch', kcal: 450 }],
    {
      dateLike: '2026-01-01',
    },
  );
  expect(foodDays(next, meals)).toEqual(['2026-01-03', '2026-01-01']);
  expect(foodDay(next, meals, '2026-01-01')).toMatchObject({
    entries: [{ name: 'Tortilla', source: 'plan' }, { name: 'Lentejas de casa' }],
    totals: { kcal: 850, count: 2 },
  });
});
