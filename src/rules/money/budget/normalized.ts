import { rememberFor } from '#/core/remember';
import type { Budget, IncomeEntry } from '../record';

/** The budget as screens and the assistant read it: every list is there, and the income has one name. */
export type BudgetNormalized = Budget & { incomeMonthly: number; incomes: IncomeEntry[] };

/**
 * The expenses are the stored ones, because copying ten years of them is slow. A mark they lack (`isSavings`) counts
 * as not set; `blockOfExpense` tells whether one is a need.
 */
export const normalizeBudget = rememberFor(
  (budget: Budget): BudgetNormalized => ({
    ...budget,
    incomeMonthly: budget.income,
    incomes: budget.incomes ?? [],
  }),
);
