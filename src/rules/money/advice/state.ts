import { type DayKey, dayKey, daysBetween, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { remember } from '#/core/remember';
import { getLang, type Lang } from '#/i18n/language';
import { overdue, totalDue, upcoming } from '#/rules/household/payments';
import type { HouseholdPayment } from '#/rules/household/record';
import type { RegistroBook } from '#/rules/records/record';
import { goalOfTrip, targetOf } from '#/rules/travel/cost';
import type { Trip } from '#/rules/travel/record';
import type { Vehicle } from '#/rules/vehicles/record';
import { money, percentOf, total } from '../amount';
import { askedBills } from '../bills/dues';
import { monthlyExpensesOf, ordinaryMonth } from '../budget/split';
import { countedUnder, regularIncome } from '../budget/summary';
import { catDisplayLabel } from '../category';
import type {
  Account,
  Budget,
  CoupleBudget,
  CoupleLedgerEntry,
  Debt,
  FinanceGoal,
  StatementInsight,
  Subscription,
} from '../record';
import { STATUS } from '../statement/insights';
import { isUnused, monthlyOfAll, yearlyOfAll } from '../subscriptions/subscriptions';
import { type BalanceForecast, balanceForecast } from '../thisMonth/forecast';
import { monthsBefore, percentile, spentByCategory } from '../thisMonth/history';
import { type MonthNow, type MonthRecords, monthNow } from '../thisMonth/now';
import { goalsNow } from '../thisMonth/pocket';
import { staleAccounts } from '../wealth/accounts';
import { openDebts } from '../wealth/debts';
import { type Cushion, cushionOf, emergencyFundOf } from '../wealth/emergency';
import { neededToCatchUp, toSave } from '../wealth/goals';
import { netWorth, withDebts } from '../wealth/netWorth';
import { goalsInAll } from '../wealth/savedFor';
import { debtStrategy } from '../wealth/strategy';
import { type CoupleBalance, coupleBalances } from '../withOthers/couple';

/** The records that the picture is made of. The app state will do as it is. */
export type MoneyRecords = MonthRecords & {
  accounts: readonly Account[];
  coupleBudget: Pick<CoupleBudget, 'currency'>;
  coupleLedger: readonly CoupleLedgerEntry[];
  debts: readonly Debt[];
  registros: readonly RegistroBook[];
  statementInsights: readonly StatementInsight[];
  subscriptions: readonly Subscription[];
  trips: readonly Trip[];
  vehicles: readonly Vehicle[];
};

/** The compiler asks for every one: the picture is made of these alone, and is made again when one of them changes. */
const SLICES: Record<keyof MoneyRecords, true> = {
  accounts: true,
  activeDays: true,
  budget: true,
  coupleBudget: true,
  coupleLedger: true,
  debts: true,
  financeGoals: true,
  payments: true,
  registros: true,
  school: true,
  statementInsights: true,
  subscriptions: true,
  trips: true,
  vehicles: true,
};
export const FINANCIAL_SLICES = Object.keys(SLICES) as (keyof MoneyRecords)[];

/** How much a category costs in its months, and this month. */
export type CategorySpendStats = { p50: number; p90: number; thisMonth: number; sampleMonths: number };

export type MoneyCategory = {
  key: string;
  name: string;
  spent: number;
  limit: number;
  remaining: number;
  over: boolean;
  pct: number;
  stats: CategorySpendStats;
};

export type PlannerGoal = Pick<FinanceGoal, 'target' | 'saved' | 'deadlineISO' | 'monthlyContribution'> & {
  name: string;
  kind?: FinanceGoal['kind'];
  tripId?: string;
};
export type PlannerTrip = {
  id: string;
  dest: string;
  daysUntil: number;
  /** What it may cost. */
  budget: number;
  /** There is a savings goal for it. */
  isSavedFor: boolean;
  travelers: number;
  startISO: string;
};
export type PriceIncrease = {
  id: string | null;
  key: string;
  name: string;
  pct: number;
  prev: number;
  current: number;
};

/** A category that costs far more this month than usual, and more than in nine of ten. */
export type FiredCategory = { key: string; name: string; spent: number; p50: number; p90: number };

/**
 * The user's whole money in one picture, to the cent: the month, what is owed, owned, saved and shared. Every screen, the
 * planner and the assistant take their figures from here or from the function that this one asks.
 */
export type FinancialState = {
  currency: string;
  budget: Budget;
  /** The current month as the home and the budget tell it. */
  month: MonthNow;
  categories: MoneyCategory[];
  /** Where the month is heading. */
  forecast: BalanceForecast;
  /** It will probably end short. */
  overdraftRisk: boolean;
  /** The categories that stand out, the most striking first. */
  firedCats: FiredCategory[];
  /** What comes in every month. */
  incomeMonthly: number;
  /** What a month costs: an ordinary one or, before there is one, what is planned. */
  monthlyExpenses: number;
  /** What an ordinary month can't do without. */
  essentialMonthly: number;
  /** The part of the income that an ordinary month leaves; null where either is unknown. */
  savingsRate: number | null;
  /** All of the budget's movements, as they are stored. */
  expenses: Budget['expenses'];
  /** Those on which something is still owed. */
  debts: Debt[];
  debtTotal: number;
  /** What debts take of the income, as a fraction. */
  dti: number | null;
  /** The day on which all debts are paid; null when that day never comes. */
  debtFreeISO: string | null;
  subscriptions: readonly Subscription[];
  subs: { monthlyTotal: number; annualTotal: number; unusedCount: number; unusedMonthlyTotal: number };
  goals: PlannerGoal[];
  /** Goals that will miss their day, and what each would need a month. */
  goalsBehind: { name: string; monthly: number; isNew?: true }[];
  savedTotal: number;
  goalsTarget: number;
  /** What there is for bad days, on accounts or in goals. */
  emergencyFund: number;
  /** How long that would last; null before a whole month has been spent. */
  cushion: Cushion | null;
  netWorth: number;
  totalAssets: number;
  totalLiabilities: number;
  liquidAssets: number;
  accountsCount: number;
  accountsStaleCount: number;
  accountsStaleDays: number;
  accountsStaleName: string;
  /** The two may share their money in another currency than the user's own. */
  couple: CoupleBalance & { currency: string };
  registrosIncome: number;
  registrosExpense: number;
  registrosCount: number;
  tripsBudgetTotal: number;
  tripsCount: number;
  tripsUpcoming: PlannerTrip[];
  vehiclesCost: number;
  vehiclesCount: number;
  paymentsUpcoming: HouseholdPayment[];
  paymentsOverdueCount: number;
  paymentsDue31: number;
  paymentsCount: number;
  priceIncreases: PriceIncrease[];
};

const MONTHS_COMPARED = 12;
/** Fewer months than this say nothing about a usual one. */
const LEAST_MONTHS = 3;
/** A category is reported from a quarter above its usual month: 5 € more for light are no news. */
const FAR_ABOVE_USUAL = 1.25;

function statsOf(totals: readonly number[]): CategorySpendStats {
  const months = totals.slice(0, -1).filter((amount) => amount > 0);
  return {
    p50: money(percentile(months, 0.5)),
    p90: money(percentile(months, 0.9)),
    thisMonth: totals.at(-1) ?? 0,
    sampleMonths: months.length,
  };
}

function categoriesOf({ categories }: MonthNow, { expenses }: Budget, today: DayKey): MoneyCategory[] {
  const months = [...monthsBefore(MONTHS_COMPARED, today), monthOf(today)];
  const history = spentByCategory(expenses, months, (key) => countedUnder(categories, key));
  return categories.map((category) => {
    const { key, spent, limit } = category;
    return {
      key,
      name: catDisplayLabel(category),
      spent,
      limit,
      remaining: money(limit - spent),
      over: limit > 0 && spent > limit,
      pct: limit > 0 ? percentOf(spent, limit) : 0,
      stats: statsOf(history.get(key) ?? []),
    };
  });
}

const SOON_DAYS = 180;

function tripsOf({ trips, financeGoals }: MoneyRecords, today: DayKey) {
  const budgets = trips.map(targetOf).filter((budget) => budget > 0);
  return {
    tripsBudgetTotal: total(budgets),
    tripsCount: budgets.length,
    tripsUpcoming: trips
      .map((trip) => ({
        id: trip.id,
        dest: trip.dest,
        daysUntil: trip.startISO ? daysBetween(today, trip.startISO) : -1,
        budget: targetOf(trip),
        isSavedFor: goalOfTrip(financeGoals, trip, trips) !== null,
        travelers: trip.travelers || 1,
        startISO: trip.startISO,
      }))
      .filter(({ daysUntil }) => daysUntil >= 1 && daysUntil <= SOON_DAYS)
      .sort((a, b) => a.daysUntil - b.daysUntil),
  };
}

/** What services and fuel of each vehicle have cost so far. */
function vehiclesOf(vehicles: readonly Vehicle[]) {
  const costs = vehicles
    .map(({ maintenance, fuel }) => total([...maintenance, ...fuel].map(({ cost }) => cost ?? 0)))
    .filter((cost) => cost > 0);
  return { vehiclesCost: total(costs), vehiclesCount: costs.length };
}

/** Record books note money that came in above 0, and money that went out below it. */
function registrosOf(books: readonly RegistroBook[]) {
  const amounts = books.flatMap(({ entries }) => entries.map(({ amount = 0 }) => amount));
  return {
    registrosIncome: total(amounts),
    registrosExpense: total(amounts.map((amount) => -amount)),
    registrosCount: books.filter(({ entries }) => entries.length > 0).length,
  };
}

/** The price rises that bank statements told and the user has not answered. */
const priceIncreasesOf = (insights: readonly StatementInsight[]): PriceIncrease[] =>
  insights
    .filter(({ type, status }) => type === 'price-increase' && status === STATUS.NEW)
    .flatMap(({ id, payload: { key, name, pct, prev, current, amount } }) =>
      name
        ? {
            id,
            key,
            name,
            pct: round(pct ?? 0),
            prev: money(prev ?? 0),
            current: money(current ?? amount ?? 0),
          }
        : [],
    );

function accountsOf({ accounts, debts }: MoneyRecords, today: DayKey) {
  const worth = netWorth(withDebts(accounts, debts, today));
  const stale = staleAccounts(accounts, today);
  const [stalest] = [...stale].sort((a, b) => (b.age.days ?? 0) - (a.age.days ?? 0));
  return {
    netWorth: worth.netWorth,
    totalAssets: worth.totalAssets,
    totalLiabilities: worth.totalLiabilities,
    liquidAssets: total(['checking', 'savings', 'cash'].map((type) => worth.assetsByType[type] ?? 0)),
    accountsCount: accounts.length,
    accountsStaleCount: stale.length,
    accountsStaleDays: stalest?.age.days ?? 0,
    accountsStaleName: stalest?.name || stalest?.institution || '',
  };
}

function subsOf({ subscriptions, activeDays = [] }: MoneyRecords, today: DayKey): FinancialState['subs'] {
  const unused = subscriptions.filter((one) => isUnused(one, activeDays, today));
  return {
    monthlyTotal: money(monthlyOfAll(subscriptions)),
    annualTotal: yearlyOfAll(subscriptions),
    unusedCount: unused.length,
    unusedMonthlyTotal: money(monthlyOfAll(unused)),
  };
}

const firedOf = (categories: readonly MoneyCategory[]): FiredCategory[] =>
  categories
    .filter(
      ({ stats: { sampleMonths, thisMonth, p50, p90 } }) =>
        sampleMonths >= LEAST_MONTHS && thisMonth > p90 && thisMonth >= FAR_ABOVE_USUAL * p50,
    )
    .sort((a, b) => b.stats.thisMonth - b.stats.p90 - (a.stats.thisMonth - a.stats.p90))
    .map(({ key, name, stats }) => ({ key, name, spent: stats.thisMonth, p50: stats.p50, p90: stats.p90 }));

function pictureOf(app: MoneyRecords, today: DayKey): FinancialState {
  const { budget, accounts, subscriptions } = app;
  const payments = askedBills(app, today);
  const financeGoals = goalsNow(app.financeGoals, today);
  const { saved, target } = goalsInAll(app, today);
  const month = monthNow(app, today);
  const debts = openDebts(app.debts);
  const strategy = debtStrategy(debts, {}, { today });
  const categories = categoriesOf(month, budget, today);
  const forecast = balanceForecast(app, today);
  const incomeMonthly = regularIncome(budget);
  const usual = ordinaryMonth(budget.expenses, today);
  return {
    currency: budget.currency,
    budget,
    month,
    categories,
    forecast,
    overdraftRisk: forecast.enoughData && forecast.endBalance < 0,
    firedCats: firedOf(categories),
    incomeMonthly,
    monthlyExpenses: monthlyExpensesOf(budget, today),
    essentialMonthly: usual.needs,
    savingsRate:
      incomeMonthly > 0 && usual.months > 0 ? (incomeMonthly - usual.expenses) / incomeMonthly : null,
    expenses: budget.expenses,
    debts,
    debtTotal: total(debts.map(({ balance }) => balance)),
    dti: month.livesOnIncome ? total(debts.map(({ minPayment }) => minPayment)) / month.income : null,
    debtFreeISO: strategy[strategy.recommended].payoffISO,
    subscriptions,
    subs: subsOf(app, today),
    goals: financeGoals.map(toSave).map(({ title, ...goal }) => ({ ...goal, name: title })),
    goalsBehind: financeGoals.flatMap((goal) => {
      const monthly = neededToCatchUp(toSave(goal), today);
      // Nobody is late with a goal for which no monthly sum was chosen yet.
      const isNew = goal.monthlyContribution <= 0 && { isNew: true as const };
      return monthly === null ? [] : { name: goal.title, monthly, ...isNew };
    }),
    savedTotal: saved,
    goalsTarget: target,
    emergencyFund: emergencyFundOf(accounts, financeGoals, budget.expenses),
    cushion: cushionOf({ accounts, goals: financeGoals, expenses: budget.expenses }, today),
    ...accountsOf(app, today),
    couple: { ...coupleBalances(app.coupleLedger), currency: app.coupleBudget.currency ?? budget.currency },
    ...registrosOf(app.registros),
    ...tripsOf(app, today),
    ...vehiclesOf(app.vehicles),
    paymentsUpcoming: upcoming(payments, { days: 31, today }),
    paymentsOverdueCount: overdue(payments, today).length,
    paymentsDue31: totalDue(payments, { days: 31, today }),
    paymentsCount: payments.length,
    priceIncreases: priceIncreasesOf(app.statementInsights),
  };
}

/** Put together again only when a record or the day changes. The language counts because names are in it. */
const known = remember((today: DayKey, _: Lang, ...records: unknown[]) =>
  pictureOf(
    Object.fromEntries(FINANCIAL_SLICES.map((slice, at) => [slice, records[at]])) as MoneyRecords,
    today,
  ),
);

export const gatherFinancialState = (app: MoneyRecords, today: DayKey = dayKey()): FinancialState =>
  known(today, getLang(), ...FINANCIAL_SLICES.map((slice) => app[slice]));
