import { type DayKey, dayOf, lastDays, monthOf } from '#/core/days';
import { round } from '#/core/read';
import { remember } from '#/core/remember';
import { mean, sum } from '#/core/stats';
import { moneyForOthers } from '#/i18n/money';
import { t } from '#/i18n/t';
import { shownOn } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import { adherenceOfAll } from '#/rules/agenda/routine';
import type { WaterLog } from '#/rules/food/record';
import { isGoalReached } from '#/rules/food/water';
import type { Habit, SelfCareStep } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { caredOn } from '#/rules/habits/selfCare';
import { streakInfo } from '#/rules/habits/streak';
import { isUnfit, type Unfitting } from '#/rules/habits/unfit';
import { cleaningDays } from '#/rules/household/cleaningState';
import type { CleaningTask } from '#/rules/household/record';
import { isPutAside } from '#/rules/money/category';
import { spendingIn } from '#/rules/money/month';
import type { Budget } from '#/rules/money/record';
import { type ActivityEvent, eventDay, isThingDone } from '#/rules/today/feed';
import { trainedDays } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import { scoresOn } from './day';
import type { MoodEntry } from './record';

// The last seven days with today, across the areas.

export type WeekState = {
  agenda: readonly AgendaEvent[];
  habits: readonly Habit[];
  exercise: WeeklyExercisePlan;
  workoutLog: readonly WorkoutSession[];
  water: WaterLog;
  mood: readonly MoodEntry[];
  budget: Budget;
  cleaning: readonly CleaningTask[];
  selfcare: readonly SelfCareStep[];
  limits?: Unfitting;
};

export type WeeklyMetrics = {
  agenda: number;
  /** `bestStreak` is the longest one that still runs, `longest` the longest there ever was. */
  habits: { done: number; due: number; pct: number; bestStreak: number; bestHabit: string; longest: number };
  /** Days with training, of seven. */
  exercise: number;
  /** Days on which the water goal was reached, of seven. */
  water: number;
  mood: { avg: number; count: number };
  budget: { total: number; count: number; topCategory: string | null };
  cleaning: number;
  selfcare: number;
};

export const weekOf = (today: DayKey): DayKey[] => lastDays(today, 7);

const isIn = (days: readonly DayKey[], when: unknown): boolean => days.includes(dayOf(when) ?? '');

// Each area is worked out by itself, and only when its own records change: a tick in one area doesn't work out all
// the others.

const eventsIn = remember((agenda: WeekState['agenda'], today: DayKey): number => {
  return sum(weekOf(today).map((day) => shownOn(agenda, day).filter(({ paymentId }) => !paymentId).length));
});

const habitsIn = remember((habits: WeekState['habits'], today: DayKey, limits: Unfitting = {}) => {
  // Nobody is praised for what harms them.
  const streaks = habits
    .map((habit) => ({ name: seedDisplayName(habit), ...streakInfo(habit, today) }))
    .filter(({ name }) => !isUnfit(name, limits));
  const best = streaks.reduce((top, next) => (next.current > top.current ? next : top), {
    name: '',
    current: 0,
  });
  return {
    ...adherenceOfAll(habits, 7, today),
    bestStreak: best.current,
    bestHabit: best.name,
    longest: Math.max(0, ...streaks.map((streak) => streak.best)),
  };
});

const moodIn = remember((mood: WeekState['mood'], today: DayKey) => {
  const scores = scoresOn(mood, weekOf(today));
  return { avg: mean(scores) ?? 0, count: scores.length };
});

const NO_CATEGORY = 'otros';

const spentIn = remember((budget: Budget, today: DayKey) => {
  const days = weekOf(today);
  const months = [...new Set(days.map(monthOf))];
  const spending = months
    .flatMap((month) => spendingIn(budget.expenses, month))
    .filter((one) => isIn(days, one.date) && !isPutAside(one));
  const byCategory = new Map<string, number>();
  for (const { category, amount } of spending) {
    const key = category || NO_CATEGORY;
    byCategory.set(key, (byCategory.get(key) ?? 0) + amount);
  }
  const [top] = [...byCategory].sort(([, a], [, b]) => b - a);
  return {
    total: sum(spending.map(({ amount }) => amount)),
    count: spending.length,
    topCategory: top?.[0] ?? null,
  };
});

/** How often steps of self-care were ticked. One without a day counts until it is unticked. */
const caredIn = (steps: WeekState['selfcare'], days: readonly DayKey[]): number =>
  sum(
    steps.map((step) => {
      const cared = caredOn(step);
      return cared.length ? cared.filter((day) => days.includes(day)).length : Number(step.done === true);
    }),
  );

export function computeWeekly(state: WeekState, today: DayKey): WeeklyMetrics {
  const days = weekOf(today);
  return {
    agenda: eventsIn(state.agenda, today),
    habits: habitsIn(state.habits, today, state.limits),
    exercise: trainedDays(state.workoutLog, state.exercise).filter((day) => days.includes(day)).length,
    water: days.filter((day) => isGoalReached(state.water, day)).length,
    mood: moodIn(state.mood, today),
    budget: spentIn(state.budget, today),
    cleaning: cleaningDays(state.cleaning).filter((day) => days.includes(day)).length,
    selfcare: caredIn(state.selfcare, days),
  };
}

/** `count` is what every screen calls things done, `done` leaves out moods, notes and nights: they are only told. */
export type DayOfWeek = { day: DayKey; count: number; done: number; isTrained: boolean };

/** How many things were done on each day. */
export function thingsOfWeek(
  done: readonly ActivityEvent[],
  { workoutLog, exercise }: Pick<WeekState, 'workoutLog' | 'exercise'>,
  today: DayKey,
): DayOfWeek[] {
  const trained = trainedDays(workoutLog, exercise);
  return weekOf(today).map((day) => {
    const events = done.filter((event) => eventDay(event) === day);
    return {
      day,
      isTrained: trained.includes(day),
      count: events.length,
      done: events.filter(isThingDone).length,
    };
  });
}

/** The busiest day by what was done, the later one of two alike; null unless something was done on a second one, too. */
export function bestDay(week: readonly DayOfWeek[]): DayOfWeek | null {
  const [first, ...others] = week.filter(({ done }) => done > 0);
  if (!first || !others.length) return null;
  return others.reduce((best, next) => (next.done >= best.done ? next : best), first);
}

/** How many of four areas had something going on this week: habits, training, mood and spending. */
export const activeAreas = ({ habits, exercise, mood, budget }: WeeklyMetrics): number =>
  [habits.done, exercise, mood.count, budget.count].filter((count) => count > 0).length;

const MOOD_BANDS = [
  [4.3, 'great'],
  [3.3, 'good'],
  [2.3, 'okay'],
  [1.3, 'low'],
  [0, 'hard'],
] as const;

export type MoodBand = (typeof MOOD_BANDS)[number][1];

/** The word for a mean mood; null for none. */
export const moodBand = (average: number): MoodBand | null =>
  average > 0 ? MOOD_BANDS.find(([from]) => average >= from)![1] : null;

/** The week as the AI is told of it, with sums in the user's money. Its field names are part of the prompt. */
export const weekForAI = (week: WeeklyMetrics, currency?: string) => ({
  semana: t('week.span'),
  eventos_agenda: week.agenda,
  habitos: {
    completados: week.habits.done,
    debidos: week.habits.due,
    porcentaje: week.habits.pct,
    mejor_racha: week.habits.bestStreak,
  },
  ejercicio_dias: week.exercise,
  agua_dias_meta: week.water,
  animo: { promedio: round(week.mood.avg, 1), registros: week.mood.count },
  presupuesto: {
    gastado: moneyForOthers(round(week.budget.total), currency),
    categoria_top: week.budget.topCategory,
  },
  limpieza_tareas: week.cleaning,
  autocuidado_pasos: week.selfcare,
});
