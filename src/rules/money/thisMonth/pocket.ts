import { type DayKey, dayKey, dayOf, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { isOfFreeDay } from '#/rules/freeday/plan';
import { money, total } from '../amount';
import { idsIn } from '../budget/flowKey';
import { hasBegunLate } from '../budget/split';
import type { BudgetSummary } from '../budget/summary';
import { type MonthKey, monthKey, monthsOf, placeInMonth, spendingIn } from '../month';
import type { Expense, FinanceGoal } from '../record';
import { dailySpend } from './dailySpend';

type Goals = readonly FinanceGoal[];
type Expenses = readonly Expense[];

export type PocketLevel = 'negative' | 'tight' | 'ok' | 'roomy';

/** What can be spent today without breaking the month, to the cent. */
export type PocketToday = {
  hasData: boolean;
  /** Why there is no answer. */
  missing: ('setup' | 'income')[];
  monthKey: MonthKey;
  /** For each day that is left, today among them. */
  perDay: number | null;
  /** What today began with, less what was spent today: each purchase takes its whole price from it. */
  today: number | null;
  /** `perDay` is only a day's share of the income: nobody knows what was spent before the first movement. */
  isEvenShare: boolean;
  /** What was spent since that movement has made this share smaller. */
  isShareSpent: boolean;
  /** What an even share is a day's part of: the income, or what the limits leave beside rent, bills and savings. */
  shared: number | null;
  isSharedByLimits: boolean;
  /** For the rest of the month: what is left after its bills and what is still promised to goals. */
  pocket: number | null;
  daysLeft: number;
  dayOfMonth: number;
  daysInMonth: number;
  available: number;
  committed: number;
  /** Planned for goals this month and not yet put there. */
  goalsPending: number;
  goalsPlanned: number;
  goalsPaid: number;
  goalsCounted: number;
  level: PocketLevel | null;
  /** `perDay` against an even day of the month: 1 is exactly on course. */
  ratio: number | null;
};

export type PocketInput = Pick<
  BudgetSummary,
  'hasSetup' | 'availBase' | 'available' | 'committedThisMonth' | 'availableAfterCommitted'
> & {
  goals: Goals;
  expenses: Expenses;
  /** What the limits set aside for rent, bills and savings. */
  fixedLimits?: number;
  /** What the money put aside for trips has paid: it isn't taken from any day. */
  paidByTrips?: { month: number; today: number };
  today?: DayKey;
};

export const isReached = ({ target, saved }: Pick<FinanceGoal, 'target' | 'saved'>): boolean =>
  target > 0 && saved >= target;

/** What it was for has been paid with it, and nobody saves for the next one yet. */
export const isSpent = ({ spentISO, saved, monthlyContribution }: FinanceGoal): boolean =>
  spentISO !== undefined && saved <= 0 && monthlyContribution <= 0;

/** The first day of the trip, or the free day, that a goal is for: its money is spent there. */
const itsDay = (goal: FinanceGoal): DayKey | null =>
  isOfFreeDay(goal) || goal.tripId ? goal.deadlineISO : null;

export const hasHadItsDay = (goal: FinanceGoal, today: DayKey): boolean => (itsDay(goal) ?? today) < today;

/**
 * The goals wherever they are listed or added up, without those that have paid for their thing. What was to be set aside for a
 * trip or a free day, and never was, is forgotten after that day.
 */
export function goalsNow(goals: Goals, today: DayKey = dayKey()): Goals {
  const isOver = (goal: FinanceGoal) => isSpent(goal) || (goal.saved <= 0 && hasHadItsDay(goal, today));
  return goals.some(isOver) ? goals.filter((goal) => !isOver(goal)) : goals;
}

/**
 * Whether a movement put money into this goal: booked under its key, or marked with it where the person had noted it
 * before.
 */
export const isPutInto =
  ({ id }: Pick<FinanceGoal, 'id'>) =>
  ({ autoKey, billKey }: Expense): boolean =>
    idsIn(autoKey ?? billKey).includes(id);

/**
 * What a goal takes this month, with what it has got already: its contribution, or the little it still needed. Reached
 * and lapsed goals take nothing more, nor do those whose day has come.
 */
function plannedFor(goal: FinanceGoal, paid: number, today: DayKey): number {
  const { deadlineISO, target, saved, monthlyContribution } = goal;
  if (deadlineISO && monthKey(deadlineISO) < monthOf(today)) return 0;
  const day = itsDay(goal);
  if (day && day <= today) return paid;
  return target > 0 ? Math.max(0, Math.min(monthlyContribution, target - saved + paid)) : monthlyContribution;
}

export type GoalsThisMonth = {
  planned: number;
  paid: number;
  /** Planned and not yet put there. What one goal gets beyond its plan doesn't spare the others theirs. */
  pending: number;
  /** The goals that something is planned for. */
  counted: number;
};

/** What is planned for goals this month, and how much of that they have got already. */
export function goalsPlannedThisMonth(
  goals: Goals,
  expenses: Expenses,
  today: DayKey = dayKey(),
): GoalsThisMonth {
  const month = monthOf(today);
  const spending = spendingIn(expenses, month);
  const plans = goals.map((goal) => {
    const paid = total(spending.filter(isPutInto(goal)).map(({ amount }) => amount));
    return { paid, planned: plannedFor(goal, paid, today) };
  });
  return {
    planned: total(plans.map(({ planned }) => planned)),
    paid: total(plans.map(({ paid }) => paid)),
    pending: total(plans.map(({ planned, paid }) => planned - paid)),
    counted: plans.filter(({ planned }) => planned > 0).length,
  };
}

function levelOf(perDay: number, ratio: number): PocketLevel {
  if (perDay < 0) return 'negative';
  if (ratio < 0.5) return 'tight';
  return ratio < 1.2 ? 'ok' : 'roomy';
}

/** The day of the month on which the first movement was noted; today's where there is none. */
function firstNoted(expenses: Expenses, today: DayKey): number {
  const days = (monthsOf(expenses).get(monthOf(today)) ?? []).map(({ date }) => dayOf(date) ?? today);
  return placeInMonth([...days, today].sort()[0]!).dayOfMonth;
}

/** Today's pocket, from the month's summary with the goals and expenses beside it. */
export function pocketToday({
  hasSetup,
  goals,
  expenses,
  paidByTrips = { month: 0, today: 0 },
  fixedLimits = 0,
  today = dayKey(),
  ...month
}: PocketInput): PocketToday {
  const { dayOfMonth, daysInMonth } = placeInMonth(today);
  const daysLeft = daysInMonth - dayOfMonth + 1;

  const missing: PocketToday['missing'] = [];
  if (!hasSetup) missing.push('setup');
  if (month.availBase <= 0) missing.push('income');
  const calendar = { monthKey: monthOf(today), daysLeft, dayOfMonth, daysInMonth };
  if (missing.length) return { ...NO_POCKET, ...calendar, missing };

  const { planned, paid, pending: goalsPending, counted } = goalsPlannedThisMonth(goals, expenses, today);
  const pocket = money(month.availableAfterCommitted - goalsPending);
  const evenDay = month.availBase / daysInMonth;
  const rest = pocket / daysLeft;
  const spent = dailySpend(expenses, today);
  const spentToday = Math.max(0, (spent[dayOfMonth - 1] ?? 0) - paidByTrips.today);
  // Of an income that came weeks ago, most was spent before the first movement was noted.
  const since = hasBegunLate(expenses, today) ? firstNoted(expenses, today) : null;
  const isSharedByLimits = fixedLimits > 0 && fixedLimits < month.availBase;
  const shared = isSharedByLimits ? money(month.availBase - fixedLimits) : month.availBase;
  const aDay = shared / daysInMonth;
  const shares =
    since === null
      ? Number.POSITIVE_INFINITY
      : aDay * (daysInMonth - since + 1) - sum(spent) + paidByTrips.month;
  /** A day's part, where today has cost so much less. */
  const dayWith = (less: number) =>
    since === null
      ? rest + less / daysLeft
      : Math.min(rest + less / daysLeft, aDay, Math.max(0, (shares + less) / daysLeft));
  const perDay = money(dayWith(0));
  const isEvenShare = perDay < money(rest);
  const ratio = round(perDay / evenDay, 2);
  return {
    ...calendar,
    hasData: true,
    missing,
    perDay,
    today: Math.max(0, money(dayWith(spentToday) - spentToday)),
    isEvenShare,
    isShareSpent: isEvenShare && perDay < money(aDay),
    shared,
    isSharedByLimits,
    pocket,
    available: month.available,
    committed: month.committedThisMonth,
    goalsPending,
    goalsPlanned: planned,
    goalsPaid: paid,
    goalsCounted: counted,
    level: levelOf(perDay, ratio),
    ratio,
  };
}

const NO_POCKET: PocketToday = {
  hasData: false,
  missing: ['setup'],
  monthKey: '',
  perDay: null,
  today: null,
  isEvenShare: false,
  isShareSpent: false,
  shared: null,
  isSharedByLimits: false,
  pocket: null,
  daysLeft: 0,
  dayOfMonth: 0,
  daysInMonth: 0,
  available: 0,
  committed: 0,
  goalsPending: 0,
  goalsPlanned: 0,
  goalsPaid: 0,
  goalsCounted: 0,
  level: null,
  ratio: null,
};
