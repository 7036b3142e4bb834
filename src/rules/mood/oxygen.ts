/*
 * Compares the median oxygen of the last five days with the median of the rest of a thirty-day
 * window, then decides whether the difference deserves a word. `spo2Trend` does the measuring and
 * knows nothing of conditions; `spo2Alert` takes its result and applies limits that
 * `respTolerance` widens for declared conditions. Too few readings end in a learning state, in
 * which the medians, the difference and the deviation are null. An alert needs a drop that passes
 * every limit at once, and its level is never more than gentle.
 */
import { addDays, type DayKey, dayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import { OTHER_TOLERANCE, OXYGEN_LABELS, RESP_TOLERANCE } from '#/data/mood/oxygen';
import type { TextPair } from '#/i18n/pick';
import type { HealthDays } from '#/rules/health/record';
import { type DaySeries, robustZ } from '#/rules/health/statistics';

// Blood oxygen of the night, against what is usual for this person. It speaks up only for a drop that lasts.

export type Spo2Trend = {
  state: 'learning' | 'ready';
  key: 'learning' | 'below' | 'stable' | 'above';
  days: number;
  needDays: number;
  /**
   * Counts readings and not calendar days, so a night without one lowers it.
   */
  recentDays: number;
  baseDays: number;
  /** Recent nights below the usual one. */
  sustainedDays: number;
  recent: number | null;
  base: number | null;
  /**
   * Recent minus base, in percentage points: negative means lower than usual.
   */
  delta: number | null;
  z: number | null;
  dir: 'up' | 'down' | 'flat';
  series: DaySeries;
};

export type Spo2Alert = {
  alert: boolean;
  level: 'none' | 'gentle';
  reason:
    | 'learning'
    | 'no-data'
    | 'above'
    | 'stable'
    | 'not-sustained'
    | 'sustained-drop'
    | 'within-tolerance';
  delta: number | null;
  label: TextPair;
  tolerance: number;
  /**
   * Both are kept as positive sizes; the comparison in `spo2Alert` turns their sign.
   */
  thresholds: { deltaMin: number; zMin: number };
  respCondition: string[];
  sustainedDays: number;
  trend: Spo2Trend;
};

const WINDOW_DAYS = 30;
/**
 * Works together with the two minimums below: three recent nights need eleven base nights to reach
 * 14, and ten base nights need four recent ones.
 */
const LEAST_NIGHTS = 14;
const LEAST_BASE = 10;
const LEAST_RECENT = 3;
const RECENT_DAYS = 5;
/** A smaller change, in percentage points of oxygen, is none. */
const FLAT = 0.5;
/** What a drop needs before it is mentioned: nights below the usual, percentage points, and usual deviations. */
const LEAST_NIGHTS_BELOW = 2;
const LEAST_DROP = 1.5;
const LEAST_DEVIATION = 2;

/**
 * The largest factor counts, so several conditions don't multiply, and the result is never below
 * 1. Case is ignored, and blanks and "none" drop out. A condition missing from the table gets
 * `OTHER_TOLERANCE`.
 */
export function respTolerance(declared: readonly string[] = []): { tolerance: number; conditions: string[] } {
  const conditions = declared
    .map((condition) => condition.toLowerCase())
    .filter((condition) => condition && condition !== 'none');
  const factors = conditions.map((condition) => RESP_TOLERANCE[condition] ?? OTHER_TOLERANCE);
  return { tolerance: Math.max(1, ...factors), conditions };
}

/**
 * NaN fails both comparisons, so it is dropped along with zero and anything over 100.
 */
const isReading = (value: unknown): value is number => typeof value === 'number' && value > 0 && value <= 100;

export const spo2Trend = remember((records: HealthDays, today: DayKey): Spo2Trend => {
  const series = lastDays(today, WINDOW_DAYS).flatMap((date) => {
    const value = records[date]?.spo2;
    return isReading(value) ? [{ date, value }] : [];
  });
  // Today is one of the five: for 2026-05-12 the recent part begins on 2026-05-08.
  const since = addDays(today, 1 - RECENT_DAYS);
  // `>=` binds tighter than `===`, so this asks whether "is recent" equals the part wanted. Each
  // reading thus lands in exactly one of the two.
  const part = (isRecent: boolean) =>
    series.filter(({ date }) => date >= since === isRecent).map(({ value }) => value);
  const [recentNights, baseNights] = [part(true), part(false)];
  const counted = {
    days: series.length,
    needDays: LEAST_NIGHTS,
    recentDays: recentNights.length,
    baseDays: baseNights.length,
    series,
  };
  const [recent, base] = [median(recentNights), median(baseNights)];
  const isLearning =
    series.length < LEAST_NIGHTS || baseNights.length < LEAST_BASE || recentNights.length < LEAST_RECENT;
  if (isLearning || recent === null || base === null) {
    return {
      ...counted,
      state: 'learning',
      key: 'learning',
      sustainedDays: 0,
      dir: 'flat',
      recent: null,
      base: null,
      delta: null,
      z: null,
    };
  }
  const delta = round(recent - base, 1);
  // The difference is rounded before this test, and exactly 0.5 already counts as a change. 95.6
  // against 96 gives -0.4, which is flat.
  const dir = Math.abs(delta) < FLAT ? 'flat' : delta < 0 ? 'down' : 'up';
  const z = robustZ(recent, baseNights);
  return {
    ...counted,
    state: 'ready',
    key: ({ down: 'below', flat: 'stable', up: 'above' } as const)[dir],
    sustainedDays: recentNights.filter((value) => value < base).length,
    recent: round(recent, 1),
    base: round(base, 1),
    delta,
    z: z === null ? null : round(z, 2),
    dir,
  };
});

/** What there is to say of the nights' oxygen; `alert` only for a drop that is large for this person and lasts. */
export function spo2Alert(
  records: HealthDays,
  { today = dayKey(), respCondition = [] }: { today?: DayKey; respCondition?: readonly string[] } = {},
): Spo2Alert {
  const trend = spo2Trend(records, today);
  const { tolerance, conditions } = respTolerance(respCondition);
  // Tolerance widens both limits alike: a factor of 1.5 asks for 2.25 points and 3 deviations
  // instead of 1.5 and 2.
  const thresholds = {
    deltaMin: round(LEAST_DROP * tolerance, 2),
    zMin: round(LEAST_DEVIATION * tolerance, 2),
  };
  const say = (reason: Spo2Alert['reason'], label: keyof typeof OXYGEN_LABELS, alert = false): Spo2Alert => ({
    alert,
    level: alert ? 'gentle' : 'none',
    reason,
    delta: trend.delta,
    trend,
    tolerance,
    thresholds,
    label: { ...OXYGEN_LABELS[label] },
    respCondition: conditions,
    sustainedDays: trend.sustainedDays,
  });
  const { delta, z, dir, sustainedDays } = trend;
  // These checks go from the least known to the most specific. Learning must come first, because
  // its null values would otherwise pass for stable.
  if (trend.state === 'learning') return trend.days ? say('learning', 'learning') : say('no-data', 'noData');
  if (dir === 'up') return say('above', 'above');
  if (dir !== 'down' || delta === null || z === null) return say('stable', 'stable');
  if (sustainedDays < LEAST_NIGHTS_BELOW) return say('not-sustained', 'stable');
  // Both limits have to be met, each inclusively. A fall of 2 points among nights that usually
  // vary widely stays within tolerance.
  return delta <= -thresholds.deltaMin && z <= -thresholds.zMin
    ? say('sustained-drop', 'gentle', true)
    : say('within-tolerance', 'stable');
}
