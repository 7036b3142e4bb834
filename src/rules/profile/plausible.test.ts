import { expect, test } from 'vitest';
import type { Measures } from './bodyQuestions';
import { firstDoubt } from './plausible';

test.each<[string, Partial<Measures>, string | undefined]>([
  ['an ordinary body', { age: 34, heightCm: 167, weightKg: 64, goalWeightKg: 60 }, undefined],
  ['nothing at all', {}, undefined],
  ['a slip of the finger', { weightKg: 700 }, '¿Pesas 700 kg?'],
  ['a height without its metre', { heightCm: 67, weightKg: 64 }, '¿Mides 67 cm?'],
  ['a goal that is too light', { heightCm: 170, goalWeightKg: 50 }, '¿Quieres llegar a 50 kg?'],
])('%s is taken or asked about', (_, figures, question) => {
  expect(firstDoubt({ units: 'metric', ...figures })?.question).toBe(question);
});
