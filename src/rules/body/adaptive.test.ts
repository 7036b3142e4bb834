import { expect, test } from 'vitest';
import type { UserProfile } from '#/rules/profile/record';
import { adaptiveSuggestion } from './adaptive';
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
