import { at, clockText, weekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { isUnfit, type Unfitting } from '#/rules/habits/unfit';
import { isWorkoutDone, readExercisePlan, workoutOn } from '#/rules/training/day';
import { daysAhead, type Want } from './owners';
import type { ClockTime, ReminderRequest } from './registry';

/**
 * The training of each day that has one in the plan of the week, as long as it isn't done. Nobody is sent to a run
 * that speaks against their health.
 */
export function exerciseReminders(
  plan: unknown,
  { hour, minute }: ClockTime,
  now: Date,
  limits: Unfitting = {},
): Want[] {
  const week = readExercisePlan(plan);
  return daysAhead(now).flatMap((day) => {
    const planned = workoutOn(week, day);
    const isDone = isWorkoutDone(week, weekdayKey(day), day);
    if (!planned?.type || planned.type === 'rest' || isDone) return [];
    if (isUnfit(planned.focus ?? '', limits)) return [];
    const minutes = planned.duration ? t('exercise.minutes', { count: planned.duration }) : '';
    const request: ReminderRequest = {
      title: t('exercise.notice'),
      body: facts(planned.focus, minutes),
      data: { kind: 'plan', opens: 'Exercise' },
    };
    return [{ part: day, when: at(day, clockText(hour * 60 + minute))!, request }];
  });
}
