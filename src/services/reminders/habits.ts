import { dayKey, readClock } from '#/core/days';
import { t } from '#/i18n/t';
import { dueWeekdays, isDoneOn } from '#/rules/agenda/routine';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { clockOf, firstId, type Owner, repeated, withId } from './owners';
import type { ReminderRequest } from './registry';

/** `waits` answers whether nobody should be called to this habit then, `advice` what has to be said with it. */
export const habits = (
  waits: (habit: Habit, when: Date) => boolean = () => false,
  advice: (name: string) => string | false | undefined = () => false,
): Owner<Habit> => ({
  wants(habit, now) {
    const minutes = readClock(habit.remindAt);
    if (!habit.remindOn || minutes === null) return [];
    const name = seedDisplayName(habit);
    const request: ReminderRequest = {
      title: name,
      body: advice(name) || habit.tinyVersion || t('habits.notice'),
      data: { kind: 'reminder', opens: 'Habits', habitId: habit.id, ref: habit.id },
    };
    const isDone = (next: Date) => isDoneOn(habit.dates, dayKey(next)) || waits(habit, next);
    return repeated(clockOf(minutes), { isDone, now, weekdays: dueWeekdays(habit) }).map((time) => ({
      ...time,
      about: name,
      request,
    }));
  },
  withIds: (habit, scheduled) => withId(habit, 'remindNotifId', firstId(scheduled)),
});
