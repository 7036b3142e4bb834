import { isRecord, listOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { readPositive } from '../amount';
import type { Budget, IncomeEntry } from '../record';

/** The budget as screens and the assistant read it: every list is there, and the income has one name. */
export type BudgetNormalized = Budget & { incomeMonthly: number; incomes: IncomeEntry[] };

/**
 * The expenses are the stored ones, because copying ten years of them is slow. A mark they lack (`isSavings`) counts
 * as not set; `blockOfExpense` tells whether one is a need.
 */
const normalized = rememberFor(
  (budget: Budget & { incomeMonthly?: unknown }): BudgetNormalized => ({
    ...budget,
    incomeMonthly: readPositive(budget.incomeMonthly) || readPositive(budget.income),
    expenses: listOr(budget.expenses),
    incomes: listOr(budget.incomes),
  }),
);

const NO_BUDGET: Budget = {
  income: 0,
  currency: '$',
  setup: false,
  categories: [],
  expenses: [],
  monthlyLimit: 0,
};

export const normalizeBudget = (budget: Budget | null | undefined): BudgetNormalized =>
  normalized(isRecord(budget) ? (budget as Budget) : NO_BUDGET);
