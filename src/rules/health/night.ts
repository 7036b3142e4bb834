import type { DayKey } from '#/core/days';
import { clamp, round } from '#/core/read';
import { sum } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { type TextOptions, t, tx } from '#/i18n/t';
import type { SleepNight } from './record';

// How the user's own nights are written, shown and added up.

/** 0 hours mean that nobody knows: who hasn't slept at all notes half an hour. */
export const LEAST_HOURS = 0.5;

/** To a tenth, as a watch tells them: 6 h 42 min are 6.7. */
export const clampHours = (hours: number): number => clamp(round(hours, 1), 0, 24);

/** 1 to 5; the middle for what nobody said. */
export const clampQuality = (quality: number): number => clamp(round(quality) || 3, 1, 5);

export const fmtHours = (hours: number, options?: Pick<TextOptions, 'lng'>): string =>
  t('sleep.hours', { hours: clampHours(hours), ...options });

export const hoursFigure = (hours: number): string => figure(hours, 1);

export const qualityLabel = (quality: number, options?: Pick<TextOptions, 'lng'>): string =>
  tx(`sleep.quality.${clampQuality(quality)}`, options);

/** How a device's hours are judged until the user says how the night was. */
export function qualityOfHours(hours: number): number {
  if (hours >= 8) return 5;
  return clamp(Math.floor(hours) - 3, 1, 4);
}

const IDEAL_HOURS = 8;

/** What these nights fell short of the hours that their sleeper needs. A long night doesn't make up for a short one. */
export const sleepDebt = (hours: readonly number[], need: number): number =>
  round(sum(hours.map((slept) => Math.max(0, need - slept))), 1);

/** The nights with this one in place of whatever lay on its day, and on the day it was moved from. */
export const withNight = (
  nights: readonly SleepNight[],
  night: SleepNight,
  movedFrom?: DayKey | null,
): SleepNight[] => [
  ...nights.filter(({ dateISO }) => dateISO !== night.dateISO && dateISO !== movedFrom),
  night,
];

const FEW_MOONS = 2;

/** Whether somebody calls their night a bad one. */
export const isBadNight = (night: SleepNight | undefined): boolean =>
  night !== undefined && night.quality > 0 && night.quality <= FEW_MOONS;

/**
 * Whether what somebody says of their night speaks against praising it: few moons, an hour less than they need, or an
 * hour more or less than the watch says.
 */
export function isDoubted(night: SleepNight | undefined, watched: number | null, need: number): boolean {
  if (!night) return false;
  const { hours } = night;
  return isBadNight(night) || hours <= need - 1 || (watched !== null && Math.abs(hours - watched) >= 1);
}

/** Whether somebody slept under six hours. Unknown nights aren't short. */
export const isShortNight = (asleep: number | null): boolean =>
  asleep !== null && asleep > 0 && asleep < 6 * 60;

export type ReadinessSign = 'ready' | 'ok' | 'tired';

const SIGNS: Readonly<Record<string, ReadinessSign>> = { descansado: 'ready', cansado: 'tired' };

/** How the morning looks by the written nights alone, 0 to 80. */
function estimateOf(newest: SleepNight, week: readonly SleepNight[]): number {
  const length = Math.min(1, clampHours(newest.hours) / IDEAL_HOURS) * 0.5;
  const quality = ((clampQuality(newest.quality) - 1) / 4) * 0.3;
  const debt = Math.min(
    1,
    sleepDebt(
      week.map(({ hours }) => clampHours(hours)),
      IDEAL_HOURS,
    ) / 14,
  );
  return round((length + quality) * (1 - debt * 0.4) * 100);
}

/** What the morning is good for: as measured, else by the nights that were written down, newest first. */
export function readinessSign(
  label: string | undefined,
  newestFirst: readonly SleepNight[],
): ReadinessSign | null {
  if (label) return SIGNS[label] ?? 'ok';
  const newest = newestFirst[0];
  if (!newest) return null;
  const estimate = estimateOf(newest, newestFirst.slice(0, 7));
  if (estimate >= 70) return 'ready';
  return estimate >= 45 ? 'ok' : 'tired';
}
