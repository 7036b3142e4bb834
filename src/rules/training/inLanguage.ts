import { WEEKDAYS } from '#/core/days';
import { EXERCISE_LIBRARY } from '#/data/training/library';
import { FOCUS_LABELS_EN } from '#/data/training/plans';
import { retelling, type TextPair } from '#/i18n/pick';
import { TIMED_WORDS } from './planWeek';
import type { ExerciseDay, WeeklyExercisePlan, WorkoutSession } from './record';
import { SUGGESTED_WORDS } from './suggestedWeek';

// The exercises of the library, and the days of the ready-made weeks, after somebody has changed the language. Workouts
// that are over follow, so that the weight of the last time is found under the new name.

const LIBRARY: readonly TextPair[] = Object.values(EXERCISE_LIBRARY.groups)
  .flatMap(({ submuscles }) => Object.values(submuscles))
  .flatMap(({ withEquipment, noEquipment }) => [...withEquipment, ...noEquipment])
  .flatMap(({ name_es, name_en }) => (name_es && name_en ? { es: name_es, en: name_en } : []));

const FOCI: readonly TextPair[] = Object.entries(FOCUS_LABELS_EN).map(([es, en]) => ({ es, en }));

/** "Sentadilla 3x12" is "Sentadilla" and what is done of it. */
const SETS = / \d.*$/;
const withoutSets = ({ es, en }: TextPair): TextPair => ({
  es: es.replace(SETS, ''),
  en: en.replace(SETS, ''),
});

const retell = retelling([...LIBRARY, ...FOCI, ...[...SUGGESTED_WORDS, ...TIMED_WORDS].map(withoutSets)]);

/** "lun · Pierna", "Sentadilla — 3×12": what stands between the signs is an exercise, or the focus of a day. */
export const trainingInLanguage = (text: string): string =>
  text
    .split(/( · | — )/)
    .map(retell)
    .join('');

const listed = (exercises: string): string =>
  exercises
    .split(', ')
    .map((item) => {
      const sets = SETS.exec(item)?.[0] ?? '';
      return retell(item.slice(0, item.length - sets.length)) + sets;
    })
    .join(', ');

const dayInLanguage = ({ focus, exercises, blocks, usual, ...day }: ExerciseDay): ExerciseDay => ({
  ...day,
  ...(focus !== undefined && { focus: retell(focus) }),
  ...(exercises !== undefined && { exercises: listed(exercises) }),
  ...(blocks && { blocks: blocks.map((block) => ({ ...block, name: retell(block.name) })) }),
  ...(usual && { usual: dayInLanguage(usual) }),
});

/** The training week in the language of now. What an AI or somebody's own hand has written in it stays. */
export const weekInLanguage = (week: WeeklyExercisePlan): WeeklyExercisePlan => ({
  ...week,
  ...Object.fromEntries(WEEKDAYS.flatMap((day) => (week[day] ? [[day, dayInLanguage(week[day])]] : []))),
});

/** The same for a workout, over or still running. One without such words stays the same object. */
export function sessionInLanguage(session: WorkoutSession): WorkoutSession {
  const isSame = [session.focus, ...session.entries.map(({ name }) => name)].every(
    (text) => retell(text) === text,
  );
  if (isSame) return session;
  const entries = session.entries.map((entry) => ({ ...entry, name: retell(entry.name) }));
  return { ...session, focus: retell(session.focus), entries };
}
