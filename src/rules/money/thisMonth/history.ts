import { addMonths, type DayKey, monthOf } from '#/core/days';
import { clamp } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { OTHER_KEY } from '#/data/money/categories';
import { money } from '../amount';
import { categoryKey } from '../category';
import { type MonthKey, monthsOf, spendingOf } from '../month';
import type { Expense } from '../record';

type Expenses = readonly Expense[];

/** The `count` months before this one, the earliest first. */
export const monthsBefore = (count: number, today: DayKey): MonthKey[] =>
  Array.from({ length: count }, (_, at) => monthOf(addMonths(today, at - count)));

/**
 * The months of a history that still say something, the earliest first: the last one with movements, up to this one,
 * and those before it. Ten years ago other prices were paid, to other firms.
 */
export function recentMonths(expenses: Expenses, count: number, today: DayKey): MonthKey[] {
  const now = monthOf(today);
  const known = [...monthsOf(expenses).keys()].filter((month) => month !== '' && month <= now).sort();
  const first = monthOf(addMonths(`${known.at(-1) ?? now}-01`, 1 - count));
  return known.filter((month) => month >= first);
}

/** What each category cost in one month. When a movement is added, only its own month is summed again. */
const sumsOf = rememberFor((movements: readonly Expense[]): ReadonlyMap<string, number> => {
  const sums = new Map<string, number>();
  for (const { category, amount } of spendingOf(movements)) {
    const key = categoryKey(category) || OTHER_KEY;
    sums.set(key, money((sums.get(key) ?? 0) + Math.max(0, amount)));
  }
  return sums;
});

/** What each category cost in each of these months; transfers cost nothing. `under` tells what a category counts under. */
export function spentByCategory(
  expenses: Expenses,
  months: readonly MonthKey[],
  under = (category: string): string => category,
): Map<string, number[]> {
  const spent = new Map<string, number[]>();
  months.forEach((month, at) => {
    for (const [category, sum] of sumsOf(monthsOf(expenses).get(month) ?? [])) {
      const totals = spent.get(under(category)) ?? months.map(() => 0);
      totals[at] = money(totals[at]! + sum);
      spent.set(under(category), totals);
    }
  });
  return spent;
}

/** The value below which a part of the values lies, 0 to 1, read between two of them where it falls there. */
export function percentile(values: readonly number[], part: number): number {
  const sorted = [...values].sort((a, b) => a - b);
  const place = clamp(part, 0, 1) * (sorted.length - 1);
  const [below, above] = [sorted[Math.floor(place)] ?? 0, sorted[Math.ceil(place)] ?? 0];
  return below + (above - below) * (place - Math.floor(place));
}
