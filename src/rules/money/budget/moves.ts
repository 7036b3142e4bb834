import { money, percentOf, total } from '../amount';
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

/** What a category has not spent of its limit. */
export const categorySlack = ({ limit, spent }: Pick<BudgetCategory, 'limit' | 'spent'>): number =>
  Math.max(0, money(limit - spent));

/** A cap this close to the sum of the limits is that sum: the difference comes from rounding to cents. */
const ROUNDING = 0.015;
const sumOfLimits = (categories: Categories): number => total(categories.map(({ limit }) => limit));

/** The month's cap after its limits changed: it follows their sum, unless the user had set one of their own. */
export function resolveMonthlyLimit(
  { monthlyLimit: cap }: Pick<Budget, 'monthlyLimit'>,
  previous: Categories,
  categories: Categories,
): number {
  const followed = Math.abs(cap - sumOfLimits(previous)) < ROUNDING;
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
  const cap = budget.monthlyLimit;
  const most = cap > 0 && Math.abs(cap - planned) >= ROUNDING ? cap : income;
  const before = findCategory(budget.categories, key)?.limit ?? 0;
  const fits = most <= 0 || planned > most || wanted <= before;
  const overBy = fits ? 0 : Math.max(0, money(planned - before + wanted - most));
  return { limit: money(wanted - overBy), overBy };
}

const side = (category: BudgetCategory, limitAfter: number): MoveSide => ({
  key: category.key,
  label: category.label,
  limitBefore: category.limit,
  limitAfter,
  spent: category.spent,
  slackBefore: categorySlack(category),
  slackAfter: categorySlack({ ...category, limit: limitAfter }),
});

/** Moves a part of one category's limit to another. Nothing gives what it has spent already. */
export function moveBudget(before: Budget, fromKey: string, toKey: string, amount: number): BudgetMove {
  const { categories } = before;
  const moved = money(amount);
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

  const given = side(from, money(from.limit - moved));
  const taken = side(to, money(to.limit + moved));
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
  { categories }: Pick<Budget, 'categories'>,
  toKey: string,
  needed: number,
  { includeInsufficient = false, limit = 0 }: { includeInsufficient?: boolean; limit?: number } = {},
): DonorCategory[] {
  const receiver = findCategory(categories, toKey);
  const donors = categories
    .filter(({ key }) => key !== receiver?.key)
    .map(({ key, label, limit, spent }): DonorCategory => {
      const slack = categorySlack({ limit, spent });
      return {
        key,
        label,
        limit,
        spent,
        slack,
        slackPct: limit > 0 ? percentOf(slack, limit) : 0,
        coversAmount: slack > 0 && slack >= needed,
      };
    })
    .filter(({ slack, coversAmount }) => slack > 0 && (coversAmount || includeInsufficient))
    .sort((a, b) => b.slack - a.slack || (a.key < b.key ? -1 : 1));
  return limit > 0 ? donors.slice(0, limit) : donors;
}
