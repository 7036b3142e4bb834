import { addDays, addMonths, type DayKey, firstOfMonth } from '#/core/days';
import { rememberNamed } from '#/core/remember';
import { SAVINGS_KEY } from '#/data/money/categories';
import type { Trip } from '#/rules/travel/record';
import { money, total } from '../amount';
import { type Due, type DueRecords, dueWithNewMonth, toPayByCategory, untilMonthEnd } from '../bills/dues';
import { type BudgetSummary, deriveBudgetSummary, reconcileSpent } from '../budget/summary';
import type { Budget, BudgetCategory, FinanceGoal } from '../record';
import { duesAfterGoals, paidByTrips } from '../wealth/savedFor';
import { isFixed } from './dailySpend';
import { type PocketToday, pocketToday } from './pocket';

export type MonthNow = BudgetSummary & {
  categories: BudgetCategory[];
  /** What a day may cost until the month ends. */
  pocket: PocketToday;
  /** An even pace would have used so much of the month by today. */
  pace: number;
  /** What open bills will still take from a category. */
  toPayIn: ReadonlyMap<string, number>;
  /** What goals pay of this month's spending and bills: the month has so much more to live on. */
  fromGoals: number;
  /** Bills that come with the new month, in its last days. */
  dueSoon: number;
};

const sumOf = (dues: readonly Due[]): number => total(dues.map(({ amount }) => amount));

const reckon = rememberNamed(
  ({ financeGoals, trips, today, ...records }: MonthRecords & { today: DayKey }): MonthNow => {
    const { budget } = records;
    const month = deriveBudgetSummary(budget, { ...records, today });
    const dues = untilMonthEnd(records, today);
    const left = duesAfterGoals(dues, financeGoals);
    const forBills = sumOf(dues) - sumOf(left);
    const byTrips = (from: DayKey, to: DayKey) =>
      paidByTrips({ financeGoals, trips }, budget.expenses, { from, to });
    const first = firstOfMonth(today);
    const forTrips = byTrips(first, addDays(addMonths(first, 1), -1));
    const fromGoals = money(forTrips + forBills);
    const summary = {
      ...month,
      availBase: month.availBase > 0 ? money(month.availBase + fromGoals) : 0,
      available: money(month.available + forTrips),
      availableAfterCommitted: money(month.availableAfterCommitted + fromGoals),
      overspending: month.overspending && month.available + forTrips < 0,
    };
    const pocket = pocketToday({
      ...summary,
      availBase: month.availBase,
      goals: financeGoals,
      expenses: budget.expenses,
      fixedLimits: total(
        budget.categories.filter(({ key }) => isFixed({ category: key })).map(({ limit }) => limit),
      ),
      paidByTrips: { month: forTrips, today: forTrips && byTrips(today, today) },
      today,
    });
    const categories = reconcileSpent(budget, today).categories;
    return {
      ...summary,
      fromGoals,
      dueSoon: dueWithNewMonth(records, today),
      toPayIn: toPayByCategory(categories, left),
      categories,
      pocket,
      pace: pocket.dayOfMonth / pocket.daysInMonth,
    };
  },
);

/** The records that the month is made of. The app state will do as it is. */
export type MonthRecords = DueRecords & {
  budget: Budget;
  financeGoals: readonly FinanceGoal[];
  trips: readonly Trip[];
};

/** What the home, the widget, the budget and every sheet say about the current month: the same figures, worked out once. */
export const monthNow = (
  { budget, payments, school, subscriptions, debts, financeGoals, trips, activeDays }: MonthRecords,
  today: DayKey,
): MonthNow =>
  reckon({ budget, payments, school, subscriptions, debts, financeGoals, trips, activeDays, today });

/** What a category still has to spend. A bill of this month is as good as spent: what it needs is there for nothing else. */
export const leftIn = (
  { toPayIn }: MonthNow,
  { key, limit, spent }: Pick<BudgetCategory, 'key' | 'limit' | 'spent'>,
): number => money(limit - spent - (toPayIn.get(key) ?? 0));

/**
 * The categories that are over their limit, the furthest first, and by how much once the month's bills are paid.
 * Whoever saves more than planned isn't over anything.
 */
export const overLimit = (month: MonthNow): { category: BudgetCategory; by: number }[] =>
  month.categories
    .filter(({ key, limit, spent }) => limit > 0 && spent > limit && key !== SAVINGS_KEY)
    .map((category) => ({ category, by: -leftIn(month, category) }))
    .sort((a, b) => b.by - a.by);

/**
 * The categories as the month's open bills and its goals will leave them: what those need can't be given to another
 * category.
 */
export const afterBills = ({ categories, toPayIn, pocket }: MonthNow): BudgetCategory[] =>
  categories.map((category) => {
    const forGoals = category.key === SAVINGS_KEY ? pocket.goalsPending : 0;
    return { ...category, spent: money(category.spent + (toPayIn.get(category.key) ?? 0) + forGoals) };
  });

/**
 * What a day allows: so much, in whole units; nothing, where what is left is promised to goals or too little for a day;
 * or the month is short by so much. Null while nobody knows what there is.
 */
export type Allowance = { kind: 'some' | 'nothing' | 'short'; amount: number };

function allowanceFrom(
  { availableAfterCommitted: left, pocket }: MonthNow,
  aDay: number | null,
): Allowance | null {
  if (!pocket.hasData) return null;
  if (left < 0) return { kind: 'short', amount: -left };
  const amount = Math.floor(aDay ?? 0);
  return amount > 0 ? { kind: 'some', amount } : { kind: 'nothing', amount: 0 };
}

/** What each day allows until the month ends. */
export const allowanceOf = (month: MonthNow): Allowance | null => allowanceFrom(month, month.pocket.perDay);

/** What can still be spent today. */
export const allowanceToday = (month: MonthNow): Allowance | null => allowanceFrom(month, month.pocket.today);

/**
 * How to call what is left of the month: money that is there, money that was spent too much, or money that will be missing
 * for the bills to come. "Over" would blame somebody for rent that isn't even paid yet.
 */
export const standingOf = ({
  available,
  availableAfterCommitted: left,
}: Pick<MonthNow, 'available' | 'availableAfterCommitted'>): 'left' | 'over' | 'short' =>
  left >= 0 ? 'left' : left < available ? 'short' : 'over';

/** Whether the month has too little for what was spent and is to be paid. Without a budget nobody knows. */
export const isMonthShort = (month: MonthNow): boolean => month.availBase > 0 && standingOf(month) !== 'left';
