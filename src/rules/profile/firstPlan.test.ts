/*
 * Checks that firstWeekPlan leaves out steps that don't suit what somebody has already told.
 */
import { expect, test } from 'vitest';
import { firstWeekPlan } from './firstPlan';

test('who mustn’t lose weight, or has just told theirs, isn’t sent to the scale', () => {
  // The task is searched for a Spanish word, so pickText has to be giving Spanish here.
  const asksForWeight = (told?: object) =>
    firstWeekPlan(['loseWeight'], 'flex', told)!.steps.some(({ task }) => task.includes('peso'));
  expect([asksForWeight(), asksForWeight({ mustNotLose: true }), asksForWeight({ weightKg: 70 })]).toEqual([
    true,
    false,
    false,
  ]);
});

test('a couple that lives apart isn’t asked to share its shopping list', () => {
  const sharesList = (told?: object) =>
    firstWeekPlan(['couple'], 'flex', told)!.steps.some(({ route }) => route === 'Shopping');
  // Only the couple at a distance loses the step.
  expect([
    sharesList(),
    sharesList({ relationship: 'couple' }),
    sharesList({ relationship: 'coupleDistance' }),
  ]).toEqual([true, true, false]);
});
