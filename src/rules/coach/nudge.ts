import { type DayKey, dayKey, HOUR, isStillNight, readDate, weekdayIndex } from '#/core/days';
import { numberOr, readText } from '#/core/read';
import { type EmptyStomach, fastsByFaith, mayEatAt } from '#/rules/agenda/emptyStomach';
import type { AgendaEvent } from '#/rules/agenda/record';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { isSafeAlone } from '#/rules/habits/seizures';
import { fittingHabits, type Unfitting } from '#/rules/habits/unfit';
import type { MoodEntry } from '#/rules/mood/record';
import type { TodayItems } from '#/rules/today/checklist';
import type { DayNow } from '#/rules/today/dayNow';
import type { Insight } from '#/rules/today/record';
import { longestRun, todaysScore } from './contextLine';
import { moodLately } from './person';

/** After the coach has reached out by itself it waits this long before it does so again. */
export const NUDGE_COOLDOWN_MS = 6 * HOUR;

export type CoachTrigger = {
  key: 'moodLow' | 'moodTrendDown' | 'streakAtRisk' | 'waterGap' | 'mealsGap' | 'freshInsight' | 'weekStart';
  /** What the coach is asked to speak of. */
  promptSeed: string;
  /** The facts behind it. */
  data: Record<string, string | number>;
};

export type NudgeState = {
  mood: readonly MoodEntry[];
  habits: readonly Habit[];
  insights: readonly Insight[];
  todayItems: Pick<TodayItems, 'water' | 'meals'>;
  limits: Unfitting;
  dayNow?: Pick<DayNow, 'isHard' | 'wasUpAllNight'>;
  emptyStomach?: EmptyStomach | null;
  agenda?: readonly AgendaEvent[];
};

const [LOW, WELL] = [2, 4];
const RUN_WORTH_SAVING = 2;
const AFTERNOON = 14;
const EVENING = 20;
const FRESH_MS = 30 * HOUR;

function streakAtRisk(habits: readonly Habit[], today: DayKey): CoachTrigger['data'] | null {
  const open = habits.filter((habit) => isDueOn(habit, today) && !isDoneOn(habit.dates, today));
  const run = longestRun(open, today);
  return run && run.days >= RUN_WORTH_SAVING ? { habit: run.name, streak: run.days } : null;
}

function freshInsight(insights: readonly Insight[], now: Date): CoachTrigger['data'] | null {
  const fresh = insights.flatMap((insight) => {
    const text = readText(insight.text);
    const salience = numberOr(insight.salience, 0);
    const age = now.getTime() - (readDate(insight.createdISO)?.getTime() ?? 0);
    return text && salience >= 0.6 && age >= 0 && age <= FRESH_MS ? [{ text, salience, age }] : [];
  });
  const best = fresh.sort((a, b) => b.salience - a.salience || a.age - b.age)[0];
  return best ? { text: best.text } : null;
}

/** What the coach may reach out about today: the first of these reasons that holds. */
export function evaluateTriggers(
  { mood, habits, insights, todayItems, limits, dayNow, emptyStomach, agenda }: NudgeState,
  { now = new Date(), lastNudgeAt = null }: { now?: Date; lastNudgeAt?: number | null } = {},
): CoachTrigger | null {
  // The last time may lie far in the future, when the clock was wrong then: that must not silence the coach.
  if (lastNudgeAt !== null && Math.abs(now.getTime() - lastNudgeAt) < NUDGE_COOLDOWN_MS) return null;
  const [today, hour] = [dayKey(now), now.getHours()];
  const score = todaysScore(mood, today);
  if (score !== null && score <= LOW)
    return { key: 'moodLow', promptSeed: 'user_mood_low_today', data: { score } };
  const lately = moodLately(mood, today);
  // Who feels bad day after day falls no further, and needs a word all the more.
  // Who feels well today doesn't hear how the week went.
  if (lately && (score ?? 0) < WELL && (lately.trend === 'down' || lately.average <= LOW)) {
    const data = { recentAvg: lately.average };
    return { key: 'moodTrendDown', promptSeed: 'user_mood_trend_down', data };
  }
  // After a funeral, or a night of work, nobody is told of a streak. At midnight a new day has only just begun.
  if (dayNow?.isHard || dayNow?.wasUpAllNight || isStillNight(now)) return null;
  const proposed = fittingHabits(habits, limits).filter((habit) =>
    isSafeAlone(seedDisplayName(habit), limits),
  );
  const streak = streakAtRisk(proposed, today);
  if (streak) return { key: 'streakAtRisk', promptSeed: 'habit_streak_at_risk', data: streak };
  const { water, meals } = todayItems;
  if (
    !limits.mustNotDrinkMuch &&
    // Before an operation a glass of water may be one too many.
    mayEatAt(hour, emptyStomach) &&
    !fastsByFaith(agenda, today) &&
    hour >= AFTERNOON &&
    water.goal > 0 &&
    !water.done &&
    water.count <= water.goal / 4
  ) {
    const { count, goal } = water;
    return { key: 'waterGap', promptSeed: 'hydration_behind', data: { count, goal } };
  }
  const missing = meals.filter(({ done }) => !done).length;
  if (hour >= EVENING && missing >= 2 && !limits.hadEatingDisorder) {
    return { key: 'mealsGap', promptSeed: 'meals_unlogged', data: { missing, total: meals.length } };
  }
  const insight = freshInsight(insights, now);
  if (insight) return { key: 'freshInsight', promptSeed: 'new_insight_to_discuss', data: insight };
  if (weekdayIndex(now) === 0) return { key: 'weekStart', promptSeed: 'week_kickoff_focus', data: {} };
  return null;
}
