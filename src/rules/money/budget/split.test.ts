import { expect, test } from 'vitest';
import type { Expense } from '../record';
import { classify503020, ordinaryMonth } from './split';

const spent = (amount: number, category: string, date = '', more: Partial<Expense> = {}) =>
  ({ amount, category, date, ...more }) as Expense;

test('needs are told by their category, or by a mark of their own', () => {
  const expenses = [
    spent(800, 'comida'),
    spent(100, 'buceo', '', { isEssential: true }),
    spent(300, 'ocio'),
    spent(5000, 'hogar', '', { flow: 'transfer' }),
    spent(-5, 'comida'),
  ];
  expect(classify503020({ incomeMonthly: 2000, expenses })).toEqual({
    needs: 900,
    wants: 300,
    savings: 800,
    needsPct: 45,
    wantsPct: 15,
    savingsPct: 40,
    savingsRate: 0.4,
  });
  expect(
    classify503020({ incomeMonthly: 100, expenses: [spent(90, 'ocio'), spent(50, 'ahorro')] }).savings,
  ).toBe(50);
  expect(classify503020({ incomeMonthly: 0, expenses: [] })).toMatchObject({ needs: 0, savingsPct: 0 });
});

test('an ordinary month is the average of the last three that cost anything, else this one so far', () => {
  const today = '2026-06-01';
  const thisMonth = [spent(50.5, 'ocio', '2026-05-31T22:10:00.000Z'), spent(9, 'comida', '2026-07-01')];
  const past = [
    spent(1000, 'hogar', '2025-01-02'),
    spent(300, 'hogar', '2026-01-02'),
    spent(90, 'ocio', '2026-03-31'),
    spent(60, 'ahorro', '2026-03-31'),
    spent(30, 'comida', '2026-05-31'),
    spent(999, 'hogar', '2026-04-02', { flow: 'transfer' }),
  ];
  expect(ordinaryMonth(thisMonth, today)).toEqual({
    needs: 0,
    wants: 50.5,
    savings: 0,
    expenses: 50.5,
    months: 0,
  });
  expect(ordinaryMonth([...thisMonth, ...past], today)).toEqual({
    needs: 110,
    wants: 30,
    savings: 20,
    expenses: 140,
    months: 3,
  });
});

test.each([
  ['on the 1st, with the rent', '2026-05-01', 1],
  ['on the 5th, after it', '2026-05-05', 0],
])('a first month that was noted from %s says what an ordinary one costs: %3$d', (_, first, months) => {
  const expenses = [spent(40, 'comida', first), spent(60, 'comida', '2026-05-20')];
  expect(ordinaryMonth(expenses, '2026-06-12').months).toBe(months);
});
