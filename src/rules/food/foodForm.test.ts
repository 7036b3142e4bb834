import { expect, test } from 'vitest';
import { buildFoodFromForm, emptyForm, formFromFood, withLabelKind } from './foodForm';
import { makeUserFoodFromLabel, scaleMacros } from './userFood';

test('a field that was left empty says nothing, and no food is nameless', () => {
  const food = buildFoodFromForm({ ...emptyForm(' '), kcal: 250, sugar_g: null, servingGrams: 0 });
  expect(food).toMatchObject({ name: null, servingGrams: null, per100: { kcal: 250, sugar_g: null } });
});

test('a label brings the figures and leaves the words that it doesn’t say', () => {
  const typed = { ...emptyForm('Pan'), brand: 'Casa', sodium_mg: 5 };
  const label = makeUserFoodFromLabel({ calories: 120, servingSize: '2 galletas (25 g)' })!;
  expect(formFromFood(label, typed)).toMatchObject({
    name: 'Pan',
    brand: 'Casa',
    kcal: 480,
    sodium_mg: null,
    servingGrams: 25,
    servingLabel: '2 galletas (25 g)',
  });
});

test('an American label gives the figures of a serving, and reads the same when it is opened again', () => {
  const label = { ...emptyForm('Cereal'), isPerServing: true, kcal: 140, carbs_g: 29, servingGrams: 39 };
  const food = buildFoodFromForm(label);
  expect(scaleMacros(food, 1, 'serving')).toMatchObject({ kcal: 140, carbs_g: 29 });
  expect(formFromFood(food, { ...emptyForm(), isPerServing: true })).toMatchObject({
    kcal: 140,
    carbs_g: 29,
  });
  // What is only looked at stays as it was, whichever way the label gives it.
  const known = { ...food, per100: { ...food.per100, kcal: 357.4 } };
  const opened = formFromFood(known, { ...emptyForm(), isPerServing: true });
  const per100 = withLabelKind({ ...opened, fat_g: 1 }, false, known);
  expect([opened.kcal, per100.kcal, per100.fat_g]).toEqual([139, 357.4, 1]);
  expect(buildFoodFromForm(opened, null, null, known).per100).toEqual(known.per100);
  // Without a weight it isn't known what 100 g have.
  expect(buildFoodFromForm({ ...label, servingGrams: null }).per100.kcal).toBeNull();
});
