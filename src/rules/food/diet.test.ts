import { expect, test } from 'vitest';
import {
  dietStyleKeyOf,
  foodIntakeOf,
  mergeFoodIntakeIntoPlanArgs,
  restrictionsMeant,
  userFoodRestrictions,
} from './diet';
import { foodMatchText, restrictionHits } from './restrictions';

test.each([
  [
    'what says that it has none',
    ['gluten'],
    { name: 'Pan sin gluten', ingredientsText: 'harina de arroz' },
    [],
  ],
  ['a milk of almonds', ['lactose', 'nuts'], { name: 'Bebida de avena con leche de almendras' }, ['nuts']],
  ['the same with milk in it', ['lactose'], { name: 'Leche de almendras y leche entera' }, ['lactose']],
  ['two plant milks in a row', ['lactose'], { name: 'Leche de soja, leche de coco' }, []],
  ['a part of a word', ['gluten'], { name: 'Empanada de atún' }, []],
  [
    'several of them',
    ['gluten', 'eggs'],
    { name: 'Panes integrales', category: 'Huevos' },
    ['gluten', 'eggs'],
  ],
  ['a label', ['gluten'], { labelsTags: ['en:gluten-free'], ingredientsText: 'wheat flour' }, []],
  [
    'an allergen that only the tags name',
    ['lactose', 'nuts'],
    { name: 'Choco', allergensTags: ['en:milk', 'en:nuts'] },
    ['lactose', 'nuts'],
  ],
  ['what nobody knows', ['vegan', 'pork', 'pork'], { name: 'Jamón' }, ['pork']],
  ['nothing', ['pork'], null, []],
])('of %s', (_, avoided, food, hits) => {
  expect(restrictionHits(avoided, foodMatchText(food))).toEqual(hits);
});

test.each([
  [' Vegana ', 'vegan'],
  ['LOW-CARB', 'lowCarb'],
  ['Keto', 'keto'],
  ['balanced', null],
  ['constructor', null],
  [7, null],
])('the style %j means %j', (word, key) => expect(dietStyleKeyOf(word)).toBe(key));

test.each([
  ['Intolerancia a la lactosa', ['lactose']],
  ['sin gluten', ['gluten']],
  ['Cacahuetes', ['nuts']],
  ['marisco', ['shellfish']],
  ['Soy celíaca', ['gluten']],
  ['alergia a la leche', ['lactose']],
  ['queso', []],
  ['kiwi', []],
])('who writes %j means %j', (said, keys) => expect(restrictionsMeant(said)).toEqual(keys));

test('a profile tells its diet and what it avoids wherever that was asked', () => {
  const profile = {
    restrictions: ['Vegano', 'nuts', 'none'],
    sectionIntake: { food: { mealsPerDay: '4', restrictions: ['gluten', 'nuts', 'x'], weeklyBudget: -3 } },
  };
  expect(foodIntakeOf(profile)).toEqual({
    mealsPerDay: 4,
    dietStyle: 'vegan',
    restrictions: ['gluten', 'nuts'],
    weeklyBudget: null,
  });
  expect(userFoodRestrictions(profile)).toEqual(['nuts', 'gluten']);
  const balanced = { dietStyle: 'keto', sectionIntake: { food: { dietStyle: 'balanced' } } };
  expect(foodIntakeOf(balanced).dietStyle).toBe('balanced');
});

test('a meal plan is asked for with all that the user has told, each thing once', () => {
  const food = { dietStyle: 'vegan', restrictions: ['gluten', 'nuts'], mealsPerDay: 4 };
  const ask = (given: object) =>
    Object.values(mergeFoodIntakeIntoPlanArgs({ profile: { sectionIntake: { food } }, ...given }));
  expect(ask({ diet: 'equilibrada', restrictions: 'sin picante' })).toEqual([
    'equilibrada (estrictamente vegana)',
    'sin picante, gluten, frutos secos',
    4,
  ]);
  expect(ask({ diet: 'vegan food', restrictions: 'no gluten', mealsPerDay: '3', lang: 'en' })).toEqual([
    'vegan food',
    'no gluten, nuts',
    3,
  ]);
  expect(Object.values(mergeFoodIntakeIntoPlanArgs({ mealsPerDay: 6 }))).toEqual([null, null, null]);
});
