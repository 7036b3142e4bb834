import { expect, test } from 'vitest';
import { avoidedBy } from '#/rules/food/avoided';
import { readMiPlanIntake } from '#/rules/plan/record';
import { avoidedThings, planWithoutAvoided, withAvoided, withoutAvoided } from './avoids';
import { readProfile } from './record';

test('what the user eats again is taken off every list on which it was told', () => {
  const told = readProfile({
    restrictions: ['gluten', 'nuts'],
    allergies: 'cacahuetes, soy alérgica al kiwi',
    sectionIntake: { food: { dietStyle: 'vegan', restrictions: ['nuts', 'pork'] } },
  });
  const plan = readMiPlanIntake({ allergies: ['nuts', 'none'] })!;
  expect(avoidedThings(told, plan)).toEqual(['gluten', 'nuts', 'kiwi', 'pork']);

  const profile = withoutAvoided(told, 'nuts');
  const left = avoidedBy(profile, planWithoutAvoided(plan, 'nuts'));
  expect(left).toEqual({ keys: ['gluten', 'pork'], foods: ['kiwi'] });
  expect(profile.sectionIntake?.food).toMatchObject({ dietStyle: 'vegan' });
  expect(avoidedThings(withAvoided(profile, 'milk'), null)).toContain('milk');
});
