import { DAY, type DayKey, dayKey, monthOf, parseDay, readDate } from '#/core/days';
import { round } from '#/core/read';
import { SAVINGS_KEY } from '#/data/money/categories';
import { money, total } from '../amount';
import { findCategory, resolveBudgetCategory } from '../category';
import { costOf, isExpenseFlow, monthKey, placeInMonth } from '../month';
import type { Budget, BudgetCategory, Expense } from '../record';

/** From this part of its limit on, a category deserves a word. */
export const CAT_WARN = 0.8;
export const CAT_OVER = 1;
/** In the first days a month has no pace yet. */
export const PACE_MIN_DAY = 5;
export const PACE_OVER = 1.05;
export const STREAK_MIN = 3;
export const STREAK_WINDOW_MS = 3 * DAY;
/** An expense dated up to a minute ahead counts as now: the phone's clock may have been set back. */
const CLOCK_SLACK_MS = 60_000;

/** The one thing worth saying about an expense that was just noted. */
export type SpendPulse =
  | {
      kind: 'cat-threshold';
      level: 'over' | 'warn';
      category: string;
      label: string;
      pct: number;
      spent: number;
      limit: number;
      remaining: number;
    }
  | {
      kind: 'pace';
      level: 'over';
      projected: number;
      limit: number;
      spent: number;
      dayOfMonth: number;
      daysInMonth: number;
      overBy: number;
    }
  | { kind: 'streak'; category: string; label: string; count: number; sum: number; windowDays: number };

type PulseInput = {
  /** As it is with the expense in it. */
  budget: Budget;
  addedExpense: Pick<Expense, 'amount' | 'category' | 'date' | 'flow'>;
  /** What the whole month will probably cost, with it. */
  projected: number;
  now?: Date;
};

/** A bare day stands for its noon. */
const timeOf = (date: string): number | null => (parseDay(date) ?? readDate(date))?.getTime() ?? null;

function crossing(category: BudgetCategory, amount: number): SpendPulse | null {
  const { limit, spent } = category;
  if (limit <= 0 || spent <= 0) return null;
  const [before, after] = [(spent - amount) / limit, spent / limit];
  const isOver = before < CAT_OVER && after >= CAT_OVER;
  if (!isOver && !(before < CAT_WARN && after >= CAT_WARN && after < CAT_OVER)) return null;
  return {
    kind: 'cat-threshold',
    level: isOver ? 'over' : 'warn',
    category: category.key,
    label: category.label || category.key,
    pct: round(after, 2),
    spent: money(spent),
    limit: money(limit),
    remaining: money(limit - spent),
  };
}

function pace(
  categories: readonly BudgetCategory[],
  amount: number,
  projected: number,
  today: DayKey,
): SpendPulse | null {
  const { dayOfMonth, daysInMonth } = placeInMonth(today);
  const limit = total(categories.map((category) => category.limit));
  const spent = total(categories.map((category) => category.spent));
  if (dayOfMonth < PACE_MIN_DAY || limit <= 0 || spent <= 0) return null;
  const most = limit * PACE_OVER;
  if (projected - amount > most || projected <= most) return null;
  return {
    kind: 'pace',
    level: 'over',
    projected,
    limit,
    spent,
    dayOfMonth,
    daysInMonth,
    overBy: money(projected - limit),
  };
}

function streak(
  expenses: readonly Expense[],
  category: BudgetCategory,
  isOfIt: (expense: Expense) => boolean,
  now: Date,
): SpendPulse | null {
  const belongs = (expense: Expense): boolean => {
    const time = timeOf(expense.date);
    if (time === null || !isExpenseFlow(expense) || !isOfIt(expense)) return false;
    const age = now.getTime() - time;
    return age <= STREAK_WINDOW_MS && age >= -CLOCK_SLACK_MS;
  };
  const first = expenses.findIndex((expense) => !belongs(expense));
  const count = first < 0 ? expenses.length : first;
  if (count !== STREAK_MIN) return null;
  return {
    kind: 'streak',
    category: category.key,
    label: category.label || category.key,
    count,
    sum: total(expenses.slice(0, count).map(({ amount }) => amount)),
    windowDays: STREAK_WINDOW_MS / DAY,
  };
}

/** A limit that was reached, a month that runs ahead of its plan, or the third of its kind in three days. */
export function spendPulse({
  budget,
  addedExpense,
  projected,
  now = new Date(),
}: PulseInput): SpendPulse | null {
  const { categories, expenses } = budget;
  const today = dayKey(now);
  const amount = costOf(addedExpense);
  const month = monthKey(addedExpense.date);
  if (amount <= 0 || !isExpenseFlow(addedExpense) || (month && month !== monthOf(today))) return null;
  const keyOf = (category: string) => resolveBudgetCategory(categories, category);
  const category = findCategory(categories, keyOf(addedExpense.category));
  return (
    // Whoever saves more than planned isn't over anything.
    (category && category.key !== SAVINGS_KEY ? crossing(category, amount) : null) ??
    pace(categories, amount, projected, today) ??
    (category ? streak(expenses, category, (expense) => keyOf(expense.category) === category.key, now) : null)
  );
}
