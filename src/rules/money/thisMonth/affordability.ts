/*
 * Judges whether an amount can be spent this month, from today’s pocket, the expected end of the
 * month and the goals still to be paid into. The amount is taken from both the pocket and the
 * month’s end, and the worst consequence decides the verdict. If the pocket falls below zero while
 * goals are pending, the shortfall is turned into weeks of delay for the nearest goal. The
 * function only reads its input.
 */
import { money } from '../amount';
import type { FinanceGoal } from '../record';
import type { BalanceForecast } from './forecast';
import { goalsNow, isReached, type PocketToday } from './pocket';

export type AffordabilityReason =
  | { key: 'zero' }
  | { key: 'monthNegative'; monthEndAfter: number }
  | { key: 'eatsGoals' }
  | { key: 'goalDelay'; name: string | null; weeks: number }
  | { key: 'overPocket'; pocketAfter: number }
  | { key: 'scraping'; perDayAfter: number }
  | { key: 'fits'; pocketAfter: number };

/** Whether something can be bought, and why. */
export type AffordabilityVerdict = {
  hasData: boolean;
  missing: PocketToday['missing'];
  amount: number;
  verdict: 'yes' | 'careful' | 'no';
  reasons: AffordabilityReason[];
  /**
   * This and the fields below are left out when there is no data or the amount is 0.
   */
  pocketBefore?: number;
  pocketAfter?: number;
  monthEndBefore?: number;
  monthEndAfter?: number;
  eatsIntoGoals?: boolean;
  goalDelay?: { name: string | null; weeks: number } | null;
};

export type AffordabilityInput = {
  amount: number;
  pocket: PocketToday;
  /** What the month is expected to end with. */
  forecast?: Pick<BalanceForecast, 'hasData' | 'endBalance'>;
  goals: readonly FinanceGoal[];
};

/** Below this part of today's allowance, the rest of the month would be scraping by. */
const SCRAPING = 0.35;
const WEEKS_IN_MONTH = 4.345;

/** The goal that a delay would hurt first: the earliest deadline, else the one that takes most a month. */
function nearestGoal(goals: AffordabilityInput['goals']): FinanceGoal | null {
  // A goal without a monthly contribution can’t be delayed, and delayOf divides by that
  // contribution.
  const open = goalsNow(goals).filter((goal) => goal.monthlyContribution > 0 && !isReached(goal));
  const isNearer = (goal: FinanceGoal, best: FinanceGoal) => {
    if (goal.deadlineISO && best.deadlineISO) return goal.deadlineISO < best.deadlineISO;
    // Only one of the two has a deadline here, and that one goes first, however little it takes a
    // month.
    if (goal.deadlineISO || best.deadlineISO) return Boolean(goal.deadlineISO);
    return goal.monthlyContribution > best.monthlyContribution;
  };
  // On a tie the goal that came first in the list stays.
  return open.reduce<FinanceGoal | null>((best, goal) => (best && !isNearer(goal, best) ? best : goal), null);
}

/** How long the nearest goal would wait for the money taken from it. */
function delayOf(taken: number, goals: AffordabilityInput['goals']) {
  const goal = taken > 0 ? nearestGoal(goals) : null;
  if (!goal) return null;
  // Months of contribution turned into weeks: 300 taken from a goal of 200 a month is 1.5 months,
  // 6.5 weeks, told as 7. A small sum still counts as 1 week.
  const weeks = Math.round((taken / goal.monthlyContribution) * WEEKS_IN_MONTH);
  return { name: goal.title || null, weeks: Math.max(1, weeks) };
}

export function affordabilityCheck(input: AffordabilityInput): AffordabilityVerdict {
  const { pocket, forecast, goals } = input;
  const { goalsPending, perDay, daysLeft, missing } = pocket;
  const amount = money(input.amount);
  if (!pocket.hasData) return { hasData: false, missing, amount, verdict: 'careful', reasons: [] };
  if (amount === 0) return { hasData: true, missing: [], amount, verdict: 'yes', reasons: [{ key: 'zero' }] };

  // Where nobody knows what was spent before the first movement, only the even share is there.
  const pocketBefore = pocket.isEvenShare ? money((perDay ?? 0) * daysLeft) : (pocket.pocket ?? 0);
  const pocketAfter = money(pocketBefore - amount);
  const monthEndBefore = forecast?.hasData ? forecast.endBalance : pocket.available;
  const monthEndAfter = money(monthEndBefore - amount);
  const eatsIntoGoals = pocketAfter < 0 && goalsPending > 0;
  // Only what the pocket can’t cover comes from the goals, and never more than is pending: 80 with
  // 30 in the pocket takes 50. A pocket already below zero counts as 0, so older overspending
  // isn’t blamed on this purchase.
  const taken = eatsIntoGoals ? Math.min(goalsPending, amount - Math.max(0, pocketBefore)) : 0;
  const goalDelay = delayOf(taken, goals);
  const perDayAfter = money(pocketAfter / daysLeft);

  // The order matters, as the first match wins: a month that ends below zero is a no even if the
  // goals suffer too. Only that case gives a no.
  const judged = (): Pick<AffordabilityVerdict, 'verdict' | 'reasons'> => {
    if (monthEndAfter < 0) return { verdict: 'no', reasons: [{ key: 'monthNegative', monthEndAfter }] };
    if (eatsIntoGoals)
      return {
        verdict: 'careful',
        reasons: [{ key: 'eatsGoals' }, ...(goalDelay ? [{ key: 'goalDelay' as const, ...goalDelay }] : [])],
      };
    if (pocketAfter < 0) return { verdict: 'careful', reasons: [{ key: 'overPocket', pocketAfter }] };
    // With 20 a day the limit is 7: a purchase that leaves 6 a day needs care.
    if (perDay !== null && perDay > 0 && perDayAfter < SCRAPING * perDay)
      return { verdict: 'careful', reasons: [{ key: 'scraping', perDayAfter }] };
    return { verdict: 'yes', reasons: [{ key: 'fits', pocketAfter }] };
  };
  return {
    hasData: true,
    missing: [],
    amount,
    ...judged(),
    pocketBefore,
    pocketAfter,
    monthEndBefore,
    monthEndAfter,
    eatsIntoGoals,
    goalDelay,
  };
}
