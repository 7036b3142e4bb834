/*
 * Explains training terms from a bilingual glossary and builds the search text for a demonstration
 * of an exercise. Without a language from the caller the app's own is used, and in the search text
 * anything but 'en' means Spanish.
 */
import { own } from '#/core/read';
import { fold } from '#/core/text';
import { EXERCISE_SEARCH } from '#/data/training/demos';
import { FITNESS_GLOSSARY } from '#/data/training/glossary';
import { getLang, isEN } from '#/i18n/language';

type Card = {
  name: string;
  restSec?: number;
  sets?: readonly { rpe?: unknown; repsTarget?: string }[];
  rir?: string;
};

export type TermText = { key: string; term: string; text: string };

export function glossaryEntry(key: string, en: boolean = isEN()): string | null {
  return own(FITNESS_GLOSSARY, key)?.text[en ? 'en' : 'es'] ?? null;
}

/** The words on an exercise's card that a beginner may not know. */
export function termsForExercise(
  { name, restSec = 0, sets = [], rir }: Card,
  en: boolean = isEN(),
): TermText[] {
  const text = fold([name, ...sets.map(({ repsTarget }) => repsTarget ?? '')].join(' '));
  // Sets and reps head the list for any card; an rpe key counts even if its value is null. Each
  // key named here must be in the glossary, since the lookup below reads it without a check.
  const keys = [
    'series',
    'reps',
    ...(sets.some((set) => 'rpe' in set) || /\brpe\b/.test(text) ? ['rpe'] : []),
    ...(rir ? ['rir'] : []),
    ...(restSec > 0 ? ['descanso'] : []),
    ...(/\btempo\b|\d\s*-\s*\d\s*-\s*\d/.test(text) ? ['tempo'] : []),
    ...(/\bamrap\b/.test(text) ? ['amrap'] : []),
    ...(/\bfallo\b|\bfailure\b|al limite/.test(text) ? ['fallo'] : []),
  ];
  const side = en ? 'en' : 'es';
  return keys.map((key) => ({
    key,
    term: FITNESS_GLOSSARY[key]!.term[side],
    text: FITNESS_GLOSSARY[key]!.text[side],
  }));
}

/** What to search for to see an exercise done well, ready for an address. */
export function buildYouTubeQuery(name: string, lang: string = getLang()): string {
  const side = lang === 'en' ? 'en' : 'es';
  const known = own(EXERCISE_SEARCH, fold(name).replace(/\s+/g, '_'));
  // Without a known search, "Dead bug" in English becomes Dead%20bug%20proper%20form.
  return encodeURIComponent(
    known?.[side] ?? `${name.trim()} ${side === 'en' ? 'proper form' : 'tecnica correcta'}`,
  );
}
