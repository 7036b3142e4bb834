import { DAY, dayKey } from '#/core/days';
import type { AffinityArm, FeedImpression, HomeAffinity, HourBucket, ModuleReward } from './record';

/** A card as far as the home learns from it. */
export type ShownCard = { kind?: string; id?: string; module?: string | null };

export type FeedEvent = { kind: string; module?: string; event: keyof typeof REWARD };

/** What an event says of a card: `r` 1 for a success and 0 for a failure, and how much that weighs. */
export const REWARD = {
  complete: { r: 1, w: 1 },
  open: { r: 1, w: 0.5 },
  dismiss: { r: 0, w: 1 },
  impression: { r: 0, w: 0.25 },
} as const;

export const IMPRESSIONS_CAP = 200;

/** After so many days what was learned has faded to 1/e. */
export const HALF_LIFE_DAYS = 30;

const EWMA_STEP = 0.25;

/** The part of the day, by the clock on the wall. */
export function hourBucket(now: Date): HourBucket {
  const hour = now.getHours();
  if (hour < 6) return 'madrugada';
  if (hour < 12) return 'manana';
  if (hour < 15) return 'mediodia';
  return hour < 19 ? 'tarde' : 'noche';
}

export const armKey = (kind: string, bucket: HourBucket): string => `${kind}|${bucket}`;

export const kindOf = ({ kind, id }: ShownCard): string => kind || id || 'card';

/** What was learned of a kind of card, as far as it still counts: it fades with time. */
export function decayed(arm: AffinityArm | undefined, now: Date = new Date()): AffinityArm {
  const { a, b, t } = arm ?? { a: 1, b: 1, t: now.getTime() };
  const left = Math.exp(-Math.max(0, now.getTime() - t) / DAY / HALF_LIFE_DAYS);
  const fade = (count: number) => 1 + (count - 1) * left;
  return { a: fade(a), b: fade(b), t };
}

/**
 * The record with the cards just shown, each kind once in a part of a day; null when none of them is new,
 * so that nothing has to be stored.
 */
export function recordImpressions(
  record: HomeAffinity,
  cards: readonly ShownCard[],
  now: Date = new Date(),
): HomeAffinity | null {
  const [hb, day] = [hourBucket(now), dayKey(now)];
  const seen = new Set(
    record.impressions.filter((shown) => shown.day === day).map((shown) => armKey(shown.kind, shown.hb)),
  );
  const fresh: FeedImpression[] = [];
  for (const card of cards) {
    const kind = kindOf(card);
    if (seen.has(armKey(kind, hb))) continue;
    seen.add(armKey(kind, hb));
    fresh.push({ kind, module: card.module ?? '', hb, day, ts: now.getTime(), clicked: false });
  }
  if (!fresh.length) return null;
  return { ...record, impressions: [...fresh, ...record.impressions].slice(0, IMPRESSIONS_CAP) };
}

function ewmaUpdate(known: ModuleReward | undefined, reward: number, t: number): ModuleReward {
  const { ewma, n } = known ?? { ewma: reward, n: 0 };
  return { ewma: ewma + EWMA_STEP * (reward - ewma), n: n + 1, t };
}

/** The newest showing of that kind that nothing had come of. */
function markClicked(impressions: readonly FeedImpression[], kind: string): FeedImpression[] {
  const at = impressions.findIndex((shown) => shown.kind === kind && !shown.clicked);
  return impressions.map((shown, index) => (index === at ? { ...shown, clicked: true } : shown));
}

/** The record after the user opened, completed or dismissed a card. */
export function recordFeedEvent(
  record: HomeAffinity,
  { kind, module, event }: FeedEvent,
  now: Date = new Date(),
): HomeAffinity {
  const { r, w } = REWARD[event];
  const t = now.getTime();
  const key = armKey(kind, hourBucket(now));
  const arm = decayed(record.arms[key], now);
  return {
    ...record,
    arms: { ...record.arms, [key]: { a: arm.a + w * r, b: arm.b + w * (1 - r), t } },
    modules: module
      ? { ...record.modules, [module]: ewmaUpdate(record.modules[module], r, t) }
      : record.modules,
    impressions: r ? markClicked(record.impressions, kind) : record.impressions,
  };
}

/** How a module has been received, 0 to 1; null while there is no history, which is not a bad one. */
export const moduleAffinity = ({ modules }: HomeAffinity, module: string): number | null =>
  modules[module]?.ewma ?? null;

/** How often a kind of card was shown in the last days without anything coming of it. */
export function shownRecentlyNoClick(
  { impressions }: HomeAffinity,
  kind: string,
  days = 3,
  now: Date = new Date(),
): number {
  const since = now.getTime() - days * DAY;
  return impressions.filter((shown) => shown.kind === kind && !shown.clicked && shown.ts >= since).length;
}
