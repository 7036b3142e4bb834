import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { mealCalories, mealMacros, normalizeMealCell, readMealCell } from './dish';
import {
  estimateMacrosFromCalories,
  ingredientLabel,
  mealMacrosFromIngredients,
  normalizeIngredient,
  normalizeIngredients,
  resolveDietKey,
  scaleNutrimentsTo,
} from './macros';
import { mealSlotsFor, sortMealSlots } from './slots';
import { MEAL_TEMPLATES } from './week';

test('a day has the slots of its number of meals, and three when nobody says', () => {
  expect([1, 4, 6, null].map((count) => mealSlotsFor(count).join())).toEqual([
    'lunch',
    'breakfast,lunch,snack,dinner',
    'breakfast,lunch,dinner',
    'breakfast,lunch,dinner',
  ]);
  expect(sortMealSlots(['dinner', 'brunch', 'breakfast', 'x'])).toEqual([
    'breakfast',
    'dinner',
    'brunch',
    'x',
  ]);
});

test.each([
  [' Cetogénica ', 'keto'],
  ['Vegetarian', 'vegan'],
  ['lowCarb', 'lowcarb'],
  ['constructor', 'balanced'],
  [null, 'balanced'],
])('the diet %s is %s', (name, key) => {
  expect(resolveDietKey(name)).toBe(key);
});

test('grams follow from energy and from labels, halves upwards', () => {
  expect(estimateMacrosFromCalories(2000, 'keto')).toEqual({ carbs_g: 25, protein_g: 125, fat_g: 155.6 });

  expect(scaleNutrimentsTo({ carbs100g: 12.5, protein100g: '3' }, 250)).toEqual({
    carbs_g: 31.3,
    protein_g: 7.5,
    fat_g: 0,
  });
});

test('a list of ingredients is split where a person would: "1,5 kg papas" is one of them', () => {
  const names = normalizeIngredients('1,5 kg papas, sal;2 huevos,pan\n\ntomate').map(({ name }) => name);
  expect(names).toEqual(['1,5 kg papas', 'sal', '2 huevos', 'pan', 'tomate']);
  expect(normalizeIngredient({ name: ' pollo ', g: '120', carbs_g: -1, protein_g: 27.5 })).toEqual({
    name: 'pollo',
    grams: 120,
    carbs_g: null,
    protein_g: 27.5,
    fat_g: null,
    kcal: null,
  });
  expect([42, '  ', { name: '' }, null].map(normalizeIngredient)).toEqual([null, null, null, null]);
  expect(mealMacrosFromIngredients(normalizeIngredients('arroz, pollo'))).toBeNull();
  expect(mealMacrosFromIngredients(normalizeIngredients([{ name: 'pollo', protein_g: 20 }]))).toMatchObject({
    kcal: 80,
    carbs_g: 0,
  });
  expect(ingredientLabel(normalizeIngredient({ name: 'arroz', grams: 39.6 })!)).toBe('40 g arroz');
});

test.each([
  ['its own field', { name: 'Guiso', calories: 400 }, 400],
  ['the other field', { name: 'Guiso', calories: 0, kcal: 500 }, 500],
  ['text with its thousands', { name: 'Guiso', calories: '1,200' }, 1200],
  ['its words', 'Ensalada con pollo', 700],
  ['how many of it there are', 'Six eggs', 480],
  ['tacos, two of which are a serving', '5 tacos y un refresco', 900],
  ['half a number', '1,5 tostadas', 120],
  ['the same words in a record', { name: 'Ensalada', ingredients: 'pollo' }, 700],
  [
    'a label that has none',
    { name: 'Refresco zero', nutriments: { carbs100g: 0, protein100g: 0, fat100g: 0 } },
    0,
  ],
  ['nothing without a name', { calories: 300 }, 0],
])('the energy of a dish comes from %s', (_, cell, kcal) => {
  expect(mealCalories(readMealCell(cell))).toBe(kcal);
});

test('a plain dish has the grams of what it is made of', () => {
  const macros = { carbs_g: 22, protein_g: 4, fat_g: 12, estimated: true };
  for (const name of ['Tostada con aceite', 'Toast with olive oil']) {
    expect(mealCalories(readMealCell(name))).toBe(210);
    expect(mealMacros(readMealCell(name))).toEqual(macros);
  }
});

test('a dish feeds the same in both languages', () => {
  const energies = () => MEAL_TEMPLATES.map(({ name, ingredients }) => mealCalories({ name, ingredients }));
  const inSpanish = energies();
  changeLang('en');
  expect(energies()).toEqual(inSpanish);
  for (const [one, other] of [
    ['Galletas saladas', 'Galletas'],
    ['A latte and two cookies', 'Un café con leche y dos galletas'],
  ])
    expect(mealCalories(readMealCell(one))).toBe(mealCalories(readMealCell(other)));
});

test('a dish has one set of macros, however they were stored', () => {
  const grams = { carbs_g: 50, protein_g: 30, fat_g: 10, estimated: false };
  const spellings = [
    { name: 'Bol', carbs_g: 50, protein_g: 30, fat_g: 10 },
    { name: 'Bol', macros: { carbs_g: 50, protein_g: 30, fat_g: 10 } },
    { name: 'Bol', macros: { carbG: 50, proteinG: 30, fatG: 10 } },
    { name: 'Bol', nutriments: { carbs100g: 50, protein100g: 30, fat100g: 10 } },
    {
      name: 'Bol',
      protein_g: 1,
      ingredientsDetailed: [{ name: 'todo', carbs_g: 50, protein_g: 30, fat_g: 10 }],
    },
  ];
  for (const dish of spellings) expect(mealMacros(readMealCell(dish))).toEqual(grams);
  const guess = { carbs_g: 5, protein_g: 25, fat_g: 31.1, estimated: true };
  const bowl = { name: 'Bol', ingredients: '', calories: 400 };
  expect(mealMacros(bowl, { diet: 'keto' })).toEqual(guess);
  expect(mealMacros(bowl, { estimate: false })).toBeNull();
  const unknown = { name: 'Moussaka', ingredients: '' };
  expect(mealMacros(unknown)).toMatchObject({ protein_g: 25, estimated: true });
  expect(mealMacros(unknown, { diet: 'keto' }), 'nobody knows its carbohydrates').toBeNull();
  const lentils = { name: 'Lentejas', ingredients: '', calories: 600 };
  expect(mealMacros(lentils, { diet: 'keto' })?.carbs_g, 'they are what they are').toBeGreaterThan(60);
});

test("a dish of an AI's week keeps its name, its ingredients and what it feeds", () => {
  expect(
    normalizeMealCell({ name: ' Sopa ', ingredients: ['ajo', ' '], calories: '350.6', image: 'x' }),
  ).toEqual({
    name: 'Sopa',
    ingredients: 'ajo',
    calories: 351,
  });
  expect(normalizeMealCell({ name: 'Sopa', kcal: 420, carbs_g: null, fat_g: -1 })).toEqual({
    name: 'Sopa',
    ingredients: '',
    calories: 420,
    carbs_g: 0,
  });
  expect([' ', 7, null, {}].map(normalizeMealCell)).toEqual([null, null, null, null]);
});
