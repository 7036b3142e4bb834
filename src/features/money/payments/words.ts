import { dayKey, parseDay } from '#/core/days';
import { t, weekdays } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { Due } from '#/rules/money/bills/dues';

/** "20 de junio", with the year where it isn't this one: nobody should take next year's payment for another one of today. */
export const dayAndMonth = (day: string): string =>
  writeDate(parseDay(day) ?? new Date(), {
    day: 'numeric',
    month: 'long',
    ...(parseDay(day) && day.slice(0, 4) !== dayKey().slice(0, 4) && { year: 'numeric' }),
  });

export const dueName = ({ name, kind }: Due): string =>
  name || t(kind === 'school' ? 'payments.schoolPayment' : 'payments.title');

/** What is told after a payment. One that stood among the movements already isn't added again. */
export const paidInWords = (message: string, isNoted: boolean): string =>
  isNoted ? `${message} ${t('payments.wasNoted')}` : message;

/** "vencido", "vencido desde 2026", "por apartar", "cobrado el 15, sin apuntar", "hoy", "3 días". */
export function dueIn({ left, day, isTaken, isSaving }: Due): string {
  if (left === null) return '';
  if (isTaken && day)
    return t('payments.due.taken', { day: `${Number(day.slice(8))}`, date: dayAndMonth(day) });
  if (left < 0 && isSaving) return t('payments.due.toSave');
  if (left < 0) {
    const year = day?.slice(0, 4);
    // The row shows day and month: tomorrow's date wouldn't be late.
    return year === dayKey().slice(0, 4) ? t('payments.due.late') : t('payments.due.lateSince', { year });
  }
  return left === 0 ? t('payments.due.today') : t('payments.due.days', { count: left });
}

/** "este viernes", "el 20 de junio". */
export function whenDue({ day, left }: Due): string {
  if (!day || left === null) return '';
  if (left === 0) return t('payments.when.today');
  if (left === 1) return t('payments.when.tomorrow');
  if (left < 7)
    return t('payments.when.weekday', { weekday: weekdays('long')[parseDay(day)!.getDay()] ?? '' });
  return t('payments.when.date', { date: dayAndMonth(day) });
}
