import {
  addDays,
  type DayKey,
  dayKey,
  dayOf,
  daysBetween,
  mondayOf,
  WEEKDAYS,
  type WeekdayKey,
  weekdayKey,
} from '#/core/days';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import { computeEpisodes } from '#/rules/fasting/log';
import { plannedFastHoursFor } from '#/rules/fasting/notices';
import type { FastingState } from '#/rules/fasting/record';
import type { Habit } from '#/rules/habits/record';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { isWorkoutDone } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import { mealsAdherence, percent, planWeekMeals } from './meals';
import { planWeekExercise } from './progress';

/** What a week of the plan is made of. */
export type PlanWeek = {
  meals: WeeklyMealPlan;
  exercise: WeeklyExercisePlan;
  workoutLog?: readonly WorkoutSession[];
  habits: readonly Habit[];
  fasting: FastingState;
  /** The day on which the plan was made: nothing was missed before it. */
  since?: DayKey | null;
};

type Part = { done: number; total: number };

export type PlanPathDay = {
  day: WeekdayKey;
  date: DayKey;
  when: 'past' | 'today' | 'future';
  /** How a day that is over went. */
  state: 'complete' | 'partial' | 'empty' | null;
  pct: number;
  done: number;
  total: number;
  meals: Part;
  exercise: { isPlanned: boolean; isDone: boolean; isRest: boolean; focus: string };
  fasting: { isPlanned: boolean; isDone: boolean; hours: number };
  habits: Part;
};

/** Whether fasting is a part of the plan. */
export const isFastingPlanned = ({ enabled, protocol }: Partial<FastingState>) =>
  Boolean(enabled && protocol && protocol !== 'none');

/** The longest fast that ended on each day since `from`, in hours. */
function hoursByDay(log: FastingState['log'], from: DayKey): Map<DayKey, number> {
  const days = new Map<DayKey, number>();
  for (const { endISO, dateISO, hours } of computeEpisodes(log)) {
    if (endISO && dateISO >= from) days.set(dateISO, Math.max(hours, days.get(dateISO) ?? 0));
  }
  return days;
}

/** A day counts from twelve hours on, or from less where less was planned. */
const fastingMinimum = (fasting: FastingState) => clamp(plannedFastHoursFor({ fasting }), 8, 12);

const createdOn = ({ createdAt }: Habit) => dayOf(createdAt) ?? '';

/** The week as a path of seven days, each with what was planned and what of it is done. */
export function buildPlanPath(week: PlanWeek, today: DayKey = dayKey()): PlanPathDay[] {
  const monday = mondayOf(today);
  const meals = planWeekMeals(week.meals, { today });
  const workouts = planWeekExercise(week.exercise, today);
  // A workout ticked on another day than its own counts once, on its own.
  const isElsewhere = ({ dayKey: weekday, date }: WorkoutSession) =>
    weekday !== weekdayKey(dayOf(date) ?? today) &&
    isWorkoutDone(week.exercise, weekday as WeekdayKey, today);
  const sessions = (week.workoutLog ?? []).filter(({ date }) => (dayOf(date) ?? '') >= monday);
  const trained = sessions.filter((session) => !isElsewhere(session)).map(({ date }) => dayOf(date));
  const fasts = isFastingPlanned(week.fasting);
  const fastedHours = fasts ? hoursByDay(week.fasting.log, monday) : new Map<DayKey, number>();
  const least = fastingMinimum(week.fasting);

  return WEEKDAYS.map((day, at): PlanPathDay => {
    const date = addDays(monday, at);
    const when = date === today ? 'today' : date < today ? 'past' : 'future';
    const dishes = meals[at]?.meals ?? [];
    const eaten = dishes.filter((dish) => dish.done).length;
    const workout = workouts[at];
    const isWorkout = Boolean(workout && !workout.empty && !workout.isRest && workout.type !== 'none');
    // A new week may rest on a day on which the old one was trained.
    const isTrained = Boolean(workout?.completed) || trained.includes(date);
    const hours = fastedHours.get(date) ?? 0;
    const isFasted = fasts && hours >= least;
    // Before there was a plan nothing was missed, but what was done of an earlier one still counts.
    const hadPlan = !week.since || date >= week.since || eaten > 0 || isTrained || isFasted;
    const due = week.habits.filter((habit) => isDueOn(habit, date) && createdOn(habit) <= date);
    const parts = {
      meals: { done: eaten, total: hadPlan ? dishes.length : 0 },
      exercise: {
        isPlanned: hadPlan && (isWorkout || isTrained),
        isDone: isTrained,
        isRest: Boolean(workout?.isRest) && !isTrained,
        // Whoever went for a walk on leg day has trained, but not their legs.
        focus: isTrained && !workout?.completed ? '' : (workout?.focus ?? ''),
      },
      fasting: { isPlanned: hadPlan && fasts, isDone: isFasted, hours: round(hours, 1) },
      habits: { done: due.filter(({ dates }) => isDoneOn(dates, date)).length, total: due.length },
    };
    const { exercise, fasting, habits } = parts;
    const total = parts.meals.total + habits.total + Number(exercise.isPlanned) + Number(fasting.isPlanned);
    const done = eaten + habits.done + Number(isTrained) + Number(isFasted);
    const state = when !== 'past' ? null : total && done >= total ? 'complete' : done ? 'partial' : 'empty';
    return { day, date, when, state, pct: percent(done, total), done, total, ...parts };
  });
}

export const isDayComplete = ({ done, total }: PlanPathDay): boolean => total > 0 && done >= total;

export type CheckinArea = 'meals' | 'exercise' | 'fasting' | 'habits';

/** How the week went in each area; an area that isn't planned is missing. */
export type WeeklyCheckin = {
  /** At the end of a week, or once there is enough to say. */
  isDue: boolean;
  meals?: { pct: number; eaten: number; slots: number };
  exercise?: { pct: number; done: number; planned: number };
  fasting?: { pct: number; days: number; best: number };
  habits?: { pct: number; done: number; due: number };
  /** Where the week was weakest; null where all was done. */
  focus: CheckinArea | null;
};

const sumOf = <T>(items: readonly T[], value: (item: T) => number) => sum(items.map((item) => value(item)));

/** From so many days with something done on, the check-in no longer waits for Sunday. */
const ENOUGH_DAYS = 5;

const WEEK = 7;

export function buildWeeklyCheckin(
  week: PlanWeek,
  path: readonly PlanPathDay[],
  now: Date = new Date(),
): WeeklyCheckin {
  const gone = path.filter(({ when }) => when !== 'future');
  const days = week.since ? Math.min(WEEK, daysBetween(week.since, dayKey(now)) + 1) : WEEK;
  const { slots, eaten, pct } = mealsAdherence(week.meals, days, now);
  const planned = path.filter(({ exercise }) => exercise.isPlanned).length;
  const trained = path.filter(({ exercise }) => exercise.isDone).length;
  const fasted = gone.filter(({ fasting }) => fasting.isDone).length;
  const due = sumOf(gone, ({ habits }) => habits.total);
  const kept = sumOf(gone, ({ habits }) => habits.done);
  const areas = {
    ...(slots && { meals: { pct, eaten, slots } }),
    ...(planned && { exercise: { pct: percent(trained, planned), done: trained, planned } }),
    ...(isFastingPlanned(week.fasting) && {
      fasting: {
        pct: percent(fasted, gone.length),
        days: fasted,
        best: Math.max(0, ...gone.map(({ fasting }) => fasting.hours)),
      },
    }),
    ...(due && { habits: { pct: percent(kept, due), done: kept, due } }),
  };
  const [weakest] = (Object.entries(areas) as [CheckinArea, { pct: number }][])
    .filter(([, { pct }]) => pct < 100)
    .sort(([, a], [, b]) => a.pct - b.pct);
  return {
    isDue: weekdayKey(now) === 'dom' || gone.filter(({ done }) => done).length >= ENOUGH_DAYS,
    ...areas,
    focus: weakest?.[0] ?? null,
  };
}
