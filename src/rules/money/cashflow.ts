import { daysInMonth, readDate } from '#/core/days';
import { round, textOr } from '#/core/read';
import { money, total } from './amount';
import { isEveryday } from './category';
import { spentByCategory, usuallyStillToCome } from './history';
import { monthAt } from './month';
import type { Budget } from './record';
import { incomeForMonth, spentForMonth } from './summary';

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
  dailyAllowance: number;
  daysInMonth: number;
  dayOfMonth: number;
  daysLeft: number;
  paceStatus: 'ahead' | 'behind' | 'onpace';
  status: 'over' | 'tight' | 'ok';
  /** Two days tell nothing about a month. */
  enoughData: boolean;
};

/** A tenth more or less than the income is still on course. */
const TOLERANCE = 0.1;
/** What was bought in the first days is for the whole week. */
const LEAST_DAYS = 7;

/**
 * What the rest of the month will probably cost beside the bills that are known: what usually follows this day or,
 * before there is a month to compare with, the everyday spending going on as it did.
 */
export function stillToCome(budget: Partial<Budget> | null | undefined, date: Date, bills = 0): number {
  const nowMs = date.getTime();
  const daysLeft = daysInMonth(date.getFullYear(), date.getMonth() + 1) - date.getDate();
  if (!daysLeft) return 0;
  const usual = usuallyStillToCome(budget?.expenses, nowMs);
  if (usual !== null) return Math.max(0, money(usual - bills));
  const everyday = [...spentByCategory(budget?.expenses, [monthAt(nowMs)])]
    .filter(([category]) => isEveryday(category))
    .map(([, [spent]]) => spent);
  return money((total(everyday) * daysLeft) / Math.max(LEAST_DAYS, date.getDate()));
}

/** The current month to its end. Spending counts, transfers between own accounts do not. */
export function cashflowForecast(
  budget: Partial<Budget> | null | undefined,
  { now }: { now?: Date | number | string | null } = {},
): CashflowForecast {
  const date = readDate(now) ?? new Date();
  const day = date.getDate();
  const days = daysInMonth(date.getFullYear(), date.getMonth() + 1);
  const income = incomeForMonth(budget, { nowMs: date.getTime() });
  const spent = spentForMonth(budget, { nowMs: date.getTime() }).total;

  const toCome = stillToCome(budget, date);
  const projectedSpend = round(spent + toCome);
  const remaining = Math.max(0, money(income - spent));
  const hasIncome = income > 0;
  const runOutDay = remaining > 0 ? day + Math.ceil((remaining * (days - day)) / toCome) : day;
  return {
    currency: textOr(budget?.currency, '$'),
    spentThisMonth: spent,
    monthlyIncome: income,
    dailyBurn: round(spent / day),
    projectedSpend,
    projectedNet: round(income - projectedSpend),
    runOutDay: hasIncome && runOutDay <= days ? runOutDay : null,
    remainingBudget: remaining,
    dailyAllowance: hasIncome ? round(remaining / Math.max(1, days - day)) : 0,
    daysInMonth: days,
    dayOfMonth: day,
    daysLeft: days - day,
    paceStatus:
      hasIncome && projectedSpend > (1 + TOLERANCE) * income
        ? 'ahead'
        : hasIncome && projectedSpend < (1 - TOLERANCE) * income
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
