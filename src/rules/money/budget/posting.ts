import { readDate } from '#/core/days';
import { uid } from '#/core/ids';
import { isRecord, listOr, oneOf, readText, recordsOf, textOr } from '#/core/read';
import { OTHER_KEY } from '#/data/money/categories';
import { money, readMoney, readPositive } from '../amount';
import { catDisplayLabel, findCategory, resolveBudgetCategory, withCategoriesOf } from '../category';
import { monthAt, monthKey, type Now, present } from '../month';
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
  amount?: number | string | null;
  category?: string | null;
  note?: string | null;
  date?: string | null;
  flow?: string | null;
  origin?: AutoFlowOrigin | Details | null;
  autoKey?: string | null;
  source?: string | null;
  detail?: Details | null;
} & FromStatement;

/** What only a statement knows: whose account it was, and under what it is known when it comes again. */
type FromStatement = { accountId?: string | null; transferPairId?: string | null; importId?: string | null };

export type IncomeInput = FromStatement & {
  id?: string;
  amount?: number | string | null;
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

const budgetOr = (budget: Budget | null | undefined): Budget =>
  isRecord(budget)
    ? (budget as Budget)
    : { income: 0, currency: '', setup: false, categories: [], expenses: [], monthlyLimit: 0 };

/** The instant of a movement: a bare day is its noon, and what is no date is now. */
const instantOf = (date: unknown, now: number): string => (readDate(date) ?? new Date(now)).toISOString();

/** Only the fields that hold something, so that records stay small. */
const given = <T extends object>(fields: T): { [K in keyof T]?: NonNullable<T[K]> } =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== null)) as {
    [K in keyof T]?: NonNullable<T[K]>;
  };

const recordOrNull = (value: unknown) => (isRecord(value) ? value : null);

const expenseOf = (input: ExpenseInput, now: number): Expense => ({
  id: readText(input.id) ?? uid(),
  amount: readMoney(input.amount),
  category: textOr(input.category, OTHER_KEY),
  note: textOr(input.note),
  date: instantOf(input.date, now),
  flow: input.flow === 'transfer' ? 'transfer' : 'expense',
  ...given({
    origin: recordOrNull(input.origin),
    autoKey: readText(input.autoKey),
    source: readText(input.source),
    detail: recordOrNull(input.detail),
    accountId: readText(input.accountId),
    transferPairId: readText(input.transferPairId),
    importId: readText(input.importId),
  }),
});

/** The budget with a category "otros", where one of these expenses has no category of its own. */
export function withRoomFor(budget: Budget, expenses: readonly Pick<Expense, 'category'>[]): Budget {
  const categories = recordsOf<BudgetCategory>(budget.categories);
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
  budget: Budget | null | undefined,
  inputs: readonly ExpenseInput[] | null | undefined,
  currency = '$',
  { nowMs }: Now = {},
): ExpensePostResult {
  const now = present(nowMs);
  const expenses = listOr<ExpenseInput>(inputs)
    .filter(isRecord)
    .map((input) => expenseOf(input, now))
    .filter(({ amount }) => amount > 0);
  const unchanged = budgetOr(budget);
  if (!expenses.length)
    return { next: unchanged, crossings: [], warnings: [], added: false, addedExpenses: [] };

  const before = reconcileSpent(withRoomFor(withCategoriesOf(unchanged, expenses), expenses), { nowMs: now });
  const categories = [...before.categories];
  const addedExpenses = expenses.map((expense) => ({
    ...expense,
    category: resolveBudgetCategory(categories, expense.category),
  }));
  const crossings: LimitCrossing[] = [];
  const warnings: LimitWarning[] = [];

  for (const { amount, category, flow, date } of addedExpenses) {
    if (flow === 'transfer' || monthKey(date) !== monthAt(now)) continue;
    const at = categories.findIndex(({ key }) => key === category);
    const raised = categories[at]!;
    const [limit, spent] = [readPositive(raised.limit), money(raised.spent + amount)];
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
      expenses: [...addedExpenses].reverse().concat(listOr<Expense>(before.expenses)),
    },
    crossings,
    warnings,
    added: true,
    addedExpenses,
  };
}

/** Books one income. It raises no category and knows no limit. */
export function applyIncomeToBudget(
  budget: Budget | null | undefined,
  input: IncomeInput = {},
  { nowMs }: Now = {},
): IncomePostResult {
  const before = budgetOr(budget);
  const amount = readMoney(input.amount);
  if (amount <= 0) return { next: before, entry: null, added: false };
  const entry: IncomeEntry = {
    id: readText(input.id) ?? uid(),
    amount,
    source: oneOf<IncomeSource>(input.source, INCOME_SOURCE_KEYS, 'other'),
    note: textOr(input.note),
    date: instantOf(input.dateISO, present(nowMs)),
    recurring: input.recurring === true,
    ...given({
      origin: recordOrNull(input.origin) ?? readText(input.origin),
      autoKey: readText(input.autoKey),
      detail: recordOrNull(input.detail),
      accountId: readText(input.accountId),
      importId: readText(input.importId),
    }),
  };
  return {
    next: { ...before, incomes: [entry, ...listOr<IncomeEntry>(before.incomes)] },
    entry,
    added: true,
  };
}

/** Takes a movement back. Its category falls by it only where it had raised it: spending, and of this month. */
export function removeTransactionFromBudget(
  budget: Budget | null | undefined,
  kind: 'income' | 'expense' | (string & {}),
  id: string | null | undefined,
  options: Now = {},
): Budget {
  const before = budgetOr(budget);
  if (!id) return before;
  const without = <T extends { id: string }>(entries: T[] | undefined) =>
    listOr<T>(entries).filter((entry) => entry?.id !== id);
  return kind === 'income'
    ? { ...before, incomes: without(before.incomes) }
    : reconcileSpent({ ...before, expenses: without(before.expenses) }, options);
}
