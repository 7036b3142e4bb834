import { type DayKey, dayKey, readDate } from '#/core/days';
import { clamp } from '#/core/read';
import { money, total } from '../amount';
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

/** What was put into some goals since somebody last noted what the accounts hold. */
function addedSince(
  accounts: readonly Account[],
  goals: readonly FinanceGoal[],
  expenses: readonly Expense[],
): number {
  const noted = Math.max(...accounts.map(({ updatedAt }) => readDate(updatedAt)?.getTime() ?? 0));
  const isForGoal = goals.map(isPutInto);
  const added = expenses.filter(
    (expense) =>
      isForGoal.some((isFor) => isFor(expense)) && (readDate(expense.date)?.getTime() ?? 0) > noted,
  );
  return total(added.map(({ amount }) => amount));
}

/**
 * What there is for bad days. The money of an emergency goal mostly lies on a savings account, so the two are not
 * added up: whichever holds more counts. That of other goals lies there, too, and is for something else.
 */
export function emergencyFundOf(
  accounts: readonly Account[],
  goals: readonly FinanceGoal[],
  expenses: readonly Expense[],
  today: DayKey = dayKey(),
): number {
  const kept = accounts.filter(isKeptForEmergencies);
  const wanted = goals.filter(isEmergencyGoal);
  const others = goals.filter((goal) => !isEmergencyGoal(goal) && !hasHadItsDay(goal, today));
  const inGoals = total(wanted.map(({ saved }) => saved));
  if (!kept.length) return inGoals;
  const balanceOf = (list: readonly Account[]) => total(list.map(({ balance }) => balance));
  const forOthers = total(others.map(({ saved }) => saved)) - addedSince(kept, others, expenses);
  const taken = clamp(forOthers, 0, balanceOf(kept.filter(({ emergency }) => !emergency)));
  return Math.max(money(balanceOf(kept) + addedSince(kept, wanted, expenses) - taken), inGoals);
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
  const saved = emergencyFundOf(accounts, goals, expenses, today);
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
