import { addMonths, type DayKey, monthOf } from '#/core/days';
import { remember } from '#/core/remember';
import { fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { categoriesToChoose } from '../category';
import { spendingIn } from '../month';
import type { Budget, BudgetCategory, Expense } from '../record';
import { countedUnder } from './summary';

/** The categories that an expense can have, those in which somebody notes most first: of this month and the last one. */
export const mostUsed = remember((budget: Budget, today: DayKey): readonly BudgetCategory[] => {
  const categories = categoriesToChoose(budget);
  const counts = new Map<string, number>();
  for (const month of [today, addMonths(today, -1)].map(monthOf)) {
    for (const { category, autoKey } of spendingIn(budget.expenses, month)) {
      const key = countedUnder(categories, category);
      // Only what the user has typed counts, because these categories are offered for typing.
      if (!autoKey) counts.set(key, (counts.get(key) ?? 0) + 1);
    }
  }
  return [...categories].sort((a, b) => (counts.get(b.key) ?? 0) - (counts.get(a.key) ?? 0));
});

/** What an expense is counted under until somebody says otherwise. Who has noted nothing yet has no usual category. */
export const usualCategory = (budget: Budget, today: DayKey): string =>
  (budget.categories.length ? mostUsed(budget, today)[0]?.key : null) ?? OTHER_KEY;

const byName = remember(
  (expenses: readonly Expense[]) =>
    new Map(expenses.toReversed().map((expense) => [fold(expense.note), expense])),
);

/** The last expense that was noted under a name. */
export const lastNamed = ({ expenses }: Pick<Budget, 'expenses'>, name: string): Expense | undefined =>
  name ? byName(expenses).get(fold(name)) : undefined;
