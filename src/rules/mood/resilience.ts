import { type DayKey, isDayKey, lastDays } from '#/core/days';
import { round } from '#/core/read';
import { remember } from '#/core/remember';
import { mean } from '#/core/stats';
import { RESILIENCE_LEVELS, type ResilienceLevel } from '#/data/mood/resilience';
import type { TextPair } from '#/i18n/pick';
import { measured } from '#/rules/health/day';
import type { HealthDays, SleepNight } from '#/rules/health/record';
import { clamp01, ewma, mergedSleepDays, robustZ } from '#/rules/health/statistics';

// How well a body has been recovering lately.

export type RecoveryDay = { dateKey: DayKey; value: number };

export type ResilienceResult =
  | {
      learning: false;
      missing: 0;
      level: ResilienceLevel;
      levelLabel: TextPair;
      trend: 'up' | 'down' | 'flat';
      score01: number;
    }
  /** `missing` more days are needed. */
  | { learning: true; missing: number; level: null; levelLabel: null; trend: 'flat'; score01: null };

type Options = {
  /** Without it the last days count, however old they are. */
  today?: DayKey;
  minDays?: number;
  windowDays?: number;
  halfLife?: number;
};

/** By so much the halves differ where it goes up or down. */
const TREND_STEP = 0.12;
const LEAST_FOR_TREND = 4;

const learning = (missing: number): ResilienceResult => ({
  learning: true,
  missing,
  level: null,
  levelLabel: null,
  trend: 'flat',
  score01: null,
});

export function resilience(
  series: readonly RecoveryDay[],
  { today, minDays = 10, windowDays = 14, halfLife = 6 }: Options = {},
): ResilienceResult {
  const byDay = new Map(
    series
      .filter(({ dateKey, value }) => isDayKey(dateKey) && Number.isFinite(value))
      .map(({ dateKey, value }) => [dateKey, clamp01(value)]),
  );
  const days = today ? lastDays(today, windowDays) : [...byDay.keys()].sort().slice(-windowDays);
  const values = days.flatMap((day) => byDay.get(day) ?? []);
  const smooth = (part: readonly number[]) => ewma(part, { halfLife });
  const score = smooth(values);
  if (values.length < minDays || score === null) return learning(Math.max(0, minDays - values.length));

  const score01 = round(clamp01(score), 4);
  const { key, es, en } = RESILIENCE_LEVELS.find(({ below }) => score01 < below)!;
  const half = Math.floor(values.length / 2);
  const change =
    values.length < LEAST_FOR_TREND ? 0 : smooth(values.slice(-half))! - smooth(values.slice(0, half))!;
  const trend = Math.abs(change) < TREND_STEP ? 'flat' : change > 0 ? 'up' : 'down';
  return { learning: false, missing: 0, level: key, levelLabel: { es, en }, trend, score01 };
}

const SERIES_DAYS = 28;
const LEAST_BASELINE = 5;
/** In minutes: a lower sleep goal is not taken at its word. */
const LEAST_NEED = 180;
const USUAL_HOURS = 7.5;

/**
 * Each of the last four weeks’ days as a share of a full recovery: how much was slept, and how pulse and its variability
 * stand against what is usual for this person.
 */
export const recoverySeries = remember(
  (
    healthDaily: HealthDays,
    sleep: readonly SleepNight[],
    goalHours: number | null,
    today: DayKey,
  ): RecoveryDay[] => {
    const slept = mergedSleepDays({ healthDaily, sleep });
    const days = lastDays(today, SERIES_DAYS).filter((day) => healthDaily[day] || slept[day]);
    const need = Math.max(LEAST_NEED, (goalHours ?? USUAL_HOURS) * 60);
    const usual = (field: 'restHR' | 'hrv') =>
      days.map((day) => measured(healthDaily[day]?.[field])).filter(Boolean);
    const baselines = { restHR: usual('restHR'), hrv: usual('hrv') };
    const against = (field: 'restHR' | 'hrv', day: DayKey, better: 1 | -1) => {
      const value = measured(healthDaily[day]?.[field]);
      const baseline = baselines[field];
      const z = value && baseline.length >= LEAST_BASELINE ? robustZ(value, baseline) : null;
      return z === null ? [] : [clamp01(0.5 + (better * z) / 4)];
    };
    return days.flatMap((day) => {
      const minutes = measured(slept[day]?.sleepMin);
      const parts = [
        ...(minutes ? [clamp01(minutes / need)] : []),
        ...against('restHR', day, -1),
        ...against('hrv', day, 1),
      ];
      return parts.length ? [{ dateKey: day, value: mean(parts)! }] : [];
    });
  },
);
