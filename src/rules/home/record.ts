import type { DayKey } from '#/core/days';
import { isRecord, numberOr, oneOf, readList, readMap, readText, recordOr, textOr } from '#/core/read';

/** Successes and failures of one kind of card in one part of the day, each counted from 1. */
export type AffinityArm = { a: number; b: number; t: number };

/** How the user has lately received what a module offers: a moving mean between 0 and 1. */
export type ModuleReward = { ewma: number; n: number; t: number };

export const HOUR_BUCKETS = ['madrugada', 'manana', 'mediodia', 'tarde', 'noche'] as const;
export type HourBucket = (typeof HOUR_BUCKETS)[number];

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

/** What is missing counts as never tried. */
const readArm = (value: unknown): AffinityArm | null =>
  isRecord(value) ? { a: numberOr(value.a, 1), b: numberOr(value.b, 1), t: numberOr(value.t, 0) } : null;

const readReward = (value: unknown): ModuleReward | null =>
  isRecord(value)
    ? { ewma: numberOr(value.ewma, 0), n: numberOr(value.n, 0), t: numberOr(value.t, 0) }
    : null;

const readImpression = (value: Record<string, unknown>): FeedImpression | null => {
  const kind = readText(value.kind);
  return kind
    ? {
        kind,
        module: textOr(value.module),
        hb: oneOf(value.hb, HOUR_BUCKETS, 'manana'),
        day: textOr(value.day),
        ts: numberOr(value.ts, 0),
        clicked: value.clicked === true,
      }
    : null;
};

export function normAffinity(value: unknown): HomeAffinity {
  const stored = recordOr(value);
  return {
    arms: readMap(stored.arms, readArm),
    modules: readMap(stored.modules, readReward),
    impressions: readList(stored.impressions, readImpression),
    version: HOME_AFFINITY_VERSION,
  };
}

export const emptyAffinity = (): HomeAffinity => normAffinity(null);
