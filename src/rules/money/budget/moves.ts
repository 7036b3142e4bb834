import { isRecord, listOr, readText, textOr } from '#/core/read';
import { money, percentOf, readMoney, readPositive, total } from '../amount';
import { findCategory } from '../category';
import type { Budget, BudgetCategory } from '../record';

export const MOVE_REASONS = ['bad-amount', 'missing-cat', 'same-cat', 'no-slack'] as const;
export type MoveReason = (typeof MOVE_REASONS)[number];

/** One side of a move: its limit and what it had to spare, before and after. */
export type MoveSide = {
  key: string;
  label: string;
  limitBefore: number;
  limitAfter: number;
  spent: number;
  slackBefore: number;
  slackAfter: number;
};

export type BudgetMove = {
  ok: boolean;
  next: Budget;
  moved: number;
  reason: MoveReason | null;
  from: MoveSide | null;
  to: MoveSide | null;
};

export type DonorCategory = {
  key: string;
  label: string;
  limit: number;
  spent: number;
  slack: number;
  slackPct: number;
  coversAmount: boolean;
};

type Categories = readonly BudgetCategory[];

export const categoryName = (category: BudgetCategory & { name?: unknown }): string =>
  textOr(category.label, textOr(category.name));

/** What a category has not spent of its limit. */
export const categorySlack = (category: Partial<BudgetCategory> | null | undefined): number =>
  Math.max(0, money(readPositive(category?.limit) - readPositive(category?.spent)));

const sumOfLimits = (categories: Categories | null | undefined): number =>
  total(listOr<BudgetCategory>(categories).map((category) => category?.limit));

/** The month's cap after its limits changed: it follows their sum, unless the user had set one of their own. */
export function resolveMonthlyLimit(
  budget: Partial<Budget> | null | undefined,
  previous: Categories | null | undefined,
  categories: Categories | null | undefined,
): number {
  const cap = readMoney(budget?.monthlyLimit);
  const followed = Math.abs(cap - sumOfLimits(previous)) < 0.015;
  return cap <= 0 || followed ? sumOfLimits(categories) : cap;
}

/**
 * How far a limit can be raised before the plan asks for more than there is: the user's own cap, or the income. The
 * rest has to come from other categories. A plan that asked for too much already holds nobody back.
 */
export function fittingLimit(
  budget: Budget,
  key: string,
  wanted: number,
  income: number,
): { limit: number; overBy: number } {
  const planned = sumOfLimits(budget.categories);
  const cap = readMoney(budget.monthlyLimit);
  const most = cap > 0 && Math.abs(cap - planned) >= 0.015 ? cap : income;
  const before = readPositive(findCategory(budget.categories, key)?.limit);
  const fits = most <= 0 || planned > most || wanted <= before;
  const overBy = fits ? 0 : Math.max(0, money(planned - before + wanted - most));
  return { limit: money(wanted - overBy), overBy };
}

const side = (category: BudgetCategory, limitAfter: number): MoveSide => ({
  key: category.key,
  label: categoryName(category),
  limitBefore: readPositive(category.limit),
  limitAfter,
  spent: readPositive(category.spent),
  slackBefore: categorySlack(category),
  slackAfter: categorySlack({ ...category, limit: limitAfter }),
});

/** Moves a part of one category's limit to another. Nothing gives what it has spent already. */
export function moveBudget(
  budget: Budget | null | undefined,
  fromKey: string,
  toKey: string,
  amount: unknown,
): BudgetMove {
  const before = (isRecord(budget) ? budget : {}) as Budget;
  const categories = listOr<BudgetCategory>(before.categories);
  const moved = money(readMoney(amount));
  const [from, to] = [findCategory(categories, fromKey), findCategory(categories, toKey)];
  const refuse = (reason: MoveReason): BudgetMove => ({
    ok: false,
    next: before,
    moved: 0,
    reason,
    from: null,
    to: null,
  });
  if (moved <= 0) return refuse('bad-amount');
  if (!from || !to) return refuse('missing-cat');
  if (from === to) return refuse('same-cat');
  if (categorySlack(from) < moved) return refuse('no-slack');

  const given = side(from, money(readPositive(from.limit) - moved));
  const taken = side(to, money(readPositive(to.limit) + moved));
  const changed = categories.map((category) => {
    if (category === from) return { ...category, limit: given.limitAfter };
    return category === to ? { ...category, limit: taken.limitAfter } : category;
  });
  const monthlyLimit = resolveMonthlyLimit(before, categories, changed);
  return {
    ok: true,
    next: { ...before, categories: changed, monthlyLimit },
    moved,
    reason: null,
    from: given,
    to: taken,
  };
}

/** The categories that could give to one in need, the one with most to spare first. */
export function suggestDonors(
  budget: Partial<Budget> | null | undefined,
  toKey: string,
  amount?: unknown,
  { includeInsufficient = false, limit = 0 }: { includeInsufficient?: boolean; limit?: number } = {},
): DonorCategory[] {
  const categories = listOr<BudgetCategory>(budget?.categories);
  const needed = money(readPositive(amount));
  const receiver = findCategory(categories, toKey);
  const donors = categories
    .filter((category) => isRecord(category) && readText(category.key) && category.key !== receiver?.key)
    .map((category): DonorCategory => {
      const slack = categorySlack(category);
      const most = readPositive(category.limit);
      return {
        key: category.key,
        label: categoryName(category),
        limit: most,
        spent: readPositive(category.spent),
        slack,
        slackPct: most > 0 ? percentOf(slack, most) : 0,
        coversAmount: slack > 0 && slack >= needed,
      };
    })
    .filter(({ slack, coversAmount }) => slack > 0 && (coversAmount || includeInsufficient))
    .sort((a, b) => b.slack - a.slack || (a.key < b.key ? -1 : 1));
  return limit > 0 ? donors.slice(0, Math.trunc(limit)) : donors;
}
