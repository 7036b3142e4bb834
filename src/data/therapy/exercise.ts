import type { BodyRegion } from './regions';

export type TherapyType = 'release' | 'mobility' | 'stretch' | 'activation';

/** Seconds are held, repetitions are done one after the other; an exercise has one of the two, or both. */
export type Dose = { sets: number; seconds: number; reps: number };

/** What is said of an exercise in one language. */
export type ExerciseWords = { name: string; why: string; care: string; steps: readonly string[] };

export type TherapyExercise = {
  /** Stored in programs and ticks; the figure that shows it has the same name. */
  id: string;
  region: BodyRegion;
  type: TherapyType;
  /** Whether it is safe in the first days of an ache, and when it hurts a lot. */
  acuteOk: boolean;
  /** Neither done lying on the back nor with the legs wide apart. */
  pregnancyOk: boolean;
  /** Slugs of the body figure. A region names a muscle in at least three exercises for the first days, or in none. */
  muscles: readonly string[];
  dose: Dose;
  es: ExerciseWords;
  en: ExerciseWords;
};

type Said = readonly [name: string, why: string, care: string, ...steps: string[]];

const wordsOf = ([name, why, care, ...steps]: Said): ExerciseWords => ({ name, why, care, steps });

type Row = {
  type: TherapyType;
  /** Left out where it is safe from the first day on. */
  later?: true;
  /** Set for what isn't done in a pregnancy. */
  notPregnant?: true;
  muscles: readonly string[];
  sets: number;
  seconds?: number;
  reps?: number;
  es: Said;
  en: Said;
};

export const exercisesOf = (region: BodyRegion, rows: Readonly<Record<string, Row>>): TherapyExercise[] =>
  Object.entries(rows).map(
    ([id, { type, later, notPregnant, muscles, sets, seconds = 0, reps = 0, es, en }]) => ({
      id,
      region,
      type,
      acuteOk: !later,
      pregnancyOk: !notPregnant,
      muscles,
      dose: { sets, seconds, reps },
      es: wordsOf(es),
      en: wordsOf(en),
    }),
  );
