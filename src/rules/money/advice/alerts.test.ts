import { describe, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { suggestLimitsFromHistory } from '../budget/limits';
import type { Expense } from '../record';
import { spendingAlerts } from './alerts';

const spent = (amount: number, category: string, date: string, more: Partial<Expense> = {}) =>
  ({ amount, category, date, note: '', ...more }) as Expense;

describe('what deserves attention', () => {
  const today = '2026-04-30';
  const bills = (amounts: number[], note = 'Internet', year = 2026) =>
    amounts.map((amount, at) => spent(amount, 'servicios', `${year}-0${at + 1}-05`, { note }));
  const alerts = (expenses: Expense[]) =>
    spendingAlerts({ expenses, today }).map(({ msg, severity }) => [msg, severity]);

  test.each([
    ['a steady price that rose', bills([30, 30, 30, 36]), [['Internet: 30 → 36 (+20%)', 'info']]],
    ['one that rose by a quarter', bills([30, 30, 30, 38]), [['Internet: 30 → 38 (+27%)', 'warn']]],
    ['a price that always changed', bills([30, 45, 50]), []],
    [
      'a rise of last year, when life went on',
      [...bills([30, 30, 30, 38], 'Luz', 2025), spent(1, 'ocio', '2026-04-01')],
      [],
    ],
  ])('%s', (_, expenses, told) => {
    expect(alerts(expenses)).toEqual(told);
  });

  test('a category that costs far more than in its usual month of the last year', () => {
    const past = [spent(100, 'ocio', '2026-02-10'), spent(120, 'ocio', '2026-03-31')];
    const now = spent(300, 'ocio', '2026-04-01');
    const dear = [...past, now];
    expect(alerts(dear)).toEqual([['Ocio: 300 (~2.7×, +173%)', 'warn']]);
    changeLang('en');
    expect(alerts(dear)).toEqual([['Leisure: 300 (~2.7×, +173%)', 'warn']]);
    expect(alerts([past[0]!, now])).toEqual([]);
    expect(alerts([...past, { ...now, flow: 'transfer' }])).toEqual([]);
  });
});

test('limits follow the last whole months and fit the income', () => {
  const today = '2026-03-31';
  const expenses = [
    spent(400, 'comida', '2026-01-10'),
    spent(500, 'comida', '2026-02-28'),
    spent(99, 'ocio', '2026-02-01'),
    spent(300, 'comida', '2026-03-01'),
    spent(999, 'comida', '2026-02-02', { flow: 'transfer' }),
  ];
  expect(suggestLimitsFromHistory({ expenses, today })).toEqual({
    available: true,
    suggestions: [
      { category: 'comida', avgMonthly: 450, suggestedLimit: 473 },
      { category: 'ocio', avgMonthly: 50, suggestedLimit: 52 },
    ],
    total: 525,
    scaled: false,
    months: 2,
  });
  expect(suggestLimitsFromHistory({ expenses, today, income: 262.5 })).toMatchObject({
    scaled: true,
    suggestions: [{ avgMonthly: 450, suggestedLimit: 300 }, { suggestedLimit: 26 }],
  });
  const broken = [...expenses, spent(250.5, 'comida', '2026-03-02')];
  expect(suggestLimitsFromHistory({ expenses: broken, today }).suggestions[0]?.suggestedLimit).toBe(551);
  const firstMonth = [spent(400, 'comida', '2026-02-10')];
  expect(suggestLimitsFromHistory({ expenses: firstMonth, today }).suggestions[0]?.avgMonthly).toBe(400);
  const firstDays = [spent(90, 'comida', '2026-02-24')];
  expect(suggestLimitsFromHistory({ expenses: firstDays, today }).available).toBe(false);
  expect(suggestLimitsFromHistory({ expenses: [], today })).toMatchObject({ available: false, months: 2 });
});
