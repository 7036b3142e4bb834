import { type WeekdayKey, weekdayKey } from '#/core/days';
import { isWorkoutDone, toggleDayCompleted } from '#/rules/training/day';
import type { Live } from '../store';
import { noteTick } from './activity';

/** The planned workout of a weekday was done, or after all it wasn't. */
export function toggleWorkout(
  app: Live,
  day: WeekdayKey = weekdayKey(new Date()),
  now: Date = new Date(),
): void {
  app.setExercise((week) => toggleDayCompleted(week, day, now));
  noteTick(app, isWorkoutDone(app.exercise, day, now), `${day}:${now.toISOString().slice(0, 10)}`, {
    module: 'exercise',
    kind: 'exercise.day',
    title: app.exercise[day]?.focus || { es: 'Entreno', en: 'Workout' },
  });
}
