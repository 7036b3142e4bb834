import { addDays, at, type DayKey } from '#/core/days';
import { t } from '#/i18n/t';
import type { ReminderSource, Wish } from './registry';

/** Days before a deadline on which there is still something to be done about it. */
const DAYS_BEFORE = [30, 15, 7, 1];
const MORNING = '09:00';

type Deadline = { key: string; title: string; day: DayKey };

/** Reminders some days before each deadline. Null while the records are still being read. */
export const deadlineReminders = (deadlines: () => readonly Deadline[] | null): ReminderSource => ({
  wishes: (now) =>
    deadlines()?.flatMap(({ key, title, day }) =>
      DAYS_BEFORE.flatMap((daysBefore): Wish[] => {
        const when = at(addDays(day, -daysBefore), MORNING);
        if (!when || when <= now) return [];
        const left = t('notifications.deadline.left', { count: daysBefore });
        const request = { title: t('notifications.deadline.title'), body: `${title} — ${left}` };
        return [{ key: `${key}:${day}:${daysBefore}`, when, request, about: title }];
      }),
    ) ?? null,
});
