import { addDays, dayKey, mondayOf, WEEKDAYS, type WeekdayKey, weekdayKey } from '#/core/days';
import { isWorkoutDone, toggleDayCompleted } from '#/rules/training/day';
import type { Live } from '../store';
import { noteTick } from './activity';
import { tickPlanned } from './planned';

/** Monday's workout, ticked on Wednesday, was done on Monday. */
function trainedAt(weekday: WeekdayKey): Date {
  const today = dayKey();
  const day = addDays(mondayOf(today), WEEKDAYS.indexOf(weekday));
  return day < today ? new Date(`${day}T12:00`) : new Date();
}

/** Ticks the workout of a weekday, or takes the tick back. */
export function toggleWorkout(app: Live, weekday: WeekdayKey, now: Date = trainedAt(weekday)): void {
  const isTicked = !isWorkoutDone(app.exercise, weekday, dayKey(now));
  app.setExercise((week) => toggleDayCompleted(week, weekday, now));
  if (weekday !== weekdayKey(now)) return;
  tickPlanned(app, 'ex:today', dayKey(now), isTicked);
  noteTick(app, isTicked, `${weekday}:${dayKey(now)}`, {
    module: 'exercise',
    day: dayKey(now),
    kind: 'exercise.day.complete',
    title: { es: 'Día de entreno cumplido', en: 'Training day done' },
    ref: weekday,
  });
}
