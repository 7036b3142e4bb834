import { addDays, at, clockText } from '#/core/days';
import { facts } from '#/core/text';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { cleaningItems } from '#/rules/household/cleaningState';
import { isPending, paymentToAgendaEvent } from '#/rules/household/payments';
import type { CleaningTask, HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import { daysAhead, firstId, type Owner, type Want, withId, withIdList } from './owners';
import type { ClockTime, ReminderRequest } from './registry';

const MORNING = '09:00';

const SCHOOL_DAYS = [
  [-3, 'household.notice.schoolSoon'],
  [-1, 'household.notice.schoolTomorrow'],
  [0, 'household.notice.schoolToday'],
] as const;

/** `money` writes an amount as the user's budget does. */
export const schoolPayments = (money: (payment: SchoolPayment) => string): Owner<SchoolPayment> => ({
  wants: (payment) =>
    payment.paid || !payment.dueDate
      ? []
      : SCHOOL_DAYS.map(([days, title]) => ({
          part: String(days),
          about: payment.title || t('household.notice.school'),
          when: at(addDays(payment.dueDate, days), MORNING)!,
          request: {
            title: t(title, { date: formatDate(payment.dueDate) }),
            body: facts(payment.title || t('household.notice.school'), money(payment)),
            data: { kind: 'school-payment', paymentId: payment.id, slot: days, opens: 'SchoolPayments' },
          },
        })),
  withIds: (payment, scheduled) => withIdList(payment, 'notificationIds', scheduled),
});

export const payments: Owner<HouseholdPayment> = {
  wants(payment) {
    const reminder = isPending(payment) ? paymentToAgendaEvent(payment) : null;
    const request: ReminderRequest = {
      title: t('payments.notice'),
      body: reminder?.title,
      data: { opens: 'Payments' },
    };
    return reminder ? [{ when: new Date(reminder.whenMs), request }] : [];
  },
  withIds: (payment, scheduled) => withId(payment, 'notifId', firstId(scheduled) ?? ''),
};

const NAMED = 3;

/** One notice a day with the chores that are due then. What isn't done is in the next day's notice again. */
export function choreReminders(
  tasks: readonly CleaningTask[],
  { hour, minute }: ClockTime,
  now: Date,
): Want[] {
  return daysAhead(now).flatMap((day) => {
    const when = at(day, clockText(hour * 60 + minute))!;
    const names = cleaningItems(tasks, 0, day).map(({ name, title }) => (name ? pickText(name) : title));
    const more = names.length - NAMED;
    const request: ReminderRequest = {
      title: t('household.notice.chores'),
      body: names.slice(0, NAMED).join(', ') + (more > 0 ? t('household.notice.more', { count: more }) : ''),
      data: { kind: 'reminder', opens: 'Cleaning' },
    };
    return names.length ? [{ part: day, when, request }] : [];
  });
}
