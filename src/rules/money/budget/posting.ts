import { type DayKey, dayKey, monthOf, readDate } from '#/core/days';
import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { oneOf } from '#/core/read';
import { OTHER_KEY } from '#/data/money/categories';
import { money } from '../amount';
import { catDisplayLabel, findCategory, resolveBudgetCategory, withCategoriesOf } from '../category';
import { costOf, monthKey } from '../month';
import {
  type AutoFlowOrigin,
  type Budget,
  type BudgetCategory,
  type Expense,
  INCOME_SOURCE_KEYS,
  type IncomeEntry,
  type IncomeSource,
} from '../record';
import { reconcileSpent } from './summary';

type Details = Record<string, unknown>;

export type ExpenseInput = {
  /** Given where the movement has to be known before it is booked. */
  id?: string;
  amount: number;
  category?: string | null;
  note?: string | null;
  date?: string | null;
  flow?: string | null;
  origin?: AutoFlowOrigin | Details | null;
  autoKey?: string | null;
  billKey?: string | null;
  fromGoal?: number | null;
  source?: string | null;
  detail?: Details | null;
} & FromStatement;

/** What only a statement knows: whose account it was, and under what it is known when it comes again. */
type FromStatement = { accountId?: string | null; transferPairId?: string | null; importId?: string | null };

export type IncomeInput = FromStatement & {
  id?: string;
  amount: number;
  source?: string | null;
  note?: string | null;
  recurring?: boolean;
  origin?: AutoFlowOrigin | Details | string | null;
  autoKey?: string | null;
  dateISO?: string | null;
  detail?: Details | null;
};

/** A category that has just gone over its limit. */
export type LimitCrossing = { label: string; currency: string };
/** One that has just used four fifths of it; `pct` is the part used, 0.8 to 1. */
export type LimitWarning = LimitCrossing & { pct: number };

export type ExpensePostResult = {
  next: Budget;
  crossings: LimitCrossing[];
  warnings: LimitWarning[];
  added: boolean;
  addedExpenses: Expense[];
};
export type IncomePostResult = { next: Budget; entry: IncomeEntry | null; added: boolean };

const WARN_FROM = 0.8;

const OTHER: BudgetCategory = { key: OTHER_KEY, label: 'Otros', limit: 0, spent: 0 };

/** The instant of a movement: noon for a bare day, now for anything that isn't a date. */
const instantOf = (date: string | null | undefined, now: Date): string =>
  (readDate(date) ?? now).toISOString();

/** Only the fields that hold something, so that records stay small. */
const given = <T extends object>(fields: T): { [K in keyof T]?: NonNullable<T[K]> } =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value)) as {
    [K in keyof T]?: NonNullable<T[K]>;
  };

const expenseOf = (
  { id, amount, category, note, date, flow, ...more }: ExpenseInput,
  now: Date,
): Expense => ({
  id: id || uid(),
  amount,
  category: category || OTHER_KEY,
  note: note?.trim() ?? '',
  date: instantOf(date, now),
  flow: flow === 'transfer' ? 'transfer' : 'expense',
  ...given(more),
});

/** The budget with a category "otros", where one of these expenses has no category of its own. */
export function withRoomFor(budget: Budget, expenses: readonly Pick<Expense, 'category'>[]): Budget {
  const { categories } = budget;
  const hasRoom =
    findCategory(categories, OTHER_KEY) ||
    expenses.every(({ category }) => findCategory(categories, category));
  return { ...budget, categories: hasRoom ? categories : [...categories, OTHER] };
}

/**
 * Books expenses. The list begins with the newest, so the last of these comes first. Spending of this month also raises
 * its category, and the answer names the limits that it crossed or came close to. Transfers and other months are only
 * listed.
 */
export function applyExpensesToBudget(
  unchanged: Budget,
  inputs: readonly ExpenseInput[],
  currency = '$',
  now: Date = new Date(),
): ExpensePostResult {
  const today = dayKey(now);
  const expenses = inputs.filter(({ amount }) => amount > 0).map((input) => expenseOf(input, now));
  if (!expenses.length)
    return { next: unchanged, crossings: [], warnings: [], added: false, addedExpenses: [] };

  const before = reconcileSpent(withRoomFor(withCategoriesOf(unchanged, expenses), expenses), today);
  const categories = [...before.categories];
  const addedExpenses = expenses.map((expense) => ({
    ...expense,
    category: resolveBudgetCategory(categories, expense.category),
  }));
  const crossings: LimitCrossing[] = [];
  const warnings: LimitWarning[] = [];

  for (const expense of addedExpenses) {
    const { category, flow, date } = expense;
    if (flow === 'transfer' || monthKey(date) !== monthOf(today)) continue;
    const at = categories.findIndex(({ key }) => key === category);
    const raised = categories[at]!;
    const { limit } = raised;
    const spent = money(raised.spent + costOf(expense));
    const warnFrom = money(WARN_FROM * limit);
    const told = { label: catDisplayLabel(raised), currency: before.currency || currency };
    if (limit > 0 && raised.spent <= limit && spent > limit) crossings.push(told);
    else if (raised.spent < warnFrom && spent >= warnFrom && spent <= limit)
      warnings.push({ ...told, pct: spent / limit });
    categories[at] = { ...raised, spent };
  }

  return {
    next: {
      ...before,
      categories,
      // `concat` copies ten years of movements much faster than spreading them does.
      expenses: [...addedExpenses].reverse().concat(before.expenses),
    },
    crossings,
    warnings,
    added: true,
    addedExpenses,
  };
}

/** Books one income. It raises no category and knows no limit. */
export function applyIncomeToBudget(
  before: Budget,
  { id, amount, source, note, dateISO, recurring, ...more }: IncomeInput,
  now: Date = new Date(),
): IncomePostResult {
  if (amount <= 0) return { next: before, entry: null, added: false };
  const entry: IncomeEntry = {
    id: id || uid(),
    amount,
    source: oneOf<IncomeSource>(source, INCOME_SOURCE_KEYS, 'other'),
    note: note?.trim() ?? '',
    date: instantOf(dateISO, now),
    recurring: recurring === true,
    ...given(more),
  };
  return {
    next: { ...before, incomes: [entry, ...(before.incomes ?? [])] },
    entry,
    added: true,
  };
}

/** Takes a movement back. Its category falls by it only where it had raised it: spending, and of this month. */
export function removeTransactionFromBudget(
  before: Budget,
  kind: 'income' | 'expense',
  id: string,
  today: DayKey = dayKey(),
): Budget {
  const without = <T extends { id: string }>(entries: T[] = []) => entries.filter((entry) => entry.id !== id);
  return kind === 'income'
    ? { ...before, incomes: without(before.incomes) }
    : reconcileSpent({ ...before, expenses: without(before.expenses) }, today);
}

/**
 * The budget with a movement as one side of a transfer between the person's own accounts: it was neither spent nor
 * earned. An income goes over to the expenses, where all transfers are kept.
 */
export function withTransfer(before: Budget, id: string, transferPairId: string): Budget {
  const { expenses, incomes = [] } = before;
  const income = incomes.find((entry) => entry.id === id);
  if (!income)
    return reconcileSpent({
      ...before,
      expenses: withPatch<Expense>(expenses, id, { flow: 'transfer', transferPairId }),
    });
  const { source: _, recurring: __, origin, ...entry } = income;
  const transfer: Expense = {
    ...entry,
    category: OTHER_KEY,
    flow: 'transfer',
    transferPairId,
    ...(typeof origin === 'string' ? { source: origin } : origin && { origin }),
  };
  return { ...before, incomes: withoutId(incomes, id), expenses: [transfer, ...expenses] };
}
