import { addDays, type DayKey, dayKey } from '#/core/days';
import { round } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { LIFT_PATTERNS, type LiftPattern, MUSCLE_RULES, VOLUME_LANDMARKS } from '#/data/training/muscles';
import { epley, ruleFor, sessionDay, type WorkoutLog } from './exercise';
import type { WorkoutSession } from './record';
import { type MuscleVolumeRow, type VolumeWindow, volumeByMuscle } from './volume';

export type StrengthLevel = 'novice' | 'developing' | 'intermediate' | 'advanced' | 'elite';
export type Lift = {
  pattern: LiftPattern;
  label: string;
  /** The exercise that was done: a leg press counts as a squat, and is none. */
  name: string;
  e1rm: number;
  /** The same, not rounded to whole kilograms. */
  exact: number;
  date: string;
};
export type StrengthScore = {
  score: number;
  level: StrengthLevel;
  lifts: Lift[];
  usesBodyweight: boolean;
  /** What the last days added; null where there is nothing to compare with. */
  delta: number | null;
};

const LEVELS: readonly [from: number, level: StrengthLevel][] = [
  [500, 'elite'],
  [350, 'advanced'],
  [200, 'intermediate'],
  [80, 'developing'],
];

/** Each movement beyond the first: a body strong all round scores higher than one that does a single lift. */
const BONUS_A_PATTERN = 0.04;

type Best = Pick<Lift, 'name' | 'e1rm' | 'date'>;

/** The best of each movement in one session, which never changes. */
const liftsOf = rememberFor(({ date, entries }: WorkoutSession): Map<LiftPattern, Best> => {
  const best = new Map<LiftPattern, Best>();
  for (const { name, sets } of entries) {
    const pattern = ruleFor(LIFT_PATTERNS, name)?.pattern;
    for (const { weightKg, reps } of pattern ? sets : []) {
      const e1rm = epley(weightKg, reps);
      if (e1rm !== null && e1rm > (best.get(pattern!)?.e1rm ?? -1)) best.set(pattern!, { name, e1rm, date });
    }
  }
  return best;
});

function bestE1rmByPattern(log: WorkoutLog): Map<LiftPattern, Best> {
  const best = new Map<LiftPattern, Best>();
  for (const session of log) {
    for (const [pattern, lift] of liftsOf(session)) {
      if (lift.e1rm > (best.get(pattern)?.e1rm ?? -1)) best.set(pattern, lift);
    }
  }
  return best;
}

function computeScoreFrom(best: ReadonlyMap<LiftPattern, Best>, bodyKg: number) {
  const lifts = LIFT_PATTERNS.flatMap(({ pattern, label }): Lift[] => {
    const lift = best.get(pattern);
    return lift ? [{ pattern, label, ...lift, e1rm: round(lift.e1rm), exact: lift.e1rm }] : [];
  });

  const lifted = sum(lifts.map(({ e1rm }) => e1rm));
  const base = bodyKg ? (lifted / bodyKg) * 100 : lifted * 0.5;
  const bonus = 1 + BONUS_A_PATTERN * Math.max(0, lifts.length - 1);
  return { score: round(base * bonus), lifts, usesBodyweight: lifts.length > 0 && bodyKg > 0 };
}

/** What the user can lift, set against what they weigh, and how much of it is new. */
export function strengthScore(
  log: WorkoutLog,
  {
    bodyKg = 0,
    deltaDays = 30,
    today = dayKey(),
  }: { bodyKg?: number; deltaDays?: number; today?: DayKey } = {},
): StrengthScore {
  const now = computeScoreFrom(bestE1rmByPattern(log), bodyKg);
  const before = addDays(today, -deltaDays);
  const earlier = log.filter((session) => (sessionDay(session) ?? '~') <= before);
  const then = computeScoreFrom(bestE1rmByPattern(earlier), bodyKg).score;
  return {
    ...now,
    level: LEVELS.find(([from]) => now.score >= from)?.[1] ?? 'novice',
    delta: then ? now.score - then : null,
  };
}

export const muscleGroupsFor = (name: string): string[] => [...(ruleFor(MUSCLE_RULES, name)?.groups ?? [])];

export const weeklyVolumeByMuscle = (log: WorkoutLog, options: VolumeWindow = {}): MuscleVolumeRow[] =>
  volumeByMuscle(log, options, muscleGroupsFor, VOLUME_LANDMARKS);
