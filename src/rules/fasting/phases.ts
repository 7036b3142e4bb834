import { minuteOfDay } from '#/core/days';
import { djb2 } from '#/core/ids';

import {
  FASTING_DISCLAIMER,
  FASTING_PHASES,
  type FastingMoment,
  type FastingPhase,
} from '#/data/fasting/phases';
import { type CatalogProtocol, FASTING_PROTOCOLS, LEVEL_LABELS } from '#/data/fasting/protocols';
import type { Pair } from '#/i18n/pick';
import type { EatingWindow } from './window';

export const FAST_PHASES = FASTING_PHASES;
export { FASTING_DISCLAIMER };

export const phaseAtHours = (hours: number): FastingPhase =>
  FAST_PHASES.findLast(({ minHours }) => minHours <= hours) ?? FAST_PHASES[0]!;

export const nextPhase = (hours: number): FastingPhase | null =>
  FAST_PHASES[FAST_PHASES.indexOf(phaseAtHours(hours)) + 1] ?? null;

export function hoursToNextPhase(hours: number): number | null {
  const next = nextPhase(hours);
  return next && next.minHours - hours;
}

/** Hours since the daily fast began; 0 while one may eat. */
export function hoursIntoFast(window: EatingWindow | null | undefined, now: Date = new Date()): number {
  if (!window) return 0;
  const forward = (from: number, to: number) => (to - from + 1440) % 1440;
  const since = forward(window.fastStart, minuteOfDay(now));
  return since > forward(window.fastStart, window.fastEnd) ? 0 : since / 60;
}

export const protocolByCode = (id: string | null | undefined): CatalogProtocol | undefined =>
  FASTING_PROTOCOLS.find((protocol) => protocol.id === id);

export const levelLabel = (level: string): Required<Pair> =>
  LEVEL_LABELS[level as keyof typeof LEVEL_LABELS] ?? { es: level, en: level };

/** When to send a word of support during a fast, and which kind of word. */
export const solNotifPlan = (goalHours: number): { h: number; pool: 'hunger' | 'push75' }[] =>
  [
    { h: goalHours * 0.3, pool: 'hunger' as const },
    { h: goalHours * 0.6, pool: 'hunger' as const },
    { h: goalHours * 0.75, pool: 'push75' as const },
  ].filter(({ h }) => h >= 3);

/** The same seed always gets the same words. */
export const pickSolMoment = (pool: readonly FastingMoment[], seed: string): FastingMoment | undefined =>
  pool[Number.parseInt(djb2(seed), 36) % pool.length];
