import { THERAPY_EXERCISE_LIBRARY, type TherapyExercise, type TherapyType } from '#/data/therapy/exercises';
import type { TherapyAssessment } from './record';

/** The order in which a session is done: first loosen, then move, then stretch, at last strengthen. */
export const TYPES: readonly TherapyType[] = ['release', 'mobility', 'stretch', 'activation'];

const byRank = (a: TherapyExercise, b: TherapyExercise) => TYPES.indexOf(a.type) - TYPES.indexOf(b.type);

/** The exercises that these answers leave. */
export const fitting = (
  { history }: TherapyAssessment,
  library: readonly TherapyExercise[] = THERAPY_EXERCISE_LIBRARY,
): readonly TherapyExercise[] =>
  history.includes('pregnant') ? library.filter(({ pregnancyOk }) => pregnancyOk) : library;

/** Exercises in the order of their kinds, without the kinds that aren't named. */
export const inOrderOf = (
  pool: readonly TherapyExercise[],
  types: readonly TherapyType[],
): TherapyExercise[] => types.flatMap((type) => pool.filter((one) => one.type === type));

/**
 * A session made of a pool of exercises: so many of each kind, filled up where that gives too few. `day` lets
 * consecutive days walk through the exercises of a kind.
 */
export function choose(
  pool: readonly TherapyExercise[],
  {
    quotas = {},
    day = 0,
    least = 0,
    most,
    spare = pool,
  }: {
    quotas?: Partial<Record<TherapyType, number>>;
    day?: number;
    least?: number;
    most: number;
    /** What the session is filled up with, the most welcome first. */
    spare?: readonly TherapyExercise[];
  },
): TherapyExercise[] {
  const chosen = new Set<TherapyExercise>();
  for (const type of TYPES) {
    const ofType = pool.filter((one) => one.type === type);
    const count = ofType.length && (quotas[type] ?? 0);
    for (let at = 0; at < count; at++) chosen.add(ofType[(day + at) % ofType.length]!);
  }
  for (const one of spare) if (chosen.size < least) chosen.add(one);
  return [...chosen].sort(byRank).slice(0, most);
}
