import { isRecord, listOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { readPositive } from './amount';
import { blockOfExpense } from './category';
import type { Budget, Expense, IncomeEntry } from './record';

/** An expense whose marks are told, where the stored one leaves them to its category. */
export type MarkedExpense = Expense & {
  isEssential: boolean;
  isRecurring: boolean;
  isSubscription: boolean;
};

/** The budget as screens and the assistant read it: every list there, every expense marked. */
export type BudgetNormalized = Omit<Budget, 'expenses' | 'incomes'> & {
  incomeMonthly: number;
  expenses: MarkedExpense[];
  incomes: IncomeEntry[];
};

const markAll = rememberFor((expenses: readonly Expense[]): MarkedExpense[] =>
  (expenses.filter(isRecord) as Expense[]).map((expense) => ({
    ...expense,
    isEssential: blockOfExpense(expense) === 'needs',
    isRecurring: expense.isRecurring === true,
    isSubscription: expense.isSubscription === true,
  })),
);

const normalized = rememberFor(
  (budget: Budget & { incomeMonthly?: unknown }): BudgetNormalized => ({
    ...budget,
    incomeMonthly: readPositive(budget.incomeMonthly) || readPositive(budget.income),
    incomes: listOr<IncomeEntry>(budget.incomes),
    // Most who read this budget want its income: the ten years of expenses are marked when somebody asks for them.
    get expenses() {
      return markAll(listOr<Expense>(budget.expenses));
    },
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
