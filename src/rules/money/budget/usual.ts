import { type DayKey, readDate } from '#/core/days';
import { remember } from '#/core/remember';
import { monthAt, spendingIn } from '../month';
import type { BudgetCategory, Expense } from '../record';
import { countedUnder } from './summary';

/** The categories in which somebody notes most, first: of this month and the last one. */
export const mostUsed = remember(
  (
    categories: readonly BudgetCategory[],
    expenses: readonly Expense[],
    today: DayKey,
  ): readonly BudgetCategory[] => {
    const nowMs = (readDate(today) ?? new Date()).getTime();
    const counts = new Map<string, number>();
    for (const month of [monthAt(nowMs), monthAt(nowMs, -1)]) {
      for (const { category, autoKey } of spendingIn(expenses, month)) {
        const key = countedUnder(categories, category);
        // Only what the user has typed counts, because these categories are offered for typing.
        if (!autoKey) counts.set(key, (counts.get(key) ?? 0) + 1);
      }
    }
    return [...categories].sort((a, b) => (counts.get(b.key) ?? 0) - (counts.get(a.key) ?? 0));
  },
);
