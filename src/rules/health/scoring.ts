import { clamp, round } from '#/core/read';
import { median, sum } from '#/core/stats';
import { measured } from './day';
import type { HealthDay } from './record';
import { CAL_GATES, clamp01, robustZ } from './statistics';

// What every score of the body is made of.

/** 1 within half an hour of the need, 0 far from it. Sleeping too little lowers it faster than sleeping too much. */
export function durationScore(minutes: number, need: number): number {
  const off = minutes - need;
  return clamp(1 - Math.max(0, Math.abs(off) - 30) / (off > 0 ? 336 : 210), 0, 1);
}

/** How much a day asked of the body; 0 where nothing was measured. */
export const dayLoad = (day: HealthDay | undefined): number =>
  measured(day?.steps) + 8 * measured(day?.activeKcal);

/** The load that somebody is used to; null while too few days are known. */
export function usualLoad(days: readonly (HealthDay | undefined)[]): number | null {
  const loads = days.map(dayLoad).filter(Boolean);
  return loads.length < CAL_GATES.baseline ? null : median(loads);
}

/** How a value stands against the person's own last weeks, 0 to 1; nothing while there are too few of them. */
export function againstUsual(
  value: number,
  history: readonly number[],
  worse: 'above' | 'below',
): number | null {
  if (!value || history.length < CAL_GATES.baseline) return null;
  const z = robustZ(value, history);
  return z === null ? null : 1 - clamp01((worse === 'above' ? z : -z) / 2);
}

export type ScoredPart<Key> = {
  key: Key;
  /** 0 to 1 */
  sub: number;
  /** What it adds to the score. */
  points: number;
};

/** 0 to 100 of parts that count differently. What nobody knows drops out, and the others share its weight. */
export function weightedScore<Key extends string>(
  weights: Readonly<Record<Key, number>>,
  subs: Readonly<Record<Key, number | null>>,
): { score: number; parts: ScoredPart<Key>[] } | null {
  const known = (Object.keys(weights) as Key[]).flatMap((key) => {
    const sub = subs[key];
    return sub === null ? [] : [{ key, sub }];
  });
  if (!known.length) return null;
  const whole = sum(known.map(({ key }) => weights[key]));
  const parts = known.map(({ key, sub }) => ({ key, sub, points: (100 * weights[key] * sub) / whole }));
  return { score: round(clamp(sum(parts.map(({ points }) => points)), 0, 100)), parts };
}
