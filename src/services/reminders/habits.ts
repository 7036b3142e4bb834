import { dayKey, readClock } from '#/core/days';
import { t } from '#/i18n/t';
import { dueWeekdays, isDoneOn } from '#/rules/agenda/routine';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { clockOf, firstId, type Owner, repeated, withId } from './owners';
import type { ReminderRequest } from './registry';

export const habits: Owner<Habit> = {
  wants(habit, now) {
    const minutes = readClock(habit.remindAt);
    if (!habit.remindOn || minutes === null) return [];
    const request: ReminderRequest = {
      title: seedDisplayName(habit),
      body: habit.tinyVersion || t('habits.notice'),
      data: { kind: 'reminder', opens: 'Habits', habitId: habit.id, ref: habit.id },
    };
    const isDone = (next: Date) => isDoneOn(habit.dates, dayKey(next));
    return repeated(clockOf(minutes), { isDone, now, weekdays: dueWeekdays(habit) }).map((time) => ({
      ...time,
      about: seedDisplayName(habit),
      request,
    }));
  },
  withIds: (habit, scheduled) => withId(habit, 'remindNotifId', firstId(scheduled)),
};
