/*
 * Turns income, spending, savings, debts, goals and subscriptions into an ordered list of steps
 * and the amounts to go with them. buildPlan first works out the surplus and the months covered,
 * gets the rung from orderOfOperations and puts the whole surplus in one place; the steps are then
 * phrased with those results. Each step has a condition of its own, so one can appear without
 * receiving any of the surplus. planToMutations reshapes a finished plan into the values to be
 * written, and stores nothing itself.
 */
import { type DayKey, dayKey } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { fmtWhole } from '#/i18n/money';
import { money } from '../amount';
import { paymentsUntil } from '../month';
import type { Subscription } from '../record';
import { type InLanguage, sayIn } from '../say';
import { monthlyFromCadence } from '../subscriptions/cadence';
import { monthlyOfAll } from '../subscriptions/subscriptions';
import { dearestOf, debtPlan, openDebts, type PlannerDebt, rateText } from '../wealth/debts';
import { emergencyTarget, neededToCatchUp } from '../wealth/goals';
import { HIGH_APR_PCT, type LadderAdvice, monthsCovered, orderOfOperations } from './priorities';
import type { FinancialState, PlannerGoal } from './state';

export type FinancialPlanStep = {
  /** "starter", "killDebt", "emergency", "goal:<name>" or "subs". */
  key: string;
  /**
   * Counts from 1 without gaps, because it is given after the steps that don't apply are dropped.
   */
  order: number;
  source: string;
  title: string;
  detail: string;
  /**
   * A sum to reach for the starter and emergency steps; a sum a month for debts, goals and
   * subscriptions.
   */
  amount: number;
};

export type ProposedGoal = {
  name: string;
  target: number;
  saved: number;
  deadlineISO: string | null;
  /**
   * At least 1, even for a goal that is full or past its day.
   */
  monthsLeft: number;
  monthly: number;
};
export type ProposedSubscription = { name: string; amount: number; cadence: string; monthly: number };
/** Where this month's surplus goes. */
export type Allocations = { debt: number; emergency: number; goals: number };

export type FinancialPlan = {
  summary: {
    savingsRate: number;
    savingsPct: number;
    emergencyTarget: number;
    /**
     * Not below 0: 1500 earned and 1800 spent give 0, not -300.
     */
    surplusMonthly: number;
    monthlyExpenses: number;
    subsMonthly: number;
    rung: LadderAdvice['rung'];
  };
  steps: FinancialPlanStep[];
  proposedGoals: ProposedGoal[];
  proposedDebts: PlannerDebt[];
  proposedSubs: ProposedSubscription[];
  allocations: Allocations;
  note: string;
};

type Charge = Pick<Subscription, 'name' | 'amount' | 'cadence'>;

/**
 * Everything may be missing: a figure then counts as 0 and a list as empty.
 */
export type PlanInput = Partial<
  Pick<FinancialState, 'currency' | 'incomeMonthly' | 'monthlyExpenses' | 'emergencyFund'>
> & {
  debts?: readonly PlannerDebt[];
  goals?: readonly PlannerGoal[];
  subscriptions?: readonly Charge[];
  /**
   * True drops the starter step even where the fund covers less than a month.
   */
  starterBufferSaved?: boolean;
};
export type PlanOptions = InLanguage & { today?: DayKey };

/** Saving for something without a day takes a year. */
const MONTHS_WITHOUT_DEADLINE = 12;
/** An end more than fifty years away isn't mentioned. */
const MOST_MONTHS_TOLD = 600;

/** A goal that arrives in time keeps the monthly sum it has; the others get what brings them there. */
function proposedGoal(goal: PlannerGoal, today: DayKey): ProposedGoal {
  const { name, target, saved, deadlineISO, monthlyContribution: own } = goal;
  // A goal with more saved than it asks for misses nothing, rather than a negative sum.
  const missing = money(Math.max(0, target - saved));
  const needed = neededToCatchUp(goal, today);
  // A day that has passed still leaves one payment, so 1200 missing is asked for at once. Without
  // a day, the same 1200 is spread over 12 months at 100.
  const months = Math.max(1, paymentsUntil(deadlineISO, today) ?? MONTHS_WITHOUT_DEADLINE);
  // With 1200 missing and 300 a month of its own, a goal that is in time keeps its 300 and is told
  // 4 months. If it is already full, the monthly sum falls through to 0, and buildPlan gives it no
  // step.
  const isOnItsWay = own > 0 && needed === null;
  return {
    name,
    target,
    saved,
    deadlineISO,
    monthsLeft: isOnItsWay ? Math.max(1, Math.ceil(missing / own)) : months,
    monthly: isOnItsWay && missing ? own : (needed ?? Math.ceil(missing / months)),
  };
}

/** All of a surplus goes to one place: what matters most now. */
function allocate(surplus: number, rung: LadderAdvice['rung']): Allocations {
  // The starter buffer and the emergency fund are one pot, so a rung other than `killDebt` and
  // `goals` ends there. The computed key comes last in order to replace its 0.
  const to = rung === 'killDebt' ? 'debt' : rung === 'goals' ? 'goals' : 'emergency';
  return { debt: 0, emergency: 0, goals: 0, [to]: surplus };
}

type Step = Omit<FinancialPlanStep, 'order'>;
type Say = ReturnType<typeof sayIn>;

/**
 * Only numbers under these names are written as money. An amount that a new text takes under
 * another name would appear bare until the name is added here; months, count, rate and pct pass
 * through as they are.
 */
const AMOUNTS = ['expenses', 'surplus', 'amount', 'target', 'monthly', 'total'];

/** The same words, with every amount in the user's currency. */
const withMoney =
  (say: Say, currency: string | undefined): Say =>
  (key, values) =>
    say(
      key,
      Object.fromEntries(
        Object.entries(values ?? {}).map(([name, value]) => [
          name,
          AMOUNTS.includes(name) && typeof value === 'number' ? fmtWhole(value, currency) : value,
        ]),
      ),
    );

/**
 * A surplus below 1 would be told as a sum hardly worth naming, so the tight wording leaves it
 * out.
 */
const starterStep = (say: Say, expenses: number, surplus: number): Step => ({
  key: 'starter',
  source: 'orderOfOperations',
  title: say('budget.plan.starter.title'),
  detail:
    surplus >= 1
      ? say('budget.plan.starter.detail', { expenses, surplus })
      : say('budget.plan.starter.detailTight', { expenses }),
  amount: expenses,
});

/** The dearest debt first, and when all are paid off if that can be said. */
function debtStep(say: Say, debts: PlannerDebt[], amount: number, today: DayKey): Step {
  // The `!` holds because buildPlan asks for this step only when the highest rate is above
  // HIGH_APR_PCT, and that rate is taken from this same list.
  const { name, aprPct } = dearestOf(debts)!;
  const { notAmortizing, months } = debtPlan(debts, amount, 'avalanche', today);
  // `amount` is 0 when the surplus goes elsewhere. In that case, or when the debts don't shrink or
  // take 600 months or more, the open wording is used and no end is promised.
  const endsInTime = amount > 0 && !notAmortizing && months > 0 && months < MOST_MONTHS_TOLD;
  const detail = endsInTime ? 'budget.plan.killDebt.detail' : 'budget.plan.killDebt.detailOpen';
  return {
    key: 'killDebt',
    source: 'debtPlan',
    title: say('budget.plan.killDebt.title'),
    detail: say(detail, {
      name: name || say('debts.unnamed'),
      rate: rateText(aprPct),
      amount,
      months,
      count: months,
    }),
    amount,
  };
}

function emergencyStep(say: Say, target: number, monthsSaved: number): Step {
  // Rounded down, so that no unfinished month is claimed: 2.9 is told as 2, while 0.5 becomes 0
  // and takes the wording for no month.
  const months = Math.floor(monthsSaved);
  return {
    key: 'emergency',
    source: 'emergencyTarget',
    title: say('budget.plan.emergency.title'),
    detail: say(`budget.plan.emergency.${months ? 'detail' : 'noMonth'}`, {
      target,
      months,
      count: months,
    }),
    amount: target,
  };
}

/** `left`: what is left a month, where that isn't enough for all goals. */
const goalStep = (
  say: Say,
  { name, monthly, target, monthsLeft: months }: ProposedGoal,
  left: number | null,
): Step => ({
  key: `goal:${name}`,
  source: 'goalProjection',
  title: say('budget.plan.goal.title', { name: name || say('budget.plan.unnamedGoal') }),
  detail: [
    say('budget.plan.goal.detail', { monthly, target, months, count: months }),
    left !== null && say(`budget.plan.goal.${left >= 1 ? 'tight' : 'nothing'}`, { surplus: left }),
  ]
    .filter(Boolean)
    .join(' '),
  amount: monthly,
});

const subscriptionsStep = (say: Say, total: number, count: number): Step => ({
  key: 'subs',
  source: 'subscriptions',
  title: say('budget.plan.subs.title'),
  detail: say('budget.plan.subs.detail', { total, count }),
  amount: total,
});

/** A short plan for the user's money: what to do first, what to save for, and where this month's surplus goes. */
export function buildPlan(input: PlanInput = {}, options: PlanOptions = {}): FinancialPlan {
  const { incomeMonthly: income = 0, monthlyExpenses: expenses = 0, emergencyFund = 0 } = input;
  const { goals: planned = [], subscriptions = [] } = input;
  const say = withMoney(sayIn(options), input.currency);
  const { today = dayKey() } = options;

  const surplus = Math.max(0, money(income - expenses));
  const target = emergencyTarget({ monthlyExpenses: expenses });
  const monthsSaved = monthsCovered(emergencyFund, expenses);
  // One month of expenses in the fund is enough; the flag is for a buffer that the fund doesn't
  // show.
  const hasStarterBuffer = input.starterBufferSaved === true || monthsSaved >= 1;

  const debts = openDebts(input.debts ?? []);
  const highestAprPct = dearestOf(debts)?.aprPct ?? 0;
  const { rung } = orderOfOperations({ emergencyMonths: monthsSaved, highestAprPct, hasStarterBuffer });
  const allocations = allocate(surplus, rung);
  const goals = planned.map((goal) => proposedGoal(goal, today));
  // The goals are weighed together, since each may fit alone: two at 60 a month are too much for a
  // surplus of 100. Without an income the comparison is skipped.
  const isTooMuch = income > 0 && sum(goals.map(({ monthly }) => monthly)) > surplus;
  const subsMonthly = money(monthlyOfAll(subscriptions));

  // The order written here is the order shown. The starter step names the whole surplus even when
  // none of it went to the emergency pot, and the emergency step ends once 3 months are covered.
  const steps = [
    !hasStarterBuffer && starterStep(say, expenses, allocations.emergency || surplus),
    highestAprPct > HIGH_APR_PCT && debtStep(say, debts, allocations.debt, today),
    monthsSaved < 3 && target > 0 && emergencyStep(say, target, monthsSaved),
    ...goals
      .filter(({ monthly }) => monthly > 0)
      .map((goal) => goalStep(say, goal, isTooMuch ? surplus : null)),
    subsMonthly > 0 && subscriptionsStep(say, subsMonthly, subscriptions.length),
  ].filter((step) => step !== false);

  const savingsRate = income > 0 ? round(surplus / income, 3) : 0;
  // Taken from the amounts again and not from the rounded rate: 1246 of 10000 is 12.46 and becomes
  // 12, while the rate of 0.125 would stand for 12.5.
  const savingsPct = income > 0 ? round((surplus * 100) / income) : 0;
  return {
    summary: {
      savingsRate,
      savingsPct,
      emergencyTarget: target,
      surplusMonthly: surplus,
      monthlyExpenses: expenses,
      subsMonthly,
      rung,
    },
    steps: steps.map((step, at) => ({ ...step, order: at + 1 })),
    proposedGoals: goals,
    proposedDebts: debts,
    proposedSubs: subscriptions.map(({ name, amount, cadence }) => ({
      name,
      amount,
      cadence,
      monthly: money(monthlyFromCadence(amount, cadence)),
    })),
    allocations,
    note: surplus > 0 ? say(`budget.plan.note.${rung}`, { pct: savingsPct }) : say('budget.plan.note.tight'),
  };
}

/** What applying a plan writes: real amounts keep their cents. */
export type PlanMutations = {
  goals: {
    name: string;
    target: number;
    saved: number;
    deadlineISO: string | null;
    monthlyContribution: number;
  }[];
  debts: PlannerDebt[];
  subs: { name: string; amount: number; cadence: string }[];
  allocations: Allocations;
};

/**
 * Amounts are rounded to cents, but the monthly contribution to a whole number. Fields are picked
 * by name, so whatever else a debt or goal carries in the plan is not written.
 */
export const planToMutations = ({
  proposedGoals,
  proposedDebts,
  proposedSubs,
  allocations,
}: FinancialPlan): PlanMutations => ({
  goals: proposedGoals.map(({ name, target, saved, deadlineISO, monthly }) => ({
    name,
    target: money(target),
    saved: money(saved),
    deadlineISO,
    monthlyContribution: round(monthly),
  })),
  debts: proposedDebts.map(({ name, balance, aprPct, minPayment }) => ({
    name,
    balance: money(balance),
    aprPct,
    minPayment: money(minPayment),
  })),
  subs: proposedSubs.map(({ name, amount, cadence }) => ({ name, amount: money(amount), cadence })),
  allocations,
});
