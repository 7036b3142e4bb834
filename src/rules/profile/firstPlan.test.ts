import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { firstWeekPlan, translatedPlan } from './firstPlan';

test('who mustn’t lose weight, or has just told theirs, isn’t sent to the scale', () => {
  const asksForWeight = (told?: object) =>
    firstWeekPlan(['loseWeight'], 'flex', told)!.steps.some(({ task }) => task.includes('peso'));
  expect([asksForWeight(), asksForWeight({ mustNotLose: true }), asksForWeight({ weightKg: 70 })]).toEqual([
    true,
    false,
    false,
  ]);
});

test('the first week follows the language, and a tick finds its step again', () => {
  const plan = firstWeekPlan(['money'], '15min')!;
  const own = { ...plan, steps: [...plan.steps, { id: 'own', task: 'Llamar al banco', done: false }] };
  changeLang('en');
  const { title, steps } = translatedPlan(own);
  expect([title, steps[0]!.task, steps.at(-1)!.task]).toEqual([
    'Your first week',
    'Write down what you spent today',
    'Llamar al banco',
  ]);
  expect(steps.map(({ id }) => id)).toEqual(own.steps.map(({ id }) => id));
});
