import {
  addDays,
  addMonths,
  addYears,
  type DayKey,
  dayOf,
  daysBetween,
  firstOfMonth,
  monthOf,
} from '#/core/days';
import { remember } from '#/core/remember';
import { fold } from '#/core/text';
import { OTHER_KEY } from '#/data/money/categories';
import { dueDay, fromDebts, fromSubscriptions, isPending } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { money, total } from '../amount';
import { resolveBudgetCategory } from '../category';
import { monthsOf } from '../month';
import type { Budget, BudgetCategory, Debt, Expense, Subscription } from '../record';
import { merchantCategory } from '../statement/merchant';
import { nextRenewal } from '../subscriptions/renewal';
import { upcoming } from '../subscriptions/subscriptions';
import { openDebts } from '../wealth/debts';
import { isBillOfDebt, MOST_EARLY, movementOf, nextDueOn, schoolBudgetKey, TOLERANCE } from './bills';

/** The records that tell what has to be paid. The app state will do as it is. */
export type DueRecords = {
  budget: Pick<Budget, 'expenses' | 'categories'>;
  payments: readonly HouseholdPayment[];
  school: readonly SchoolPayment[];
  subscriptions: readonly Subscription[];
  debts: readonly Debt[];
};

/** Something to be paid: a bill, what the school wants, or the next charge of a subscription or a debt. */
export type Due = {
  /** Of its record; `kind` tells in which list that is. */
  id: string;
  kind: 'bill' | 'school' | 'subscription' | 'debt';
  name: string;
  amount: number;
  /** Null where the record has no day. */
  day: DayKey | null;
  /** Days from today, negative when late. */
  left: number | null;
  recurrence: HouseholdPayment['recurrence'];
  /** Of the budget. */
  category: string;
  /** It is put aside for a goal. */
  isSaving?: boolean;
};

/** What a subscription or a debt takes by itself: it is looked after on a page of its own. */
export const isCharge = ({ kind }: Pick<Due, 'kind'>): boolean => kind === 'subscription' || kind === 'debt';

/** Whether it can be marked as paid: nobody has paid what a subscription will take in three weeks. */
export const canBePaid = (due: Due): boolean =>
  !isCharge(due) || (due.left !== null && due.left <= TOLERANCE);

/**
 * When a debt is due next: where its payment of this month is noted already, a month later. Whoever noted the one before,
 * and none for the last due day, still owes that; the next payment is for it.
 */
function nextDayOf({ dueDay, minPayment, payments }: Debt, today: DayKey): DayKey | null {
  if (!dueDay) return null;
  const day = nextDueOn(dueDay, today).dueISO;
  const [before, last] = [addMonths(day, -2, dueDay), addMonths(day, -1, dueDay)];
  /** From here on a payment is meant for this due day. */
  const beginOf = (due: DayKey) => [firstOfMonth(due), addDays(due, -TOLERANCE)].sort()[0]!;
  const between = (from: DayKey, to: DayKey) =>
    payments.filter(({ dateISO }) => {
      const on = dayOf(dateISO) ?? '';
      return on >= beginOf(from) && on < beginOf(to);
    });
  const paid = between(day, addMonths(day, 1, dueDay));
  const isMissed = between(before, last).length > 0 && !between(last, day).length;
  if (isMissed && !paid.length) return last;
  const forThis = isMissed ? paid.slice(1) : paid;
  return total(forThis.map(({ amount }) => amount)) < minPayment ? day : addMonths(day, 1, dueDay);
}

type Charge = Omit<Due, 'left'>;

/**
 * What subscriptions and debts take next, unless somebody has made a bill of it. Where a charge is among the movements
 * already, the one after it is next.
 */
const chargesOf = remember(
  (
    expenses: readonly Expense[],
    categories: BudgetCategory[],
    payments: readonly HouseholdPayment[],
    subscriptions: readonly Subscription[],
    debts: readonly Debt[],
    today: DayKey,
  ): Charge[] => {
    const bills = payments.filter(isPending);
    const isBilled = ({ name }: { name: string }) => bills.some((bill) => fold(bill.name) === fold(name));
    const ofSubscriptions = upcoming(subscriptions, today)
      .filter(({ subscription, day }) => day >= today && !isBilled(subscription))
      .flatMap(({ subscription, day }) =>
        fromSubscriptions([subscription]).map((payment) => {
          const known = merchantCategory(subscription.name);
          const category = known === OTHER_KEY ? payment.category : known;
          const next = nextRenewal(subscription, day);
          return {
            kind: 'subscription' as const,
            of: subscription,
            payment: { ...payment, category },
            day,
            next,
          };
        }),
      );
    const ofDebts = openDebts(debts)
      .filter((debt) => !isBilled(debt) && !bills.some(isBillOfDebt(debt)))
      .flatMap((debt) => {
        const day = nextDayOf(debt, today);
        if (!day) return [];
        const minPayment = Math.min(debt.minPayment, debt.balance);
        return fromDebts([{ ...debt, minPayment }]).map((payment) => {
          const next = addMonths(day, 1, debt.dueDay!);
          return { kind: 'debt' as const, of: debt, payment: { ...payment, category: 'debt' }, day, next };
        });
      });

    const months = new Set([31, MOST_EARLY, 0].map((days) => monthOf(addDays(today, -days))));
    const recent = [...months].flatMap((month) => monthsOf(expenses).get(month) ?? []);
    return [...ofSubscriptions, ...ofDebts].map(({ kind, of, payment, day, next }) => {
      const { amount, recurrence, category } = payment;
      const name = of.name || payment.name;
      const bill = { names: [of.name], amount, category, day, next };
      const isPaid = movementOf({ expenses: recent, categories }, bill) !== null;
      return { id: of.id, kind, name, amount, recurrence, category, day: (isPaid && next) || day };
    });
  },
);

const allDues = remember(
  (
    payments: readonly HouseholdPayment[],
    school: readonly SchoolPayment[],
    charges: readonly Charge[],
    today: DayKey,
  ): Due[] => {
    const dues: Charge[] = [
      ...payments.filter(isPending).map(({ id, name, amount, dueISO, recurrence, category, source }) => ({
        id,
        kind: 'bill' as const,
        name,
        amount,
        day: dueDay(dueISO),
        recurrence,
        category,
        isSaving: source === 'goal',
      })),
      ...school
        .filter(({ paid }) => !paid)
        .map((payment) => ({
          id: payment.id,
          kind: 'school' as const,
          name: payment.title,
          amount: payment.amount,
          day: dueDay(payment.dueDate),
          recurrence: 'once' as const,
          category: schoolBudgetKey(payment),
        })),
      ...charges,
    ];
    const last = Number.POSITIVE_INFINITY;
    return dues
      .map((due): Due => ({ ...due, left: due.day ? daysBetween(today, due.day) : null }))
      .sort((a, b) => {
        const [one, other] = [a.left ?? last, b.left ?? last];
        return one === other ? 0 : one - other;
      });
  },
);

/** All that is to be paid, the most urgent first. */
export function duesOf({ budget, payments, school, subscriptions, debts }: DueRecords, today: DayKey): Due[] {
  const { expenses, categories } = budget;
  const charges = chargesOf(expenses, categories, payments, subscriptions, debts, today);
  return allDues(payments, school, charges, today);
}

/** What is still to be paid this month. */
export type ToPay = {
  /** All of it, with what is overdue. */
  all: number;
  /** Of that, what is due this month: what is overdue from earlier ones comes on top of what a month usually costs. */
  ofMonth: number;
};

/** What is put aside for a goal isn't among them: the goals themselves tell what they take. */
const untilMonthEnd = (records: DueRecords, today: DayKey): Due[] =>
  duesOf(records, today).filter(
    ({ day, isSaving }) => day !== null && monthOf(day) <= monthOf(today) && !isSaving,
  );

export function stillToPay(records: DueRecords, today: DayKey): ToPay {
  const dues = untilMonthEnd(records, today);
  return {
    all: total(dues.map(({ amount }) => amount)),
    ofMonth: total(dues.filter(({ day }) => monthOf(day!) === monthOf(today)).map(({ amount }) => amount)),
  };
}

/** How much of it comes out of each category of the budget. */
export function toPayByCategory(
  categories: readonly BudgetCategory[],
  records: DueRecords,
  today: DayKey,
): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const { category, amount } of untilMonthEnd(records, today)) {
    const key = resolveBudgetCategory(categories, category);
    sums.set(key, money((sums.get(key) ?? 0) + amount));
  }
  return sums;
}

/** What lies on a day of the month: still to be paid, or paid. */
export type DayOfDues = { open: number; paid: number };

export type MonthOfDues = {
  days: ReadonlyMap<DayKey, DayOfDues>;
  open: number;
  /** With what has been paid. */
  all: number;
  dearest: number;
};

/**
 * The days of this month on which a bill was due that by now waits for a later one. One that is as new as this month
 * has such days only once it was paid: a weekly bill made today for next week was not due today.
 */
function paidDaysOf(payment: HouseholdPayment, month: string): DayKey[] {
  const due = dueDay(payment.dueISO);
  if (!due) return [];
  if (payment.recurrence === 'once') return payment.status === 'paid' && monthOf(due) === month ? [due] : [];
  const anchor = payment.dueAnchor ?? Number(due.slice(8));
  const began = dayOf(payment.createdAtISO) ?? '';
  if (monthOf(began) === month && !payment.paidISO) return [];
  const before = (times: number): DayKey => {
    if (payment.recurrence === 'weekly') return addDays(due, -7 * times);
    if (payment.recurrence === 'yearly') return addYears(due, -times, anchor);
    return addMonths(due, -times, anchor);
  };
  const days: DayKey[] = [];
  for (let times = 1, day = before(1); monthOf(day) >= month && day >= began; day = before(++times))
    if (monthOf(day) === month) days.push(day);
  return days;
}

/** The month with its bills on their days. A bill that comes again leaves its mark on the day it was paid for. */
export function monthOfDues(records: DueRecords, today: DayKey): MonthOfDues {
  const month = monthOf(today);
  const days = new Map<DayKey, DayOfDues>();
  const lay = (day: DayKey | null, kind: keyof DayOfDues, amount: number) => {
    if (!day || monthOf(day) !== month || amount <= 0) return;
    const there = days.get(day) ?? { open: 0, paid: 0 };
    days.set(day, { ...there, [kind]: money(there[kind] + amount) });
  };
  for (const { day, amount } of duesOf(records, today)) lay(day, 'open', amount);
  for (const payment of records.payments)
    for (const day of paidDaysOf(payment, month)) lay(day, 'paid', payment.amount);
  for (const { dueDate, paid, amount } of records.school) if (paid) lay(dueDay(dueDate), 'paid', amount);
  const all = [...days.values()];
  const open = total(all.map((day) => day.open));
  return {
    days,
    open,
    all: money(open + total(all.map(({ paid }) => paid))),
    dearest: Math.max(0, ...all.map((day) => day.open || day.paid)),
  };
}
