import { addDays, dayKey, mondayOf, WEEKDAYS, type WeekdayKey } from '#/core/days';
import type { ShoppingItem, WeeklyMealPlan } from '#/rules/meals/record';
import { isWorkoutDone, workoutOn } from '#/rules/training/day';
import type { DayExerciseBlock, ExerciseDay, WeeklyExercisePlan } from '#/rules/training/record';
import { dayKeyFor, momentOf, type Now, percent, planTodayMeals } from './meals';

/** The exercise of a weekday. `isToday` and `empty` are given in the view of a week. */
export type PlanExerciseDay = {
  day: WeekdayKey;
  isToday?: boolean;
  type: string;
  focus: string;
  duration: number;
  exercises?: string;
  /** Done in the week that is looked at. */
  completed: boolean;
  isRest: boolean;
  empty?: boolean;
  blocks?: DayExerciseBlock[] | null;
  warmup?: string[] | null;
  finisher?: string | null;
};

const exerciseView = (weekday: WeekdayKey, day: ExerciseDay, completed: boolean): PlanExerciseDay => ({
  day: weekday,
  type: day.type ?? 'rest',
  focus: day.focus ?? '',
  duration: day.duration ?? 0,
  exercises: day.exercises,
  completed,
  isRest: day.type === 'rest',
  blocks: day.blocks ?? null,
  warmup: day.warmup ?? null,
  finisher: day.finisher ?? null,
});

/** Today's workout or rest; null where nothing is planned. */
export function planTodayExercise(plan: WeeklyExercisePlan, now?: Now): PlanExerciseDay | null {
  const today = dayKeyFor(now);
  const day = workoutOn(plan, dayKey(momentOf(now)));
  return day ? exerciseView(today, day, isWorkoutDone(plan, today, momentOf(now))) : null;
}

/** Today's workout while it is still to be done. */
export function openWorkout(exercise: WeeklyExercisePlan, now?: Now): PlanExerciseDay | null {
  const day = planTodayExercise(exercise, now);
  const isThere = day && !day.isRest && (day.focus || day.duration > 0 || day.exercises);
  return isThere && !day.completed ? day : null;
}

export function planWeekExercise(plan: WeeklyExercisePlan, now?: Now): PlanExerciseDay[] {
  const today = dayKeyFor(now);
  const monday = mondayOf(dayKey(momentOf(now)));
  return WEEKDAYS.map((weekday, at) => {
    const day = workoutOn(plan, addDays(monday, at));
    const isToday = weekday === today;
    if (day) {
      const completed = isWorkoutDone(plan, weekday, momentOf(now));
      return { ...exerciseView(weekday, day, completed), isToday, empty: false };
    }
    return {
      day: weekday,
      isToday,
      type: 'none',
      focus: '',
      duration: 0,
      completed: false,
      isRest: false,
      empty: true,
    };
  });
}

export function exerciseWeekStats(
  exercise: WeeklyExercisePlan,
  now?: Now,
): { trainingDays: number; completedDays: number; pct: number } {
  const training = planWeekExercise(exercise, now).filter(
    ({ empty, isRest, type }) => !empty && !isRest && type !== 'none',
  );
  const completed = training.filter((day) => day.completed);
  return {
    trainingDays: training.length,
    completedDays: completed.length,
    pct: percent(completed.length, training.length),
  };
}

export function shoppingStats(items: readonly ShoppingItem[]): {
  total: number;
  done: number;
  pending: number;
  pct: number;
} {
  const done = items.filter((item) => item.done).length;
  return { total: items.length, done, pending: items.length - done, pct: percent(done, items.length) };
}

type PlanState = { meals?: WeeklyMealPlan; exercise?: WeeklyExercisePlan; now?: Now };

/** How much of today's meals and workout is done. */
export function planDayProgress({ meals = {}, exercise = {}, now }: PlanState): {
  done: number;
  total: number;
  pct: number;
} {
  const workout = planTodayExercise(exercise, now);
  const items = [
    ...planTodayMeals(meals, now).map((meal) => meal.done),
    ...(workout && !workout.isRest ? [workout.completed] : []),
  ];
  const done = items.filter(Boolean).length;
  return { done, total: items.length, pct: percent(done, items.length) };
}
