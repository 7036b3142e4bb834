import { readText } from '#/core/read';
import { moodOn, recentMoods } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';

type Named = { user: { name?: string }; profile: UserProfile | null };

/** As they typed it: María José is not María. */
export const firstNameOf = ({ user, profile }: Named): string =>
  readText(user.name) ?? readText(profile?.name) ?? '';

/** "Correr 10 km, Leer 12 libros" */
export const goalTitles = (goals: readonly Record<string, unknown>[], most: number): string =>
  goals
    .flatMap((goal) => readText(goal.title) ?? readText(goal.text) ?? [])
    .slice(0, most)
    .join(', ');

/** "4/5", of the last day with a mood. */
export function lastMood(moods: readonly MoodEntry[]): string {
  const { newest } = recentMoods(moods);
  const score = newest && moodOn(moods, newest)?.score;
  return score ? `${score}/5` : '';
}
