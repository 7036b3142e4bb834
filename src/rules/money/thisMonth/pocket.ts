import { daysInMonth } from '#/core/days';
import { isRecord, readNumber, recordsOf, round } from '#/core/read';
import { money, readPositive, total } from '../amount';
import type { BudgetSummary } from '../budget/summary';
import { type MonthKey, monthAt, monthKey, type Now, present, spendingIn } from '../month';
import type { Expense, FinanceGoal } from '../record';

type Goals = readonly FinanceGoal[] | null | undefined;
type Expenses = readonly Expense[] | null | undefined;

export type PocketLevel = 'negative' | 'tight' | 'ok' | 'roomy';

/** What can be spent today without breaking the month, to the cent. */
export type PocketToday = {
  hasData: boolean;
  /** Why there is no answer. */
  missing: ('setup' | 'income')[];
  monthKey: MonthKey;
  /** For each day that is left, today among them. */
  perDay: number | null;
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

export type PocketInput = Partial<BudgetSummary> &
  Now & {
    goals?: Goals;
    expenses?: Expenses;
    /** Where the caller knows it already. */
    goalsPaidThisMonth?: number | null;
  };

export const isReached = (goal: FinanceGoal): boolean =>
  readPositive(goal.target) > 0 && readPositive(goal.saved) >= readPositive(goal.target);

/** What a goal takes this month: its contribution, or the little it still needs. Reached and lapsed goals take nothing. */
function plannedFor(goal: FinanceGoal, month: MonthKey): number {
  const lapsed = goal.deadlineISO ? monthKey(goal.deadlineISO) : '';
  if (isReached(goal) || (lapsed && lapsed < month)) return 0;
  const [target, contribution] = [readPositive(goal.target), readPositive(goal.monthlyContribution)];
  return target > 0 ? Math.min(contribution, target - readPositive(goal.saved)) : contribution;
}

/** What is planned for goals this month, and for how many. */
export function goalsPlannedThisMonth(
  goals: Goals,
  { nowMs }: Now = {},
): { planned: number; counted: number } {
  const month = monthAt(present(nowMs));
  const plans = recordsOf<FinanceGoal>(goals)
    .map((goal) => plannedFor(goal, month))
    .filter((amount) => amount > 0);
  return { planned: total(plans), counted: plans.length };
}

const isGoalContribution = ({ autoKey, origin }: Expense) =>
  String(autoKey ?? '').startsWith('auto:goal:') || (isRecord(origin) && origin.source === 'goal');

/** What has gone to goals this month, by the budget's own movements. */
export const goalsPaidThisMonthFrom = (expenses: Expenses, { nowMs }: Now = {}): number =>
  total(
    spendingIn(expenses, monthAt(present(nowMs)))
      .filter(isGoalContribution)
      .map(({ amount }) => amount),
  );

function levelOf(perDay: number, ratio: number | null): PocketLevel {
  if (perDay < 0) return 'negative';
  if (ratio === null) return perDay > 0 ? 'ok' : 'tight';
  if (ratio < 0.5) return 'tight';
  return ratio < 1.2 ? 'ok' : 'roomy';
}

/** Today's pocket, from the month's summary with the goals and expenses beside it. */
export function pocketToday(input: PocketInput | null | undefined): PocketToday {
  const { hasSetup, goals, expenses, ...month } = input ?? {};
  const nowMs = present(month.nowMs);
  const now = new Date(nowMs);
  const dayOfMonth = now.getDate();
  const days = daysInMonth(now.getFullYear(), now.getMonth() + 1);
  const daysLeft = days - dayOfMonth + 1;
  const base = readNumber(month.availBase);

  const missing: PocketToday['missing'] = [];
  if (hasSetup !== true) missing.push('setup');
  if (base !== null && base <= 0) missing.push('income');
  const calendar = { monthKey: monthAt(nowMs), daysLeft, dayOfMonth, daysInMonth: days };
  if (missing.length) return { ...NO_POCKET, ...calendar, missing };

  const available = money(readNumber(month.available) ?? 0);
  const committed = money(readPositive(month.committedThisMonth));
  const { planned, counted } = goalsPlannedThisMonth(goals, { nowMs });
  const known = readNumber(month.goalsPaidThisMonth);
  const goalsPaid = known === null ? goalsPaidThisMonthFrom(expenses, { nowMs }) : Math.max(0, known);
  const goalsPending = Math.max(0, money(planned - goalsPaid));
  const pocket = money((readNumber(month.availableAfterCommitted) ?? available - committed) - goalsPending);
  const perDay = money(pocket / daysLeft);
  const ratio = base === null ? null : round(perDay / (base / days), 2);
  return {
    ...calendar,
    hasData: true,
    missing,
    perDay,
    pocket,
    available,
    committed,
    goalsPending,
    goalsPlanned: planned,
    goalsPaid,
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
