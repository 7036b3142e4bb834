/*
 * Covers the month’s forecast, the spending alerts and the limits suggested from history, all on
 * made-up expenses. Every clock is fixed and passed in, mostly near the edge of a month, because
 * what counts as this month, a past month or a whole month decides the results. Transfers turn up
 * in several places with large sums, so that counting them by mistake would show at once.
 */
import { describe, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { spendingAlerts } from '../advice/alerts';
import { suggestLimitsFromHistory } from '../budget/limits';
import { type Expense, readBudget } from '../record';
import { cashflowForecast } from './cashflow';

const spent = (amount: number, category: string, date: string, more: Partial<Expense> = {}) =>
  ({ amount, category, date, note: '', ...more }) as Expense;

describe('where the month is heading', () => {
  const now = new Date(2026, 3, 10, 12);
  // April’s income is 2900 and the recurring 100. The 900 belongs to 31 March alone, and the 5000
  // is a transfer.
  const budget = readBudget({
    currency: '€',
    income: 2900,
    incomes: [
      { amount: 100, recurring: true, date: '2025-01-01' },
      { amount: 900, date: '2026-03-31' },
    ],
    expenses: [
      spent(1000, 'comida', '2026-04-03'),
      spent(5000, 'ahorro', '2026-04-04', { flow: 'transfer' }),
    ],
  })!;

  test('is told from what was spent so far, transfers left out', () => {
    // 1000 in 10 days is 100 a day, so 3000 in 30 days. That doesn’t exceed the income but passes
    // 90% of it, hence tight. The money is used up on day 30, which still lies in the month and is
    // therefore told.
    expect(cashflowForecast(budget, { now })).toEqual({
      currency: '€',
      spentThisMonth: 1000,
      monthlyIncome: 3000,
      dailyBurn: 100,
      projectedSpend: 3000,
      projectedNet: 0,
      runOutDay: 30,
      remainingBudget: 2000,
      daysInMonth: 30,
      dayOfMonth: 10,
      daysLeft: 20,
      paceStatus: 'onpace',
      status: 'tight',
      enoughData: true,
    });
  });

  test('is unknown without an income, and on the first days', () => {
    const poor = { ...budget, income: 0, incomes: [] };
    expect(cashflowForecast(poor, { now })).toMatchObject({
      status: 'ok',
      runOutDay: null,
      enoughData: false,
    });
    // 900 on the second day is far above the 200 that two days would allow, so the pace is ahead,
    // yet before the third day the data isn’t enough.
    const early = { ...budget, expenses: [spent(900, 'ocio', '2026-04-01')] };
    expect(cashflowForecast(early, { now: new Date(2026, 3, 2) })).toMatchObject({
      enoughData: false,
      paceStatus: 'ahead',
    });
  });
});

describe('what deserves attention', () => {
  const nowMs = new Date(2026, 3, 30, 23, 30).getTime();
  // The place in the list gives the month: four amounts run from January to April, three end in
  // March.
  const bills = (amounts: number[], note = 'Internet', year = 2026) =>
    amounts.map((amount, at) => spent(amount, 'servicios', `${year}-0${at + 1}-05`, { note }));
  const alerts = (expenses: Expense[]) =>
    spendingAlerts({ expenses, nowMs }).map(({ msg, severity }) => [msg, severity]);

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
    // The usual month is the average of 100 and 120, so 300 is 300 / 110, about 2.7 times as much.
    expect(alerts(dear)).toEqual([['Ocio: 300 (~2.7×, +173%)', 'warn']]);
    changeLang('en');
    expect(alerts(dear)).toEqual([['Leisure: 300 (~2.7×, +173%)', 'warn']]);
    // A single earlier month doesn’t make a usual one.
    expect(alerts([past[0]!, now])).toEqual([]);
    expect(alerts([...past, { ...now, flow: 'transfer' }])).toEqual([]);
  });
});

test('limits follow the last whole months and fit the income', () => {
  const now = new Date(2026, 2, 31);
  const expenses = [
    spent(400, 'comida', '2026-01-31'),
    spent(500, 'comida', '2026-02-28'),
    spent(99, 'ocio', '2026-02-01'),
    spent(300, 'comida', '2026-03-01'),
    spent(999, 'comida', '2026-02-02', { flow: 'transfer' }),
  ];
  // January and February are the whole months. Food averages 450, and 5% on top is 472.5, so 473.
  // Leisure averages 49.5, shown as 50, but its limit comes from the unrounded figure: 51.975, so
  // 52.
  expect(suggestLimitsFromHistory({ expenses, now })).toEqual({
    available: true,
    suggestions: [
      { category: 'comida', avgMonthly: 450, suggestedLimit: 473 },
      { category: 'ocio', avgMonthly: 50, suggestedLimit: 52 },
    ],
    total: 525,
    scaled: false,
    months: 2,
  });
  // The income is half of 525, so leisure drops from 52 to 26. Food would drop to about 236, but
  // March has already taken 300, and the limit doesn’t go below that.
  expect(suggestLimitsFromHistory({ expenses, now, income: 262.5 })).toMatchObject({
    scaled: true,
    suggestions: [{ avgMonthly: 450, suggestedLimit: 300 }, { suggestedLimit: 26 }],
  });
  // March now stands at 550.5, above the 473 from history, and lifts the limit even without an
  // income.
  const broken = [...expenses, spent(250.5, 'comida', '2026-03-02')];
  expect(suggestLimitsFromHistory({ expenses: broken, now }).suggestions[0]?.suggestedLimit).toBe(551);
  const firstMonth = [spent(400, 'comida', '2026-02-10')];
  // The history begins in February, so January isn’t averaged in as an empty month: 400, not 200.
  expect(suggestLimitsFromHistory({ expenses: firstMonth, now }).suggestions[0]?.avgMonthly).toBe(400);
  expect(suggestLimitsFromHistory({ expenses: [], now })).toMatchObject({ available: false, months: 2 });
});
