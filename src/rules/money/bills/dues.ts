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
import { dueDay, isPending, untilDay } from '#/rules/household/payments';
import type { HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { pauseOn } from '#/rules/today/activeDays';
import { money, total } from '../amount';
import { resolveBudgetCategory } from '../category';
import type { BudgetCategory, Debt } from '../record';
import { openDebts } from '../wealth/debts';
import { debtPaidBy, isBillOfDebt, schoolBudgetKey, TOLERANCE } from './bills';
import { type ChargeRecords, type Charges, chargesIn } from './charges';

/** The records that tell what has to be paid. The app state will do as it is. */
export type DueRecords = ChargeRecords & {
  school: readonly SchoolPayment[];
  /** Tells a pause from money that is owed. */
  activeDays?: readonly DayKey[];
};

/** One time that something takes money: a bill, the school, a subscription or a debt. A record may have several a month. */
export type Due = {
  /** Of its record; `kind` tells in which list that is. */
  id: string;
  kind: 'bill' | 'school' | 'subscription' | 'debt';
  name: string;
  amount: number;
  /** Null where the record has no day. */
  day: DayKey | null;
  /** When a subscription or a debt takes money again. */
  next?: DayKey;
  /** Days from today, negative when the day has passed. */
  left: number | null;
  recurrence: HouseholdPayment['recurrence'];
  /** Of the budget. */
  category: string;
  /** It is put aside for a goal. */
  isSaving?: boolean;
  /** The money was probably taken on that day, and no movement shows it yet. Nobody is late with this. */
  isTaken?: boolean;
  /** An earlier day of the same record is open: that one is paid first. */
  isLater?: boolean;
};

/** What a subscription or a debt takes by itself: it is looked after on a page of its own. */
export const isCharge = ({ kind }: Pick<Due, 'kind'>): boolean => kind === 'subscription' || kind === 'debt';

/** Whether it can be marked as paid: nobody has paid what a subscription will take in three weeks. */
export const canBePaid = (due: Due): boolean =>
  !due.isLater && (!isCharge(due) || (due.left !== null && due.left <= TOLERANCE));

/** Whether its day has passed, and somebody has to pay it: nobody is owed what is put aside for a goal. */
export const isLate = ({ left, isTaken, isSaving }: Pick<Due, 'left' | 'isTaken' | 'isSaving'>): boolean =>
  left !== null && left < 0 && !isTaken && !isSaving;

/** So long what comes only once stands before all else. By then it was most likely paid elsewhere. */
const CALLED_FOR = 30;

/** It stays on the lists until it is ticked, below what is due now. */
export const isLongOver = ({ recurrence, left }: Pick<Due, 'recurrence' | 'left'>): boolean =>
  recurrence === 'once' && left !== null && left < -CALLED_FOR;

type Row = Omit<Due, 'left' | 'isTaken' | 'isLater'>;

const lastOfMonth = (day: DayKey): DayKey => addDays(addMonths(firstOfMonth(day), 1), -1);

const NO_DAYS: readonly DayKey[] = [];

/**
 * A bill as it is asked for. What comes each week or month was paid all the same while the app was closed for weeks, most
 * often by the bank: then only this month's is still asked for.
 */
export function afterPause(
  payment: HouseholdPayment,
  activeDays: readonly DayKey[],
  today: DayKey,
): HouseholdPayment {
  const day = dueDay(payment.dueISO);
  const isOften = payment.recurrence === 'weekly' || payment.recurrence === 'monthly';
  if (!isOften || !day || day >= firstOfMonth(today) || !pauseOn(activeDays, day, today)) return payment;
  const next = untilDay(payment, lastOfMonth(today)).find(({ dueISO }) => {
    const on = dueDay(dueISO)!;
    return on >= firstOfMonth(today) || !pauseOn(activeDays, on, today);
  });
  return next ? { ...payment, dueISO: next.dueISO, dueAnchor: next.dueAnchor } : payment;
}

const asked = remember(
  (payments: readonly HouseholdPayment[], activeDays: readonly DayKey[], today: DayKey) => {
    const bills = payments.map((payment) => afterPause(payment, activeDays, today));
    return bills.some((bill, at) => bill !== payments[at]) ? bills : payments;
  },
);

/** The bills as they are asked for. */
export const askedBills = (
  { payments, activeDays = NO_DAYS }: Pick<DueRecords, 'payments' | 'activeDays'>,
  today: DayKey,
): readonly HouseholdPayment[] => asked(payments, activeDays, today);

/** Each bill with its open day, however old, and its later ones of this month. A debt takes no more than is owed. */
function rowsOfBills(
  payments: readonly HouseholdPayment[],
  debts: readonly Debt[],
  activeDays: readonly DayKey[],
  today: DayKey,
): Row[] {
  const owed = new Map(openDebts(debts).map((debt) => [debt, debt.balance]));
  const rows = payments.filter(isPending).flatMap((stored) => {
    const payment = afterPause(stored, activeDays, today);
    const [first = payment, ...later] = untilDay(payment, lastOfMonth(today));
    const days = [first, ...later.filter(({ dueISO }) => monthOf(dueISO) === monthOf(today))];
    const debt = debtPaidBy(payment, [...owed.keys()]);
    return days.map((one) => ({ one, debt, day: dueDay(one.dueISO) }));
  });
  return rows
    .sort((a, b) => ((a.day ?? '~') < (b.day ?? '~') ? -1 : 1))
    .flatMap(({ one, debt, day }): Row[] => {
      const { id, name, recurrence, category, source } = one;
      const amount = debt ? Math.min(one.amount, owed.get(debt)!) : one.amount;
      if (debt) owed.set(debt, money(owed.get(debt)! - amount));
      return one.amount && !amount
        ? []
        : [{ id, kind: 'bill', name, amount, day, recurrence, category, isSaving: source === 'goal' }];
    });
}

const allDues = remember(
  (
    payments: readonly HouseholdPayment[],
    school: readonly SchoolPayment[],
    debts: readonly Debt[],
    { open }: Charges,
    activeDays: readonly DayKey[],
    today: DayKey,
  ): Due[] => {
    const rows: Row[] = [
      ...rowsOfBills(payments, debts, activeDays, today),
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
      ...open.map(({ whole: _whole, key: _key, ...row }) => row),
    ];
    const last = Number.POSITIVE_INFINITY;
    const records = new Set<string>();
    return rows
      .map((row) => ({ ...row, left: row.day ? daysBetween(today, row.day) : null }))
      .sort((a, b) => {
        const [one, other] = [a.left ?? last, b.left ?? last];
        return one === other ? 0 : one - other;
      })
      .map((due): Due => {
        const record = `${due.kind}:${due.id}`;
        const isLater = records.has(record);
        records.add(record);
        const isTaken = isCharge(due) && due.left !== null && due.left < 0;
        return { ...due, ...(isTaken && { isTaken }), ...(isLater && { isLater }) };
      });
  },
);

/** Every time that something takes money until this month ends, and of all else the next time; the most urgent first. */
export const duesOf = (records: DueRecords, today: DayKey): Due[] =>
  allDues(
    records.payments,
    records.school,
    records.debts,
    chargesIn(records, today),
    records.activeDays ?? NO_DAYS,
    today,
  );

/** What is still to be paid this month. */
export type ToPay = {
  /** All of it, with what is overdue. */
  all: number;
  /** Of that, what is due this month: what is overdue from earlier ones comes on top of what a month usually costs. */
  ofMonth: number;
};

/**
 * Every time that something still takes money from this month. What is put aside for a goal isn't among them: the goals
 * themselves tell what they take. Nor is what fell due in an earlier month while the app was closed for weeks: it can
 * still be ticked, but its money was most likely taken then.
 */
export const untilMonthEnd = (records: DueRecords, today: DayKey): Due[] =>
  duesOf(records, today).filter(
    ({ day, isSaving }) =>
      day !== null &&
      !isSaving &&
      (monthOf(day) === monthOf(today) ||
        (day < today && !pauseOn(records.activeDays ?? NO_DAYS, day, today))),
  );

/** So many days ahead the bills of a new month are told. */
const DAYS_AHEAD = 7;

/** What the new month takes in the coming days: what is left on the last evening of this one pays the rent in the morning. */
export const dueWithNewMonth = (records: DueRecords, today: DayKey): number =>
  total(
    duesOf(records, today)
      .filter(
        ({ day, left, isSaving }) => day && !isSaving && left! < DAYS_AHEAD && monthOf(day) > monthOf(today),
      )
      .map(({ amount }) => amount),
  );

export function stillToPay(records: DueRecords, today: DayKey): ToPay {
  const dues = untilMonthEnd(records, today);
  return {
    all: total(dues.map(({ amount }) => amount)),
    ofMonth: total(dues.filter(({ day }) => monthOf(day!) === monthOf(today)).map(({ amount }) => amount)),
  };
}

/** How much of some payments comes out of each category of the budget. */
export function toPayByCategory(
  categories: readonly BudgetCategory[],
  dues: readonly Due[],
): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const { category, amount } of dues) {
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

/**
 * The month with its bills on their days. A bill that comes again leaves its mark on the day it was paid for. What is put
 * aside for a goal lies there too, but isn't in the sums.
 */
export function monthOfDues(records: DueRecords, today: DayKey): MonthOfDues {
  const month = monthOf(today);
  const days = new Map<DayKey, DayOfDues>();
  const sums: DayOfDues = { open: 0, paid: 0 };
  const lay = (day: DayKey | null, kind: keyof DayOfDues, amount: number, isSaving = false) => {
    if (!day || monthOf(day) !== month || amount <= 0) return;
    const there = days.get(day) ?? { open: 0, paid: 0 };
    days.set(day, { ...there, [kind]: money(there[kind] + amount) });
    if (!isSaving) sums[kind] = money(sums[kind] + amount);
  };
  for (const { day, amount, isSaving } of duesOf(records, today)) lay(day, 'open', amount, isSaving);
  for (const payment of records.payments)
    for (const day of paidDaysOf(payment, month)) lay(day, 'paid', payment.amount, payment.source === 'goal');
  for (const { day, amount } of chargesIn(records, today).shown.keys()) lay(day, 'paid', amount);
  for (const debt of records.debts) {
    // A bill of the debt has left its own mark.
    if (records.payments.some(isBillOfDebt(debt, records.debts))) continue;
    for (const { dateISO, dueISO, amount } of debt.payments) {
      const on = dayOf(dateISO);
      lay(
        dueISO ?? (on && addMonths(firstOfMonth(on), 0, debt.dueDay ?? Number(on.slice(8)))),
        'paid',
        amount,
      );
    }
  }
  for (const { dueDate, paid, amount } of records.school) if (paid) lay(dueDay(dueDate), 'paid', amount);
  return {
    days,
    open: sums.open,
    all: money(sums.open + sums.paid),
    dearest: Math.max(0, ...[...days.values()].map((day) => day.open || day.paid)),
  };
}

/** What the bills of every month take, by category of the budget. */
export function monthlyBills(
  payments: readonly HouseholdPayment[],
  categories: readonly BudgetCategory[],
): ReadonlyMap<string, number> {
  const sums = new Map<string, number>();
  for (const bill of payments) {
    if (!isPending(bill) || bill.recurrence !== 'monthly' || bill.source === 'goal') continue;
    const key = resolveBudgetCategory(categories, bill.category);
    sums.set(key, money((sums.get(key) ?? 0) + bill.amount));
  }
  return sums;
}
