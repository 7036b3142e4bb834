import { at, clockText, dayKey, minuteOfDay, nextAt, readDate } from '#/core/days';
import { own } from '#/core/read';
import { facts, fold } from '#/core/text';
import { OF_THE_DEAD } from '#/data/agenda/hardDays';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { isTickedOn, statusOf } from '#/rules/agenda/day';
import { isHourOpen } from '#/rules/agenda/filed';
import { classesOn } from '#/rules/agenda/freeTime';
import { type AgendaEvent, type Child, localText, momentOf, type Reminder } from '#/rules/agenda/record';
import { isRecurring, nextOccurrence, occurrencesBetween } from '#/rules/agenda/recurrence';
import { comesAgain, isOwnBirthday, isReminderDone, nextTimeOf } from '#/rules/agenda/reminder';
import { titleOf } from '#/rules/agenda/titles';
import { nextWeeklyAskAt } from '#/rules/freeday/freeTime';
import type { FreeTime } from '#/rules/freeday/record';
import { isShiftOff } from '#/rules/travel/away';
import type { Trip } from '#/rules/travel/record';
import type { Course } from '#/rules/work/record';
import { courseName } from '#/rules/work/words';
import { clockOf, daysAhead, firstId, type Owner, repeated, type Want, withId } from './owners';
import type { ReminderRequest } from './registry';

/** Who goes by the notices alone may not open the app for months. */
const [EVENT_DAYS, MOST_TIMES] = [90, 26];

/** When an event begins from now on: the coming times of one that repeats, or its next one where that is further off. */
function beginnings(event: AgendaEvent, now: Date): Date[] {
  if (!isRecurring(event)) return [momentOf(event.date)].filter((when) => when !== null);
  const soon = occurrencesBetween(event, now, daysAhead(now, EVENT_DAYS).at(-1)!).slice(0, MOST_TIMES);
  const next = soon.length ? null : nextOccurrence(event, now);
  return [...soon, ...(next ? [next] : [])].filter((when) => !isTickedOn(event, dayKey(when)));
}

/** What begins now, and stands in the agenda. `note` comes after its name and hour. */
const announced = (ref: string, when: Date, about: string, note = ''): Want => ({
  part: localText(when),
  when,
  about,
  request: {
    title: t('agenda.notice'),
    body: facts(about, fmtTime(when), note),
    data: { kind: 'agenda-reminder', agendaId: ref, ref, opens: 'Agenda', day: dayKey(when) },
  },
});

/** Events are announced when they begin. Those of bills are left out: bills have a reminder some days before. */
export const events = (
  children: () => readonly Child[],
  trips: () => readonly Trip[],
): Owner<AgendaEvent> => ({
  wants(event, now) {
    const isOver = !event.recur && event.date < localText(now);
    if (!event.date || isOver || event.paymentId) return [];
    if (isRecurring(event) ? event.done || event.deferred : statusOf(event) !== 'live') return [];
    const title = titleOf(event, children());
    const isOn = (when: Date) => !isShiftOff(event, trips(), dayKey(when));
    return beginnings(event, now)
      .filter(isOn)
      .map((when) =>
        announced(event.id, when, title, facts(isHourOpen(event) && t('agenda.hourOpen'), event.location)),
      );
  },
  withIds: (event, scheduled) => withId(event, 'notificationId', firstId(scheduled)),
});

/** So are classes. */
export const classes = (
  agenda: () => readonly AgendaEvent[],
  trips: () => readonly Trip[],
): Owner<Course> => ({
  wants: (course, now) =>
    daysAhead(now, EVENT_DAYS)
      .flatMap((day) =>
        classesOn({ courses: [course], agenda: agenda(), trips: trips() }, day).map(({ span: [start] }) =>
          announced(course.id, at(day, clockText(start))!, courseName(course)),
        ),
      )
      .slice(0, MOST_TIMES),
  withIds: (course) => course,
});

/**
 * A daily reminder is repeated by the phone itself. Where it is to begin only later, its first days are scheduled one
 * by one.
 */
function timesOf(reminder: Reminder, now: Date): Omit<Want, 'request'>[] {
  const next = nextTimeOf(reminder, now);
  if (!next || reminder.repeat !== 'daily' || reminder.kind === 'birthday')
    return next ? [{ when: next }] : [];
  const minutes = minuteOfDay(next);
  const clock = clockOf(minutes);
  const first = readDate(reminder.dateISO)!;
  if (first <= nextAt(clock.hour, clock.minute, now))
    return repeated(clock, { isDone: (day) => isReminderDone(reminder, dayKey(day)), now });
  return daysAhead(first, MOST_TIMES).map((day) => ({ part: day, when: at(day, clockText(minutes))! }));
}

/** Those that the wellness page has added are about a screen of their own. */
const ABOUT: Readonly<Record<string, 'Journal' | 'Sleep'>> = {
  'wellness-journal': 'Journal',
  'wellness-sleep': 'Sleep',
};

export const ownReminders: Owner<Reminder> = {
  wants(reminder, now) {
    const { id, kind, title, note } = reminder;
    const name = title || note || '';
    // Nobody is told to congratulate their father who has died.
    const isBirthday = kind === 'birthday' && !OF_THE_DEAD.test(fold(name));
    const texts = !isBirthday
      ? { title: t('reminders.notice.reminder'), body: name }
      : isOwnBirthday(name)
        ? { title: t('reminders.notice.own'), body: t('reminders.notice.ownBody') }
        : { title: t('reminders.notice.birthday'), body: t('reminders.notice.birthdayOf', { name }) };
    if (reminder.done && !comesAgain(reminder)) return [];
    return timesOf(reminder, now).map((time) => ({
      ...time,
      about: name,
      request: { ...texts, data: { ref: id, opens: own(ABOUT, id) ?? 'Reminders' } },
    }));
  },
  withIds: (reminder, scheduled) => withId(reminder, 'notifId', firstId(scheduled)),
};

/** Who doesn't open the app for some weeks is still asked. */
const WEEKS_ASKED = 4;

/** On Monday morning somebody whose days off change is asked for them. */
export const weeklyQuestion: Owner<FreeTime & { id: string }> = {
  wants(freeTime, now) {
    if (!freeTime.weeklyReminderOn) return [];
    const mondays: Date[] = [];
    while (mondays.length < WEEKS_ASKED) mondays.push(nextWeeklyAskAt(freeTime, mondays.at(-1) ?? now));
    const request: ReminderRequest = {
      title: t('freeDay.notice.title'),
      body: t('freeDay.notice.body'),
      data: { kind: 'free-week', opens: 'Agenda' },
    };
    return mondays.map((when) => ({ part: dayKey(when), when, about: request.title, request }));
  },
  withIds: (freeTime, scheduled) => withId(freeTime, 'weeklyReminderId', firstId(scheduled)),
};
