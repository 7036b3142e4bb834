import { dayKey, daysBetween, HOUR, MINUTE } from '#/core/days';
import { t } from '#/i18n/t';
import type { Reminder } from './record';

/** How long it is until then, as one says it: "en 20 min", "en 2 h", "mañana", "en 4 días". */
export function untilText(when: Date, now: Date): string {
  const days = daysBetween(dayKey(now), dayKey(when));
  const minutes = Math.max(0, Math.ceil((when.getTime() - now.getTime()) / MINUTE));
  if (days < 0) return t('reminders.when.past');
  if (days > 1) return t('reminders.when.inDays', { count: days });
  if (days === 1) return t('reminders.when.tomorrow');
  if (minutes < 1) return t('reminders.when.now');
  return minutes < 60
    ? t('reminders.when.inMinutes', { count: minutes })
    : t('reminders.when.inHours', { count: Math.round((when.getTime() - now.getTime()) / HOUR) });
}

/** The same of a reminder. A birthday has no hour: it is simply today. */
export const untilReminder = ({ kind }: Reminder, when: Date, now: Date): string =>
  kind === 'birthday' && dayKey(when) === dayKey(now) ? t('reminders.when.today') : untilText(when, now);
