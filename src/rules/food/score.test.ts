import { expect, test } from 'vitest';
import { readProfile } from '#/rules/profile/record';
import { computeKetoVerdict, personalScore } from './fit';
import type { DailyTargets, Nutriments, ScannedFood } from './record';
import { scannedFood } from './scanned';
import { foodConcerns, scoreFood } from './score';

const known = (food: Partial<ScannedFood>) => scannedFood({ source: 'usda', name: 'X', ...food });
const holding = (nutriments: Partial<Nutriments>, food: Partial<ScannedFood> = {}) =>
  known({
    ...food,
    nutriments: {
      protein100g: null,
      carbs100g: null,
      fat100g: null,
      sugar100g: null,
      fiber100g: null,
      sodium100g: null,
      ...nutriments,
    },
  });
const keto = { netCarbCeilingG: 20 } as DailyTargets;

const grown = ['en:eu-organic'];
test.each([
  [
    'the best there is',
    { nutriscore: 'a', labelsTags: grown },
    { score: 94, band: 'excellent', confidence: 'high' },
  ],
  [
    'one thing to avoid',
    { nutriscore: 'a', additivesTags: ['en:e250'] },
    { score: 49, band: 'mediocre', capped: true },
  ],
  ['two of them', { additivesTags: ['en:e250', 'en:e171'] }, { score: 35, capped: true }],
  [
    'three doubts',
    { nutriscore: 'e', additivesTags: ['en:e102', 'en:e951', 'en:e320'] },
    { score: 11, band: 'bad' },
  ],
  ['no grade but much processing', { novaGroup: 4 }, { score: 44, band: 'mediocre', confidence: 'low' }],
  ['a grade that is none', { nutriscore: 'unknown', novaGroup: 7 }, { score: 65, nova: null }],
  ['nothing', {}, { score: 65, band: 'good', additives: [] }],
])('the score of %s', (_, food, score) => expect(scoreFood(known(food))).toMatchObject(score));

test('an additive and its form are one, and one that nobody knows is named by its code', () => {
  const { additives } = scoreFood(known({ additivesTags: ['en:e322', 'en:e322i', 'en:e9999'] }));
  expect(additives).toEqual([
    { code: 'e322', name: 'Lecitinas', nameEn: 'Lecithins', risk: 'green' },
    { code: 'e9999', name: 'E9999', nameEn: 'E9999', risk: 'yellow' },
  ]);
});

test('the worst is said first, and of what nobody knows nothing', () => {
  const nutriments = { sugar100g: null, sodium100g: 0.6, fat100g: 2, fiber100g: 2.9, protein100g: 8 };
  const { components } = foodConcerns(holding(nutriments, { additivesTags: ['en:e250', 'en:e330'] }), 'en');
  expect(components.map(({ id, severity, value }) => [id, severity, value])).toEqual([
    ['salt', 'high', '1,5 g/100g'],
    ['add:e250', 'high', 'E250'],
    ['fat', 'low', '2 g/100g'],
    ['protein', 'positive', '8 g/100g'],
    ['add:e330', 'positive', 'E330'],
  ]);
  expect(foodConcerns(holding({ sodium100g: 0.5 })).components[0]).toMatchObject({
    label: 'Sal',
    severity: 'moderate',
    value: '1,3 g/100g',
  });
});

test.each([
  [40, { carbs100g: 3, fat100g: 25 }, { dietStyle: 'keto' }, 58, 'Up: Very low in carbs for your keto'],
  [40, { carbs100g: null, fat100g: 25 }, { dietStyle: 'keto' }, 40, null],
  [95, { protein100g: 30 }, { primaryGoal: 'gainMuscle' }, 100, 'Up: High in protein for your goal'],
  [100, { protein100g: 30 }, { primaryGoal: 'gainMuscle' }, 100, null],
  [50, { protein100g: 2 }, { dietStyle: 'highProtein' }, 45, 'Down: Low protein for your goal'],
  [
    50,
    { sodium100g: 0.7, sugar100g: 30 },
    { primaryGoal: 'loseFat', meds: ['presión'] },
    25,
    'Down: Too much salt for your blood pressure',
  ],
  [50, { sodium100g: 0.7 }, null, 50, null],
])('a score of %i with %j for %j becomes %i', (base, nutriments, profile, adjusted, reason) => {
  expect(personalScore(base, holding(nutriments), readProfile(profile))).toMatchObject({
    adjusted,
    reasonEN: reason,
  });
});

test('nobody with ill kidneys is praised much protein, wherever they told of them', () => {
  const profile = readProfile({ primaryGoal: 'loseFat' });
  const scored = (hasKidneyDisease: boolean) =>
    personalScore(50, holding({ protein100g: 30 }), profile, null, { hasKidneyDisease }).adjusted;
  expect([scored(false), scored(true)]).toEqual([55, 50]);
});

test('a keto meal has room for a serving or not', () => {
  const ask = (servingSize: string, left?: number) =>
    computeKetoVerdict({
      food: holding({ carbs100g: 12, fiber100g: 4, polyols100g: 6 }, { servingSize }),
      dailyTargets: keto,
      slot: 'lunch',
      getRemainingForMeal: left === undefined ? undefined : () => ({ netCarbG: left }),
    });
  expect(ask('50 g')).toEqual({ foodNet: 2.5, remaining: 6.7, fits: true, excess: 0 });
  // Late in the evening there is no meal whose share could be used up: the day's rest counts.
  const almonds = {
    food: holding({ carbs100g: 5 }, { servingSize: '30 g' }),
    dailyTargets: keto,
    slot: 'snack',
  };
  expect(computeKetoVerdict({ ...almonds, getRemainingForMeal: () => ({ netCarbG: 0 }) })).toMatchObject({
    remaining: 20,
    fits: true,
  });
  // A can is judged whole.
  expect(ask('1 lata (250 ml)', 8)).toEqual({ foodNet: 12.5, remaining: 8, fits: false, excess: 4.5 });
  expect(computeKetoVerdict({ food: known({}), dailyTargets: keto })).toBeNull();
});
