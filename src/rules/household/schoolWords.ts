import { addDays, type DayKey, dayOf, daysBetween, parseDay } from '#/core/days';
import { listed } from '#/i18n/listed';
import { t, weekdays } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { Child } from '#/rules/agenda/record';
import { total } from '#/rules/money/amount';
import type { SchoolPayment } from './record';

export const schoolName = ({ title, category }: SchoolPayment): string =>
  title || t(`schoolPayments.cat.${category}`);

const dayAndMonth = (day: DayKey) => writeDate(parseDay(day)!, { day: 'numeric', month: 'long' });

/** With its year, where it is another one: there may be ten payments of the 4th of May. */
const dateOf = (day: DayKey, today: DayKey) =>
  day.slice(0, 4) === today.slice(0, 4)
    ? dayAndMonth(day)
    : writeDate(parseDay(day)!, { day: 'numeric', month: 'long', year: 'numeric' });

/** When the next payment is due, beside its amount: "el viernes", "venció hace 2 días". */
export function dueWords(day: DayKey | null, today: DayKey): string {
  if (!day) return t('schoolPayments.hill.noDate');
  const left = daysBetween(today, day);
  if (left < 0) return t('schoolPayments.hill.late', { count: -left });
  if (left < 2) return t(left ? 'common.tomorrow' : 'common.today').toLowerCase();
  if (left < 7)
    return t('schoolPayments.hill.weekday', { weekday: weekdays('long')[parseDay(day)!.getDay()] ?? '' });
  return dayAndMonth(day);
}

/** What is said below a payment: for whom, and when. */
export function schoolNote(payment: SchoolPayment, children: readonly Child[], today: DayKey): string {
  const { paid, paidDate, dueDate, childId } = payment;
  const due = dayOf(dueDate);
  const left = due ? daysBetween(today, due) : null;
  const when = () => {
    const paidOn = dayOf(paidDate);
    if (paid)
      return paidOn ? t('schoolPayments.paidOn', { date: dateOf(paidOn, today) }) : t('schoolPayments.paid');
    if (left === null) return t('schoolPayments.noDate');
    return left < 2 ? dueWords(due, today) : dateOf(due!, today);
  };
  return [children.find(({ id }) => id === childId)?.name, when()].filter(Boolean).join(', ');
}

export type Pencil = {
  /** From today on; one that is late stands before today. */
  at: number;
  amount: number;
  /** The child that it is for. */
  name: string;
  look: 'late' | 'next' | 'later';
};

/** How far the ruler reaches. */
export const RULER_DAYS = 42;

/** The payments of the next six weeks as pencils on a ruler. Those of one day share a pencil. */
export function pencilsOf(
  payments: readonly SchoolPayment[],
  children: readonly Child[],
  today: DayKey,
): Pencil[] {
  const places = new Map<number, SchoolPayment[]>();
  for (const payment of payments) {
    const due = dayOf(payment.dueDate);
    const left = due ? daysBetween(today, due) : null;
    if (payment.paid || left === null || left > RULER_DAYS) continue;
    const at = Math.max(-1, left);
    places.set(at, [...(places.get(at) ?? []), payment]);
  }
  const inOrder = [...places].sort(([a], [b]) => a - b);
  return inOrder.map(([at, own], nth) => ({
    at,
    amount: total(own.map(({ amount }) => amount)),
    name: own.every(({ childId }) => childId === own[0]!.childId)
      ? (children.find(({ id }) => id === own[0]!.childId)?.name ?? '')
      : '',
    look: at < 0 ? 'late' : nth === 0 ? 'next' : 'later',
  }));
}

/** On which days the user is reminded of a payment, as far as they are still to come. */
export function remindersInWords(dueDate: DayKey | null, now: Date = new Date()): string | null {
  const due = dayOf(dueDate);
  if (!due) return null;
  const isAhead = (day: DayKey) => new Date(`${day}T09:00`) > now;
  const before = [-3, -1].map((days) => addDays(due, days)).filter(isAhead);
  const days = before.map((day) => t('schoolPayments.form.on', { day: dayAndMonth(day) }));
  if (isAhead(due)) days.push(t('schoolPayments.form.sameDay'));
  return days.length ? t('schoolPayments.form.reminders', { days: listed(days) }) : null;
}
