import { listOr, recordOr, round, textOr } from '#/core/read';
import { sum } from '#/core/stats';
import { fmtMoney } from '#/i18n/money';
import { fromCents, money, readMoney, readPositive, toCents } from '../amount';
import { ordinaryMonth } from '../budget/split';
import { monthsUntil, type Now, present } from '../month';
import type { Expense } from '../record';
import { type InLanguage, sayIn } from '../say';
import { monthlyFromCadence } from '../subscriptions/cadence';
import { debtPlan } from '../wealth/debts';
import { emergencyTarget, neededToCatchUp } from '../wealth/goals';
import { HIGH_APR_PCT, type LadderAdvice, orderOfOperations } from './priorities';
import { highestRate } from './profile';
import { type FinancialState, openDebts, type PlannerDebt } from './state';

export type FinancialPlanStep = {
  /** "starter", "killDebt", "emergency", "goal:<name>" or "subs". */
  key: string;
  order: number;
  source: string;
  title: string;
  detail: string;
  amount: number;
};

export type ProposedGoal = {
  name: string;
  target: number;
  saved: number;
  deadlineISO: string | null;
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

export type PlanInput = Partial<Omit<FinancialState, 'expenses'>> & {
  expenses?: readonly Partial<Expense>[] | null;
  /** Where it is known better than from the movements. */
  monthlyExpenses?: unknown;
  starterBufferSaved?: boolean;
};
export type PlanOptions = InLanguage & Now;

/** Saving for something without a day takes a year. */
const MONTHS_WITHOUT_DEADLINE = 12;
/** An end more than fifty years away isn't mentioned. */
const MOST_MONTHS_TOLD = 600;

/** A goal that arrives in time keeps the monthly sum it has; the others get what brings them there. */
const goalOf = (goal: unknown, nowMs: number, unnamed: string): ProposedGoal => {
  const { name, target, saved, deadlineISO, monthlyContribution, tripId } = recordOr(goal);
  const missing = money(Math.max(0, readPositive(target) - readPositive(saved)));
  const own = readPositive(monthlyContribution);
  const needed = neededToCatchUp({ target, saved, monthlyContribution, deadlineISO, tripId, nowMs });
  const months = Math.max(1, monthsUntil(deadlineISO, nowMs) ?? MONTHS_WITHOUT_DEADLINE);
  const isOnItsWay = own > 0 && needed === null;
  return {
    name: textOr(name, unnamed),
    target: readPositive(target),
    saved: readPositive(saved),
    deadlineISO: textOr(deadlineISO) || null,
    monthsLeft: isOnItsWay ? Math.max(1, Math.ceil(missing / own)) : months,
    monthly: isOnItsWay && missing ? own : (needed ?? Math.ceil(missing / months)),
  };
};

const subscriptionOf = (subscription: unknown, unnamed: string): ProposedSubscription => {
  const { name, amount, cadence } = recordOr(subscription);
  return {
    name: textOr(name, unnamed),
    amount: readPositive(amount),
    cadence: textOr(cadence, 'monthly'),
    monthly: round(monthlyFromCadence(amount, cadence)),
  };
};

/** All of a surplus goes to one place: what matters most now. */
function allocate(surplus: number, rung: LadderAdvice['rung']): Allocations {
  const to = rung === 'killDebt' ? 'debt' : rung === 'goals' ? 'goals' : 'emergency';
  return { debt: 0, emergency: 0, goals: 0, [to]: round(surplus) };
}

type Step = Omit<FinancialPlanStep, 'order'>;
type Say = ReturnType<typeof sayIn>;

const AMOUNTS = ['expenses', 'surplus', 'amount', 'target', 'monthly', 'total'];

/** The same words, with every amount in the user's currency. */
const withMoney =
  (say: Say, currency: unknown): Say =>
  (key, values) =>
    say(
      key,
      Object.fromEntries(
        Object.entries(values ?? {}).map(([name, value]) => [
          name,
          AMOUNTS.includes(name) && typeof value === 'number' ? fmtMoney(value, currency) : value,
        ]),
      ),
    );

const starterStep = (say: Say, expenses: number, surplus: number): Step => ({
  key: 'starter',
  source: 'orderOfOperations',
  title: say('budget.plan.starter.title'),
  detail:
    round(surplus) > 0
      ? say('budget.plan.starter.detail', { expenses: round(expenses), surplus: round(surplus) })
      : say('budget.plan.starter.detailTight', { expenses: round(expenses) }),
  amount: round(expenses),
});

/** The dearest debt first, and when all are paid off if that can be said. */
function debtStep(say: Say, debts: PlannerDebt[], amount: number, nowMs: number): Step {
  const { name, aprPct } = debts.find((debt) => debt.aprPct === highestRate(debts))!;
  const { notAmortizing, months } = debtPlan(debts, amount, 'avalanche', { nowMs });
  const endsInTime = amount > 0 && !notAmortizing && months > 0 && months < MOST_MONTHS_TOLD;
  const detail = endsInTime ? 'budget.plan.killDebt.detail' : 'budget.plan.killDebt.detailOpen';
  return {
    key: 'killDebt',
    source: 'debtPlan',
    title: say('budget.plan.killDebt.title'),
    detail: say(detail, { name, rate: round(aprPct), amount, months, count: months }),
    amount,
  };
}

function emergencyStep(say: Say, target: number, monthsSaved: number): Step {
  const months = Math.floor(monthsSaved);
  return {
    key: 'emergency',
    source: 'emergencyTarget',
    title: say('budget.plan.emergency.title'),
    detail: say(`budget.plan.emergency.${months ? 'detail' : 'noMonth'}`, {
      target: round(target),
      months,
      count: months,
    }),
    amount: round(target),
  };
}

const goalStep = (say: Say, { name, monthly, target, monthsLeft: months }: ProposedGoal): Step => ({
  key: `goal:${name}`,
  source: 'goalProjection',
  title: say('budget.plan.goal.title', { name }),
  detail: say('budget.plan.goal.detail', { monthly, target: round(target), months, count: months }),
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
export function buildPlan(state?: PlanInput | null, options: PlanOptions = {}): FinancialPlan {
  const input = recordOr(state) as PlanInput;
  const say = withMoney(sayIn(options), input.budget?.currency);
  const nowMs = present(options.nowMs);

  const income = readPositive(input.incomeMonthly);
  const expenses = readPositive(input.monthlyExpenses) || ordinaryMonth(input.expenses, { nowMs }).expenses;
  const surplus = Math.max(0, money(income - expenses));
  const target = emergencyTarget({ monthlyExpenses: expenses });
  // A holiday fund is no cushion.
  const saved = readPositive(input.emergencyFund ?? input.savedTotal);
  // Whoever has saved and noted no expense yet is not told to begin saving.
  const monthsSaved = expenses > 0 ? saved / expenses : saved > 0 ? 3 : 0;
  const hasStarterBuffer = input.starterBufferSaved === true || monthsSaved >= 1;

  const debts = openDebts(input.debts);
  const highestAprPct = highestRate(debts);
  const { rung } = orderOfOperations({ emergencyMonths: monthsSaved, highestAprPct, hasStarterBuffer });
  const allocations = allocate(surplus, rung);
  const goals = listOr(input.goals).map((goal) => goalOf(goal, nowMs, say('budget.plan.unnamedGoal')));
  const subs = listOr(input.subscriptions).map((sub) => subscriptionOf(sub, say('budget.plan.unnamedSub')));
  const subsMonthly = sum(subs.map(({ monthly }) => monthly));

  const steps = [
    !hasStarterBuffer && starterStep(say, expenses, allocations.emergency || surplus),
    highestAprPct > HIGH_APR_PCT && debtStep(say, debts, allocations.debt, nowMs),
    monthsSaved < 3 && target > 0 && emergencyStep(say, target, monthsSaved),
    ...goals.filter(({ monthly }) => monthly > 0).map((goal) => goalStep(say, goal)),
    subsMonthly > 0 && subscriptionsStep(say, subsMonthly, subs.length),
  ].filter((step) => step !== false);

  const savingsRate = income > 0 ? round(surplus / income, 3) : 0;
  const savingsPct = income > 0 ? round((surplus * 100) / income) : 0;
  return {
    summary: {
      savingsRate,
      savingsPct,
      emergencyTarget: round(target),
      surplusMonthly: round(surplus),
      monthlyExpenses: round(expenses),
      subsMonthly,
      rung,
    },
    steps: steps.map((step, at) => ({ ...step, order: at + 1 })),
    proposedGoals: goals,
    proposedDebts: debts,
    proposedSubs: subs,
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

export function planToMutations(plan?: Partial<FinancialPlan> | null): PlanMutations {
  const { proposedGoals, proposedDebts, proposedSubs, allocations } = recordOr(
    plan,
  ) as Partial<FinancialPlan>;
  const exact = (amount: unknown) => fromCents(toCents(amount));
  return {
    goals: listOr<ProposedGoal>(proposedGoals).map(({ name, target, saved, deadlineISO, monthly }) => ({
      name,
      target: exact(target),
      saved: exact(saved),
      deadlineISO: deadlineISO ?? null,
      monthlyContribution: round(readMoney(monthly)),
    })),
    debts: listOr<PlannerDebt>(proposedDebts).map(({ name, balance, aprPct, minPayment }) => ({
      name,
      balance: exact(balance),
      aprPct,
      minPayment: exact(minPayment),
    })),
    subs: listOr<ProposedSubscription>(proposedSubs).map(({ name, amount, cadence }) => ({
      name,
      amount: exact(amount),
      cadence: cadence || 'monthly',
    })),
    allocations: allocations ?? { debt: 0, emergency: 0, goals: 0 },
  };
}
