import { describe, expect, test } from 'vitest';
import { resolveBudgetCategory } from '../category';
import type { Budget } from '../record';
import { applyExpensesToBudget, applyIncomeToBudget, removeTransactionFromBudget } from './posting';

const NOW = new Date(2026, 4, 31, 23, 30);

const spentSoFar = (amount: number): Budget => ({
  income: 1000,
  currency: '€',
  setup: true,
  categories: [{ key: 'comida', label: 'Comida', limit: 100, spent: 0 }],
  expenses: [{ id: 'old', amount, category: 'comida', note: '', date: '2026-05-01' }],
  monthlyLimit: 100,
});

test.each([
  ['reaches four fifths', 70, [15], [], [0.85]],
  ['was there already', 80, [5], [], []],
  ['goes over', 90, [20], [{ label: 'Comida', currency: '€' }], []],
  ['leaves the limit', 100, [1], [{ label: 'Comida', currency: '€' }], []],
  ['was over already', 101, [1], [], []],
  ['comes close, then goes over', 70, [15, 20], [{ label: 'Comida', currency: '€' }], [0.85]],
])('a limit is told when spending %s', (_, before, amounts, crossings, warnings) => {
  const inputs = amounts.map((amount) => ({ amount, category: 'comida' }));
  const posted = applyExpensesToBudget(spentSoFar(before), inputs, '$', NOW);
  expect(posted.crossings).toEqual(crossings);
  expect(posted.warnings.map(({ pct }) => pct)).toEqual(warnings);
});

test('a stored figure of last month does not cross this month’s limit', () => {
  const budget = spentSoFar(10);
  budget.categories[0]!.spent = 99;
  expect(applyExpensesToBudget(budget, [{ amount: 5, category: 'comida' }], '$', NOW)).toMatchObject({
    crossings: [],
    next: { categories: [{ spent: 15 }] },
  });
});

describe('a movement is filed', () => {
  const post = (input: object, budget = spentSoFar(0)) =>
    applyExpensesToBudget(budget, [{ amount: 12.5, category: 'comida', ...input }], '$', NOW);

  test.each([
    ['of today', {}, '2026-05-31T21:30:00.000Z', 12.5],
    ['of a bare day, at its noon', { date: '2026-05-01' }, '2026-05-01T10:00:00.000Z', 12.5],
    ['of last month, which raises nothing', { date: '2026-04-30' }, '2026-04-30T10:00:00.000Z', 0],
    [
      'already June in UTC terms of tomorrow',
      { date: '2026-05-31T22:15:00Z' },
      '2026-05-31T22:15:00.000Z',
      0,
    ],
    ['as a transfer, which raises nothing', { flow: 'transfer' }, '2026-05-31T21:30:00.000Z', 0],
    ['without a readable date, as of now', { date: 'ayer' }, '2026-05-31T21:30:00.000Z', 12.5],
  ])('%s', (_, input, date, spent) => {
    const { next, addedExpenses } = post(input);
    expect(addedExpenses).toMatchObject([{ amount: 12.5, date }]);
    expect(next.expenses[0]).toBe(addedExpenses[0]);
    expect(next.categories[0]!.spent).toBe(spent);
  });

  test('under "otros" where its category is unknown, made when missing', () => {
    expect(post({ category: 'buceo' }).next.categories).toMatchObject([
      { key: 'comida', spent: 0 },
      { key: 'otros', label: 'Otros', limit: 0, spent: 12.5 },
    ]);
    expect(post({ category: ' COMIDA ' }).addedExpenses[0]!.category).toBe('comida');
  });

  test('newest first, and not at all without an amount', () => {
    const budget = spentSoFar(1);
    const inputs = [{ amount: 1, note: 'A' }, { amount: 0 }, { amount: 2, note: 'B' }];
    expect(applyExpensesToBudget(budget, inputs).next.expenses.map(({ note }) => note)).toEqual([
      'B',
      'A',
      '',
    ]);
    expect(applyExpensesToBudget(budget, [{ amount: -3 }])).toMatchObject({ added: false, next: budget });
  });
});

test('what is taken back lowers only what had raised it', () => {
  const posted = applyExpensesToBudget(
    spentSoFar(30),
    [
      { amount: 50, category: 'comida' },
      { amount: 20, category: 'comida', flow: 'transfer' },
      { amount: 9, category: 'comida', date: '2026-04-02' },
    ],
    '$',
    NOW,
  );
  const spentWithout = (at: number) =>
    removeTransactionFromBudget(posted.next, 'expense', posted.addedExpenses[at]!.id, '2026-05-31')
      .categories[0]!.spent;
  expect([0, 1, 2].map(spentWithout)).toEqual([30, 80, 80]);
});

test('an income is kept with a known source and taken back by its id', () => {
  const { next, entry } = applyIncomeToBudget(
    spentSoFar(0),
    { amount: 1200.5, source: 'bonus', dateISO: '2026-05-02' },
    NOW,
  );
  expect(entry).toMatchObject({
    amount: 1200.5,
    source: 'other',
    recurring: false,
    date: '2026-05-02T10:00:00.000Z',
  });
  expect(removeTransactionFromBudget(next, 'income', entry!.id).incomes).toEqual([]);
  expect(applyIncomeToBudget(next, { amount: 0 })).toEqual({ next, entry: null, added: false });
});

test.each([
  ['Comida', 'comida'],
  ['Educación', 'educacion'],
  ['education', 'educacion'],
  ['debt', 'otros'],
  [null, 'otros'],
])('%s is booked under %s', (key, category) => {
  const categories = ['comida', 'educacion'].map((name) => ({ key: name, label: name, limit: 0, spent: 0 }));
  expect(resolveBudgetCategory(categories, key)).toBe(category);
});
