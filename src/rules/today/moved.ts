import type { DayKey } from '#/core/days';
import { isExercise } from '#/data/habits/kinds';
import { trainedDays } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import type { TodayItems } from './checklist';

type Records = {
  todayItems: Pick<TodayItems, 'habits' | 'agenda'>;
  exercise: WeeklyExercisePlan;
  workoutLog?: readonly WorkoutSession[];
};

/** Whether somebody has ticked a walk, a match or a workout today: a phone that stays in the locker counts no steps. */
export const hasMoved = ({ todayItems, exercise, workoutLog = [] }: Records, today: DayKey): boolean =>
  [...todayItems.habits, ...todayItems.agenda].some(({ name, done }) => done && isExercise(name)) ||
  trainedDays(workoutLog, exercise).includes(today);
