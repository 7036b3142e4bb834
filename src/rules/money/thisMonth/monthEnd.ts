import { daysInMonth } from '#/core/days';
import { round } from '#/core/read';
import { money, total } from '../amount';
import type { ToPay } from '../bills/dues';
import { incomeForMonth, spentForMonth } from '../budget/summary';
import { isEveryday } from '../category';
import { monthAt } from '../month';
import type { Budget } from '../record';
import { spentByCategory, usuallyStillToCome } from './history';

/**
 * What was spent so far is divided by at least this many days: early in a month, people have often bought for the whole
 * week.
 */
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

/**
 * By how much the month will probably end short, and the day on which the income is used up. Null when it lasts.
 * `toPay` is what is still to be paid this month.
 */
export function shortMonth(
  budget: Partial<Budget> | null | undefined,
  now: Date,
  toPay: ToPay = { all: 0, ofMonth: 0 },
): { by: number; day: number } | null {
  const income = incomeForMonth(budget, { nowMs: now.getTime() });
  const left = money(income - spentForMonth(budget, { nowMs: now.getTime() }).total - toPay.all);
  const toCome = stillToCome(budget, now, toPay.ofMonth);
  const by = round(toCome - left);
  if (income <= 0 || by <= 0) return null;
  const daysLeft = daysInMonth(now.getFullYear(), now.getMonth() + 1) - now.getDate();
  const lasts = left > 0 ? Math.ceil((left * daysLeft) / toCome) : 0;
  return { by, day: now.getDate() + lasts };
}
