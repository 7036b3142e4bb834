import { daysInMonth, readDate } from '#/core/days';
import { round } from '#/core/read';
import { money } from '../amount';
import { incomeForMonth, spentForMonth } from '../budget/summary';
import type { Budget } from '../record';

/** Where the month is heading. What was spent and earned is to the cent; what is foretold in whole units. */
export type CashflowForecast = {
  currency: string;
  spentThisMonth: number;
  monthlyIncome: number;
  dailyBurn: number;
  projectedSpend: number;
  projectedNet: number;
  /** The day on which the income is used up at this pace; null when it lasts. */
  runOutDay: number | null;
  remainingBudget: number;
  daysInMonth: number;
  dayOfMonth: number;
  daysLeft: number;
  paceStatus: 'ahead' | 'behind' | 'onpace';
  status: 'over' | 'tight' | 'ok';
  /** False in the first two days of a month, and without an income or any spending. */
  enoughData: boolean;
};

/** A tenth more or less than the month's share is still on course. */
const TOLERANCE = 0.1;

/** The current month, continued as it went so far. Spending counts, transfers between own accounts do not. */
export function cashflowForecast(
  budget: Budget,
  { now }: { now?: Date | number | string | null } = {},
): CashflowForecast {
  const date = readDate(now) ?? new Date();
  const day = date.getDate();
  const days = daysInMonth(date.getFullYear(), date.getMonth() + 1);
  const income = incomeForMonth(budget, { nowMs: date.getTime() });
  const spent = spentForMonth(budget, { nowMs: date.getTime() }).total;

  const burn = spent / day;
  const projectedSpend = round(burn * days);
  const remaining = Math.max(0, money(income - spent));
  const expected = round((income * day) / days);
  const runOutDay = burn > 0 && income > 0 ? Math.ceil((income * day) / spent) : null;
  const hasIncome = income > 0;
  return {
    currency: budget.currency,
    spentThisMonth: spent,
    monthlyIncome: income,
    dailyBurn: round(burn),
    projectedSpend,
    projectedNet: round(income - projectedSpend),
    runOutDay: runOutDay !== null && runOutDay <= days ? runOutDay : null,
    remainingBudget: remaining,
    daysInMonth: days,
    dayOfMonth: day,
    daysLeft: days - day,
    paceStatus:
      hasIncome && spent > (1 + TOLERANCE) * expected
        ? 'ahead'
        : hasIncome && spent < (1 - TOLERANCE) * expected
          ? 'behind'
          : 'onpace',
    status:
      hasIncome && projectedSpend > income
        ? 'over'
        : hasIncome && projectedSpend > (1 - TOLERANCE) * income
          ? 'tight'
          : 'ok',
    enoughData: spent > 0 && day >= 3 && hasIncome,
  };
}
