import { addDays, at, clockText, dayKey, minuteOfDay, parseDay, readDate, weekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime, formatDate } from '#/i18n/time';
import { cleaningItems } from '#/rules/household/cleaningState';
import { isPending, paymentToAgendaEvent } from '#/rules/household/payments';
import type { CleaningTask, HouseholdPayment, SchoolPayment } from '#/rules/household/record';
import type { Pet, PetAppointment } from '#/rules/pets/record';
import { isWorkoutDone, readExercisePlan } from '#/rules/training/day';
import { daysAhead, firstId, type Owner, type Want, withId, withIdList } from './owners';

const MORNING = '09:00';

const SCHOOL_DAYS = [
  [-3, 'notifications.remind.schoolSoon'],
  [-1, 'notifications.remind.schoolTomorrow'],
  [0, 'notifications.remind.schoolToday'],
] as const;

/** `money` writes an amount as the user's budget does. */
export const schoolPayments = (money: (payment: SchoolPayment) => string): Owner<SchoolPayment> => ({
  wants: (payment) =>
    payment.paid || !payment.dueDate
      ? []
      : SCHOOL_DAYS.map(([days, title]) => ({
          part: String(days),
          about: payment.title || t('notifications.remind.school'),
          when: at(addDays(payment.dueDate, days), MORNING)!,
          request: {
            title: t(title, { date: formatDate(payment.dueDate) }),
            body: facts(payment.title || t('notifications.remind.school'), money(payment)),
            data: { kind: 'school-payment', paymentId: payment.id, slot: days },
          },
        })),
  withIds: (payment, scheduled) => withIdList(payment, 'notificationIds', scheduled),
});

export const payments: Owner<HouseholdPayment> = {
  wants(payment) {
    const reminder = isPending(payment) ? paymentToAgendaEvent(payment) : null;
    const request = { title: t('notifications.remind.payment'), body: reminder?.title };
    return reminder ? [{ when: new Date(reminder.whenMs), request }] : [];
  },
  withIds: (payment, scheduled) => withId(payment, 'notifId', firstId(scheduled) ?? ''),
};

/** At the same time of the day before, there is still time to find the vaccination card. */
export const petAppointments = (pets: () => readonly Pet[]): Owner<PetAppointment> => ({
  wants(visit) {
    const begins = visit.status === 'confirmed' ? readDate(visit.whenISO) : null;
    const pet = pets().find(({ id }) => id === visit.petId);
    if (!begins || (visit.petId && !pet)) return [];
    const request = {
      title: t('notifications.remind.vet'),
      body: facts(pet?.name, visit.reason, fmtTime(begins), visit.clinic),
    };
    const when = at(addDays(dayKey(begins), -1), clockText(minuteOfDay(begins)))!;
    return [{ when, request }];
  },
  withIds: (visit, scheduled) => withId(visit, 'notificationId', firstId(scheduled)),
});

type Clock = { hour: number; minute: number };

const onDay = (day: string, { hour, minute }: Clock): Date => {
  const when = parseDay(day)!;
  when.setHours(hour, minute, 0, 0);
  return when;
};

const NAMED = 3;

/** One notice a day with the chores that are due then. What isn't done is in the next day's notice again. */
export function choreReminders(tasks: readonly CleaningTask[], clock: Clock, now: Date): Want[] {
  return daysAhead(now).flatMap((day) => {
    const when = onDay(day, clock);
    const names = cleaningItems(tasks, when.getTime(), 0).map(({ name, title }) =>
      name ? pickText(name) : title,
    );
    const more = names.length - NAMED;
    const request = {
      title: t('notifications.remind.chores'),
      body:
        names.slice(0, NAMED).join(', ') + (more > 0 ? t('notifications.remind.more', { count: more }) : ''),
      data: { kind: 'reminder', module: 'cleaning' },
    };
    return names.length ? [{ part: day, when, request }] : [];
  });
}

/** The training of each day that has one in the plan of the week; today's only until it is done. */
export function exerciseReminders(plan: unknown, clock: Clock, now: Date): Want[] {
  const week = readExercisePlan(plan);
  return daysAhead(now).flatMap((day) => {
    const planned = week[weekdayKey(day)];
    const isDone = day === dayKey(now) && isWorkoutDone(week, weekdayKey(day), now);
    if (!planned?.type || planned.type === 'rest' || isDone) return [];
    const minutes = planned.duration ? t('notifications.remind.minutes', { count: planned.duration }) : '';
    const request = {
      title: t('notifications.remind.exercise'),
      body: facts(planned.focus, minutes),
      data: { kind: 'plan', module: 'exercise' },
    };
    return [{ part: day, when: onDay(day, clock), request }];
  });
}
