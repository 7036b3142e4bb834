import { DAY, readDate } from '#/core/days';
import { clamp, round } from '#/core/read';
import { linRegSlope, type Point } from '#/core/stats';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';
import type { WeightEntry } from './record';

export type AdaptiveSuggestion = {
  kind: 'tooSlow' | 'onTrack' | 'tooFast';
  /** Kilograms a week towards the goal, lost or gained. */
  actualKgPerWeek: number;
  expectedKgPerWeek: number;
  /** What to eat more or less, in kcal a day. */
  deltaKcalSuggestion: number;
  daysSpan: number;
  messageKey: `body.adaptive.${'tooSlow' | 'onTrack' | 'tooFast'}`;
};

const WINDOW_DAYS = 28;
/** Over fewer days the weight mostly changes by water, not by fat. */
const LEAST_DAYS = 14;
const KCAL_PER_KG = 7700;
const MOST_KCAL = 300;

/** The kilograms gained a week, over the last weeks; null where these are too few to tell. */
function weeklyGain(weightLog: readonly WeightEntry[]): { kg: number; days: number } | null {
  const last = readDate(weightLog.at(-1)?.dateISO)?.getTime();
  if (!last) return null;
  // In days before the last weighing. The log reaches back for years, so it is read from its end.
  const points: Point[] = [];
  for (let at = weightLog.length - 1; at >= 0; at--) {
    const { dateISO, kg } = weightLog[at]!;
    const x = (readDate(dateISO)!.getTime() - last) / DAY;
    if (x < -WINDOW_DAYS) break;
    points.push({ x, y: kg });
  }
  const days = -points.at(-1)!.x;
  // A single weighing may be a kilo off; the line through all of them isn't.
  const slope = days < LEAST_DAYS ? null : linRegSlope(points);
  return slope === null ? null : { kg: slope * 7, days };
}

/** Whether the scale moves as fast as the goal asks, and what to change on the plate if not. */
export function adaptiveSuggestion(
  profile: UserProfile | null,
  weightLog: readonly WeightEntry[],
): AdaptiveSuggestion | null {
  const { primaryGoal, goalRateKgPerWeek: wanted = 0 } = profile ?? {};
  const losing = primaryGoal === 'loseFat';
  if (!losing && primaryGoal !== 'gainMuscle') return null;

  const gained = weeklyGain(weightLog);
  if (!gained) return null;
  const actual = losing ? -gained.kg : gained.kg;

  const expected = losing ? (wanted > 0 ? wanted : 0.5) : 0.25;
  const difference = actual - expected;
  const tolerance = Math.max(0.1, 0.3 * expected);
  const kind = difference < -tolerance ? 'tooSlow' : difference > tolerance ? 'tooFast' : 'onTrack';
  const kcal = clamp(round((Math.abs(difference) * KCAL_PER_KG) / 7), 0, MOST_KCAL);
  const eatLess = losing === (kind === 'tooSlow');
  return {
    kind,
    actualKgPerWeek: round(actual, 2),
    expectedKgPerWeek: round(expected, 2),
    deltaKcalSuggestion: kind === 'onTrack' ? 0 : eatLess ? -kcal : kcal,
    daysSpan: round(gained.days),
    messageKey: `body.adaptive.${kind}`,
  };
}

const AS_ON_A_DIET = 0.5;

/**
 * The kilograms a week that somebody loses whom it harms, once it is as much as on a diet. After a birth the weight goes
 * down as it should, and after an eating disorder nobody hears of it.
 */
export function harmfulLoss(
  weightLog: readonly WeightEntry[],
  { keepsWeight, mustNotLose, needsCarbs, isBreastfeeding, hadEatingDisorder }: Limits,
): number | null {
  const isHarmed = keepsWeight && (needsCarbs || !mustNotLose) && !isBreastfeeding && !hadEatingDisorder;
  const lost = isHarmed ? -(weeklyGain(weightLog)?.kg ?? 0) : 0;
  return lost >= AS_ON_A_DIET ? lost : null;
}
