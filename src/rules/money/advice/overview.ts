/*
 * Joins what the user has stored about money into one MoneyState from which advice can be drawn.
 * buildMoneyState settles the moment and hands the language, the day and each slice of records to
 * `joined`, which keeps its answer for that day. Inside, the signals come last, because they need
 * the budget summary, the categories, the open debts and the subscription totals. The basic sums
 * are left to the rules for budget, history, debts, goals and accounts; what is added here is the
 * choice of records, the comparison with usual months and the thresholds.
 */
import { type DayKey, dayKey, parseDay } from '#/core/days';
import { isRecord, listOr, readNumber, recordsOf, textOr } from '#/core/read';
import { remember } from '#/core/remember';
import { getLang, type Lang } from '#/i18n/language';
import { isPending } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { money, percentOf, readPositive, total } from '../amount';
import { ordinaryMonth } from '../budget/split';
import {
  type BudgetSummary,
  countedUnder,
  deriveBudgetSummary,
  reconcileSpent,
  regularIncome,
} from '../budget/summary';
import { catDisplayLabel } from '../category';
import { monthAt, present } from '../month';
import type {
  Account,
  Budget,
  BudgetCategory,
  CoupleLedgerEntry,
  Debt,
  Expense,
  FinanceGoal,
  Partner,
  Subscription,
} from '../record';
import { isUnused, monthlyOfAll, yearlyOfAll } from '../subscriptions/subscriptions';
import { cashflowForecast } from '../thisMonth/cashflow';
import { monthsBefore, percentile, spentByCategory } from '../thisMonth/history';
import { stillToCome } from '../thisMonth/monthEnd';
import { debtPlan } from '../wealth/debts';
import { cushionOf, emergencyFundOf } from '../wealth/emergency';
import { neededToCatchUp } from '../wealth/goals';
import { type NetWorthSummary, netWorth, withDebts } from '../wealth/netWorth';
import { coupleBalances } from '../withOthers/couple';

/** How much a category costs in its months, and this month. */
export type CategorySpendStats = { p50: number; p90: number; thisMonth: number; sampleMonths: number };

/**
 * A `limit` of 0 counts as no limit: `over` is then false and `pct` is 0, while `remaining` is
 * simply minus what was spent, so 30 spent gives -30. Look at `limit` before showing `remaining`.
 */
export type MoneyCategory = {
  key: string;
  name: string;
  label: string;
  spent: number;
  limit: number;
  remaining: number;
  over: boolean;
  pct: number;
  stats: CategorySpendStats;
};

/** The figures that advice is drawn from. */
export type MoneySignals = {
  /**
   * The summary's income for this month. `savingsRate` goes by the regular income instead, so it
   * can't be worked out again from this figure.
   */
  income: number;
  spentSoFar: number;
  dayOfMonth: number;
  /** What is left for the rest of the month, after its bills. */
  teQueda: number;
  /**
   * What is spent plus what is still expected. The committed bills are not in it; the overdraft
   * check adds them.
   */
  projectedSpend: number;
  committed: number;
  /** The month will probably end short. */
  overdraftRisk: boolean;
  /** Categories that cost far more this month than usual, and more than in nine of ten. */
  firedCats: { key: string; name: string; spent: number; p50: number; p90: number }[];
  /** What debts take of the income, as a fraction. */
  dti: number | null;
  /**
   * Null where no cushion could be worked out, which is not the same as 0 months.
   */
  emergencyMonths: number | null;
  essentialMonthly: number;
  emergencyFund: number;
  /**
   * A fraction, below 0 when an ordinary month costs more than the regular income. Null without a
   * regular income or without months to learn from.
   */
  savingsRate: number | null;
  /**
   * The same figure as `subs.annualTotal`, so subscriptions in use are part of it.
   */
  subsAnnualShock: number;
};

/** The user's whole money, joined up. */
export type MoneyState = {
  currency: string;
  budget: BudgetSummary & { categories: MoneyCategory[] };
  debts: {
    /**
     * Debts with a balance above 0. Paid ones are left out of the other figures in this group too.
     */
    count: number;
    totalBalance: number;
    payoffISO: string | null;
    /** The one with the highest rate. */
    dearest: { name: string; aprPct: number } | null;
  };
  subs: {
    count: number;
    monthlyTotal: number;
    annualTotal: number;
    unusedCount: number;
    unusedMonthlyTotal: number;
  };
  goals: {
    count: number;
    saved: number;
    target: number;
    /** The first that will miss its day, and what it would need a month. */
    behind: { title: string; monthly: number } | null;
  };
  /**
   * Household payments that are still pending. School payments go into the budget summary but are
   * not counted here.
   */
  payments: { count: number };
  /**
   * `count` is the number of accounts alone, while the totals also take in the debts. A user with
   * debts and no accounts can therefore have a negative worth beside a count of 0.
   */
  accounts: Pick<NetWorthSummary, 'count' | 'netWorth' | 'totalAssets' | 'totalLiabilities'>;
  couple: {
    connected: boolean;
    count: number;
    whoOwes: Partner | null;
    owe: number;
    /** Where the two share their money in another one than the user's own. */
    currency?: string;
  };
  signals: MoneySignals;
  /**
   * The moment of the call itself, set anew each time; the other figures go by the day.
   */
  now: number;
};

export type MoneyStateInput = {
  budget?: Partial<Budget> | null;
  debts?: readonly Debt[] | null;
  subscriptions?: readonly Subscription[] | null;
  financeGoals?: readonly FinanceGoal[] | null;
  payments?: readonly HouseholdPayment[] | null;
  school?: readonly SchoolPayment[] | null;
  coupleLedger?: readonly CoupleLedgerEntry[] | null;
  /** The space in which the user shares their money with a partner, if the phone is connected to one. */
  coupleSpace?: object | null;
  coupleCurrency?: string;
  accounts?: readonly Account[] | null;
  profile?: unknown;
  now?: number;
};

/**
 * Past months only: the current one is added in categoriesOf.
 */
const MONTHS_COMPARED = 12;
/** Fewer months than this say nothing about a usual one. */
const LEAST_MONTHS = 3;
/** A category is reported from a quarter above its usual month: 5 € more for light are no news. */
const FAR_ABOVE_USUAL = 1.25;

/**
 * `totals` runs from the oldest month to the current one. Months without spending are dropped, so
 * the percentiles describe a month in which the category is used: of [0, 40, 60, 50, 90] the
 * months 40, 60 and 50 are kept, `sampleMonths` is 3 and `thisMonth` is 90. A category without
 * history has 0 for both.
 */
function statsOf(totals: readonly number[]): CategorySpendStats {
  const months = totals.slice(0, -1).filter((amount) => amount > 0);
  return {
    p50: money(percentile(months, 0.5)),
    p90: money(percentile(months, 0.9)),
    thisMonth: totals.at(-1) ?? 0,
    sampleMonths: months.length,
  };
}

function categoriesOf(budget: Partial<Budget> | null | undefined, nowMs: number): MoneyCategory[] {
  // The current month has to stay last, since statsOf takes the last total for this month and the
  // ones before it for the past.
  const months = [...monthsBefore(nowMs, MONTHS_COMPARED), monthAt(nowMs)];
  // The same list of categories gives `spent` and decides where an old expense is counted, so a
  // category and its history speak of the same key.
  const categories = recordsOf<BudgetCategory>(reconcileSpent(budget, { nowMs })?.categories);
  const history = spentByCategory(budget?.expenses, months, (key) => countedUnder(categories, key));
  return categories.map((category) => {
    const [limit, name] = [readPositive(category.limit), catDisplayLabel(category)];
    return {
      key: category.key,
      name,
      label: name,
      spent: category.spent,
      limit,
      remaining: money(limit - category.spent),
      over: limit > 0 && category.spent > limit,
      pct: limit > 0 ? percentOf(category.spent, limit) : 0,
      stats: statsOf(history.get(category.key) ?? []),
    };
  });
}

/**
 * The plan runs with 0 extra a month, so the pay-off day is the one reached without putting any
 * surplus into the debts.
 */
function debtsOf(debts: readonly Debt[], nowMs: number): MoneyState['debts'] {
  const open = debts.filter(({ balance }) => readPositive(balance) > 0);
  // Sorted on a copy, as the list belongs to the caller. A rate that can't be read ranks as 0, and
  // of two equal rates the earlier debt wins.
  const dearest = [...open].sort((a, b) => (readNumber(b.aprPct) ?? 0) - (readNumber(a.aprPct) ?? 0))[0];
  return {
    count: open.length,
    totalBalance: total(open.map(({ balance }) => balance)),
    payoffISO: debtPlan(open, 0, 'avalanche', { nowMs }).payoffISO,
    dearest: dearest ? { name: textOr(dearest.name), aprPct: readNumber(dearest.aprPct) ?? 0 } : null,
  };
}

/** Every subscription that is kept costs money, used or not. */
function subscriptionsOf(subscriptions: readonly Subscription[]): MoneyState['subs'] {
  const unused = subscriptions.filter((one) => isUnused(one));
  return {
    count: subscriptions.length,
    monthlyTotal: money(monthlyOfAll(subscriptions)),
    annualTotal: yearlyOfAll(subscriptions),
    unusedCount: unused.length,
    unusedMonthlyTotal: money(monthlyOfAll(unused)),
  };
}

/**
 * `behind` is the first late goal in the order of the list, not the one that is furthest behind. A
 * null from neededToCatchUp means there is nothing to catch up, whereas the sums take in every
 * goal.
 */
function goalsOf(goals: readonly FinanceGoal[], nowMs: number): MoneyState['goals'] {
  const behind = goals
    .map((goal) => ({ title: textOr(goal.title), monthly: neededToCatchUp({ ...goal, nowMs }) }))
    .find((goal): goal is { title: string; monthly: number } => goal.monthly !== null);
  return {
    count: goals.length,
    saved: total(goals.map(({ saved }) => saved)),
    target: total(goals.map(({ target }) => target)),
    behind: behind ?? null,
  };
}

function coupleOf(
  ledger: MoneyStateInput['coupleLedger'],
  space: MoneyStateInput['coupleSpace'],
  currency: string | undefined,
): MoneyState['couple'] {
  const { count, whoOwes, amount } = coupleBalances(ledger);
  // An empty array is truthy, so its length is asked for: a space that holds nothing but empty
  // lists is not a connected one.
  const isFilled = (value: unknown) => (Array.isArray(value) ? value.length > 0 : Boolean(value));
  const connected = isRecord(space) && Object.values(space).some(isFilled);
  // Without a currency the key is left out altogether, in line with the optional field of the
  // type.
  return { connected, count, whoOwes, owe: amount, ...(currency && { currency }) };
}

/**
 * The debts given here are already the open ones, so the minimum payment of a paid debt doesn't
 * weigh on `dti`.
 */
function signalsOf(
  budget: Partial<Budget> | null | undefined,
  summary: BudgetSummary,
  categories: readonly MoneyCategory[],
  {
    debts,
    accounts,
    goals,
    subs,
    nowMs,
  }: {
    debts: readonly Debt[];
    accounts: readonly Account[];
    goals: readonly FinanceGoal[];
    subs: MoneyState['subs'];
    nowMs: number;
  },
): MoneySignals {
  const { income, totalSpent, committedThisMonth: committed } = summary;
  const expenses = listOr<Expense>(budget?.expenses);
  const usual = ordinaryMonth(expenses, { nowMs });
  // The savings rate compares like with like: the income that returns each month against an
  // ordinary month, not this month's income against a month half spent.
  const regular = regularIncome(budget);
  const pace = cashflowForecast(budget, { now: nowMs });
  const projectedSpend = money(totalSpent + stillToCome(budget, new Date(nowMs), summary.duesOfMonth));
  const cushion = cushionOf({ accounts, goals, expenses }, { nowMs });
  // With an income of 2000, a projected 1700 and 400 committed make 2100 and are a risk; exactly
  // 2000 is none, and without enough data there is none either. A category with a p50 of 40 and a
  // p90 of 48 doesn't fire at 49, which is below 1.25 × 40, but does at 50. The fired ones are
  // sorted by the money above their p90, the biggest surprise first.
  return {
    income,
    spentSoFar: totalSpent,
    dayOfMonth: pace.dayOfMonth,
    teQueda: summary.availableAfterCommitted,
    projectedSpend,
    committed,
    overdraftRisk: pace.enoughData && projectedSpend + committed > income,
    firedCats: categories
      .filter(
        ({ stats: { sampleMonths, thisMonth, p50, p90 } }) =>
          sampleMonths >= LEAST_MONTHS && thisMonth > p90 && thisMonth >= FAR_ABOVE_USUAL * p50,
      )
      .sort((a, b) => b.stats.thisMonth - b.stats.p90 - (a.stats.thisMonth - a.stats.p90))
      .map(({ key, name, stats }) => ({ key, name, spent: stats.thisMonth, p50: stats.p50, p90: stats.p90 })),
    dti: income > 0 ? total(debts.map(({ minPayment }) => minPayment)) / income : null,
    emergencyMonths: cushion?.months ?? null,
    essentialMonthly: usual.needs,
    emergencyFund: emergencyFundOf(accounts, goals),
    savingsRate: regular > 0 && usual.months > 0 ? (regular - usual.expenses) / regular : null,
    subsAnnualShock: subs.annualTotal,
  };
}

/** Cached for the same records on the same day. The language is an argument because the names are in it. */
const joined = remember(
  (
    _: Lang,
    today: DayKey,
    budget: MoneyStateInput['budget'],
    debtList: MoneyStateInput['debts'],
    subscriptions: MoneyStateInput['subscriptions'],
    goals: MoneyStateInput['financeGoals'],
    payments: MoneyStateInput['payments'],
    school: MoneyStateInput['school'],
    ledger: MoneyStateInput['coupleLedger'],
    space: MoneyStateInput['coupleSpace'],
    coupleCurrency: string | undefined,
    accountList: MoneyStateInput['accounts'],
  ): Omit<MoneyState, 'now'> => {
    // Every moment of a day leads to the same `nowMs`, so a kept answer doesn't depend on the hour
    // at which it was first asked for. The `!` relies on the key coming from dayKey.
    const nowMs = parseDay(today)!.getTime();
    const summary = deriveBudgetSummary(budget, { nowMs, payments, school });
    const categories = categoriesOf(budget, nowMs);
    const accounts = recordsOf<Account>(accountList);
    const subs = subscriptionsOf(recordsOf(subscriptions));
    const owed = recordsOf<Debt>(debtList);
    // Paid debts are dropped for the debt figures and the signals; the net worth below gets the
    // full list.
    const debts = owed.filter(({ balance }) => readPositive(balance) > 0);
    const { netWorth: worth, totalAssets, totalLiabilities } = netWorth(withDebts(accounts, owed));
    return {
      currency: textOr(budget?.currency, '$'),
      budget: { ...summary, categories },
      debts: debtsOf(debts, nowMs),
      subs,
      goals: goalsOf(recordsOf(goals), nowMs),
      payments: { count: listOr<HouseholdPayment>(payments).filter(isPending).length },
      accounts: { count: accounts.length, netWorth: worth, totalAssets, totalLiabilities },
      couple: coupleOf(ledger, space, coupleCurrency),
      signals: signalsOf(budget, summary, categories, {
        debts,
        accounts,
        goals: recordsOf(goals),
        subs,
        nowMs,
      }),
    };
  },
);

/** The user's money in one picture: the month, what is owed, owned, saved and shared. */
export function buildMoneyState(given?: MoneyStateInput | null): MoneyState {
  const input = given ?? {};
  const now = present(input.now);
  // The slices go in one by one, so that a new `given` around the same records can still use the
  // kept answer. That answer is copied one level deep: `budget`, `signals` and the other groups
  // are shared between calls, and callers must not change them.
  return {
    ...joined(
      getLang(),
      dayKey(now),
      input.budget,
      input.debts,
      input.subscriptions,
      input.financeGoals,
      input.payments,
      input.school,
      input.coupleLedger,
      input.coupleSpace,
      input.coupleCurrency,
      input.accounts,
    ),
    now,
  };
}
