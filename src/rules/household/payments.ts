import { addDays, addMonths, addYears, at, type DayKey, dayKey, daysBetween, readDate } from '#/core/days';
import { oneOf, readNumber, readText, round, textOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { OTHER_KEY } from '#/data/money/categories';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { money, readMoney } from '#/rules/money/amount';
import { categoryKey } from '#/rules/money/category';
import type { Debt, Subscription } from '#/rules/money/record';
import { normalizeCadence } from '#/rules/money/subscriptions/cadence';
import { readOnce } from '#/rules/readOnce';
import type { HouseholdPayment, PaymentRecurrence, SchoolPayment } from './record';

const RECURRENCES: readonly PaymentRecurrence[] = ['once', 'weekly', 'monthly', 'yearly'];
const REMIND_DAYS_BEFORE = 3;
const MORNING = '09:00';

export type PaymentBucket = 'overdue' | 'today' | 'week' | 'month' | 'later';

/** The reminder of a payment as it stands in the agenda. */
export type PaymentAgendaEvent = { title: string; whenISO: string; whenMs: number; dueISO: string };

type Payments = readonly HouseholdPayment[];

/** The calendar day a payment is due. A time after the day is ignored. */
export function dueDay(due = ''): DayKey | null {
  const match = /^(\d{4})-(\d{2})-(\d{2})/.exec(due);
  return match && dayKey(new Date(Number(match[1]), Number(match[2]) - 1, Number(match[3]), 12));
}

const dayOfMonth = (day: DayKey): number => Number(day.slice(8));
const isMonthEnd = (day: DayKey): boolean => dayOfMonth(addDays(day, 1)) === 1;

/** The day of the month a series is due on: the 31st also while it stands on the last day of a shorter month. */
function anchorOf(due: string, began: number | null | undefined): number | undefined {
  const day = dueDay(due);
  return day && began && began <= 31 && began > dayOfMonth(day) && isMonthEnd(day) ? began : undefined;
}

/** A complete payment record; what is missing or unreadable gets its default. */
export function normalizePayment(record: Record<string, unknown>): HouseholdPayment {
  const amount = readMoney(record.amount);
  const name = textOr(record.name);
  const remind = record.remindDaysBefore === undefined ? Number.NaN : Number(record.remindDaysBefore);
  const dueISO = textOr(record.dueISO);
  const dueAnchor = anchorOf(dueISO, readNumber(record.dueAnchor));
  return {
    id: textOr(record.id, `pay_${round(amount * 100)}_${name.length}`),
    name: name || pick('Pago', 'Payment'),
    amount: Math.abs(amount),
    currency: textOr(record.currency, '$'),
    dueISO,
    source: textOr(record.source, 'manual'),
    provider: textOr(record.provider),
    category: categoryKey(record.category) || OTHER_KEY,
    recurrence: oneOf(record.recurrence, RECURRENCES, 'once'),
    status: record.status === 'paid' ? 'paid' : 'pending',
    remindDaysBefore: Number.isFinite(remind) ? Math.max(0, Math.round(remind)) : REMIND_DAYS_BEFORE,
    createdAtISO: textOr(record.createdAtISO),
    agendaId: textOr(record.agendaId),
    notifId: textOr(record.notifId),
    paidISO: textOr(record.paidISO),
    debtId: textOr(record.debtId),
    ...(readText(record.goalId) && { goalId: readText(record.goalId)! }),
    ...(dueAnchor && { dueAnchor }),
    ...(readText(record.movedAtISO) && { movedAtISO: readText(record.movedAtISO)! }),
  };
}

/** A stored payment, with any further fields it holds. */
export const readPayment = readOnce((raw): HouseholdPayment => {
  const { goalId: _goal, dueAnchor: _anchor, movedAtISO: _moved, ...rest } = raw;
  return { ...rest, ...normalizePayment(raw) };
});

/** Calendar days from today until a payment is due: 0 today, negative when overdue, null without a date. */
export function daysUntil(due: string, today: DayKey = dayKey()): number | null {
  const day = dueDay(due);
  return day ? daysBetween(today, day) : null;
}

export const isPending = ({ status }: Pick<HouseholdPayment, 'status'>): boolean => status !== 'paid';

function bucketIn(days: number | null): PaymentBucket {
  if (days === null || days > 31) return 'later';
  if (days < 0) return 'overdue';
  if (days === 0) return 'today';
  return days <= 7 ? 'week' : 'month';
}

export const bucketOf = ({ dueISO }: Pick<HouseholdPayment, 'dueISO'>, today?: DayKey): PaymentBucket =>
  bucketIn(daysUntil(dueISO, today));

/** The pending payments, the earliest first, those without a date last. */
const pending = rememberFor((payments: Payments): HouseholdPayment[] =>
  payments
    .filter(isPending)
    .map((payment) => ({ payment, day: dueDay(payment.dueISO) ?? '9999-12-31' }))
    .sort((a, b) => (a.day < b.day ? -1 : a.day > b.day ? 1 : 0))
    .map(({ payment }) => payment),
);

/** The pending payments whose days until due pass a test; those without a date never do. */
const dueWithin = (payments: Payments, test: (days: number) => boolean, today: DayKey) =>
  pending(payments).filter(({ dueISO }) => {
    const days = daysUntil(dueISO, today);
    return days !== null && test(days);
  });

/** What has to be paid in the next days, with everything overdue. */
export const upcoming = (
  payments: Payments,
  { days = 60, today = dayKey() }: { days?: number; today?: DayKey } = {},
) => dueWithin(payments, (left) => left <= days, today);

export const overdue = (payments: Payments, today: DayKey = dayKey()) =>
  dueWithin(payments, (left) => left < 0, today);

/** The first payment due today or later. */
export const nextDue = (payments: Payments, today: DayKey = dayKey()): HouseholdPayment | null =>
  dueWithin(payments, (left) => left >= 0, today)[0] ?? null;

export const totalDue = (
  payments: Payments,
  {
    days = 31,
    includeOverdue = true,
    today = dayKey(),
  }: { days?: number; includeOverdue?: boolean; today?: DayKey } = {},
): number =>
  money(
    sum(
      dueWithin(payments, (left) => left <= days && (includeOverdue || left >= 0), today).map(
        ({ amount }) => amount,
      ),
    ),
  );

export function groupByBucket(
  payments: Payments,
  today: DayKey = dayKey(),
): Record<PaymentBucket, HouseholdPayment[]> {
  const groups: Record<PaymentBucket, HouseholdPayment[]> = {
    overdue: [],
    today: [],
    week: [],
    month: [],
    later: [],
  };
  for (const payment of pending(payments)) groups[bucketOf(payment, today)].push(payment);
  return groups;
}

/**
 * The next day a recurring payment is due. In a month without that day it is the last one;
 * `anchor` is the day of the month the series began on, to which it returns.
 */
function rollDue(due: string, recurrence: PaymentRecurrence, anchor?: number): string {
  const day = dueDay(due);
  if (!day) return due;
  if (recurrence === 'weekly') return addDays(day, 7);
  if (recurrence === 'monthly') return addMonths(day, 1, anchor);
  if (recurrence === 'yearly') return addYears(day, 1, anchor);
  return due;
}

function paid(payment: HouseholdPayment, paidISO: string): HouseholdPayment {
  const { dueAnchor, ...rest } = payment;
  const day = dueDay(payment.dueISO);
  if (payment.recurrence === 'once') return { ...rest, status: 'paid', paidISO: paidISO || payment.dueISO };
  // Whoever has moved it to another day wants it to stay there.
  const began =
    anchorOf(payment.dueISO, dueAnchor) ??
    (day && payment.recurrence !== 'weekly' ? dayOfMonth(day) : undefined);
  const dueISO = rollDue(payment.dueISO, payment.recurrence, began);
  const stillAnchored = anchorOf(dueISO, began);
  return {
    ...rest,
    dueISO,
    status: 'pending',
    agendaId: '',
    notifId: '',
    ...(stillAnchored && { dueAnchor: stillAnchored }),
  };
}

/** The list with this payment paid: a one-off is done, a recurring one waits for its next day. */
export const markPaid = (payments: Payments, id: string, paidISO = ''): HouseholdPayment[] =>
  payments.map((payment) => (payment.id === id ? paid(payment, paidISO) : payment));

/** A bill as it stands on its due day and, where it recurs, on all later ones until a day. */
export function untilDay(payment: HouseholdPayment, last: DayKey): HouseholdPayment[] {
  const days: HouseholdPayment[] = [];
  for (let one = payment; (dueDay(one.dueISO) ?? '~') <= last; one = paid(one, '')) {
    days.push(one);
    if (!one.recurrence || one.recurrence === 'once') break;
  }
  return days;
}

/** The payment as it stood before it was paid for this day; null where a later day has been paid since. */
export function beforePaid(payment: HouseholdPayment, day: DayKey): HouseholdPayment | null {
  const open = { ...payment, status: 'pending' as const, paidISO: '' };
  const next = dueDay(payment.dueISO);
  if (payment.recurrence === 'once' || !next) return open;
  const dueAnchor = anchorOf(day, payment.dueAnchor ?? dayOfMonth(next));
  const before = { ...open, dueISO: day, dueAnchor };
  return paid(before, '').dueISO === next ? before : null;
}

/**
 * The morning on which a payment is reminded of: some days before it is due, or the next one where it was entered or
 * moved there too late for that.
 */
function morningOf({ dueISO, remindDaysBefore, createdAtISO, movedAtISO }: HouseholdPayment): Date | null {
  const day = dueDay(dueISO);
  if (!day) return null;
  const usual = at(addDays(day, -remindDaysBefore), MORNING);
  const created = readDate(movedAtISO ?? createdAtISO);
  if (!usual || !created || usual > created) return usual;
  const next = addDays(dayKey(created), 1);
  return next <= day ? at(next, MORNING) : usual;
}

/**
 * The reminder of a payment, at nine in the morning. Once it is over, a recurring one is reminded of for its next day: who
 * never ticks the rent still wants to know of it each month.
 */
export function paymentToAgendaEvent(
  payment: HouseholdPayment,
  now: Date = new Date(),
): PaymentAgendaEvent | null {
  const { name, amount, currency, recurrence } = payment;
  let next = payment;
  let when = morningOf(next);
  const isRecurring = Boolean(recurrence) && recurrence !== 'once';
  while (isRecurring && when && when <= now) {
    next = paid(next, '');
    when = morningOf(next);
  }
  if (!when) return null;
  const { dueISO } = next;
  return {
    title: `💳 ${name}${amount > 0 ? ` ${fmtMoney(amount, currency)}` : ''}`,
    whenISO: `${dayKey(when)}T09:00:00`,
    whenMs: when.getTime(),
    dueISO,
  };
}

// Subscriptions, debts and school payments as payments, to be shown in one list. The results are not stored.

export const fromSubscriptions = (subscriptions: readonly Subscription[]) =>
  subscriptions.map(({ id, name, amount, cadence }) => {
    const cycle = normalizeCadence(cadence);
    return normalizePayment({
      id: `sub_${id}`,
      name: name || pick('Suscripción', 'Subscription'),
      amount,
      source: 'subscription',
      recurrence: cycle === 'yearly' || cycle === 'weekly' ? cycle : 'monthly',
      category: 'servicios',
    });
  });

export const fromDebts = (debts: readonly Debt[]) =>
  debts
    .filter(({ minPayment }) => readMoney(minPayment) > 0)
    .map(({ id, name, minPayment }) =>
      normalizePayment({
        id: `debt_${id}`,
        name: `${name || pick('Deuda', 'Debt')} (${pick('mínimo', 'minimum')})`,
        amount: minPayment,
        source: 'debt',
        recurrence: 'monthly',
      }),
    );

export const fromSchool = (school: readonly Partial<SchoolPayment>[], isEN = false) =>
  school
    .filter(({ paid }) => !paid)
    .map(({ id, title, amount, currency, dueDate, remindDaysBefore }) =>
      normalizePayment({
        id: `school_${id}`,
        name: title || (isEN ? 'School payment' : 'Pago escolar'),
        amount,
        currency,
        remindDaysBefore,
        dueISO: dueDate,
        source: 'school',
        category: 'educacion',
      }),
    );
