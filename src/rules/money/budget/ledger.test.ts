import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { readExpense, readIncome } from '../record';
import {
  type LedgerFilter,
  movementDay,
  movementsIn,
  projectedBalance,
  selected,
  spentIn,
  tapeOf,
} from './ledger';

const TODAY = '2026-01-20';
const spent = (id: string, amount: number, date: string, more: object = {}) =>
  readExpense({ id, amount, date, category: 'comida', ...more })!;
const budget = {
  expenses: [
    spent('bread', 3, '2026-01-20'),
    spent('moved', 80, '2026-01-19', { flow: 'transfer' }),
    spent('rent', 700, '2026-01-02', { category: 'Hogar', note: 'Alquiler de enero' }),
    spent('shoes', 60, '2025-12-30'),
    spent('undated', 5, ''),
  ],
  incomes: [readIncome({ id: 'pay', amount: 1500, date: '2026-01-01' })!],
};

test.each([
  ['this month', 'thisMonth', {}, ['bread', 'moved', 'rent', 'pay'], 703],
  ['last month, in another year', 'lastMonth', {}, ['shoes'], 60],
  ['three months', 'last3', { kind: 'expense' }, ['bread', 'rent', 'shoes'], 763],
  ['a category in any case', 'thisYear', { category: 'hogar' }, ['rent'], 700],
  ['incomes of a category', 'all', { kind: 'income', category: 'hogar' }, [], 0],
  ['a word without its accents', 'all', { search: 'alquilér' }, ['rent'], 700],
  ['everything', 'all', {}, ['bread', 'moved', 'rent', 'shoes', 'undated', 'pay'], 768],
] as const)('the ledger shows %s', (_, range, filter: Partial<LedgerFilter>, ids, sum) => {
  const shown = selected(
    movementsIn(budget, range, TODAY),
    { kind: 'all', category: null, search: '', ...filter },
    ({ entry }) => [entry.note],
  );
  expect([shown.map(({ entry }) => entry.id), spentIn(shown)]).toEqual([ids, sum]);
});

test('the tape runs through a month by its movements, and through a year by its months', () => {
  const tape = (range: 'thisMonth' | 'all') =>
    tapeOf(budget, range, TODAY).map(({ key, amount }) => [key, amount]);
  expect(tape('thisMonth')).toEqual([
    ['rent', 700],
    ['bread', 3],
  ]);
  expect(tape('all')).toContainEqual(['2026-01', 703]);
});

test('a movement lies on the day that the calendar on the wall showed', () => {
  for (let hour = 0; hour < 72; hour++) {
    const date = new Date(Date.UTC(2026, 2, 28, hour, 30));
    const entry = spent('x', 1, date.toISOString());
    expect(movementDay({ kind: 'expense', entry })).toBe(dayKey(date));
  }
});

test('in the bank lies what the last statement told, and what was entered since', () => {
  const told = (balance: unknown) => ({ detail: { balance } });
  const known = [
    spent('later', 20, '2026-01-12'),
    spent('b', 1, '2026-01-10', told(500)),
    spent('a', 1, '2026-01-10', told(420)),
    spent('old', 1, '2026-01-03', told(900)),
  ];
  expect(projectedBalance({ ...budget, expenses: known }, '2026-01-12')).toEqual({
    anchor: { balance: 420, dateISO: '2026-01-10' },
    movesAfter: 1,
    estimatedToday: 400,
  });
  expect(projectedBalance({ ...budget, expenses: known }, '2026-07-12')).toBeNull();
  expect(projectedBalance(budget, '2026-01-12')).toBeNull();
  const zero = [spent('zero', 1, '2026-01-10', told(0))];
  expect(projectedBalance({ expenses: zero }, '2026-01-12')?.estimatedToday).toBe(0);
  const two = [
    spent('main', 1, '2026-01-06', { ...told(3000), accountId: 'main' }),
    spent('savings', 1, '2026-01-08', { ...told(200), accountId: 'savings' }),
    spent('nameless', 1, '2026-01-09', told(3000)),
    spent('of main', 100, '2026-01-07', { accountId: 'main' }),
    spent('of savings', 50, '2026-01-07', { accountId: 'savings' }),
  ];
  expect(projectedBalance({ expenses: two }, '2026-01-12')?.estimatedToday).toBe(3099);
});
