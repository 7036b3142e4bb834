import { expect, test } from 'vitest';
import type { UserProfile } from '#/rules/profile/record';
import { limitsOf } from '#/rules/profile/safety';
import { adaptiveSuggestion, harmfulLoss } from './adaptive';
import type { WeightEntry } from './record';

const weighed = (...kgByDay: [day: number, kg: number][]) =>
  kgByDay.map(([day, kg]) => ({ dateISO: new Date(2026, 4, day, 8).toISOString(), kg }));

test.each<[string, UserProfile, WeightEntry[], string, number]>([
  ['losing twice as fast as planned', { primaryGoal: 'loseFat' }, weighed([1, 80], [15, 78]), 'tooFast', 300],
  [
    'losing nothing',
    { primaryGoal: 'loseFat', goalRateKgPerWeek: 0.2 },
    weighed([1, 80], [15, 80]),
    'tooSlow',
    -220,
  ],
  ['losing as planned', { primaryGoal: 'loseFat' }, weighed([1, 80], [15, 79]), 'onTrack', 0],
  ['gaining nothing', { primaryGoal: 'gainMuscle' }, weighed([1, 80], [15, 80]), 'tooSlow', 275],
  [
    'one weighing that is half a kilo off, and an old one',
    { primaryGoal: 'loseFat' },
    weighed([-30, 99], [1, 80], [4, 79.8], [8, 79.5], [11, 79.3], [15, 79], [18, 78.8], [22, 78.9]),
    'onTrack',
    0,
  ],
])('%s', (_, profile, log, kind, kcal) => {
  expect(adaptiveSuggestion(profile, log)).toMatchObject({ kind, deltaKcalSuggestion: kcal });
});

test('two weights of one week say nothing yet, and without a goal there is nothing to say', () => {
  expect(adaptiveSuggestion({ primaryGoal: 'loseFat' }, weighed([1, 80], [8, 79]))).toBeNull();
  expect(adaptiveSuggestion(null, weighed([1, 80], [8, 79]))).toBeNull();
});

const short = { heightCm: 170 };
test.each<[string, UserProfile, number | null]>([
  ['weighs too little', { ...short, weightKg: 50 }, 1],
  ['is pregnant', { ...short, weightKg: 64, pregnant: true }, 1],
  ['is eighty and slim', { ...short, weightKg: 64, age: 80 }, 1],
  ['nurses', { ...short, weightKg: 64, breastfeeding: true }, null],
  ['had an eating disorder', { ...short, weightKg: 50, edHistory: true }, null],
  ['is healthy', { ...short, weightKg: 64, age: 40 }, null],
])('who %s loses %j kg too much a week', (_, profile, lost) => {
  const limits = limitsOf({ profile, miplanIntake: null });
  expect(harmfulLoss(weighed([1, 66], [15, 64]), limits)).toBe(lost);
  expect(harmfulLoss(weighed([1, 64.4], [15, 64]), limits)).toBeNull();
});
