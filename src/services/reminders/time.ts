import { dayKey, daysInMonth, readDate } from '#/core/days';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { statusOf } from '#/rules/agenda/day';
import { type AgendaEvent, type Child, localText, momentOf, type Reminder } from '#/rules/agenda/record';
import { isRecurring, nextOccurrence, occurrencesBetween } from '#/rules/agenda/recurrence';
import { nextWeeklyAskAt } from '#/rules/freeday/freeTime';
import type { FreeTime } from '#/rules/freeday/record';
import { daysAhead, firstId, type Owner, type Want, withId } from './owners';

/** When an event begins from now on: the coming days of one that repeats, or its next time where that is further off. */
function beginnings(event: AgendaEvent, now: Date): Date[] {
  if (!isRecurring(event)) return [momentOf(event.date)].filter((when) => when !== null);
  const soon = occurrencesBetween(event, now, daysAhead(now).at(-1));
  const next = soon.length ? null : nextOccurrence(event, now);
  return [...soon, ...(next ? [next] : [])].filter((when) => dayKey(when) !== event.completedToday);
}

/** An event is told when it begins. What has to be paid has a reminder of its own, some days before. */
export const events = (children: () => readonly Child[]): Owner<AgendaEvent> => ({
  wants(event, now) {
    const isOver = !event.recur && event.date < localText(now);
    if (!event.date || isOver || event.paymentId) return [];
    if (isRecurring(event) ? event.done || event.deferred : statusOf(event) !== 'live') return [];
    const child = children().find(({ id }) => id === event.childId)?.name;
    return beginnings(event, now).map((when) => ({
      part: localText(when),
      when,
      about: event.title,
      request: {
        title: t('notifications.remind.event'),
        body: facts(event.title, fmtTime(when), event.location, child),
        data: { kind: 'agenda-reminder', agendaId: event.id },
      },
    }));
  },
  withIds: (event, scheduled) => withId(event, 'notificationId', firstId(scheduled)),
});

const BIRTHDAY_HOUR = 9;

/** The next time a day of the year comes; a 29 February is the 28th in most years. */
function nextYearly(month: number, day: number, hour: number, minute: number, now: Date): Date {
  const inYear = (year: number) =>
    new Date(year, month - 1, Math.min(day, daysInMonth(year, month)), hour, minute);
  const thisYear = inYear(now.getFullYear());
  return thisYear > now ? thisYear : inYear(now.getFullYear() + 1);
}

function whenOf({ kind, repeat, dateISO, month, day }: Reminder, now: Date): Want['when'] | null {
  if (kind === 'birthday') return month && day ? nextYearly(month, day, BIRTHDAY_HOUR, 0, now) : null;
  const when = readDate(dateISO);
  if (!when) return null;
  const clock = { hour: when.getHours(), minute: when.getMinutes() };
  if (repeat === 'daily') return clock;
  return repeat === 'yearly'
    ? nextYearly(when.getMonth() + 1, when.getDate(), clock.hour, clock.minute, now)
    : when;
}

export const ownReminders: Owner<Reminder> = {
  wants(reminder, now) {
    const when = reminder.done ? null : whenOf(reminder, now);
    const { kind, title, note } = reminder;
    const name = title || note || '';
    const texts =
      kind === 'birthday'
        ? { title: t('notifications.remind.birthday'), body: t('notifications.remind.birthdayOf', { name }) }
        : { title: t('notifications.remind.reminder'), body: name };
    return when ? [{ when, about: name, request: { ...texts, data: { module: 'reminders' } } }] : [];
  },
  withIds: (reminder, scheduled) => withId(reminder, 'notifId', firstId(scheduled)),
};

/** Whose days off change is asked for them on Monday morning. */
export const weeklyQuestion: Owner<FreeTime & { id: string }> = {
  wants({ weeklyReminderOn }, now) {
    const when = new Date(nextWeeklyAskAt(now.getTime()));
    const request = {
      title: t('notifications.remind.freeWeek'),
      body: t('notifications.remind.freeWeekWhy'),
      data: { kind: 'free-week' },
    };
    return weeklyReminderOn ? [{ when, about: request.title, request }] : [];
  },
  withIds: (freeTime, scheduled) => withId(freeTime, 'weeklyReminderId', firstId(scheduled)),
};
