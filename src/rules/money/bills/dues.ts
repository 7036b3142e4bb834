import {
  addDays,
  addMonths,
  addYears,
  type DayKey,
  dayOf,
  daysBetween,
  monthOf,
  parseDay,
} from '#/core/days';
import { remember } from '#/core/remember';
import { dueDay, groupByBucket, isPending } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { money, total } from '../amount';
import { resolveBudgetCategory } from '../category';
import type { BudgetCategory } from '../record';
import { schoolBudgetKey } from './bills';

/** Something to be paid: a bill, or what the school wants. */
export type Due = {
  /** Of its record; `isSchool` tells in which list that is. */
  id: string;
  isSchool: boolean;
  name: string;
  amount: number;
  /** Null where the record has no day. */
  day: DayKey | null;
  /** Days from today, negative when late. */
  left: number | null;
  recurrence: HouseholdPayment['recurrence'];
};

const leftUntil = (day: DayKey | null, today: DayKey) => (day ? daysBetween(today, day) : null);

/** All that is to be paid, the most urgent first. */
export const duesOf = remember(
  (payments: readonly HouseholdPayment[], school: readonly SchoolPayment[], today: DayKey): Due[] => {
    const nowMs = parseDay(today)!.getTime();
    const bills = Object.values(groupByBucket(payments, nowMs))
      .flat()
      .map(({ id, name, amount, dueISO, recurrence }): Due => {
        const day = dueDay(dueISO);
        return { id, isSchool: false, name, amount, day, recurrence, left: leftUntil(day, today) };
      });
    const ofSchool = school
      .filter(({ paid }) => !paid)
      .map(({ id, title, amount, dueDate }): Due => {
        const day = dueDay(dueDate);
        return {
          id,
          isSchool: true,
          name: title,
          amount,
          day,
          recurrence: 'once',
          left: leftUntil(day, today),
        };
      });
    const last = Number.POSITIVE_INFINITY;
    return [...bills, ...ofSchool].sort((a, b) => {
      const [one, other] = [a.left ?? last, b.left ?? last];
      return one === other ? 0 : one - other;
    });
  },
);

/** What is still to be paid this month. */
export type ToPay = {
  /** Bills, what the school wants, and all that is overdue. */
  all: number;
  /** Of that, what is due this month: what is overdue from earlier ones comes on top of what a month usually costs. */
  ofMonth: number;
};

type Open = { day: DayKey; amount: number; category: string };

/** What is put aside for a goal isn't among them: the goals themselves tell what they take. */
function openUntilMonthEnd(
  payments: readonly HouseholdPayment[],
  school: readonly SchoolPayment[],
  today: DayKey,
): Open[] {
  const bills = payments
    .filter((payment) => isPending(payment) && payment.source !== 'goal')
    .map(({ dueISO, amount, category }) => ({ day: dueDay(dueISO), amount, category }));
  const ofSchool = school
    .filter(({ paid }) => !paid)
    .map((item) => ({ day: dueDay(item.dueDate), amount: item.amount, category: schoolBudgetKey(item) }));
  return [...bills, ...ofSchool].flatMap(({ day, amount, category }) =>
    day !== null && monthOf(day) <= monthOf(today) ? [{ day, amount, category }] : [],
  );
}

export const stillToPay = remember(
  (payments: readonly HouseholdPayment[], school: readonly SchoolPayment[], today: DayKey): ToPay => {
    const due = openUntilMonthEnd(payments, school, today);
    return {
      all: total(due.map(({ amount }) => amount)),
      ofMonth: total(due.filter(({ day }) => monthOf(day) === monthOf(today)).map(({ amount }) => amount)),
    };
  },
);

/** How much of it comes out of each category of the budget. */
export function toPayByCategory(
  categories: readonly BudgetCategory[],
  payments: readonly HouseholdPayment[],
  school: readonly SchoolPayment[],
  today: DayKey,
): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const { category, amount } of openUntilMonthEnd(payments, school, today)) {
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
export const monthOfDues = remember(
  (payments: readonly HouseholdPayment[], school: readonly SchoolPayment[], today: DayKey): MonthOfDues => {
    const month = monthOf(today);
    const days = new Map<DayKey, DayOfDues>();
    const lay = (day: DayKey | null, kind: keyof DayOfDues, amount: number) => {
      if (!day || monthOf(day) !== month || amount <= 0) return;
      const there = days.get(day) ?? { open: 0, paid: 0 };
      days.set(day, { ...there, [kind]: money(there[kind] + amount) });
    };
    for (const payment of payments) {
      if (isPending(payment)) lay(dueDay(payment.dueISO), 'open', payment.amount);
      for (const day of paidDaysOf(payment, month)) lay(day, 'paid', payment.amount);
    }
    for (const { dueDate, paid, amount } of school) lay(dueDay(dueDate), paid ? 'paid' : 'open', amount);
    const all = [...days.values()];
    const open = total(all.map((day) => day.open));
    return {
      days,
      open,
      all: money(open + total(all.map(({ paid }) => paid))),
      dearest: Math.max(0, ...all.map((day) => day.open || day.paid)),
    };
  },
);
