import { addDays, type DayKey, dayKey, mondayOf, WEEKDAYS, type WeekdayKey, weekdayKey } from '#/core/days';
import type { ShoppingItem, WeeklyMealPlan } from '#/rules/meals/record';
import { isWorkoutDone, workoutOn } from '#/rules/training/day';
import type { DayExerciseBlock, ExerciseDay, WeeklyExercisePlan } from '#/rules/training/record';
import { percent, planTodayMeals } from './meals';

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
export function planTodayExercise(
  plan: WeeklyExercisePlan,
  today: DayKey = dayKey(),
): PlanExerciseDay | null {
  const [weekday, day] = [weekdayKey(today), workoutOn(plan, today)];
  return day ? exerciseView(weekday, day, isWorkoutDone(plan, weekday, today)) : null;
}

/** Today's workout while it is still to be done. */
export function openWorkout(exercise: WeeklyExercisePlan, today: DayKey = dayKey()): PlanExerciseDay | null {
  const day = planTodayExercise(exercise, today);
  const isThere = day && !day.isRest && (day.focus || day.duration > 0 || day.exercises);
  return isThere && !day.completed ? day : null;
}

/** From then on most are asleep, or wind down: nobody is sent to train. Many do so at half past seven. */
const [FIRST_HOUR, LAST_HOUR] = [5, 21];

export const isTimeToTrain = (now: Date): boolean =>
  now.getHours() >= FIRST_HOUR && now.getHours() < LAST_HOUR;

export function planWeekExercise(plan: WeeklyExercisePlan, today: DayKey = dayKey()): PlanExerciseDay[] {
  const monday = mondayOf(today);
  return WEEKDAYS.map((weekday, at) => {
    const date = addDays(monday, at);
    const day = workoutOn(plan, date);
    const isToday = date === today;
    if (day) {
      const completed = isWorkoutDone(plan, weekday, today);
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
  today: DayKey = dayKey(),
): { trainingDays: number; completedDays: number; pct: number } {
  const training = planWeekExercise(exercise, today).filter(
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

type PlanState = { meals?: WeeklyMealPlan; exercise?: WeeklyExercisePlan; today?: DayKey };

/** How much of today's meals and workout is done. */
export function planDayProgress({ meals = {}, exercise = {}, today }: PlanState): {
  done: number;
  total: number;
  pct: number;
} {
  const workout = planTodayExercise(exercise, today);
  const items = [
    ...planTodayMeals(meals, { today }).map((meal) => meal.done),
    ...(workout && !workout.isRest ? [workout.completed] : []),
  ];
  const done = items.filter(Boolean).length;
  return { done, total: items.length, pct: percent(done, items.length) };
}
