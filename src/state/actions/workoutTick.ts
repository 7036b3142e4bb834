import { type DayKey, dayKey, readDate, type WeekdayKey } from '#/core/days';
import { workoutId } from '#/rules/agenda/record';
import {
  dateInWeek,
  isWorkoutDone,
  sessionInWeek,
  toggleDayCompleted,
  workoutDoneAt,
} from '#/rules/training/day';
import type { Live } from '../store';
import { noteTick } from './activity';
import { tickPlanned } from './planned';

/** Monday's workout, ticked on Wednesday, was done on Monday. */
function trainedAt(weekday: WeekdayKey): Date {
  const today = dayKey();
  const day = dateInWeek(weekday, today);
  return day < today ? new Date(`${day}T12:00`) : new Date();
}

/**
 * Gives the tick of a workout its line in the history, on the day on which it was done, or takes it away. What is logged
 * has a line of its own.
 */
export function noteWorkoutTick(app: Live, weekday: WeekdayKey, day: DayKey, isNoted: boolean): void {
  const done = workoutDoneAt(app.exercise, weekday, day);
  if (!done) return;
  const on = dayKey(done);
  noteTick(app, isNoted, `${weekday}:${on}`, {
    module: 'exercise',
    createdAt: on < dayKey() ? on : done.toISOString(),
    kind: 'exercise.day.complete',
    title: { es: 'Día de entreno cumplido', en: 'Training day done' },
    ref: weekday,
  });
}

/** Ticks the workout of a weekday, or takes the tick back. */
export function toggleWorkout(app: Live, weekday: WeekdayKey, now: Date = trainedAt(weekday)): void {
  const day = dayKey(now);
  const isDone = isWorkoutDone(app.exercise, weekday, day);
  const logged = sessionInWeek(app.workoutLog, weekday, day);
  if (isDone) noteWorkoutTick(app, weekday, day, false);
  // It was done when its log says.
  app.setExercise((week) => toggleDayCompleted(week, weekday, readDate(logged?.date) ?? now));
  if (!isDone && !logged) noteWorkoutTick(app, weekday, day, true);
  tickPlanned(app, workoutId(dateInWeek(weekday, day)), null, !isDone);
}
