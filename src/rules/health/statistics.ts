import type { DayKey } from '#/core/days';
import { clamp, listOr, readNumber, recordOr, recordsOf, round } from '#/core/read';
import { remember } from '#/core/remember';
import * as stats from '#/core/stats';
import { storedDay } from '#/rules/moment';
import { measured } from './day';
import type { HealthDays, SleepNight } from './record';

/** So many days with the signal an analysis needs before it says anything. */
export const CAL_GATES = { raw: 1, score: 14, baseline: 14, trend: 14, correlation: 21 } as const;

/** Makes the deviations of an ordinary spread of values comparable with its standard deviation. */
const MAD_SCALE = 1.4826;

const numbersIn = (series: unknown): number[] =>
  listOr<number>(series).filter((value) => typeof value === 'number' && Number.isFinite(value));

// Statistics that one odd day doesn't upset

export const median = (series: unknown): number | null => stats.median(numbersIn(series));

/** The median distance from the median. */
export function mad(series: unknown): number | null {
  const middle = median(series);
  return middle === null ? null : median(numbersIn(series).map((value) => Math.abs(value - middle)));
}

export function madScaled(series: unknown): number | null {
  const spread = mad(series);
  return spread === null ? null : spread * MAD_SCALE;
}

/** How far a value lies from the usual, in usual spreads. Someone who never varies still has one of 1 %. */
export function robustZ(value: unknown, series: unknown): number | null {
  const number = readNumber(value);
  const middle = median(series);
  if (number === null || middle === null) return null;
  const scale = Math.max(madScaled(series) ?? 0, Math.abs(middle) / 100);
  return scale > 0 ? (number - middle) / scale : null;
}

export type RobustBand = { median: number; lo: number; hi: number };

export function band(series: unknown, { k = 2 }: { k?: number } = {}): RobustBand | null {
  const [middle, spread] = [median(series), madScaled(series)];
  if (middle === null || spread === null) return null;
  return { median: middle, lo: middle - k * spread, hi: middle + k * spread };
}

/** A mean in which a value counts half as much as one `halfLife` later. */
export function ewma(series: unknown, { halfLife = 12 }: { halfLife?: number } = {}): number | null {
  const weight = 1 - 0.5 ** (1 / Math.max(1, halfLife));
  const [first, ...rest] = numbersIn(series);
  if (first === undefined) return null;
  return rest.reduce((running, value) => weight * value + (1 - weight) * running, first);
}

export const clamp01 = (value: unknown): number => clamp(readNumber(value) ?? 0, 0, 1);

// Now against before

export type DaySeries = { date: DayKey; value: number }[];

/** The last `n` days that have a value, oldest first. */
export const seriesOf = (history: unknown, field: string, n = 30): DaySeries =>
  Object.entries(recordOr(history))
    .map(([date, day]) => ({ date, value: recordOr(day)[field] as number }))
    .filter(({ value }) => Number.isFinite(value) && value > 0)
    .sort((a, b) => (a.date < b.date ? -1 : 1))
    .slice(-n);

export type BaselineComparison = {
  recentMedian: number;
  baseMedian: number;
  recentAvg: number;
  baseAvg: number;
  deltaPct: number;
  dir: 'up' | 'down' | 'flat';
};

/** So many percent are more than the ups and downs of ordinary weeks. */
const CHANGE_PCT = 8;
const LEAST_DAYS = 14;
const LEAST_BASE = 7;

export function baselineVsRecent(series: unknown, recent = 7, base = 14): BaselineComparison | null {
  const values = listOr(series)
    .map((day) => recordOr(day).value as number)
    .filter((value) => Number.isFinite(value) && value > 0);
  const before = values.slice(0, -recent).slice(-base);
  if (values.length < Math.max(LEAST_DAYS, recent + base) || before.length < LEAST_BASE) return null;
  const [now, then] = [median(values.slice(-recent)), median(before)];
  if (now === null || then === null) return null;
  const deltaPct = round(((now - then) / then) * 100);
  const [recentMedian, baseMedian] = [round(now), round(then)];
  return {
    recentMedian,
    baseMedian,
    recentAvg: recentMedian,
    baseAvg: baseMedian,
    deltaPct,
    dir: deltaPct >= CHANGE_PCT ? 'up' : deltaPct <= -CHANGE_PCT ? 'down' : 'flat',
  };
}

// Enough data, or not yet

export const daysAvailable = (days: unknown, field: string): number =>
  Object.values(recordOr(days)).filter((day) => measured(recordOr(day)[field])).length;

export type CalibrationState = { ready: boolean; have: number; missing: number; need: number };

export function calibrationState(
  days: unknown,
  field: string,
  need: unknown = CAL_GATES.score,
): CalibrationState {
  const have = daysAvailable(days, field);
  const gate = Math.max(0, round(readNumber(need) ?? CAL_GATES.score));
  const missing = Math.max(0, gate - have);
  return { ready: missing === 0, have, missing, need: gate };
}

export type MergedSleepDay = { sleepMin: number; source: 'hc' | 'manual' | 'both' };

/** The local day of a stored moment; null for what is none. */
export const dayKeyLocal = storedDay;

const mergeSleep = remember((healthDaily: unknown, sleep: unknown): Record<DayKey, MergedSleepDay> => {
  const days = new Map<DayKey, MergedSleepDay>();
  for (const [key, day] of Object.entries(recordOr(healthDaily))) {
    const sleepMin = measured(recordOr(day).sleepMin);
    if (sleepMin && storedDay(key) === key) days.set(key, { sleepMin, source: 'hc' });
  }
  for (const night of recordsOf(sleep)) {
    const [day, minutes] = [storedDay(night.dateISO), measured(night.hours) * 60];
    if (!day || !minutes) continue;
    const known = days.get(day);
    days.set(
      day,
      known && known.source !== 'manual'
        ? { ...known, source: 'both' }
        : { sleepMin: round(minutes), source: 'manual' },
    );
  }
  return Object.fromEntries(days);
});

/** The sleep of each day. What a device measured goes before what was written down. */
export const mergedSleepDays = ({
  healthDaily,
  sleep,
}: {
  healthDaily?: HealthDays | null;
  sleep?: readonly SleepNight[] | null;
} = {}): Record<DayKey, MergedSleepDay> => mergeSleep(healthDaily, sleep);

// Which signals a day has

export const REGIME_SIGNALS = [
  'sleepMin',
  'restHR',
  'hrv',
  'spo2',
  'steps',
  'activeKcal',
  'mood',
  'energy',
] as const;

export const signalRegime = (record: unknown): string =>
  REGIME_SIGNALS.filter((signal) => measured(recordOr(record)[signal])).join('+');

export const regimeChanged = (a: unknown, b: unknown): boolean => signalRegime(a) !== signalRegime(b);
