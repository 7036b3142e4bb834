import type { TherapyExercise } from '#/data/therapy/exercises';
import { choose, fitting, inOrderOf } from './choice';
import type { TherapyAssessment } from './record';
import { regionOf, type TherapyScreeningResult, therapyScreening } from './screening';

export type TherapySession = {
  allowed: boolean;
  screening: TherapyScreeningResult;
  region: string | null;
  severity: number | null;
  /** In the order in which they are done; none where exercises aren't allowed. */
  exercises: TherapyExercise[];
};

/** From this pain on only what is safe in the first days is done. */
export const HIGH_SEVERITY = 5;
const MOST_EXERCISES = 6;
const LEAST = 3;

const isHigh = (severity: number | null) => severity !== null && severity >= HIGH_SEVERITY;

/** A short session for today: most of it for the region that was marked first, a little for the second. */
export function buildTherapySession(
  told: TherapyAssessment,
  library: readonly TherapyExercise[] = fitting(told),
): TherapySession {
  const screening = therapyScreening(told);
  const session = { allowed: screening.allowed, screening, region: regionOf(told), severity: told.severity };
  if (!screening.allowed) return { ...session, exercises: [] };

  const marked = told.regions.length ? told.regions : [regionOf(told)!];
  const [first, second] = [...new Set(marked)].filter(
    (region) => !screening.restrictedRegions.includes(region),
  );
  const ofRegion = (region?: string) => library.filter((one) => one.region === region);

  const whole = ofRegion(first);
  const named = whole.filter(({ muscles }) => muscles.some((muscle) => told.muscles.includes(muscle)));
  const isAcute = told.onset === 'acute' || isHigh(told.severity);
  const pool = (named.length >= LEAST ? named : whole).filter(({ acuteOk }) => acuteOk || !isAcute);
  const main = choose(pool, {
    quotas: { release: 1, mobility: 1, stretch: 2, activation: 1 },
    least: LEAST,
    most: 5,
  });

  const gentle = ofRegion(second).filter(({ acuteOk }) => acuteOk);
  const more = choose(gentle, {
    least: 2,
    most: 2,
    spare: inOrderOf(gentle, [
      'release',
      'stretch',
      'mobility',
      ...(isHigh(told.severity) ? [] : (['activation'] as const)),
    ]),
  });
  return { ...session, exercises: [...main, ...more].slice(0, MOST_EXERCISES) };
}
