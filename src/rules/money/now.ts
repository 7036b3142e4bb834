import { type DayKey, readDate } from '#/core/days';
import { remember } from '#/core/remember';
import type { HouseholdPayment } from '#/rules/household/record';
import { type PocketToday, pocketToday } from './pocket';
import type { Budget, BudgetCategory, FinanceGoal } from './record';
import { type BudgetSummary, deriveBudgetSummary, reconcileSpent } from './summary';

export type MonthNow = BudgetSummary & {
  categories: BudgetCategory[];
  /** What a day may cost until the month ends. */
  pocket: PocketToday;
  /** An even pace would have used so much of the month by today. */
  pace: number;
};

/** What the widget, the budget and every sheet say about the current month: the same figures, worked out once. */
export const monthNow = remember(
  (
    budget: Budget,
    payments: readonly HouseholdPayment[],
    goals: readonly FinanceGoal[],
    today: DayKey,
  ): MonthNow => {
    const nowMs = (readDate(today) ?? new Date()).getTime();
    const summary = deriveBudgetSummary(budget, { payments, nowMs });
    const pocket = pocketToday({ ...summary, goals, expenses: budget.expenses, nowMs });
    return {
      ...summary,
      categories: reconcileSpent(budget, { nowMs }).categories,
      pocket,
      pace: pocket.dayOfMonth / pocket.daysInMonth,
    };
  },
);
