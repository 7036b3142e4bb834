import type { DayKey } from '#/core/days';
import { clamp, round } from '#/core/read';
import { remember } from '#/core/remember';
import { median } from '#/core/stats';
import { type DAY_FIELDS, measured } from './day';
import type { HealthDays, SleepNight } from './record';

/** So many days with the signal an analysis needs before it says anything. */
export const CAL_GATES = { raw: 1, score: 14, baseline: 14, trend: 14, correlation: 21 } as const;

/** Makes the deviations of an ordinary spread of values comparable with its standard deviation. */
const MAD_SCALE = 1.4826;

type Values = readonly number[];

// Statistics that one odd day doesn't upset

/** The median distance from the median. */
export function mad(series: Values): number | null {
  const middle = median(series);
  return middle === null ? null : median(series.map((value) => Math.abs(value - middle)));
}

export function madScaled(series: Values): number | null {
  const spread = mad(series);
  return spread === null ? null : spread * MAD_SCALE;
}

/** How far a value lies from the usual, in usual spreads. Someone who never varies still has one of 1 %. */
export function robustZ(value: number, series: Values): number | null {
  const middle = median(series);
  if (middle === null) return null;
  const scale = Math.max(madScaled(series) ?? 0, Math.abs(middle) / 100);
  return scale > 0 ? (value - middle) / scale : null;
}

export type RobustBand = { median: number; lo: number; hi: number };

export function band(series: Values, { k = 2 }: { k?: number } = {}): RobustBand | null {
  const [middle, spread] = [median(series), madScaled(series)];
  if (middle === null || spread === null) return null;
  return { median: middle, lo: middle - k * spread, hi: middle + k * spread };
}

/** A mean in which a value counts half as much as one `halfLife` later. */
export function ewma([first, ...rest]: Values, { halfLife = 12 }: { halfLife?: number } = {}): number | null {
  const weight = 1 - 0.5 ** (1 / Math.max(1, halfLife));
  if (first === undefined) return null;
  return rest.reduce((running, value) => weight * value + (1 - weight) * running, first);
}

export const clamp01 = (value: number): number => clamp(value, 0, 1);

// Now against before

export type DaySeries = { date: DayKey; value: number }[];

/** The last `n` days that have a value, oldest first. */
export const seriesOf = (history: HealthDays, field: (typeof DAY_FIELDS)[number], n = 30): DaySeries =>
  Object.entries(history)
    .flatMap(([date, { [field]: value }]) => (value ? [{ date, value }] : []))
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

export function baselineVsRecent(series: DaySeries, recent = 7, base = 14): BaselineComparison | null {
  const values = series.map(({ value }) => value);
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

export type MergedSleepDay = { sleepMin: number; source: 'hc' | 'manual' | 'both' };
type SleepDays = Record<DayKey, MergedSleepDay>;

export type CalibrationState = { ready: boolean; have: number; missing: number; need: number };

/** Whether so many nights are known that a score can go by them. */
export function calibrationState(nights: SleepDays): CalibrationState {
  const [have, need] = [Object.keys(nights).length, CAL_GATES.score];
  const missing = Math.max(0, need - have);
  return { ready: missing === 0, have, missing, need };
}

type Nights = { healthDaily?: HealthDays | null; sleep?: readonly SleepNight[] | null };

const mergeSleep = remember((healthDaily: Nights['healthDaily'], sleep: Nights['sleep']): SleepDays => {
  const days = new Map<DayKey, MergedSleepDay>();
  for (const [day, { sleepMin }] of Object.entries(healthDaily ?? {}))
    if (sleepMin) days.set(day, { sleepMin, source: 'hc' });
  for (const { dateISO: day, hours } of sleep ?? []) {
    if (!hours) continue;
    const known = days.get(day);
    days.set(
      day,
      known && known.source !== 'manual'
        ? { ...known, source: 'both' }
        : { sleepMin: round(hours * 60), source: 'manual' },
    );
  }
  return Object.fromEntries(days);
});

/** The sleep of each day. What a device measured goes before what was written down. */
export const mergedSleepDays = ({ healthDaily, sleep }: Nights): SleepDays => mergeSleep(healthDaily, sleep);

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

type Signals = Partial<Record<(typeof REGIME_SIGNALS)[number], number>>;

export const signalRegime = (day: Signals): string =>
  REGIME_SIGNALS.filter((signal) => measured(day[signal])).join('+');

export const regimeChanged = (a: Signals, b: Signals): boolean => signalRegime(a) !== signalRegime(b);
