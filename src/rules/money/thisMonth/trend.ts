import { addMonths, type DayKey, dayKey, monthOf } from '#/core/days';
import { clamp } from '#/core/read';
import { mean } from '#/core/stats';
import { tList } from '#/i18n/t';
import { money, percentOf, total } from '../amount';
import { directionOf, type TrendDirection } from '../budget/progress';
import { type MonthKey, monthsOf, spendingIn } from '../month';
import type { Expense, IncomeEntry } from '../record';

export type MonthSpendPoint = {
  key: MonthKey;
  label: string;
  spent: number;
  income: number;
  net: number;
  expenseCount: number;
};

export type MonthVsAverage = {
  thisMonth: number;
  avgPrev: number;
  deltaPct: number;
  direction: TrendDirection;
  hasBaseline: boolean;
};

export type BudgetTrendReport = {
  series: MonthSpendPoint[];
  vsAvg: MonthVsAverage;
  maxSpent: number;
  totalMonths: number;
  hasData: boolean;
};

export type SeriesOptions = {
  months?: number;
  /** Comes in every month, beside the dated incomes. */
  baseIncome?: number;
  /** English month names. */
  en?: boolean;
  today?: DayKey;
};

/**
 * What each of the last months spent and earned, oldest first, the current one last.
 * Transfers aren't spending; an income counts in the month of its date, a recurring one too.
 */
export function monthlySeries(
  expenses: readonly Expense[],
  incomes: readonly IncomeEntry[] = [],
  options: SeriesOptions = {},
): MonthSpendPoint[] {
  const { today = dayKey() } = options;
  const count = clamp(options.months ?? 6, 1, 24);
  const names = tList('date.months.short', { lng: options.en ? 'en' : 'es' });
  return Array.from({ length: count }, (_, at) => {
    const key = monthOf(addMonths(today, at - count + 1));
    const spending = spendingIn(expenses, key);
    const earned = (monthsOf(incomes).get(key) ?? []).map(({ amount }) => amount);
    const spent = total(spending.map(({ amount }) => amount));
    const income = total([...earned, options.baseIncome ?? 0]);
    return {
      key,
      label: names[Number(key.slice(5)) - 1] ?? key,
      spent,
      income,
      net: money(income - spent),
      expenseCount: spending.length,
    };
  });
}

/** The last month of a series against the average of those before it in which anything was spent. */
export function thisMonthVsAvg(series: readonly MonthSpendPoint[]): MonthVsAverage {
  const thisMonth = series.at(-1)?.spent ?? 0;
  const average = mean(
    series
      .slice(0, -1)
      .map(({ spent }) => spent)
      .filter((spent) => spent > 0),
  );
  if (average === null) return { thisMonth, avgPrev: 0, deltaPct: 0, direction: 'flat', hasBaseline: false };
  const avgPrev = money(average);
  const deltaPct = percentOf(thisMonth - avgPrev, avgPrev);
  return { thisMonth, avgPrev, deltaPct, direction: directionOf(deltaPct), hasBaseline: true };
}

export function budgetTrend(
  expenses: readonly Expense[],
  incomes?: readonly IncomeEntry[],
  options: SeriesOptions = {},
): BudgetTrendReport {
  const series = monthlySeries(expenses, incomes, options);
  const maxSpent = Math.max(0, ...series.map(({ spent }) => spent));
  return {
    series,
    vsAvg: thisMonthVsAvg(series),
    maxSpent,
    totalMonths: series.length,
    hasData: maxSpent > 0,
  };
}
