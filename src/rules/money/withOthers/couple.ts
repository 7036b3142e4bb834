import { addMonths, type DayKey, dayKey, daysBetween, monthOf } from '#/core/days';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { OTHER_KEY } from '#/data/money/categories';
import { COUPLE_CATEGORIES } from '#/data/money/couple';
import { fmtMoney } from '#/i18n/money';
import { fromCents, money, percentOf, toCents, total } from '../amount';
import { calendarMonthsUntil } from '../month';
import type {
  CoupleBudget,
  CoupleCategory,
  CoupleGoal,
  CoupleLedgerEntry,
  CoupleRecurringBill,
  Partner,
  PerPartner,
} from '../record';

/** What each of the two carries; together it is the whole amount. */
export type ShareSplit = PerPartner;

export type CoupleBalance = {
  /** Positive when the partner owes me. */
  meBalance: number;
  partnerBalance: number;
  whoOwes: Partner | null;
  whoIsOwed: Partner | null;
  amount: number;
  totalShared: number;
  count: number;
};

export type CoupleBudgetRow = CoupleCategory & {
  spent: number;
  remaining: number;
  pct: number;
  over: boolean;
};
export type CoupleBudgetReport = {
  rows: CoupleBudgetRow[];
  plannedTotal: number;
  spentTotal: number;
  remainingTotal: number;
  pctTotal: number;
  /** Spent in categories that nobody planned. */
  otherSpent: number;
};

export type CoupleGoalRow = {
  id: string;
  name: string;
  deadline: string | null;
  target: number;
  saved: number;
  remaining: number;
  byPerson: PerPartner;
  pct: number;
  monthsLeft: number | null;
  monthlyNeeded: number;
  done: boolean;
};
export type CoupleGoalsReport = {
  rows: CoupleGoalRow[];
  targetTotal: number;
  savedTotal: number;
  pctTotal: number;
};

type Ledger = readonly CoupleLedgerEntry[];

/** Two shares of an amount in cents, of which mine is known. */
const sharesOf = (cents: number, mine: number): ShareSplit => {
  const me = clamp(round(mine), 0, cents);
  return { me: fromCents(me), partner: fromCents(cents - me) };
};

const centsOf = (amount: number) => Math.max(0, toCents(amount));

/** Half each; an odd cent is mine. */
export const equalSplit = (amount: number): ShareSplit => sharesOf(centsOf(amount), centsOf(amount) / 2);

/** Each as much as they earn; half each while nobody does. */
export function proportionalSplit(
  amount: number,
  { incomeMe, incomePartner }: Pick<CoupleBudget, 'incomeMe' | 'incomePartner'>,
): ShareSplit {
  const cents = centsOf(amount);
  const mine = incomeMe || 0;
  const both = mine + (incomePartner || 0);
  return both > 0 ? sharesOf(cents, (cents * mine) / both) : equalSplit(amount);
}

/** All of it is carried by the one who paid. */
export const payerOnlySplit = (amount: number, payer: Partner): ShareSplit =>
  sharesOf(centsOf(amount), payer === 'partner' ? 0 : centsOf(amount));

/** A split that adds up to the amount names amounts; to a hundred, percentages; to anything else, weights. */
function myShare({ amount, split }: CoupleLedgerEntry): number {
  const { me } = split;
  const both = me + split.partner;
  if (both === 0) return equalSplit(amount).me;
  const isAbout = (whole: number) => Math.abs(both - whole) < 0.5;
  if (isAbout(amount)) return sharesOf(centsOf(amount), toCents(me)).me;
  return sharesOf(centsOf(amount), (centsOf(amount) * me) / (isAbout(100) ? 100 : both)).me;
}

/** The shared expenses that still count: those with an amount that the two have not squared up. */
const openEntries = (ledger: Ledger) =>
  ledger.filter(({ settled, amount }) => !settled && toCents(amount) > 0);

/** Who owes whom, over all shared expenses that are not settled. */
export function coupleBalances(ledger: Ledger): CoupleBalance {
  const open = openEntries(ledger);
  const balance = money(
    sum(open.map((entry) => (entry.paidBy === 'partner' ? 0 : entry.amount) - myShare(entry))),
  );
  const [whoOwes, whoIsOwed]: [Partner | null, Partner | null] =
    balance > 0 ? ['partner', 'me'] : balance < 0 ? ['me', 'partner'] : [null, null];
  return {
    meBalance: balance,
    partnerBalance: money(-balance),
    whoOwes,
    whoIsOwed,
    amount: Math.abs(balance),
    totalShared: total(open.map(({ amount }) => amount)),
    count: open.length,
  };
}

/**
 * What was planned for the month of `today` and spent in it, by category. Expenses that the two have squared up were
 * spent all the same.
 */
export function coupleBudgetSummary(
  categories: readonly CoupleCategory[],
  ledger: Ledger,
  today: DayKey = dayKey(),
): CoupleBudgetReport {
  const ofMonth = ledger.filter(
    ({ amount, date }) => toCents(amount) > 0 && monthOf(date ?? today) === monthOf(today),
  );
  const spentIn = (key: string) =>
    total(ofMonth.filter(({ category }) => (category ?? OTHER_KEY) === key).map(({ amount }) => amount));
  const rows = categories.map(({ key, label, planned }): CoupleBudgetRow => {
    const spent = spentIn(key);
    return {
      key,
      label: label || key,
      planned,
      spent,
      remaining: money(planned - spent),
      pct: planned > 0 ? Math.min(999, percentOf(spent, planned)) : spent > 0 ? 100 : 0,
      over: planned > 0 && spent > planned,
    };
  });
  const keys = new Set(rows.map(({ key }) => key));
  const plannedTotal = total(rows.map(({ planned }) => planned));
  const spentTotal = total(ofMonth.map(({ amount }) => amount));
  return {
    rows,
    plannedTotal,
    spentTotal,
    remainingTotal: money(plannedTotal - spentTotal),
    pctTotal: plannedTotal > 0 ? percentOf(spentTotal, plannedTotal) : 0,
    otherSpent: money(spentTotal - total([...keys].map(spentIn))),
  };
}

const shareReached = (saved: number, target: number) =>
  target > 0 ? Math.min(100, percentOf(saved, target)) : 0;

/** How far the two are with what they save for together. */
export function coupleGoalsSummary(
  goals: readonly CoupleGoal[],
  today: DayKey = dayKey(),
): CoupleGoalsReport {
  const rows = goals.map((goal): CoupleGoalRow => {
    const { target, contributions: byPerson } = goal;
    const saved = total([byPerson.me, byPerson.partner]);
    const remaining = Math.max(0, money(target - saved));
    const months = calendarMonthsUntil(goal.deadline, today) ?? 0;
    return {
      id: goal.id,
      name: goal.name,
      deadline: goal.deadline,
      target,
      saved,
      remaining,
      byPerson,
      pct: shareReached(saved, target),
      monthsLeft: months >= 1 ? months : null,
      monthlyNeeded: months >= 1 ? fromCents(Math.ceil(toCents(remaining) / months)) : 0,
      done: target > 0 && saved >= target,
    };
  });
  const [targetTotal, savedTotal] = [
    total(rows.map((row) => row.target)),
    total(rows.map((row) => row.saved)),
  ];
  return { rows, targetTotal, savedTotal, pctTotal: shareReached(savedTotal, targetTotal) };
}

export const defaultCoupleCategories = (isEN = false): CoupleCategory[] =>
  COUPLE_CATEGORIES.map(({ key, es, en }) => ({ key, label: isEN === true ? en : es, planned: 0 }));

/** The shared bills due in the next days, the soonest first. */
export function recurringDueSoon<T extends Pick<CoupleRecurringBill, 'dueDay'>>(
  bills: readonly T[],
  { within = 31, today = dayKey() }: { within?: number; today?: DayKey } = {},
): (T & { daysUntil: number })[] {
  return bills
    .map((bill) => {
      const due = [0, 1].map((months) => addMonths(today, months, bill.dueDay)).find((day) => day >= today)!;
      return { ...bill, daysUntil: daysBetween(today, due) };
    })
    .filter(({ daysUntil }) => daysUntil <= within)
    .sort((a, b) => a.daysUntil - b.daysUntil);
}

export const recurringMonthlyTotal = (bills: readonly Pick<CoupleRecurringBill, 'amount'>[]): number =>
  total(bills.map(({ amount }) => amount));

/** One sentence on who pays whom. */
export function settleSuggestion(
  { amount: owed, whoOwes }: Pick<CoupleBalance, 'amount' | 'whoOwes'>,
  {
    isEN,
    currency = '$',
    settledEmoji = '🤝',
    partnerName,
  }: { isEN?: boolean; currency?: string; settledEmoji?: string; partnerName?: string | null } = {},
): { settled: boolean; text: string } {
  const say = (es: string, en: string) => (isEN === true ? en : es);
  if (!owed || !whoOwes)
    return { settled: true, text: say(`Están a mano ${settledEmoji}`, `You’re all square ${settledEmoji}`) };

  const amount = fmtMoney(owed, currency);
  const name = partnerName?.trim() || null;
  if (whoOwes === 'me') {
    const partner = name ?? say('tu pareja', 'your partner');
    return { settled: false, text: say(`Le debes ${amount} a ${partner}`, `You owe ${partner} ${amount}`) };
  }
  const partner = name ?? say('Tu pareja', 'Your partner');
  return { settled: false, text: say(`${partner} te debe ${amount}`, `${partner} owes you ${amount}`) };
}
