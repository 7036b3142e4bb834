import { addDays, type DayKey, dayKey } from '#/core/days';
import { isRecord, listOr, readText, textOr } from '#/core/read';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import type { JournalEntry } from '#/rules/mood/record';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { percent, planTodayMeals } from './meals';
import { planTodayExercise } from './progress';

/** A dish or the workout of the day that is being closed. */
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
  now: Date = new Date(),
): DayCloseSummary {
  const workout = planTodayExercise(exercise, now);
  const items: { isDone: boolean; item: DayCloseItem }[] = planTodayMeals(meals, now).map(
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
    date: dayKey(now),
    done,
    pending: part(false),
    total: items.length,
    pct,
    mood: items.length ? moodOf(pct) : 3,
  };
}

/** How many days in a row were closed. Today still counts until it is over. */
export function closeStreak(journal: readonly JournalEntry[], today: DayKey = dayKey()): number {
  const closed = new Set(
    listOr(journal).flatMap((entry) => (isRecord(entry) && entry.closedAt ? [textOr(entry.dateISO)] : [])),
  );
  let day = closed.has(today) ? today : addDays(today, -1);
  let streak = 0;
  for (; closed.has(day); day = addDays(day, -1)) streak++;
  return streak;
}

/** The journal with the day closed: the reflection stands below what was written before. */
export function appendReflection(
  journal: readonly JournalEntry[],
  text: string,
  now: Date = new Date(),
): JournalEntry[] {
  const dateISO = dayKey(now);
  const at = journal.findIndex((entry) => entry?.dateISO === dateISO);
  const before = journal[at] ?? {};
  const good = [0, 1, 2].map((line) => textOr(listOr(before.good)[line]));
  const note = [readText(before.note), readText(text)].filter(Boolean).join('\n');
  const entry = { ...before, dateISO, good, note, closedAt: now.toISOString() } as JournalEntry;
  return at < 0 ? [...journal, entry] : journal.map((known, place) => (place === at ? entry : known));
}
