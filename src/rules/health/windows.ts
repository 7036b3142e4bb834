import { sum } from '#/core/stats';
import { DAY_WEIGHTS, type DayPart, type DayScore } from './dayScore';

/** One part of the day's score, as the light in a window. */
export type DayWindow = {
  key: DayPart;
  /** What it adds to the score: all windows together are the number. */
  points: number;
  /** How wide it is, and how far it is lit: both 0 to 1. */
  weight: number;
  lit: number;
  note: string;
  isHeld?: true;
};

export function windowsOf({ score, breakdown }: DayScore): DayWindow[] {
  const whole = sum(breakdown.map(({ key }) => DAY_WEIGHTS[key]));
  // Because each part is rounded, their sum may be a point off the score. The largest part takes up the difference.
  const slip = score - sum(breakdown.map(({ contributo }) => contributo));
  return breakdown.map(({ key, contributo, note, isHeld }, at) => {
    const weight = DAY_WEIGHTS[key] / whole;
    const points = contributo + (at === 0 ? slip : 0);
    return {
      key,
      points,
      weight,
      lit: Math.min(1, contributo / (100 * weight)),
      note,
      ...(isHeld && { isHeld }),
    };
  });
}

/** Fewer points than these are not worth a word. */
const NOTICEABLE = 5;

/** A day with far more exercise than usual costs up to 15 % of its activity: nobody who ran so far lacks exercise. */
const MOVED_ENOUGH = 0.84;
/** "Normal" lights half of its window, less what rounding takes away. Only a low mood weighs on a day. */
const STEADY_MOOD = 0.45;

/** What went best, and what costs the day most. */
export function bestAndCostliest(windows: readonly DayWindow[]): {
  best: DayPart | null;
  costs: DayPart | null;
} {
  const lost = ({ key, weight, lit, isHeld }: DayWindow) =>
    isHeld || (key === 'activity' && lit >= MOVED_ENOUGH) || (key === 'mood' && lit >= STEADY_MOOD)
      ? 0
      : 100 * weight * (1 - lit);
  const best = [...windows].sort((a, b) => b.lit - a.lit || b.weight - a.weight)[0];
  const worst = [...windows].sort((a, b) => lost(b) - lost(a))[0];
  return {
    best: best && best.lit >= 0.7 ? best.key : null,
    costs: worst && lost(worst) >= NOTICEABLE ? worst.key : null,
  };
}
