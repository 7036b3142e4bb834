import { addDays, type DayKey, dayOf, monthOf } from '#/core/days';
import { sum } from '#/core/stats';
import { hasWord } from '#/core/text';
import { isPast, isUnderway } from '#/rules/travel/order';
import type { Trip } from '#/rules/travel/record';
import { money, total } from '../amount';
import type { Due } from '../bills/dues';
import { blockOf } from '../category';
import { isExpenseFlow, monthsOf } from '../month';
import type { Expense, FinanceGoal } from '../record';
import { areAlike } from '../statement/match';
import { isFixed } from '../thisMonth/dailySpend';
import { goalsNow, isPutInto, isReached } from '../thisMonth/pocket';
import { nextPart } from './goals';

// What somebody has saved for, and now pays. The money was taken off the month in which it was put aside, and mustn't be
// taken off another one.

/** A smaller part isn't what was saved for: who has saved for a car doesn't fill its tank from that. */
const LEAST_SHARE = 0.5;

export type Purchase = { name: string; amount: number; category?: string; recurrence?: Due['recurrence'] };

/**
 * The full goal whose money pays for something, or for most of it: it is called alike. What comes each month is paid
 * from each month. Of a trip all of its purchases are paid so, see `paidByTrips`.
 */
export const goalSavedFor = (
  goals: readonly FinanceGoal[],
  { name, amount, category = '', recurrence = 'once' }: Purchase,
): FinanceGoal | null =>
  (name &&
    blockOf(category) !== 'save' &&
    ['once', 'yearly'].includes(recurrence) &&
    goals.find(
      (goal) =>
        !goal.tripId && isReached(goal) && amount >= LEAST_SHARE * goal.saved && areAlike(goal.title, name),
    )) ||
  null;

/** The open bills with what is left of them once goals have paid their part, each goal of one. */
export function duesAfterGoals(dues: readonly Due[], goals: readonly FinanceGoal[]): Due[] {
  const full = new Set(goals.filter(isReached));
  return dues.map((due) => {
    const goal = full.size ? goalSavedFor([...full], due) : null;
    if (!goal) return due;
    full.delete(goal);
    return { ...due, amount: money(Math.max(0, due.amount - goal.saved)) };
  });
}

/** Flights and rooms are bought before the trip: so long before it they are looked for. */
const DAYS_AHEAD = 180;

/** What was spent on a trip so far: on its days, and before them by its name, once money was put aside for it. */
export function spentOnTrip(trip: Trip, goal: FinanceGoal, expenses: readonly Expense[]): Expense[] {
  const first = addDays(trip.startISO, -DAYS_AHEAD);
  const [place = ''] = trip.dest.split(',');
  const near = [...monthsOf(expenses)].flatMap(([month, movements]) =>
    month >= monthOf(first) ? movements : [],
  );
  const saved = near.filter(isPutInto(goal)).map(({ date }) => dayOf(date) ?? '');
  const since = saved.sort()[0] ?? trip.startISO;
  return near.filter((movement) => {
    if (!isExpenseFlow(movement) || isFixed(movement)) return false;
    const day = dayOf(movement.date) ?? '';
    return isUnderway(trip, day) || (day >= since && day < trip.startISO && hasWord(movement.note, place));
  });
}

/** How much of what was spent in some days the money put aside for trips has paid. */
export function paidByTrips(
  { financeGoals, trips }: { financeGoals: readonly FinanceGoal[]; trips: readonly Trip[] },
  expenses: readonly Expense[],
  days: { from: DayKey; to: DayKey },
): number {
  const paid = financeGoals.map((goal) => {
    const trip = goal.saved > 0 ? trips.find(({ id }) => id === goal.tripId) : undefined;
    if (!trip?.startISO || isPast(trip, days.from) || trip.startISO > addDays(days.to, DAYS_AHEAD)) return 0;
    const spent = spentOnTrip(trip, goal, expenses);
    /** The money goes to the earliest purchases. */
    const until = (last: DayKey) =>
      Math.min(
        goal.saved,
        sum(spent.filter(({ date }) => (dayOf(date) ?? '') <= last).map(({ amount }) => amount)),
      );
    return until(days.to) - until(addDays(days.from, -1));
  });
  return money(sum(paid));
}

/**
 * What is saved for all goals together, and what they need: of a flat bought with a loan, its deposit. What was saved for a
 * trip is spent once that is over.
 */
export function goalsInAll(
  { financeGoals, trips }: { financeGoals: readonly FinanceGoal[]; trips: readonly Trip[] },
  today: DayKey,
): { saved: number; target: number } {
  const goals = goalsNow(financeGoals, today).filter(
    ({ tripId }) => !trips.some((trip) => trip.id === tripId && isPast(trip, today)),
  );
  return {
    saved: total(goals.map(({ saved }) => saved)),
    // What one goal has too much doesn't fill another: the difference stays what is still missing.
    target: total(goals.map((goal) => Math.max(nextPart(goal).target, goal.saved))),
  };
}
