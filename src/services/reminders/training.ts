import { at, clockText, dayKey, weekdayKey } from '#/core/days';
import { facts } from '#/core/text';
import { isExercise } from '#/data/habits/kinds';
import { t } from '#/i18n/t';
import { isUnfit, type Unfitting } from '#/rules/habits/unfit';
import { isWorkoutDone, readExercisePlan, workoutOn } from '#/rules/training/day';
import { daysAhead, type Want } from './owners';
import type { ClockTime, ReminderRequest } from './registry';

/**
 * The training of each day that has one in the plan of the week; today's only until it is done. Nobody is sent to a run
 * that speaks against their health.
 */
export function exerciseReminders(
  plan: unknown,
  { hour, minute }: ClockTime,
  now: Date,
  limitsAt: (when: Date) => Unfitting = () => ({}),
): Want[] {
  const week = readExercisePlan(plan);
  return daysAhead(now).flatMap((day) => {
    const planned = workoutOn(week, day);
    const isDone = day === dayKey(now) && isWorkoutDone(week, weekdayKey(day), day);
    if (!planned?.type || planned.type === 'rest' || isDone) return [];
    const when = at(day, clockText(hour * 60 + minute))!;
    const limits = limitsAt(when);
    const { focus = '', type } = planned;
    // "Pierna" alone doesn't say that it is a strain.
    const { keepsFast, restsToday, isIll } = limits;
    const isStrainNow = !isExercise(focus) && isUnfit(type, { keepsFast, restsToday, isIll });
    if (isUnfit(focus, limits) || isStrainNow) return [];
    const minutes = planned.duration ? t('exercise.minutes', { count: planned.duration }) : '';
    const request: ReminderRequest = {
      title: t('exercise.notice'),
      body: facts(planned.focus, minutes),
      data: { kind: 'plan', opens: 'Exercise' },
    };
    return [{ part: day, when, request }];
  });
}
