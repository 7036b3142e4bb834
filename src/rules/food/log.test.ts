import { expect, test } from 'vitest';
import { addDays, dayKey } from '#/core/days';
import { normalizeFoodItem, readFoodLog } from './entry';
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
import type { DailyTargets } from './record';

test.each([
  [
    'energy that follows from the macros',
    { title: 'Arroz', calories: 0, macros: { protein_g: 5, carbs_g: 45, fat_g: 1 } },
    { name: 'Arroz', proteinG: 5, carbG: 45, fatG: 1, kcal: 209 },
  ],
  ['its own 0 above another source', { proteinG: 0, macros: { protein_g: 12 } }, { proteinG: 0 }],
  ['the nothing that water says it has', { kcal: 0, carbG: 2 }, { kcal: 0 }],
  ['no billion of anything', { kcal: 1e9, proteinG: 20 }, { kcal: 80, proteinG: 20 }],
  ['nothing below 0', { fatG: -3, kcal: '120,5' }, { fatG: 0, kcal: 120.5, name: 'Alimento' }],
])('an entry has %s', (_, item, entry) => expect(normalizeFoodItem(item)).toMatchObject(entry));

test('food is filed behind what the day has, under names of its own', () => {
  const log = readFoodLog({ '2025-03-07': [{ id: 'a' }, { id: 'b' }, { id: 'c' }] });
  const filing = { day: '2025-03-07', now: new Date('2025-03-07T12:34:56.789Z') };
  const { next, added } = addEntries(log, [{ name: 'Pan' }, { name: 'Té' }], filing);
  expect(added.map(({ id }) => id)).toEqual(['fl_2025-03-07_3_23456789', 'fl_2025-03-07_4_23456789']);
  expect(next['2025-03-07']).toHaveLength(5);
  expect(log['2025-03-07']).toHaveLength(3);
  expect(Object.keys(addEntries({}, [{}]).next)).toEqual([dayKey()]);
});

test.each([
  ['2025-03-01', '2025-02-28'],
  ['2024-03-01', '2024-02-29'],
  [undefined, addDays(dayKey(), -1)],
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
  const eaten = { kcal: 99.46, proteinG: 10.04, carbG: 12, fatG: 9, fiberG: 15 };
  expect(sumLog([eaten, eaten])).toMatchObject({ proteinG: 20.1, count: 2 });
  expect(sumLog([eaten])).toMatchObject({ netCarbG: 0, kcal: 100 });
  const targets = { kcal: 2000, proteinG: 0, carbG: 0, fatG: 0 } as DailyTargets;
  const { kcal, fat } = ringsFor({ ...sumLog([eaten]), kcal: 2500 }, targets)!;
  expect(kcal).toEqual({ consumed: 2500, target: 2000, remaining: -500, frac: 1, over: true });
  expect(fat).toMatchObject({ frac: 0, over: false });
  expect(ringsFor(sumLog([]), null)).toBeNull();
});

test('what is eaten most comes first, as it is usually served', () => {
  const per100 = { kcal: 50, protein_g: 3, carbs_g: 5, fat_g: 2 };
  const coffee = (name: string, grams: number) => ({
    name,
    kcal: grams / 2,
    qty: `${grams} g`,
    qtyN: grams,
    unitId: 'g',
    per100,
  });
  const log = readFoodLog({
    '2026-01-01': [coffee('Café con leche', 200), { name: 'Pan', kcal: 90 }],
    '2026-01-02': [coffee('Café con leche', 100), { name: 'Té', kcal: 1 }],
    '2026-01-04': [coffee('Cafe  con LECHE', 300)],
    '2026-01-05': [{ name: 'Té' }, { name: 'Té' }],
  });
  const foods = frequentItems(log, { excludeDayKey: '2026-01-05' });
  expect(foods.map(({ key, count }) => [key, count])).toEqual([
    ['cafe con leche', 3],
    ['te', 1],
    ['pan', 1],
  ]);
  // The amount, its energy and the figures of 100 g belong to one and the same cup.
  expect(foods[0]).toMatchObject({ name: 'Cafe  con LECHE', qty: '200 g', qtyN: 200, kcal: 100, per100 });
  expect(foods[0]).toMatchObject({ source: 'frequent', slot: null });
});

test.each([
  ['put right from 252 to 452 kcal', [252, 252, 252, 452], 452],
  ['typed over each time, and so rounded', [298, 300, 302], 300],
])('a food whose energy was %s is offered with %j kcal', (_, labels, kcal) => {
  const muesli = labels.map((label) => {
    const per100 = { kcal: label, protein_g: 9, carbs_g: 61, fat_g: 18 };
    return { name: 'Muesli', kcal: label, qtyN: 100, unitId: 'g', per100 };
  });
  expect(frequentItems(readFoodLog({ '2026-01-01': muesli }))).toMatchObject([{ kcal }]);
});

test('yesterday can be eaten again', () => {
  const { next } = addEntries({}, [{ name: 'Pan', kcal: 90, raw: 'un pan' }], { day: '2026-01-01' });
  const [bread] = yesterdayEntries(next, '2026-01-02');
  expect(bread).toMatchObject({ name: 'Pan', kcal: 90, source: 'copy' });
  expect(Object.keys(bread!)).not.toContain('createdAt');
  expect(yesterdayEntries(next, '2026-01-01')).toEqual([]);
  // Nobody said which meal the bread was, but when; and a snack is a snack.
  const day = readFoodLog({
    '2026-01-01': [
      { name: 'Pan', createdAt: '2026-01-01T14:00' },
      { name: 'Té', slot: 'snack2' },
    ],
  });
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
      day: '2026-01-01',
    },
  );
  expect(foodDays(next, meals)).toEqual(['2026-01-03', '2026-01-01']);
  expect(foodDay(next, meals, '2026-01-01')).toMatchObject({
    entries: [{ name: 'Tortilla', source: 'plan' }, { name: 'Lentejas de casa' }],
    totals: { kcal: 850, count: 2 },
  });
});
