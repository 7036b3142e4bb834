import { expect, test } from 'vitest';
import { getWizard } from './catalogue';
import { toldOfFood } from './write';

test('the guides for food open with what is known, in the answers that each of them has', () => {
  const profile = { dietStyle: 'keto', restrictions: ['gluten', 'nuts'], relationship: 'couple' } as const;
  const known = (key: string) =>
    toldOfFood(getWizard(key)!, {
      profile: { ...profile, restrictions: [...profile.restrictions] },
      miplanIntake: null,
      children: [],
    });
  expect(known('shopping')).toEqual({ restrictions: ['gluten_free', 'low_carb'], people: '2' });
  expect(known('meals')).toEqual({ restrictions: ['gluten_free'], people: '2' });
  expect(known('hair')).toEqual({});
});
