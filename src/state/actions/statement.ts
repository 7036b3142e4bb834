import { addDays, dayKey, daysBetween, firstOfMonth } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { resolveBudgetCategory } from '#/rules/money/category';
import type { StatementInsight } from '#/rules/money/record';
import type { MatchedLine } from '#/rules/money/statement/match';
import { incomeSource, merchantName } from '#/rules/money/statement/merchant';
import { dismiss, markActioned, mergeInsights, type StatementAlert } from '#/rules/money/statementInsights';
import { tellsAMonth } from '#/rules/money/summary';
import type { Live } from '../store';
import { takeLimits } from './budget';
import { bookExpenses, bookIncome } from './money';
import { saveSubscription } from './wealth';

/** The movements read from a statement or from forwarded e-mails, and their account. */
export type StatementRead = {
  channel?: 'statement' | 'email';
  lines: readonly MatchedLine[];
  alerts: readonly StatementAlert[];
  accountId: string | null;
};

const keepAlerts = (app: Live, { alerts }: StatementRead): void =>
  app.setStatementInsights((insights) =>
    mergeInsights(insights, alerts, { nowMs: Date.now(), existingSubs: app.subscriptions }),
  );

const expensesOf = ({ lines, accountId, channel = 'statement' }: StatementRead) =>
  lines
    .filter(({ flow }) => flow !== 'in')
    .map(({ amount, category, description, day, flow, transferPairId, importId, detail }) => ({
      amount,
      category,
      note: merchantName(description),
      date: day,
      accountId,
      transferPairId,
      importId,
      detail,
      flow: flow === 'transfer' ? 'transfer' : 'expense',
      source: channel,
    }));

/** Books every movement on its own day. Answers how many there were. */
export function bookStatement(app: Live, read: StatementRead): number {
  keepAlerts(app, read);
  const { added } = bookExpenses(app, expensesOf(read));
  const incomes = read.lines.filter(({ flow }) => flow === 'in');
  for (const { amount, description, day, importId, detail } of incomes)
    bookIncome(app, {
      amount,
      source: incomeSource(description),
      note: merchantName(description),
      dateISO: day,
      accountId: read.accountId,
      importId,
      detail,
      origin: read.channel ?? 'statement',
    });
  return added.length + incomes.length;
}

/** How many months some days span: a card's month from 15 April to 14 May is one. */
function monthsSpanned(days: readonly string[]): number {
  const inOrder = [...days].sort();
  return inOrder.length ? Math.ceil((daysBetween(inOrder[0]!, inOrder.at(-1)!) + 1) / 31) : 1;
}

/**
 * Files what was spent as history, and takes the limits from it: a month's average, where the statement covers several.
 * Where no income is known, it is that of the statement. A few days of a month change neither.
 */
export function learnFromStatement(app: Live, read: StatementRead, today = dayKey()): void {
  keepAlerts(app, read);
  const lastMonth = addDays(firstOfMonth(today), -1);
  const expenses = expensesOf(read).map((expense) => ({ ...expense, date: expense.date || lastMonth }));
  const months = monthsSpanned(expenses.map(({ date }) => date));
  bookExpenses(app, expenses);
  if (!tellsAMonth(read.lines.map(({ day }) => ({ date: day })))) return;

  const spent = new Map<string, number>();
  for (const { category, amount, flow } of expenses) {
    const key = resolveBudgetCategory(app.budget.categories, category);
    if (flow === 'expense') spent.set(key, (spent.get(key) ?? 0) + amount);
  }
  takeLimits(app, {
    suggestions: [...spent].map(([category, total]) => {
      const avgMonthly = round(total / months);
      return { category, avgMonthly, suggestedLimit: avgMonthly };
    }),
  });
  const earned = sum(read.lines.filter(({ flow }) => flow === 'in').map(({ amount }) => amount));
  app.setBudget((budget) =>
    budget.income > 0 || earned <= 0 ? budget : { ...budget, income: round(earned / months, 2) },
  );
}

/** Keeps the subscription that a statement has shown. Its amount is that of a month, also where it is paid by the year. */
export function keepFoundSubscription(app: Live, { id, payload }: StatementInsight): void {
  const { name, amount, cadence } = payload;
  const isYearly = cadence === 'yearly';
  saveSubscription(app, null, {
    name: name ?? '',
    amount: round((amount ?? 0) * (isYearly ? 12 : 1), 2),
    cadence: isYearly ? 'yearly' : 'monthly',
  });
  app.setStatementInsights((insights) => markActioned(insights, id));
}

/** The user has seen what a statement told, and wants no more advice about it. */
export const dismissInsight = (app: Live, id: string): void =>
  app.setStatementInsights((insights) => dismiss(insights, id));
