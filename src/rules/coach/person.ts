import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { readText } from '#/core/read';
import { mustWait, sortGoals } from '#/rules/habits/goal';
import type { Goal } from '#/rules/habits/record';
import type { Unfitting } from '#/rules/habits/unfit';
import { type MoodTrend, moodOn, recentMoods } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';

type Named = { user: { name?: string }; profile: UserProfile | null };

/** The whole name as it was typed: María José is not María. */
export const firstNameOf = ({ user, profile }: Named): string =>
  readText(user.name) ?? readText(profile?.name) ?? '';

/**
 * What somebody still wants to reach: "Correr 10 km, Leer 12 libros". The coach hears of no goal that would harm this
 * person: it would urge them to it.
 */
export const goalTitles = (
  { goals, limits }: { goals: readonly Goal[]; limits: Unfitting },
  most: number,
): string =>
  sortGoals(goals)
    .open.filter((goal) => !mustWait(goal, limits))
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

/** "4/5" */
export function lastMood(moods: readonly MoodEntry[]): string {
  const mood = moodLately(moods);
  return mood ? `${mood.score}/5` : '';
}
