import { isRecord, listOr, readNumber, readText, recordsOf } from '#/core/read';
import { money, readPositive } from '../amount';
import type { FinanceGoal } from '../record';
import { isReached, type PocketToday } from './pocket';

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
  missing: string[];
  amount: number;
  verdict: 'yes' | 'careful' | 'no';
  reasons: AffordabilityReason[];
  pocketBefore?: number;
  pocketAfter?: number;
  monthEndBefore?: number | null;
  monthEndAfter?: number | null;
  eatsIntoGoals?: boolean;
  goalDelay?: { name: string | null; weeks: number } | null;
};

export type AffordabilityInput = {
  amount?: unknown;
  pocket?: Partial<PocketToday> | null;
  /** What the month is expected to end with. */
  forecast?: { hasData?: boolean; endBalance?: number | null } | null;
  goals?: readonly FinanceGoal[] | null;
};

/** Below this part of today's allowance, the rest of the month would be scraping by. */
const SCRAPING = 0.35;
const WEEKS_IN_MONTH = 4.345;

/** The goal that a delay would hurt first: the earliest deadline, else the one that takes most a month. */
function nearestGoal(goals: AffordabilityInput['goals']): FinanceGoal | null {
  const open = recordsOf<FinanceGoal>(goals).filter(
    (goal) => readPositive(goal.monthlyContribution) > 0 && !isReached(goal),
  );
  const isNearer = (goal: FinanceGoal, best: FinanceGoal) => {
    if (goal.deadlineISO && best.deadlineISO) return goal.deadlineISO < best.deadlineISO;
    if (goal.deadlineISO || best.deadlineISO) return Boolean(goal.deadlineISO);
    return readPositive(goal.monthlyContribution) > readPositive(best.monthlyContribution);
  };
  return open.reduce<FinanceGoal | null>((best, goal) => (best && !isNearer(goal, best) ? best : goal), null);
}

/** How long the nearest goal would wait for the money taken from it. */
function delayOf(taken: number, goals: AffordabilityInput['goals']) {
  const goal = taken > 0 ? nearestGoal(goals) : null;
  if (!goal) return null;
  const weeks = Math.round((taken / readPositive(goal.monthlyContribution)) * WEEKS_IN_MONTH);
  return {
    name: readText(goal.title) ?? readText((goal as { name?: unknown }).name),
    weeks: Math.max(1, weeks),
  };
}

export function affordabilityCheck(input: AffordabilityInput | null | undefined): AffordabilityVerdict {
  const { pocket, forecast, goals } = input ?? {};
  const amount = money(readPositive(input?.amount));
  if (!isRecord(pocket) || pocket.hasData !== true) {
    const missing = listOr<string>(pocket?.missing);
    return {
      hasData: false,
      missing: missing.length ? missing : ['setup'],
      amount,
      verdict: 'careful',
      reasons: [],
    };
  }
  if (amount === 0) return { hasData: true, missing: [], amount, verdict: 'yes', reasons: [{ key: 'zero' }] };

  const pocketBefore = money(readNumber(pocket.pocket) ?? 0);
  const pocketAfter = money(pocketBefore - amount);
  const expected =
    forecast?.hasData === true ? (readNumber(forecast.endBalance) ?? 0) : readNumber(pocket.available);
  const monthEndBefore = expected === null ? null : money(expected);
  const monthEndAfter = monthEndBefore === null ? null : money(monthEndBefore - amount);
  const goalsPending = readPositive(pocket.goalsPending);
  const eatsIntoGoals = pocketAfter < 0 && goalsPending > 0;
  const taken = eatsIntoGoals ? Math.min(goalsPending, amount - Math.max(0, pocketBefore)) : 0;
  const goalDelay = delayOf(taken, goals);
  const perDay = readNumber(pocket.perDay) ?? 0;
  const perDayAfter = money(pocketAfter / Math.max(1, readPositive(pocket.daysLeft)));

  const judged = (): Pick<AffordabilityVerdict, 'verdict' | 'reasons'> => {
    if (monthEndAfter !== null && monthEndAfter < 0)
      return { verdict: 'no', reasons: [{ key: 'monthNegative', monthEndAfter }] };
    if (eatsIntoGoals)
      return {
        verdict: 'careful',
        reasons: [{ key: 'eatsGoals' }, ...(goalDelay ? [{ key: 'goalDelay' as const, ...goalDelay }] : [])],
      };
    if (pocketAfter < 0) return { verdict: 'careful', reasons: [{ key: 'overPocket', pocketAfter }] };
    if (perDay > 0 && perDayAfter < SCRAPING * perDay)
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
