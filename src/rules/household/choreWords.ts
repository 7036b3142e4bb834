import { type DayKey, dayKey, WEEKDAYS, type WeekdayKey } from '#/core/days';
import { oneOf } from '#/core/read';
import { CHORE_FREQUENCIES, type ChoreFrequency } from '#/data/household/frequencies';
import { ZONES, type Zone } from '#/data/household/zones';
import { onDay } from '#/i18n/dayName';
import { t, weekdays } from '#/i18n/t';
import { zoneOf } from './chore';
import { isLate, taskState } from './cleaningState';
import type { CleaningTask } from './record';

/** The area of a chore. What has none belongs to the whole home. */
export const zoneName = (zone: string): string => t(`cleaning.zone.${oneOf(zone, ZONES, 'home') as Zone}`);

/** "lunes", "Monday" */
export const weekdayName = (day: WeekdayKey): string =>
  weekdays('long')[(WEEKDAYS.indexOf(day) + 1) % 7] ?? '';

/**
 * How often a chore comes back: "cada día", "cada martes". The first time (`isNew`), a monthly chore falls on any of its
 * weekdays, not on the first of the month, so it is "cada mes".
 */
export function rhythmOf({
  frequency,
  day,
  isNew = false,
}: {
  frequency: string;
  day?: string | null;
  isNew?: boolean;
}): string {
  const often = oneOf(frequency, CHORE_FREQUENCIES, 'weekly') as ChoreFrequency;
  const weekday = isNew && often === 'monthly' ? null : oneOf(day, WEEKDAYS, null);
  return often === 'daily' || !weekday
    ? t(`cleaning.freq.${often}`)
    : t(`cleaning.on.${often}`, { day: weekdayName(weekday) });
}

/** What is said below a chore: where, when, and who does it. */
export function choreNote(task: CleaningTask, today: DayKey = dayKey()): string {
  const { doneToday, daysLeft, dueMs, urgency } = taskState(task, today);
  const due = () => onDay(dayKey(dueMs), today);
  const when = () => {
    if (doneToday) return rhythmOf(task);
    if (urgency === 'overdue') return t('cleaning.wasDue', { day: due() });
    if (isLate(task, today)) return t('cleaning.late');
    return daysLeft > 0
      ? t('cleaning.next', { day: due() })
      : rhythmOf({ ...task, isNew: !task.dates.length });
  };
  return [zoneName(zoneOf(task)), when(), task.assignee].filter(Boolean).join(', ');
}
