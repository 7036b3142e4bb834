import { describe, expect, test } from 'vitest';
import type { Budget, Expense, IncomeEntry } from '../record';
import { budgetTrend, monthlySeries, thisMonthVsAvg } from '../thisMonth/trend';
import { moveBudget, suggestDonors } from './moves';
import { categoryProgress } from './progress';

const category = (key: string, limit: number, spent: number, more = {}) => ({
  key,
  label: key,
  limit,
  spent,
  ...more,
});

const budgetOf = (monthlyLimit: number): Budget => ({
  income: 0,
  currency: '€',
  setup: true,
  categories: [category('ocio', 300, 250), category('comida', 200, 190.5), category('ropa', 100, 100)],
  expenses: [],
  monthlyLimit,
});

describe('a part of a limit moves', () => {
  test.each([
    ['nothing', 'ocio', 'comida', 0, 'bad-amount'],
    ['less than nothing', 'ocio', 'comida', -5, 'bad-amount'],
    ['to nobody', 'ocio', 'buceo', 5, 'missing-cat'],
    ['to itself', 'ocio', 'OCIO', 5, 'same-cat'],
    ['more than was left unspent', 'ocio', 'comida', 50.01, 'no-slack'],
  ])('not for %s', (_, from, to, amount, reason) => {
    const budget = budgetOf(600);
    expect(moveBudget(budget, from, to, amount)).toMatchObject({ ok: false, reason, moved: 0, next: budget });
  });

  test('down to what was spent, and no further', () => {
    const move = moveBudget(budgetOf(600), 'Ocio', 'comida', 50);
    expect(move.from).toMatchObject({ key: 'ocio', limitBefore: 300, limitAfter: 250, slackAfter: 0 });
    expect(move.to).toMatchObject({ limitAfter: 250, slackBefore: 9.5, slackAfter: 59.5 });
    expect(move.next.categories.map(({ limit }) => limit)).toEqual([250, 250, 100]);
  });

  test.each([
    [600.01, 600],
    [0, 600],
    [450, 450],
  ])('a cap of %d becomes %d: only the user’s own stays', (cap, after) => {
    expect(moveBudget(budgetOf(cap), 'ocio', 'comida', 5).next.monthlyLimit).toBe(after);
  });

  test('from those who have most to spare', () => {
    const budget = {
      categories: [
        category('b', 100, 0),
        category('a', 100, 0),
        category('c', 200, 50),
        category('d', 40, 0),
        category('e', 9, 9),
      ],
    };
    const keys = (options?: object) => suggestDonors(budget, 'x', 100, options).map(({ key }) => key);
    expect(keys()).toEqual(['c', 'a', 'b']);
    expect(keys({ includeInsufficient: true })).toEqual(['c', 'a', 'b', 'd']);
    expect(keys({ limit: 1 })).toEqual(['c']);
  });
});

test.each([
  [158, 'ok', 79, 0],
  [159, 'close', 80, 0],
  [200, 'close', 100, 0],
  [201, 'over', 101, 1],
])('%d of 200 is %s at %d %%', (spent, state, pct, overBy) => {
  expect(categoryProgress([category('a', 200, spent)]).items[0]).toMatchObject({ state, pct, overBy });
});

test.each([
  [100, 103, 'flat', 3],
  [100, 104, 'up', 4],
  [100, 90, 'down', -10],
  [0, 10, 'up', null],
  [null, 10, null, null],
])('after %s last month, %d is %s', (prevSpent, spent, trend, trendPct) => {
  expect(categoryProgress([category('a', 0, spent, { prevSpent })]).items[0]).toMatchObject({
    trend,
    trendPct,
  });
});

test('a report says what it lacks', () => {
  expect(categoryProgress([])).toMatchObject({ hasData: false, missing: ['no-categories'] });
  expect(categoryProgress([category('a', 0, 0)]).missing).toEqual(['no-limits', 'no-prev-month']);
  const { totals } = categoryProgress([category('a', 0.1, 0.3), category('b', 0.2, 0)]);
  expect(totals).toMatchObject({ limit: 0.3, spent: 0.3, state: 'close', overCount: 1 });
});

test('months are told over the new year, without transfers', () => {
  const on = (date: string, amount: number, flow = 'expense') =>
    ({ date, amount, flow }) as Expense & IncomeEntry;
  const expenses = [
    on('2025-11-30', 10),
    on('2026-01-01', 5.5),
    on('2026-01-02', 99, 'transfer'),
    on('2026-02-01', 7),
  ];
  const today = '2026-01-31';
  const series = monthlySeries(expenses, [on('2025-12-24', 50)], {
    months: 3,
    today,
    baseIncome: 100,
    en: true,
  });
  expect(series.map(({ key, label, spent, income, net }) => [key, label, spent, income, net])).toEqual([
    ['2025-11', 'Nov', 10, 100, 90],
    ['2025-12', 'Dec', 0, 150, 150],
    ['2026-01', 'Jan', 5.5, 100, 94.5],
  ]);
  expect(budgetTrend(expenses, [], { months: 30, today })).toMatchObject({ totalMonths: 24, maxSpent: 10 });
});

test.each([
  [
    'above the average',
    [0, 200, 400, 330],
    { avgPrev: 300, deltaPct: 10, direction: 'up', hasBaseline: true },
  ],
  ['with nothing before', [0, 0, 330], { deltaPct: 0, direction: 'flat', hasBaseline: false }],
  ['of no month at all', [], { thisMonth: 0, hasBaseline: false }],
])('a month %s', (_, spent, told) => {
  expect(thisMonthVsAvg(spent.map((amount) => ({ spent: amount }) as never))).toMatchObject(told);
});
