import { type DayKey, dayOf, isDayKey, monthOf } from '#/core/days';
import { remember } from '#/core/remember';
import { money } from '../amount';
import { blockOf, isEveryday } from '../category';
import { placeInMonth, spendingIn } from '../month';
import type { Expense } from '../record';

/** What nobody decides on the day itself: rent, bills, savings. */
export const isFixed = ({
  category,
  autoKey,
  billKey,
}: Pick<Expense, 'category' | 'autoKey' | 'billKey'>) => {
  const block = blockOf(category);
  return Boolean(autoKey ?? billKey) || block === 'save' || (block === 'needs' && !isEveryday(category));
};

/** What was spent on each day of the month, the first one first, without rent, bills and savings. */
export const dailySpend = remember((expenses: readonly Expense[], today: DayKey): number[] => {
  const days = Array<number>(placeInMonth(today).daysInMonth).fill(0);
  for (const { date, amount } of spendingIn(expenses, monthOf(today)).filter((spent) => !isFixed(spent))) {
    const day = isDayKey(date) ? date : dayOf(date);
    const at = Number(day?.slice(8)) - 1;
    if (at in days) days[at] = money(days[at]! + Math.max(0, amount));
  }
  return days;
});
