import { addDays, type DayKey, dayKey, readDate } from '#/core/days';
import { clamp } from '#/core/read';
import { money, total } from '../amount';
import { goalBehind } from '../budget/fromGoal';
import { ordinaryMonth } from '../budget/split';
import type { Account, Expense, FinanceGoal } from '../record';
import { hasHadItsDay, isPutInto } from '../thisMonth/pocket';
import { emergencyTarget } from './goals';

const EMERGENCY = /emergen|imprevisto|colch[oó]n|rainy|safety net/i;

/** Whether a savings goal is the cushion for bad days: by its kind, or by what it is called. */
export const isEmergencyGoal = ({ kind, title }: Pick<FinanceGoal, 'kind' | 'title'>): boolean =>
  kind === 'emergency' || (kind === 'fund' && EMERGENCY.test(title));

/** Savings, and whatever account the user keeps for emergencies. */
const isKeptForEmergencies = (account: Account): boolean =>
  account.type === 'savings' || account.emergency === true;

/**
 * What there is for bad days. The money of an emergency goal mostly lies on a savings account, so the two are not
 * added up: whichever holds more counts. That of other goals lies there, too, and is for something else. It may have been
 * spent since somebody last noted what the accounts hold; then it is gone, though it still stands in that balance.
 */
export function emergencyFundOf(
  accounts: readonly Account[],
  goals: readonly FinanceGoal[],
  expenses: readonly Expense[],
): number {
  const kept = accounts.filter(isKeptForEmergencies);
  const wanted = goals.filter(isEmergencyGoal);
  const inGoals = total(wanted.map(({ saved }) => saved));
  if (!kept.length) return inGoals;
  const noted = new Date(Math.max(...kept.map(({ updatedAt }) => readDate(updatedAt)?.getTime() ?? 0)));
  const isLater = ({ date }: Expense) => (readDate(date) ?? noted) > noted;
  const putInto = (some: readonly FinanceGoal[]) => {
    const isForGoal = some.map(isPutInto);
    const isFor = (expense: Expense) => isForGoal.some((isForOne) => isForOne(expense));
    return total(expenses.filter((one) => isFor(one) && isLater(one)).map(({ amount }) => amount));
  };
  const paidByGoals = total(
    expenses
      .filter((one) => goalBehind(one) && isLater(one))
      .map(({ amount, fromGoal = amount }) => fromGoal),
  );
  const dayAfter = addDays(dayKey(noted), 1);
  const others = goals.filter((goal) => !isEmergencyGoal(goal) && !hasHadItsDay(goal, dayAfter));
  const balanceOf = (list: readonly Account[]) => total(list.map(({ balance }) => balance));
  const forOthers = total(others.map(({ saved }) => saved)) + paidByGoals - putInto(others);
  const taken = clamp(forOthers, 0, balanceOf(kept.filter(({ emergency }) => !emergency)));
  return Math.max(money(balanceOf(kept) + putInto(wanted) - taken), inGoals);
}

/** How long the money for bad days would last, at what an ordinary month really costs. */
export type Cushion = {
  saved: number;
  /** An ordinary month. */
  monthly: number;
  /** Whole months: three that lack a coin are two. */
  months: number;
  /** A goal is kept for it. */
  hasGoal: boolean;
  /** Three months of spending: what is advised at least … */
  target: number;
  /** … and what is missing to it. */
  missing: number;
};

/** Null before a whole month has been spent: then nobody can say. */
export function cushionOf(
  {
    accounts,
    goals,
    expenses,
  }: {
    accounts: readonly Account[];
    goals: readonly FinanceGoal[];
    expenses: readonly Expense[];
  },
  today: DayKey = dayKey(),
): Cushion | null {
  const { expenses: monthly, months } = ordinaryMonth(expenses, today);
  if (monthly <= 0 || !months) return null;
  const saved = emergencyFundOf(accounts, goals, expenses);
  const target = emergencyTarget({ monthlyExpenses: monthly });
  return {
    saved,
    monthly,
    target,
    months: Math.floor(saved / monthly),
    hasGoal: goals.some(isEmergencyGoal),
    missing: money(Math.max(0, target - saved)),
  };
}
