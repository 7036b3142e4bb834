/*
 * Pins how words become diet styles, how a profile's scattered answers become one intake, and how
 * that intake is merged into the arguments of a meal plan.
 */
import { expect, test } from 'vitest';
import { readProfile } from '#/rules/profile/record';
import { dietStyleKeyOf, foodIntakeOf, mergeFoodIntakeIntoPlanArgs, userFoodRestrictions } from './diet';

// "balanced" is a known style but asks for nothing, so it gives null. "constructor" gives null
// because inherited properties don't count as styles.
test.each([
  [' Vegana ', 'vegan'],
  ['LOW-CARB', 'lowCarb'],
  ['Keto', 'keto'],
  ['balanced', null],
  ['constructor', null],
])('the style %j means %j', (word, key) => expect(dietStyleKeyOf(word)).toBe(key));

test('a profile tells its diet and what it avoids wherever that was asked', () => {
  const profile = readProfile({
    restrictions: ['Vegano', 'nuts', 'none'],
    sectionIntake: { food: { mealsPerDay: '4', restrictions: ['gluten', 'nuts', 'x'], weeklyBudget: -3 } },
  });
  expect(foodIntakeOf(profile)).toEqual({
    mealsPerDay: 4,
    dietStyle: 'vegan',
    restrictions: ['gluten', 'nuts'],
    weeklyBudget: null,
  });
  // The profile's own list comes before that of the food section, so "nuts" leads and its second
  // mention falls away.
  expect(userFoodRestrictions(profile)).toEqual(['nuts', 'gluten']);
  // A stored "balanced" is an answer too: it stops the search before the "keto" outside the
  // section.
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
  // Six meals are outside the accepted 1 to 5, and no profile is there to fall back on.
  expect(Object.values(mergeFoodIntakeIntoPlanArgs({ mealsPerDay: 6 }))).toEqual([null, null, null]);
});
