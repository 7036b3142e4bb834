/*
 * Checks how recipes are read from plain instructions, a meal database, a web page and an AI's
 * answer, then what they ask of the pantry and the shop. Two tests send a recipe through saving
 * and back, since `savedFrom`, `readSavedRecipe` and `recipeOfSaved` must agree on one stored
 * form. The cases are small literals and share no state.
 */
import { expect, test } from 'vitest';
import { extractThumb } from './pagePicture';
import { readSavedRecipe } from './recipe';
import {
  compareWithPantry,
  readDatabaseMeal,
  readImported,
  recipeOfSaved,
  savedFrom,
  splitInstructions,
  toBuy,
} from './recipes';
import type { PantryItem } from './record';

// Numbering is stripped, but the 200 of "200 g" belongs to the step. A full stop parts steps only
// before a capital, so "cook 8 min." stays with the pasta, and a line of mere dots is no step.
test.each([
  ['Step 1: Boil water\r\nStep 2: Add pasta', ['Boil water', 'Add pasta']],
  ['1. Mix\n\n2) Bake\n...', ['Mix', 'Bake']],
  ['Boil the water. Add the pasta. cook 8 min.', ['Boil the water.', 'Add the pasta. cook 8 min.']],
  ['200 g of flour go in first', ['200 g of flour go in first']],
  ['', []],
])('%j are the steps of a recipe', (text, steps) => {
  expect(splitInstructions(text)).toEqual(steps);
});

test('a record of the database has its ingredients in numbered fields, with gaps', () => {
  // The word "null" counts as empty in either case: as a measure it becomes "", as an ingredient
  // it drops the entry. The gap from 3 to 7 must not end the reading before the saffron in field
  // 8.
  const meal = readDatabaseMeal({
    idMeal: 52,
    strMeal: ' Paella ',
    strIngredient1: 'Rice',
    strMeasure1: 'null',
    strIngredient2: 'NULL',
    strIngredient8: 'Saffron',
    strMeasure8: ' 1 pinch ',
  });
  expect(meal).toMatchObject({ id: '52', name: 'Paella', thumb: null });
  expect(meal?.ingredients).toEqual([
    { name: 'Rice', measure: '' },
    { name: 'Saffron', measure: '1 pinch' },
  ]);
  expect(readDatabaseMeal({ idMeal: '1', strMeal: '' })).toBeNull();
});

test('a page gives its picture only from an address of the web, and at once', () => {
  // The first tag has to be passed over for its scheme; the second has its attributes the other
  // way round and in single quotes.
  const page = `<meta property="og:image" content="javascript:x"><meta content='https://a.b/c.jpg' property='og:image'>`;
  expect(extractThumb(page)).toBe('https://a.b/c.jpg');
  const start = performance.now();
  // Thousands of tags that never close would make a search that rescans the rest from each of them
  // very slow, hence the time limit.
  expect(extractThumb('<meta property="og:image" '.repeat(4000) + page)).toBe('https://a.b/c.jpg');
  expect(performance.now() - start).toBeLessThan(1000);
});

test('an AI may name the parts of a recipe otherwise; one without any is none', () => {
  const from = { sourceUrl: 'https://a.b' };
  // Empty entries vanish from both lists, `ingredient` and `amount` stand in for name and measure,
  // and calories may come as text.
  expect(
    readImported(
      {
        name: 'Flan',
        ingredients: ['huevos', { ingredient: 'leche', amount: '1 l' }, {}],
        steps: [{ text: 'Mezcla' }, ' '],
        macros: { calories: '320', fat_g: -1 },
      },
      from,
    ),
  ).toMatchObject({
    ingredients: [
      { name: 'huevos', measure: '' },
      { name: 'leche', measure: '1 l' },
    ],
    steps: ['Mezcla'],
    calories: 320,
  });
  expect(readImported({ name: 'Flan', ingredients: [], steps: [] }, from)).toBeNull();
  expect(readImported({ name: null, ingredients: ['huevos'] }, from)).toBeNull();
});

test('the pantry says what is missing; condensed milk is no milk, and what ran out or expired is not at home', () => {
  const item = (name: string, qty = 1, expiresISO?: string) =>
    ({ id: name, name, qty, unit: 'ud', category: 'otros', lowAt: 0, expiresISO }) as PantryItem;
  const ingredients = ['Huevo', 'Leche', 'Sal', 'Espinacas', 'Pollo'].map((name) => ({ name, measure: '' }));
  // The day is passed in, so the result doesn't depend on today. Spinach that expires on that very
  // day is still at home, but urgent; chicken from the day before counts as missing.
  const { home, missing } = compareWithPantry(
    { ingredients },
    [
      item('huevos'),
      item('Leche condensada'),
      item('Sal', 0),
      item('ESPINACAS', 1, '2026-05-12'),
      item('Pollo', 1, '2026-05-11'),
    ],
    '2026-05-12',
  );
  expect(home.map(({ name, isUrgent }) => [name, isUrgent])).toEqual([
    ['Huevo', false],
    ['Espinacas', true],
  ]);
  expect(missing.map(({ name }) => name)).toEqual(['Leche', 'Sal', 'Pollo']);
});

test('a recipe that the user keeps still says how much of everything', () => {
  const ingredients = [
    { name: 'Tomate, en dados', measure: '400 g' },
    { name: 'Sal', measure: '' },
    { name: 'Huevos', measure: '2' },
  ];
  const recipe = { id: '1', name: 'Pisto', category: '', area: '', thumb: null, ingredients, steps: [] };
  // Going through JSON gives the reader what storage would hand back. Salt has no measure and
  // stands in the middle on purpose: the eggs must still get their "2". The tomato loses its
  // comma, because ingredients are kept as one text parted by commas.
  const kept = readSavedRecipe(JSON.parse(JSON.stringify(savedFrom(recipe))))!;
  expect(recipeOfSaved(kept).ingredients).toEqual([
    { name: 'Tomate en dados', measure: '400 g' },
    ...ingredients.slice(1),
  ]);
  expect(kept.calories, 'nobody has measured it').toBe(0);
});

// The zeros matter as much as the figures: an unmeasured recipe must not come back with an
// estimate.
test.each([
  [{ calories: 380, protein_g: 35, carbs_g: 33, fat_g: 11 }],
  [{ calories: 0, protein_g: 0, carbs_g: 0, fat_g: 0 }],
])('a recipe that is taken out and kept again still holds %j', (held) => {
  const kept = readSavedRecipe({ name: 'Merluza con patatas', ingredients: 'Merluza, Patatas', ...held })!;
  expect(savedFrom(recipeOfSaved(kept))).toMatchObject(held);
});

test('a shop sells grams and litres, not spoons', () => {
  // Spoons and "al gusto" leave the product on the list without qty or unit, even though `tbsp` is
  // a known volume. A bare 6 counts pieces, "u".
  expect(
    toBuy([
      { name: 'pollo', measure: '500 g' },
      { name: 'comino', measure: '½ cucharadita' },
      { name: 'sal', measure: 'al gusto' },
      { name: 'Olive Oil', measure: '2 tbsp' },
      { name: 'Eggs', measure: '6' },
    ]),
  ).toEqual([
    { name: 'pollo', qty: 500, unit: 'g' },
    { name: 'comino' },
    { name: 'sal' },
    { name: 'Olive Oil' },
    { name: 'Eggs', qty: 6, unit: 'u' },
  ]);
});
