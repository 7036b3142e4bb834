/*
 * Condenses somebody's day into one short line of labelled facts in the app's language. Small
 * helpers each word one fact, or give null when there is nothing to tell, and coachContextLine
 * passes their results to facts in a fixed order. Habits and goals that don't fit the person's
 * limits are dropped before they are worded, so the coach isn't told of them.
 */
import { DAY, type DayKey, dayKey } from '#/core/days';
import { own, readText, round } from '#/core/read';
import { facts } from '#/core/text';
import { DIET_STYLE_TEXT } from '#/data/food/dietStyles';
import { MOOD_NAMES } from '#/data/mood/moods';
import { pick, pickText } from '#/i18n/pick';
import { mustWait } from '#/rules/habits/goal';
import type { GoalNormalized } from '#/rules/habits/goalNormalized';
import type { Habit } from '#/rules/habits/record';
import { seedDisplayName } from '#/rules/habits/seeds';
import { streakInfo } from '#/rules/habits/streak';
import { fittingHabits, type Unfitting } from '#/rules/habits/unfit';
import { moodOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import type { UserProfile } from '#/rules/profile/record';
import type { TodayItems } from '#/rules/today/checklist';
import { clip } from './learned';
import { moodLately } from './person';
import type { CoachJournalEntry } from './record';

/** What the app knows of somebody's day, as the coach reads it. */
export type CoachDay = {
  user: { name?: string };
  profile: UserProfile | null;
  /** The profile with the goal that suits them. */
  safeProfile: UserProfile | null;
  mood: readonly MoodEntry[];
  habits: readonly Habit[];
  limits?: Unfitting;
  goalsNormalized: readonly GoalNormalized[];
  todayItems: TodayItems;
  /**
   * Null keeps the eaten kcal out of the line too, not just the target.
   */
  targetsToTell: { kcal: number } | null;
  eatenToday: { kcal: number };
};

const GOALS = {
  loseFat: { es: 'bajar grasa', en: 'lose fat' },
  gainMuscle: { es: 'ganar músculo', en: 'build muscle' },
  maintain: { es: 'mantener', en: 'maintain' },
  recomp: { es: 'recomposición', en: 'recomposition' },
};

const TRENDS = {
  up: { es: 'subiendo', en: 'improving' },
  down: { es: 'bajando', en: 'declining' },
  flat: { es: 'estable', en: 'steady' },
};

function moodWords(moods: readonly MoodEntry[], today: DayKey): string | null {
  const mood = moodLately(moods, today);
  if (!mood) return null;
  const { score, trend } = mood;
  // Scores count from 1 and the names from 0, so a score of 1 reads the first name. The score has
  // to be a whole number within the list, or there is no name to pick.
  const name = pickText(MOOD_NAMES[score - 1]!).toLowerCase();
  return `${pick('ánimo', 'mood')}: ${name}${trend ? ` (${pickText(TRENDS[trend])})` : ''}`;
}

/** The habit that has been kept longest, and for how long. */
export function longestRun(
  habits: readonly Habit[],
  today: DayKey = dayKey(),
): { name: string; days: number } | null {
  let best: { name: string; days: number } | null = null;
  for (const habit of habits) {
    const days = streakInfo(habit, today).current;
    // Only a longer run replaces the best one. Runs of 0, 3 and 3 days give the second habit, and
    // with nothing but zeros the result stays null.
    if (days > (best?.days ?? 0)) best = { name: seedDisplayName(habit), days };
  }
  return best;
}

function runWords(habits: readonly Habit[], today: DayKey): string | null {
  const run = longestRun(habits, today);
  return run && pick(`racha: ${run.name} (${run.days} días)`, `streak: ${run.name} (${run.days} days)`);
}

function goalWords(goals: readonly GoalNormalized[]): string | null {
  // A goal counts as finished by any one of four signs, so progress of 100 is enough whatever its
  // status says. The filters make a new array, which lets the sort leave the caller's order alone.
  // Of two goals at 20 and 80, the one at 80 is named as the example.
  const open = goals
    .filter(
      ({ status, done, completed, progress }) => status !== 'done' && !done && !completed && progress < 100,
    )
    .filter(({ title }) => title)
    .sort((a, b) => b.progress - a.progress);
  if (!open.length) return null;
  const title = clip(open[0]!.title, 40);
  return open.length === 1
    ? pick(`meta activa: ${title}`, `active goal: ${title}`)
    : pick(`${open.length} metas activas (p.ej. ${title})`, `${open.length} active goals (e.g. ${title})`);
}

const RECENT_MS = 7 * DAY;

/** The day on one line, for the coach's requests. What isn't known is left out. */
export function coachContextLine(
  day: CoachDay,
  journal: readonly CoachJournalEntry[] = [],
  now: Date = new Date(),
): string {
  // Today comes from the same moment that dates the reflection, so a caller that passes now gets
  // moods, streaks and journal judged by one clock.
  const today = dayKey(now);
  const { user, profile, safeProfile, mood, habits, goalsNormalized, todayItems, targetsToTell } = day;
  const name = readText(profile?.name) ?? readText(user.name);
  const { primaryGoal: goal, dietStyle: diet } = safeProfile ?? {};
  // A goal or diet without a text of its own isn't lost: the line then shows its raw value.
  const [goalText, dietText] = [own(GOALS, goal), own(DIET_STYLE_TEXT, diet)];
  const { done, total } = filterChecklistByInterest(todayItems, profile).totals;
  // Rounded before it is compared with 0, so 0.4 kcal counts as nothing eaten.
  const eaten = round(day.eatenToday.kcal);
  // Takes the first match, which is the latest reflection only if the journal comes newest first.
  // One that is exactly seven days old is already out.
  const reflection = journal.find(
    ({ kind, text, ts }) => kind === 'reflection' && text.trim() && now.getTime() - ts < RECENT_MS,
  );
  // The counts are compared with 0 rather than used as conditions themselves, so an empty
  // checklist yields false and not the number 0.
  return facts(
    name && `${pick('Persona', 'Person')}: ${name}`,
    goal && `${pick('objetivo', 'goal')}: ${goalText ? pickText(goalText) : goal}`,
    diet && `${pick('dieta', 'diet')}: ${dietText ? pickText(dietText) : diet}`,
    moodWords(mood, today),
    runWords(fittingHabits(habits, day.limits ?? {}), today),
    goalWords(goalsNormalized.filter((goal) => !mustWait(goal, day.limits ?? {}))),
    total > 0 && pick(`hoy: ${done}/${total} hecho`, `today: ${done}/${total} done`),
    eaten > 0 && targetsToTell && `kcal: ${eaten}/${round(targetsToTell.kcal)}`,
    reflection && `${pick('última reflexión', 'last reflection')}: ${clip(reflection.text, 80)}`,
  );
}

/**
 * Null means that no mood was found for the day, which is not the same as a low score.
 */
export const todaysScore = (moods: readonly MoodEntry[], today: DayKey = dayKey()): number | null =>
  moodOn(moods, today)?.score ?? null;
