import { dayKey } from '#/core/days';
import { round } from '#/core/read';
import { chosenCurrency, fmtMoney, resolveCurrency } from '#/i18n/money';
import { readPositive } from '#/rules/money/amount';
import { hasMovements, withOwnCategories } from '#/rules/money/budget/budget';
import { type LimitSuggestions, withLimits } from '#/rules/money/budget/limits';
import { type BudgetMove, moveBudget, resolveMonthlyLimit } from '#/rules/money/budget/moves';
import { withRoomFor } from '#/rules/money/budget/posting';
import { reconcileSpent } from '#/rules/money/budget/summary';
import { catDisplayLabel, categoriesToChoose, findCategory, usualName } from '#/rules/money/category';
import type { Budget, BudgetCategory } from '#/rules/money/record';
import { afterBills, monthNow } from '#/rules/money/thisMonth/now';
import type { Live } from '../store';
import { logActivity } from './activity';

// How the month is split into categories. Nothing here changes what was spent.

/** The budget with other categories, and the month's cap where the user has none of their own. */
const withCategories = (budget: Budget, categories: BudgetCategory[]): Budget => ({
  ...budget,
  categories,
  monthlyLimit: resolveMonthlyLimit(budget, budget.categories, categories),
});

/** Sets the budget up, or up anew: every movement stays and counts under the new categories, and so do the user's own. */
export function setUpBudget(app: Live, made: Budget): void {
  app.setBudget((budget) => {
    const { expenses } = budget;
    const next = {
      ...budget,
      ...withOwnCategories(made, budget.categories),
      expenses,
      currency: hasMovements(budget) ? budget.currency : made.currency,
    };
    const used = [...new Set(expenses.map(({ category }) => category))].map((category) => ({ category }));
    return reconcileSpent(withRoomFor(next, used));
  });
  logActivity(app, () => ({
    module: 'budget',
    kind: 'budget.setup',
    source: 'user',
    title: { es: 'Presupuesto armado', en: 'Budget set up' },
    subtitle: fmtMoney(app.budget.income, app.budget.currency),
  }));
}

/**
 * Another currency for all that is written in the budget's own. Nothing is converted: it puts right what was chosen
 * wrongly.
 */
export function changeCurrency(app: Live, currency: string): void {
  const before = resolveCurrency(app.budget.currency).code;
  const chosen = chosenCurrency(currency);
  const inNew = <R extends { currency?: string }>(records: R[]): R[] =>
    records.map((one) =>
      one.currency && resolveCurrency(one.currency).code === before ? { ...one, currency: chosen } : one,
    );
  app.setBudget((budget) => ({ ...budget, currency: chosen }));
  app.setPayments(inNew);
  app.setSchool(inNew);
  app.setAccounts(inNew);
}

export type CategoryEdit = { limit: number; label?: string; emoji?: string };

export function editCategory(app: Live, key: string, { limit, label = '', emoji = '' }: CategoryEdit): void {
  const name = label.trim();
  app.setBudget((budget) =>
    withCategories(
      budget,
      budget.categories.map((category) => {
        if (category.key !== key) return category;
        const { emoji: _, ...rest } = category;
        const isRenamed = name !== '' && name !== catDisplayLabel(category);
        return {
          ...rest,
          limit: round(readPositive(limit)),
          ...(isRenamed && { label: name, customLabel: name !== usualName(key) }),
          ...(emoji && { emoji }),
        };
      }),
    ),
  );
  const category = findCategory(app.budget.categories, key);
  if (!category) return;
  logActivity(app, () => ({
    module: 'budget',
    kind: 'budget.category.edit',
    source: 'user',
    title: catDisplayLabel(category),
    subtitle: fmtMoney(category.limit, app.budget.currency),
  }));
}

/** Limits that fit what is really spent. Categories without a suggestion keep theirs. */
export const takeLimits = (app: Live, suggested: Pick<LimitSuggestions, 'suggestions'>): void =>
  app.setBudget((budget) => withCategories(budget, withLimits(budget.categories, suggested)));

/** Moves a part of one category's limit to another, as far as this month's spending and open bills leave it. */
export function moveLimit(app: Live, from: string, to: string, amount: number): BudgetMove {
  const { payments, school, subscriptions, debts, financeGoals, trips, activeDays } = app;
  const moved = (budget: Budget): BudgetMove => {
    const records = { budget, payments, school, subscriptions, debts, financeGoals, trips, activeDays };
    const month = monthNow(records, dayKey());
    return moveBudget({ ...budget, categories: afterBills(month) }, from, to, amount);
  };
  let move = moved(app.budget);
  if (!move.ok) return move;
  app.setBudget((budget) => {
    move = moved(budget);
    return move.ok ? reconcileSpent(move.next) : budget;
  });
  if (move.ok) {
    logActivity(app, () => ({
      module: 'budget',
      kind: 'budget.rebalanced',
      source: 'user',
      title: { es: 'Presupuesto movido', en: 'Budget moved' },
      subtitle: fmtMoney(move.moved, app.budget.currency),
    }));
  }
  return move;
}

/** The budget counts as set up, with the usual categories: without them all that is bought would be "otros". */
const asSetUp = (budget: Budget): Budget => ({
  ...budget,
  categories: categoriesToChoose(budget),
  setup: true,
});

/** Sets the monthly income and limit. The budget then counts as set up. */
export const setMonth = (
  app: Live,
  { income, monthlyLimit }: { income?: number; monthlyLimit?: number },
): void =>
  app.setBudget((budget) => ({
    ...asSetUp(budget),
    ...(income !== undefined && { income: round(readPositive(income)) }),
    ...(monthlyLimit !== undefined && { monthlyLimit: round(readPositive(monthlyLimit)) }),
  }));

/** The limit of a category; one that the budget doesn't have yet is added under the name it was given. */
export function limitCategory(app: Live, key: string, limit: number, label: string): void {
  const added = { key, label, limit: 0, spent: 0, ...(usualName(key) === key && { customLabel: true }) };
  app.setBudget((budget) => {
    const next = asSetUp(budget);
    return findCategory(next.categories, key) ? next : withCategories(next, [...next.categories, added]);
  });
  const known = findCategory(app.budget.categories, key);
  editCategory(app, known?.key ?? key, { limit, emoji: known?.emoji });
}
