import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { listOr, readNumber, readText, recordOr, recordsOf, round, textOr } from '#/core/read';
import { overdue, totalDue, upcoming } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { money, readMoney, readPositive, total } from '../amount';
import { stillToPay, type ToPay } from '../bills/dues';
import { regularIncome } from '../budget/summary';
import { present } from '../month';
import {
  type Account,
  type Budget,
  type CoupleLedgerEntry,
  type Debt,
  type Expense,
  readAll,
  readFinanceGoal,
  type StatementInsight,
} from '../record';
import { STATUS } from '../statement/insights';
import { staleAccounts } from '../wealth/accounts';
import { emergencyFundOf } from '../wealth/emergency';
import { netWorth, withDebts } from '../wealth/netWorth';

/** A debt as the planner sees it. */
export type PlannerDebt = { name: string; balance: number; aprPct: number; minPayment: number };
export type PlannerSubscription = { name: string; amount: number; cadence: string };
export type PlannerGoal = {
  name: string;
  kind?: string;
  target: number;
  saved: number;
  deadlineISO: string | null;
  monthlyContribution: number;
  tripId?: string;
};
export type PlannerTrip = {
  id: string;
  dest: string;
  daysUntil: number;
  budget: number;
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

/** Everything that touches the user's money, in one flat record. Amounts are to the cent. */
export type FinancialState = {
  /** What comes in every month. */
  incomeMonthly: number;
  /** All of the budget's movements, as they are stored. */
  expenses: Expense[];
  debts: PlannerDebt[];
  subscriptions: PlannerSubscription[];
  goals: PlannerGoal[];
  savedTotal: number;
  /** What there is for bad days, on accounts or in goals. */
  emergencyFund: number;
  budget: Partial<Budget>;
  netWorth: number;
  totalAssets: number;
  totalLiabilities: number;
  liquidAssets: number;
  accountsCount: number;
  coupleSharedTotal: number;
  coupleCount: number;
  registrosIncome: number;
  registrosExpense: number;
  registrosCount: number;
  tripsBudgetTotal: number;
  tripsCount: number;
  tripsUpcoming: PlannerTrip[];
  vehiclesCost: number;
  vehiclesCount: number;
  paymentsUpcoming: HouseholdPayment[];
  /** What is still to be paid this month. */
  toPay: ToPay;
  paymentsOverdueCount: number;
  paymentsDue31: number;
  paymentsCount: number;
  priceIncreases: PriceIncrease[];
  priceIncreaseCount: number;
  accountsStaleCount: number;
  accountsStaleDays: number;
  accountsStaleName: string;
};

/** The slices of the app state that hold money; any of them may be missing. */
export type MoneySlices = { [slice: string]: unknown };

/** The collections that the picture is made of. */
export const FINANCIAL_SLICES = [
  'accounts',
  'budget',
  'coupleLedger',
  'debts',
  'financeGoals',
  'payments',
  'registros',
  'school',
  'statementInsights',
  'subscriptions',
  'trips',
  'vehicles',
] as const;

type Raw = Record<string, unknown>;
const named = (value: unknown, fallback: string) => (value == null ? fallback : String(value));

export const normDebt = (debt: unknown): PlannerDebt => {
  const { name, balance, aprPct, minPayment } = recordOr(debt);
  return {
    name: named(name, 'Deuda'),
    balance: readPositive(balance),
    aprPct: Math.max(0, readNumber(aprPct) ?? 0),
    minPayment: readPositive(minPayment),
  };
};

/** The debts on which something is still owed. */
export const openDebts = (debts: unknown): PlannerDebt[] =>
  listOr(debts)
    .map(normDebt)
    .filter(({ balance }) => balance > 0);

const subscriptionOf = (item: unknown): PlannerSubscription => {
  const { name, amount, cadence } = recordOr(item);
  return { name: named(name, 'Sub'), amount: readPositive(amount), cadence: textOr(cadence, 'monthly') };
};

const goalOf = (item: unknown): PlannerGoal => {
  const { title, name, kind, target, saved, deadlineISO, monthlyContribution, tripId } = recordOr(item);
  return {
    name: named(title ?? name, 'Meta'),
    ...(typeof kind === 'string' && { kind }),
    target: readPositive(target),
    saved: readPositive(saved),
    deadlineISO: (deadlineISO as string | undefined) ?? null,
    monthlyContribution: readPositive(monthlyContribution),
    ...(typeof tripId === 'string' && { tripId }),
  };
};

/** The budget of a trip: its categories together, else what was aimed at. */
const tripBudget = (trip: Raw): number =>
  total(recordsOf(recordOr(trip.budget).categories).map(({ amount }) => amount)) ||
  money(readPositive(trip.budgetTarget));

const SOON_DAYS = 180;

function tripsOf(trips: unknown, today: DayKey) {
  const planned = recordsOf(trips).map((trip) => ({
    id: textOr(trip.id),
    dest: textOr(trip.dest),
    daysUntil: daysBetween(today, textOr(trip.startISO).slice(0, 10)),
    budget: tripBudget(trip),
    travelers: readNumber(trip.travelers) || 1,
    startISO: textOr(trip.startISO),
  }));
  const budgets = planned.map(({ budget }) => budget).filter((budget) => budget > 0);
  return {
    tripsBudgetTotal: total(budgets),
    tripsCount: budgets.length,
    tripsUpcoming: planned
      .filter(({ daysUntil }) => daysUntil >= 1 && daysUntil <= SOON_DAYS)
      .sort((a, b) => a.daysUntil - b.daysUntil),
  };
}

/** What services and fuel of each vehicle have cost so far. */
function vehiclesOf(vehicles: unknown) {
  const costs = recordsOf(vehicles)
    .map(({ maintenance, fuel }) =>
      total([...recordsOf(maintenance), ...recordsOf(fuel)].map(({ cost }) => cost)),
    )
    .filter((cost) => cost > 0);
  return { vehiclesCost: total(costs), vehiclesCount: costs.length };
}

/** Record books note money that came in above 0, and money that went out below it. */
function registrosOf(registros: unknown) {
  const books = recordsOf(registros).map(({ entries }) => listOr(entries));
  const amounts = books.flat().map((entry) => readMoney(recordOr(entry).amount));
  return {
    registrosIncome: total(amounts),
    registrosExpense: total(amounts.map((amount) => -amount)),
    registrosCount: books.filter((entries) => entries.length > 0).length,
  };
}

/** The price rises that bank statements told and the user has not answered. */
const priceIncreasesOf = (insights: unknown): PriceIncrease[] =>
  (recordsOf(insights) as Partial<StatementInsight>[])
    .filter(({ type, status }) => type === 'price-increase' && status === STATUS.NEW)
    .flatMap(({ id, key, payload }) => {
      const name = readText(payload?.name);
      return name
        ? {
            id: id ?? null,
            key: textOr(payload?.key, textOr(key)),
            name,
            pct: round(readNumber(payload?.pct) ?? 0),
            prev: money(readMoney(payload?.prev)),
            current: money(readMoney(payload?.current ?? payload?.amount)),
          }
        : [];
    });

function accountsOf(list: unknown, debts: unknown, nowMs: number) {
  const accounts = recordsOf<Account>(list);
  const {
    assetsByType,
    totalAssets,
    totalLiabilities,
    netWorth: worth,
  } = netWorth(withDebts(accounts, recordsOf<Debt>(debts)));
  const stale = staleAccounts(accounts, { nowMs });
  const stalest = stale.reduce<(typeof stale)[number] | null>(
    (worst, next) => (worst && (worst.age.days ?? 0) >= (next.age.days ?? 0) ? worst : next),
    null,
  );
  return {
    netWorth: worth,
    totalAssets,
    totalLiabilities,
    liquidAssets: total(['checking', 'savings', 'cash'].map((type) => assetsByType[type])),
    accountsCount: listOr(list).length,
    accountsStaleCount: stale.length,
    accountsStaleDays: stalest?.age.days ?? 0,
    accountsStaleName: textOr(stalest?.name, textOr(stalest?.institution)),
  };
}

/** The user's money picture, out of the app state. The planner and the assistant work from it. */
export function gatherFinancialState(app: MoneySlices | null | undefined, nowMs?: number): FinancialState {
  const slices = recordOr(app);
  const now = present(nowMs);
  const budget = recordOr(slices.budget) as Partial<Budget>;
  const goals = listOr(slices.financeGoals).map(goalOf);
  const payments = listOr<HouseholdPayment>(slices.payments);
  const shared = (recordsOf(slices.coupleLedger) as Partial<CoupleLedgerEntry>[]).filter(
    ({ settled }) => settled !== true,
  );
  const priceIncreases = priceIncreasesOf(slices.statementInsights);
  return {
    incomeMonthly: Math.max(0, regularIncome(budget)),
    expenses: listOr<Expense>(budget.expenses),
    debts: openDebts(slices.debts),
    subscriptions: listOr(slices.subscriptions).map(subscriptionOf),
    goals,
    savedTotal: total(goals.map(({ saved }) => saved)),
    emergencyFund: emergencyFundOf(
      listOr<Account>(slices.accounts),
      readAll(slices.financeGoals, readFinanceGoal),
    ),
    budget,
    ...accountsOf(slices.accounts, slices.debts, now),
    coupleSharedTotal: total(shared.map(({ amount }) => amount)),
    coupleCount: shared.length,
    ...registrosOf(slices.registros),
    ...tripsOf(slices.trips, dayKey(now)),
    ...vehiclesOf(slices.vehicles),
    toPay: stillToPay(payments, listOr<SchoolPayment>(slices.school), dayKey(now)),
    paymentsUpcoming: upcoming(payments, { nowMs: now, days: 31 }),
    paymentsOverdueCount: overdue(payments, now).length,
    paymentsDue31: totalDue(payments, { nowMs: now, days: 31 }),
    paymentsCount: payments.length,
    priceIncreases,
    priceIncreaseCount: priceIncreases.length,
  };
}
