import { OTHER_KEY } from '#/data/money/categories';
import { money, readPositive } from './amount';
import { categoryKey } from './category';
import { type MonthKey, monthAt, monthsOf, spendingIn } from './month';
import type { Expense } from './record';

type Expenses = readonly Expense[] | null | undefined;

/** The `count` months before that of a moment, the earliest first. */
export const monthsBefore = (nowMs: number, count: number): MonthKey[] =>
  Array.from({ length: count }, (_, at) => monthAt(nowMs, at - count));

/**
 * The months of a history that still say something, the earliest first: the last one with movements, up to that of
 * `nowMs`, and those before it. Ten years ago other prices were paid, to other firms.
 */
export function recentMonths(expenses: Expenses, nowMs: number, count: number): MonthKey[] {
  const now = monthAt(nowMs);
  const known = [...monthsOf(expenses).keys()].filter((month) => month !== '' && month <= now).sort();
  const latest = new Date(`${known.at(-1) ?? now}-15T12:00:00`).getTime();
  const first = monthAt(latest, 1 - count);
  return known.filter((month) => month >= first);
}

/** What each category cost in each of these months; transfers cost nothing. */
export function spentByCategory(expenses: Expenses, months: readonly MonthKey[]): Map<string, number[]> {
  const spent = new Map<string, number[]>();
  months.forEach((month, at) => {
    for (const { category, amount } of spendingIn(expenses, month)) {
      const key = categoryKey(category) || OTHER_KEY;
      const totals = spent.get(key) ?? months.map(() => 0);
      totals[at] = money(totals[at]! + readPositive(amount));
      spent.set(key, totals);
    }
  });
  return spent;
}
