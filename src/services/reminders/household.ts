/*
 * Turns school payments, household bills and chores into the reminders that should come, without
 * scheduling any. For the two kinds of payment, `wants` works out moments and texts from a record,
 * and `withIds` files in it the ids of what was then scheduled. Chores share one notice a day, so
 * they are answered as a plain list and no id goes back into a task. Moments that have passed may
 * be among the answers: whoever collects the wishes drops them.
 */
import { addDays, addMonths, at, clockText, dayKey, dayOf, daysBetween } from '#/core/days';
import { facts, fold } from '#/core/text';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import type { Child } from '#/rules/agenda/record';
import { titleOf } from '#/rules/agenda/titles';
import { dueText } from '#/rules/assistant/caseFile';
import { cleaningItems } from '#/rules/household/cleaningState';
import { isPending, type PaymentAgendaEvent, paymentToAgendaEvent } from '#/rules/household/payments';
import type { CleaningTask, HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import type { CoupleRecurringBill } from '#/rules/money/record';
import { daysAhead, firstId, type Owner, type Want, withId, withIdList } from './owners';
import type { ClockTime, ReminderRequest } from './registry';

const MORNING = '09:00';

/**
 * Days counted from the due date: for one on 13 May, the notices come on the 10th, the 12th and
 * the 13th. The number is also the `part` and the `slot`, which tell the three apart.
 */
const SCHOOL_DAYS = [
  [-3, 'household.notice.schoolSoon'],
  [-1, 'household.notice.schoolTomorrow'],
  [0, 'household.notice.schoolToday'],
] as const;

/** `money` writes an amount as the user's budget does. */
export const schoolPayments = (
  money: (payment: SchoolPayment) => string,
  children: () => readonly Child[],
): Owner<SchoolPayment> => ({
  wants(payment) {
    if (payment.paid || !payment.dueDate) return [];
    const name = titleOf({ ...payment, title: payment.title || t('household.notice.school') }, children());
    return SCHOOL_DAYS.map(([days, title]) => ({
      part: String(days),
      about: name,
      when: at(addDays(payment.dueDate, days), MORNING)!,
      request: {
        title: t(title, { date: formatDate(payment.dueDate) }),
        body: facts(name, money(payment)),
        data: {
          kind: 'school-payment',
          paymentId: payment.id,
          ref: payment.id,
          slot: days,
          opens: 'SchoolPayments',
        },
      },
    }));
  },
  withIds: (payment, scheduled) => withIdList(payment, 'notificationIds', scheduled),
});

const MONTHS_AHEAD = 3;

/** The next reminder of a bill, and those of three months where it recurs: who never opens the app still hears of the rent. */
function comingOf(payment: HouseholdPayment, now: Date): PaymentAgendaEvent[] {
  const first = isPending(payment) ? paymentToAgendaEvent(payment, now) : null;
  if (!first) return [];
  // On 12 May this is 12 August at nine. The first reminder is kept even if it comes later than
  // that.
  const last = at(addMonths(dayKey(now), MONTHS_AHEAD), MORNING)!.getTime();
  const coming = [first];
  // Each round asks again as if it were the moment of the last reminder found. This ends only
  // because the answer moves on: `paymentToAgendaEvent` has to give a later one than the moment it
  // gets.
  while (payment.recurrence !== 'once') {
    const next = paymentToAgendaEvent(payment, new Date(coming.at(-1)!.whenMs));
    if (!next || next.whenMs > last) break;
    coming.push(next);
  }
  return coming;
}

/** The couple's bills have a notice of their own on the day they are due: a rent that is noted at both places rings once. */
export const payments = (shared: () => readonly CoupleRecurringBill[]): Owner<HouseholdPayment> => ({
  wants: (payment, now) =>
    comingOf(payment, now).flatMap((reminder, nth): Want[] => {
      const due = dayOf(reminder.dueISO);
      if (!due) return [];
      const when = new Date(reminder.whenMs);
      // Counted from the day on which it rings, not from today: a notice on 17 May for a bill of
      // the 20th says three days, whenever it was scheduled.
      const left = daysBetween(dayKey(when), due);
      // The same name is not enough: the due date, moved to the bill's `dueDay` within its month,
      // must stay the same. A `dueDay` of 20 fits 2026-05-20, but not 2026-05-21.
      const bill = shared().find(
        ({ label, dueDay }) => fold(label) === fold(payment.name) && addMonths(due, 0, dueDay) === due,
      );
      if (bill && left === 0) return [];
      const isSaved = payment.source === 'goal';
      const request: ReminderRequest = {
        title: t(isSaved ? 'payments.noticeSaved' : 'payments.notice'),
        body: [
          facts(
            reminder.title.replace('💳 ', ''),
            bill && t(`couple.pays.${bill.paidBy}`, { name: t('couple.someone') }),
          ),
          !isSaved && dueText(left),
        ]
          .filter(Boolean)
          .join(' — '),
        data: { ref: payment.id, opens: 'Payments' },
      };
      // The next reminder has no `part`; later ones carry their due date, without which they would
      // share one key and replace each other.
      return [{ ...(nth > 0 && { part: due }), when, request }];
    }),
  // The field holds one id, that of the first reminder scheduled. With none it is emptied, and
  // `withId` takes empty and null for the same, so that an unchanged record stays the same object.
  withIds: (payment, scheduled) => withId(payment, 'notifId', firstId(scheduled) ?? ''),
});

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
    // Five chores give three names and a count of 2; with three or fewer this is zero or negative,
    // and nothing is added.
    const more = names.length - NAMED;
    const request: ReminderRequest = {
      title: t('household.notice.chores'),
      body: names.slice(0, NAMED).join(', ') + (more > 0 ? t('household.notice.more', { count: more }) : ''),
      data: { kind: 'reminder', opens: 'Cleaning' },
    };
    // The day as `part` keeps the key the same tomorrow, so a notice that is already scheduled is
    // recognised.
    return names.length ? [{ part: day, when, request }] : [];
  });
}
