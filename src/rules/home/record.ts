import type { DayKey } from '#/core/days';
import { isRecord, recordOr, recordsOf } from '#/core/read';

/** Successes and failures of one kind of card in one part of the day, each counted from 1. */
export type AffinityArm = { a: number; b: number; t: number };

/** How the user has lately received what a module offers: a moving mean between 0 and 1. */
export type ModuleReward = { ewma: number; n: number; t: number };

export type HourBucket = 'madrugada' | 'manana' | 'mediodia' | 'tarde' | 'noche';

export type FeedImpression = {
  kind: string;
  module: string;
  hb: HourBucket;
  day: DayKey;
  ts: number;
  clicked: boolean;
};

/** What the home feed has learned of its user. */
export type HomeAffinity = {
  /** By "<card kind>|<part of the day>". */
  arms: Record<string, AffinityArm>;
  modules: Record<string, ModuleReward>;
  /** Newest first. */
  impressions: FeedImpression[];
  version: 1;
};

export const HOME_AFFINITY_VERSION = 1;

const onlyRecords = <T>(value: unknown): Record<string, T> =>
  Object.fromEntries(Object.entries(recordOr(value)).filter(([, entry]) => isRecord(entry))) as Record<
    string,
    T
  >;

export function normAffinity(value: unknown): HomeAffinity {
  const stored = recordOr(value);
  return {
    arms: onlyRecords(stored.arms),
    modules: onlyRecords(stored.modules),
    impressions: recordsOf<FeedImpression>(stored.impressions),
    version: HOME_AFFINITY_VERSION,
  };
}

export const emptyAffinity = (): HomeAffinity => normAffinity(null);
