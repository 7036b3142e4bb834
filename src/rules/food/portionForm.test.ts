/*
 * Follows portions from opening to the log entry. newPortion starts from a food and editPortion
 * from an entry already logged; the setters then hand back changed copies, which portionFigures
 * and portionEntry turn into figures and an entry. Several tests log the result and open it again,
 * since an entry must survive being changed more than once.
 */
import { expect, test } from 'vitest';
import { normalizeFoodItem } from './entry';
import { impossibleFigures } from './plausible';
import {
  editPortion,
  newPortion,
  per100Of,
  portionEntry,
  portionFigures,
  portionUnits,
  setAmount,
  setFigure,
  setSlot,
  setUnit,
  stepAmount,
} from './portionForm';
import type { FoodLogEntry, Per100Food } from './record';

/**
 * It has no serving weight, so it opens by grams. Its macros give 4·4 + 5·4 + 3·9 = 63 kcal, not
 * the stated 60, which shows which of the two a figure came from.
 */
const yoghurt: Per100Food = {
  name: 'Yogur',
  brand: null,
  per100: { kcal: 60, protein_g: 4, carbs_g: 5, fat_g: 3 },
  basis: 'g',
  servingGrams: null,
  source: 'openfoodfacts',
};
/**
 * Without per100 in the fields, the entry is known by its totals alone and is counted in servings.
 */
const logged = (fields: Partial<FoodLogEntry>): FoodLogEntry => ({
  ...normalizeFoodItem({ name: 'Sopa', kcal: 250, proteinG: 10, carbG: 20, fatG: 8, ...fields }),
  id: 'e1',
});

test.each([
  [10, 59, 'breakfast'],
  [11, 0, 'lunch'],
  [16, 0, 'dinner'],
  [21, 0, 'snack'],
  [2, 0, 'breakfast'],
])('food found at %i:%i is offered as %s', (hour, minute, slot) =>
  expect(newPortion(yoghurt, { now: new Date(2026, 4, 12, hour, minute) }).slot).toBe(slot),
);

test.each([
  [{ servingGrams: 30 }, true, [1, 'serving']],
  [{ basis: 'ml' as const }, true, [0.4, 'cup']],
  [{}, true, [3.5, 'oz']],
  [{ basis: 'ml' as const }, false, [100, 'ml']],
])('a food with %o (imperial: %s) begins at %o', (food, imperial, begins) => {
  const { amount, unitId } = newPortion({ ...yoghurt, ...food }, { imperial });
  expect([amount, unitId]).toEqual(begins);
});

// Grams move by 10 and pounds by 0.5. A step that would reach zero or less leaves the form as it
// was: 5 - 10 stays 5.
test.each([
  ['g', 100, -1, 90],
  ['g', 5, -1, 5],
  ['lb', 0.25, -1, 0.25],
  ['lb', 0.25, 1, 0.75],
] as const)('of %s, a step from %d by %d leads to %d', (unitId, amount, direction, next) => {
  // The unit goes first, because changing it resets the amount.
  const form = setAmount(setUnit(newPortion(yoghurt), unitId), { amount });
  expect(stepAmount(form, direction).amount).toBe(next);
});

test('what is counted in grams has no cups, but an entry that was logged in one keeps it', () => {
  const ids = (food: Partial<typeof yoghurt>, logged?: string) =>
    portionUnits({ ...yoghurt, ...food }, logged).map(({ id }) => id);
  expect(ids({})).toEqual(['g', 'oz', 'lb']);
  expect(ids({ basis: 'ml' })).toContain('cup');
  // Yoghurt is counted in grams, so the cup is offered only because the entry was logged in it.
  // Without that, the amount would open at 100 g.
  const soup = editPortion(logged({ per100: yoghurt.per100, qtyN: 2, unitId: 'cup' }));
  expect([soup.amount, soup.unitId, ids(soup.food, 'cup').at(-1)]).toEqual([2, 'cup', 'cup']);
});

test('half of 100 g holds half, and nothing is logged without an amount', () => {
  const half = setAmount(newPortion(yoghurt), { amount: 50 });
  expect(portionEntry(half)).toMatchObject({ kcal: 30, proteinG: 2, qty: '50 g', qtyN: 50, unitId: 'g' });
  expect(portionEntry(setAmount(half, { amount: null }))).toBeNull();
  expect(portionEntry(setAmount(half, { amount: 0 }))).toBeNull();
});

test('what was logged in words keeps them until the amount is changed', () => {
  const soup = editPortion(logged({ qty: '1 tazón', slot: 'snack2' }));
  const renamed = portionEntry({ ...soup, name: 'Sopa de ajo' });
  expect(renamed).toMatchObject({ name: 'Sopa de ajo', qty: '1 tazón', slot: 'snack2', kcal: 250 });
  expect(renamed).not.toHaveProperty('per100');
  // Nobody knows what a bowl weighs, so it is counted in bowls, also when it is changed again.
  const two = portionEntry(setAmount(soup, { amount: 2 }))!;
  // 250 kcal for one serving make 500 for two. The new entry carries qtyN 2, so opening it divides
  // 500 by 2 again.
  expect(two).toMatchObject({ kcal: 500, qty: '2 raciones', qtyN: 2 });
  expect(portionEntry(setAmount(editPortion(logged(two)), { amount: 1 }))?.kcal).toBe(250);
  expect(portionEntry(setSlot(soup, 'dinner'))?.slot).toBe('dinner');
});

test('figures that the user gave grow with the amount, and stay with the food', () => {
  const entry = { per100: { kcal: 298, protein_g: 10, carbs_g: 20, fat_g: 8 }, qtyN: 100, unitId: 'g' };
  // 300 is 2 kcal away from the 298 worked out, more than the tolerance of 1, so all four figures
  // are kept as the user's, typed for 100 g.
  const own = editPortion(logged({ ...entry, kcal: 300 }));
  expect(portionFigures(own).kcal).toBe(300);
  expect(portionFigures(setAmount(own, { amount: 200 })).kcal).toBe(600);
  expect(editPortion(logged({ ...entry, kcal: 299 })).known).toEqual({});
  const typed = setFigure(newPortion(yoghurt), 'proteinG', 9);
  expect(portionFigures(typed)).toMatchObject({ proteinG: 9, kcal: 60 });
  // 9 g typed for 100 g are 4.5 g in 50 g, while per100 still holds 9.
  expect(portionEntry(setAmount(typed, { amount: 50 }))).toMatchObject({
    proteinG: 4.5,
    per100: { protein_g: 9, fat_g: 3 },
  });
  expect(portionFigures(setFigure(typed, 'proteinG', null)).proteinG).toBe(4);
});

test('what is shown is saved: a typed 0, and energy that only the macros tell', () => {
  const sweet = setFigure(newPortion({ ...yoghurt, per100: { ...yoghurt.per100, carbs_g: 99 } }), 'kcal', 0);
  expect(normalizeFoodItem(portionEntry(sweet))).toMatchObject({ kcal: 0, carbG: 99 });
  const untold = newPortion({ ...yoghurt, per100: { ...yoghurt.per100, kcal: null } });
  expect(portionFigures(untold).kcal).toBe(63);
  // 1250 kcal typed for 50 g are 2500 in 100 g, above the 910 that a food can hold. The amount is
  // set first, as a figure remembers the amount it was typed for.
  const typed = per100Of(setFigure(setAmount(untold, { amount: 50 }), 'kcal', 1250));
  expect(impossibleFigures(typed)).toEqual(['kcal']);
});

test('an entry that speaks of servings nobody can weigh opens at 100 g', () => {
  const entry = logged({ per100: yoghurt.per100, qtyN: 2, unitId: 'serving' });
  // With per100 but no serving weight, "serving" isn't among the units, so the logged 2 can't be
  // used.
  expect(editPortion(entry)).toMatchObject({ amount: 100, unitId: 'g' });
});
