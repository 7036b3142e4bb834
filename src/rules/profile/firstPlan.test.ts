import { expect, test } from 'vitest';
import { firstWeekPlan } from './firstPlan';

test('who mustn’t lose weight, or has just told theirs, isn’t sent to the scale', () => {
  const asksForWeight = (told?: object) =>
    firstWeekPlan(['loseWeight'], 'flex', told)!.steps.some(({ task }) => task.includes('peso'));
  expect([asksForWeight(), asksForWeight({ mustNotLose: true }), asksForWeight({ weightKg: 70 })]).toEqual([
    true,
    false,
    false,
  ]);
});
