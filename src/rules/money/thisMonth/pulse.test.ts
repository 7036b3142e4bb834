import { expect, test } from 'vitest';
import { type Expense, readBudget } from '../record';
import { spendPulse } from './pulse';

const at = (day: string) => new Date(`${day}T12:00:00`);
const food = (amount: number, date = '2026-04-10', category = 'comida') =>
  ({ id: date, amount, category, date, note: '' }) satisfies Expense;
const budgetOf = (limit: number, spent: number, expenses: Expense[] = []) =>
  readBudget({ categories: [{ key: 'comida', label: 'Comida', limit, spent }], expenses })!;

test.each([
  ['reaches four fifths', 100, 85, 15, { level: 'warn', pct: 0.85, remaining: 15 }],
  ['reaches them exactly', 100, 80, 1, { level: 'warn' }],
  ['is over', 100, 105, 20, { level: 'over', pct: 1.05, remaining: -5 }],
  ['jumps from half to over', 100, 120, 70, { level: 'over' }],
  ['was there already', 100, 90, 5, null],
])('a category that %s', (_, limit, spent, amount, expected) => {
  const pulse = spendPulse({
    budget: budgetOf(limit, spent),
    addedExpense: food(amount),
    projected: 0,
    now: at('2026-04-02'),
  });
  if (expected) expect(pulse).toMatchObject({ kind: 'cat-threshold', ...expected });
  else expect(pulse).toBeNull();
});

test('a month that runs ahead of its plan, from its fifth day on', () => {
  const budget = budgetOf(1000, 360);
  const [addedExpense, projected] = [food(60), 1080];
  expect(spendPulse({ budget, addedExpense, projected, now: at('2026-04-10') })).toMatchObject({
    kind: 'pace',
    projected: 1080,
    limit: 1000,
    spent: 360,
    overBy: 80,
  });
  expect(spendPulse({ budget, addedExpense, projected, now: at('2026-04-04') })).toBeNull();
  expect(
    spendPulse({ budget, addedExpense: food(60, '2026-03-31'), projected, now: at('2026-04-10') }),
  ).toBeNull();
});

test('the third of its kind in three days, once', () => {
  const run = (...expenses: Expense[]) =>
    spendPulse({
      budget: budgetOf(1000, 30, expenses),
      addedExpense: food(10),
      projected: 0,
      now: at('2026-04-10'),
    });
  const [today, before, old] = [food(10), food(10, '2026-04-08'), food(10, '2026-04-06')];
  expect(run(today, today, before, old)).toMatchObject({ kind: 'streak', count: 3, sum: 30, windowDays: 3 });
  expect(run(today, today, today, before)).toBeNull();
  expect(run(today, today, old)).toBeNull();
});
