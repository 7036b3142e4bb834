import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { readText } from '#/core/read';
import { mustWait, sortGoals } from '#/rules/habits/goal';
import type { Goal } from '#/rules/habits/record';
import type { Unfitting } from '#/rules/habits/unfit';
import { type MoodTrend, moodOn, recentMoods } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';
import { type Life as Gone, isGoalOfGone } from '#/rules/today/aboutGone';

type Named = { user: { name?: string }; profile: UserProfile | null };

/** The whole name as it was typed: María José is not María. */
export const firstNameOf = ({ user, profile }: Named): string =>
  readText(user.name) ?? readText(profile?.name) ?? '';

type Life = Gone & { limits?: Unfitting };

/**
 * Whether the coach hears of a goal, to which it would urge this person: not of one that would harm them, nor of what they
 * wanted to do with somebody who is gone, be it a dog.
 */
export const isGoalTold = (goal: Goal, life: Life, today: DayKey): boolean =>
  !mustWait(goal, life.limits ?? {}) && !isGoalOfGone(goal, life, today);

/** What somebody still wants to reach: "Correr 10 km, Leer 12 libros". */
export const goalTitles = (state: { goals: readonly Goal[] } & Life, most: number): string =>
  sortGoals(state.goals)
    .open.filter((goal) => isGoalTold(goal, state, dayKey()))
    .flatMap(({ title }) => title || [])
    .slice(0, most)
    .join(', ');

/** A mood that was noted earlier says nothing of how somebody is now. */
const RECENT_DAYS = 7;

/** The last mood and where the moods are heading; null where none was noted this week. */
export function moodLately(
  moods: readonly MoodEntry[],
  today: DayKey = dayKey(),
): { score: number; average: number; trend: MoodTrend | null } | null {
  const { newest, average, trend } = recentMoods(moods);
  const score = newest && moodOn(moods, newest)?.score;
  return score && average !== null && daysBetween(newest, today) < RECENT_DAYS
    ? { score, average, trend }
    : null;
}

/** From here on a face is a good one. */
const GOOD = 4;

/** Whether a mood tells how somebody is now. A good face on a hard day is from before the news. */
export const isMoodOfNow = (score: number | null | undefined, isHard: boolean): boolean =>
  !isHard || (score ?? 0) < GOOD;

/** "4/5" */
export function lastMood({
  mood,
  dayNow,
}: {
  mood: readonly MoodEntry[];
  dayNow: { isHardWeek: boolean };
}): string {
  const lately = moodLately(mood);
  return lately && isMoodOfNow(lately.score, dayNow.isHardWeek) ? `${lately.score}/5` : '';
}
