import { addDays, type DayKey, dayKey } from '#/core/days';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { withJournalText } from '#/rules/mood/journal';
import type { JournalEntry } from '#/rules/mood/record';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { percent, planTodayMeals } from './meals';
import { planTodayExercise } from './progress';

/** A dish of the day that is being closed, or its workout. */
export type DayCloseItem =
  { kind: 'meal'; name: string; slot: string } | { kind: 'workout'; name: string; type: string };

export type DayCloseSummary = {
  date: DayKey;
  done: DayCloseItem[];
  pending: DayCloseItem[];
  total: number;
  pct: number;
  /** 1 to 5, by how much was done; 3 on a day without plans. */
  mood: number;
};

const moodOf = (pct: number) => (pct >= 100 ? 5 : pct >= 66 ? 4 : pct >= 34 ? 3 : pct > 0 ? 2 : 1);

/** What of today's plan was done, for the end of the day. */
export function buildDayClose(
  { meals, exercise }: { meals: WeeklyMealPlan; exercise: WeeklyExercisePlan },
  today: DayKey = dayKey(),
): DayCloseSummary {
  const workout = planTodayExercise(exercise, today);
  const items: { isDone: boolean; item: DayCloseItem }[] = planTodayMeals(meals, { today }).map(
    ({ name, mealType, done }) => ({ isDone: done, item: { kind: 'meal', name, slot: mealType } }),
  );
  if (workout && !workout.isRest) {
    const { focus, type, completed } = workout;
    items.push({ isDone: completed, item: { kind: 'workout', name: focus, type } });
  }
  const part = (isDone: boolean) => items.filter((one) => one.isDone === isDone).map(({ item }) => item);
  const done = part(true);
  const pct = percent(done.length, items.length);
  return {
    date: today,
    done,
    pending: part(false),
    total: items.length,
    pct,
    mood: items.length ? moodOf(pct) : 3,
  };
}

/** How many days in a row were closed. Today still counts until it is over. */
export function closeStreak(journal: readonly JournalEntry[], today: DayKey = dayKey()): number {
  const closed = new Set(journal.filter(({ closedAt }) => closedAt).map(({ dateISO }) => dateISO));
  let day = closed.has(today) ? today : addDays(today, -1);
  let streak = 0;
  for (; closed.has(day); day = addDays(day, -1)) streak++;
  return streak;
}

/** Marks the day as closed in the journal and adds the reflection below what was written there before. */
export const appendReflection = (
  journal: readonly JournalEntry[],
  text: string,
  now: Date = new Date(),
): JournalEntry[] => withJournalText(journal, dayKey(now), text, { closedAt: now.toISOString() });
