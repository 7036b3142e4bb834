/*
 * Checks how foods from labels, product data, loose replies and the user's own list are brought to
 * one form: figures of 100 g or 100 ml, with the weight of a serving. From there they are scaled
 * to a portion, turned back from log entries or added to a dish. Throughout, an unknown figure
 * stays null until it is scaled, so that it can't pass for a measured zero.
 */
import { expect, test } from 'vitest';
import { readMealCell } from '#/rules/meals/dish';
import { checkProduct } from './avoided';
import { normalizeFoodItem } from './entry';
import { entryToFood, withFood } from './portion';
import { mapOFFProduct } from './products';
import {
  coerceScannedFood,
  normalizeScannedFood,
  scannedFood,
  sodiumPer100,
  userFoodToScannerFood,
} from './scanned';
import { readServing, servingGramsOf } from './serving';
import {
  makeUserFoodFromLabel,
  normalizeUserFood,
  productFacts,
  saveUserFood,
  scaleMacros,
  searchUserFoods,
  toBaseAmount,
  userFoodKey,
} from './userFood';

// A comma marks decimals, the dot in "1.000" marks thousands, and a weight in brackets wins over
// the count before it. A number without a unit is taken as grams.
test.each([
  ['1,5 l', 1500, 'ml'],
  ['30gr', 30, 'g'],
  ['2 onzas', 56.699, 'g'],
  ['1 lata (33 cl)', 330, 'ml'],
  ['1 cup (240 ml)', 240, 'ml'],
  ['Porción de 40', 40, 'g'],
  ['1 lb (454 g)', 454, 'g'],
  ['30 grams', 30, 'g'],
  ['1.000 ml', 1000, 'ml'],
  ['500 MG', 0.5, 'g'],
])('a serving of "%s" is %d %s', (text, amount, basis) => {
  expect(readServing(text)).toEqual({ amount: expect.closeTo(amount), basis });
});

test.each(['2 galletas', '0 g', '', null])('"%s" says nothing of a weight', (text) =>
  expect(readServing(text)).toBeNull(),
);

test('a serving without a weight is known by its energy', () => {
  // 120 kcal at 480 per 100 g can only be 25 g. With no energy to compare, 100 g is assumed.
  expect(servingGramsOf({ servingSize: '2 galletas', kcalPerServing: 120, kcalPer100g: 480 })).toBe(25);
  expect(servingGramsOf({ servingSize: '2 galletas' })).toBe(100);
});

// A serving of unknown weight gives null, which differs from an amount of 0.
test.each([
  [2, 'tbsp', 30],
  [1, 'lb', 453.592],
  [0, 'g', 0],
  [1, 'serving', null],
] as const)('%s %s are %s of the base', (amount, unit, base) =>
  expect(toBaseAmount(amount, unit, {})).toBe(base),
);

test('a portion is what 100 g hold, times its weight', () => {
  const per100 = { kcal: 250, protein_g: 10, carbs_g: 30, fat_g: 9.5 };
  // A cup is 240 of the base, so each figure is multiplied by 2.4: 250 becomes 600. Unknown sugar
  // and sodium turn into 0 here, but unknown fibre is left out.
  expect(scaleMacros({ per100 }, 1, 'cup')).toEqual({
    kcal: 600,
    protein_g: 24,
    carbs_g: 72,
    fat_g: 22.8,
    sugar_g: 0,
    sodium_mg: 0,
  });
  expect(scaleMacros({ per100: { ...per100, fiber_g: 2 }, servingGrams: 50 }, 2, 'serving').fiber_g).toBe(2);
  expect(scaleMacros({ per100 }, 1, 'serving').kcal).toBe(0);
});

test('a label is read for 100 g, whatever it speaks of', () => {
  const food = makeUserFoodFromLabel({ calories: 120, protein_g: 3, servingSize: '30 g', name: ' Pan ' });
  expect(food).toMatchObject({ name: 'Pan', servingGrams: 30, servingLabel: '30 g', id: null });
  // 120 kcal in 30 g are 400 in 100 g. What the label doesn't tell stays null.
  expect(food?.per100).toEqual({
    kcal: 400,
    protein_g: 10,
    carbs_g: null,
    fat_g: null,
    sugar_g: null,
    sodium_mg: null,
  });
  expect(makeUserFoodFromLabel({ per100_sodium_mg: 12, servingSize: '33 cl' })).toMatchObject({
    basis: 'ml',
  });
  // A stated serving weight of 0 isn't replaced by the 30 g in the text, so nothing can be worked
  // out for 100 g.
  expect(makeUserFoodFromLabel({ calories: 120, servingSize: '30 g', servingGrams: 0 })).toBeNull();
  expect(makeUserFoodFromLabel({ servingSize: '30 g' })).toBeNull();
});

test('a product that its eater keeps still tells what is in it', () => {
  const biscuits = scannedFood({ source: 'openfoodfacts', name: 'María', allergensTags: ['en:milk'] });
  const { saved } = saveUserFood([], { name: 'María', product: productFacts(biscuits) });
  const own = userFoodToScannerFood(saved!);
  // The allergen tag has to survive both saving and the way back to a scanned food, or the check
  // would miss the milk.
  expect(checkProduct({ keys: ['milk'], foods: [] }, own).has).toEqual(['leche']);
  // Nobody copied its figures: it has none, rather than zeros.
  expect([own.nutriments, own.kcalPer100g]).toEqual([null, null]);
});

test("the user's foods are found however they are written", () => {
  const foods = [{ name: 'Té verde', brand: 'Lácteos' }, { name: 'Aceite' }].map(own);
  expect(searchUserFoods(foods, 'LACTEOS')).toEqual([foods[0]]);
  // A blank search finds nothing, rather than the whole list.
  expect(searchUserFoods(foods, '  ')).toEqual([]);
  expect(userFoodKey({ name: 'Té', brand: 'LÁCTEOS  Río' })).toBe('te::lacteos rio');
});

test('sodium is grams, in whatever unit it was told', () => {
  // 400 g of sodium can't be in 100 g, so that figure is read as milligrams. Salt is 40% sodium: 1
  // g holds 0.4 g.
  expect([{ grams: 0.4 }, { grams: 400 }, { milligrams: 400 }, { salt: 1 }, {}].map(sodiumPer100)).toEqual([
    0.4,
    0.4,
    0.4,
    0.4,
    null,
  ]);
});

/**
 * Tests further up can use this too, because their bodies run only after the whole module has been
 * evaluated.
 */
const own = (food: object) => normalizeUserFood({ ...food })!;

test('any food can be portioned, with what is known of it', () => {
  const can = { source: 'scan', name: 'Cola', kcalPer100g: 42, servingSize: '330 ml' };
  const sodium = { protein100g: null, carbs100g: null, fat100g: null, sugar100g: null, fiber100g: null };
  const cola = scannedFood({ ...can, nutriments: { ...sodium, sodium100g: 0.4 } });
  expect(normalizeScannedFood(cola)).toMatchObject({
    basis: 'ml',
    servingGrams: 330,
    source: 'scan',
    per100: { kcal: 42, sodium_mg: 400, fat_g: null },
  });
  // A stated 0 and an unknown energy must stay apart.
  expect(normalizeScannedFood(scannedFood({ ...can, kcalPer100g: 0 })).per100.kcal).toBe(0);
  expect(normalizeScannedFood(scannedFood({ ...can, kcalPer100g: null })).per100.kcal).toBeNull();
  const mine = userFoodToScannerFood(
    own({ name: 'Mío', basis: 'ml', servingLabel: '1 vaso', servingGrams: 200 }),
  );
  // A food that already has its per100 comes back as the same object, not as a copy.
  expect(normalizeScannedFood(mine)).toBe(mine);
});

// A plate or serving without a weight counts as 300 g, so 600 kcal become 200 in 100 g. Energy
// above 910 kcal in 100 g becomes null, yet the serving weight stays. The 0 of water is kept.
test.each([
  ['a plate told as a whole', { calories: 600, protein_g: 30 }, 200, 300],
  ['a serving that says what it weighs', { kcalPerServing: 120, servingSize: '2 galletas (30 g)' }, 400, 30],
  ['a serving that nobody weighed', { kcalPerServing: 150 }, 50, 300],
  ['kilojoules taken for kilocalories', { kcalPer100g: 1500, nutriments: { fat100g: 5 } }, null, null],
  ['a billion', { calories: 1e9, protein_g: 30 }, null, 300],
  ['water', { kcalPer100g: 0 }, 0, null],
])('%s', (_, reply, kcal, servingGrams) => {
  const food = normalizeScannedFood(coerceScannedFood(reply)!);
  expect([food.per100.kcal, food.servingGrams]).toEqual([kcal, servingGrams]);
});

test('a label that speaks of a serving only is read for 100 g', () => {
  const nutriments = { 'energy-kcal_serving': 120, proteins_serving: 3 };
  const biscuits = mapOFFProduct({ product_name: 'María', serving_size: '4 galletas (25 g)', nutriments });
  // The 25 g in brackets turn 120 kcal into 480 and 3 g of protein into 12. Fat wasn't told, so it
  // stays null.
  expect(biscuits).toMatchObject({ kcalPer100g: 480, nutriments: { protein100g: 12, fat100g: null } });
});

test('an entry without figures of 100 g stands for 100 g itself', () => {
  const entry = { ...normalizeFoodItem({ name: 'Sopa', kcal: 250, proteinG: 8, sodiumMg: 300 }), id: 'x' };
  // The totals become the figures of one serving set at 100 g. Sodium is there because it isn't
  // zero; sugar and fibre are left out.
  expect(entryToFood(entry).per100).toEqual({
    kcal: 250,
    protein_g: 8,
    carbs_g: 0,
    fat_g: 0,
    sodium_mg: 300,
  });
  const per100 = { kcal: 50, protein_g: 1, carbs_g: 2, fat_g: 3 };
  const drink = entryToFood({ ...entry, per100, basis: 'ml', servingGrams: 250 });
  expect(drink).toMatchObject({ per100, basis: 'ml', servingGrams: 250 });
});

test('a food joins a dish with what both are known to hold', () => {
  const nutriments = {
    protein100g: 10,
    carbs100g: 4,
    fat100g: 0,
    sugar100g: null,
    fiber100g: null,
    sodium100g: null,
  };
  const yoghurt = scannedFood({
    source: 'usda',
    name: 'Yogur',
    kcalPer100g: 60,
    servingSize: '125 g',
    nutriments,
  });
  const add = (dish: unknown) => withFood(readMealCell(dish), yoghurt);
  // A serving is 125 g, so 60 kcal become 75 and 10 g of protein 12.5.
  expect(add(null)).toMatchObject({ name: 'Yogur', calories: 75, protein_g: 12.5, macroSource: 'scan' });
  // This dish has no energy or macros of its own. Showing only those of the yoghurt would
  // understate the whole, so none appear.
  expect(add('Ensalada')).toEqual({ name: 'Ensalada + Yogur', ingredients: '' });
  const soup = { name: 'Sopa', calories: 400, protein_g: 20 };
  // 400 + 75 kcal and 20 + 12.5 g of protein. The dish tells its protein but no carbs, which then
  // count as 0, leaving the 5 g of the yoghurt.
  expect(add(soup)).toMatchObject({ name: 'Sopa + Yogur', calories: 475, protein_g: 32.5, carbs_g: 5 });
  const detailed = add({ ...soup, ingredientsDetailed: [{ name: 'Pollo', grams: 80, protein_g: 20 }] });
  // The serving joins the list of ingredients only where the dish already has one.
  expect(detailed.ingredientsDetailed).toMatchObject([{ name: 'Pollo' }, { name: 'Yogur', grams: 125 }]);
});
