import { expect, test } from 'vitest';
import { adaptPlanInputToAnswers, buildAnalysisLines, buildMoneyIntakeSpec } from './intake';

test.each([
  [{ risk: 'low', goal: 'payoff' }, { monthlyExpenses: 1000, emergencyFund: 5000 }, false],
  [{ goal: 'payoff' }, { monthlyExpenses: 1000, emergencyFund: 5000 }, true],
  [{ goal: 'payoff' }, { monthlyExpenses: 1000, emergencyFund: 500 }, undefined],
  [{ goal: 'payoff' }, { monthlyExpenses: 1000, emergencyFund: 5000, starterBufferSaved: false }, false],
])('%o of somebody with %o: a first cushion is %s', (answers, input, expected) => {
  expect(adaptPlanInputToAnswers(input, answers).starterBufferSaved).toBe(expected);
});

test('whoever wants to save gets a goal of half the surplus, unless there is one', () => {
  const input = { incomeMonthly: 3000, monthlyExpenses: 2000 };
  expect(adaptPlanInputToAnswers(input, { goal: 'save' }).goals).toMatchObject([{ target: 6000 }]);
  expect(adaptPlanInputToAnswers({ ...input, incomeMonthly: 2000 }, { goal: 'save' }).goals).toBeUndefined();
  expect(input).not.toHaveProperty('goals');
});

test('what the economist sees', () => {
  const over = (name: string, remaining: number) => ({ name, over: true, remaining });
  const categories = [
    over('Ocio', -45.6),
    { name: 'Ropa', over: false, remaining: 5 },
    over('Comida', -1),
    over('Hogar', -2),
  ];
  const cushion = { saved: 0, monthly: 900, months: 0, hasGoal: false, target: 2700, missing: 2700 };
  const lines = buildAnalysisLines({ summary: { savingsPct: 12.5 } }, { categories, cushion, currency: '$' });
  expect(lines).toEqual([
    'Vas sobre tu presupuesto en Ocio y 2 más por $45.',
    'En un mes normal ahorras cerca del 13 % de lo que ganas.',
  ]);
});

test('every question has its words in both languages', () => {
  for (const isEN of [false, true])
    expect(JSON.stringify(buildMoneyIntakeSpec(isEN))).not.toContain('moneyHub.');
});
