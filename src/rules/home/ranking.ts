import { dayKey } from '#/core/days';
import {
  armKey,
  decayed,
  hourBucket,
  kindOf,
  moduleAffinity,
  type ShownCard,
  shownRecentlyNoClick,
} from './affinity';
import { type Rng, sampleBeta, seededRng } from './chance';
import type { HomeAffinity } from './record';

export type RankableCard = ShownCard & { score?: number };

export type RankedCard<C extends RankableCard> = { card: C; finalScore: number; idx: number };

export type Limits<C> = {
  /** Cards in all, 6 unless said otherwise, and of one module, 2. */
  max?: number;
  perModule?: number;
  /** How alike two cards are, 0 to 1. */
  sim?: (a: C, b: C) => number;
  /** What a card's own worth counts for against being unlike the others. */
  lambda?: number;
};

/** What is learned of a kind of card moves its score between these two factors. */
export const AFF_MIN = 0.6;
export const AFF_MAX = 1.4;

/** Scores nearer to each other than this are equal, and the earlier card goes first. */
const TIE = 1e-9;

const moduleOf = (card: RankableCard) => card.module || '_';

function finalScore(card: RankableCard, affinity: HomeAffinity, now: Date, rng: Rng): number {
  const arm = affinity.arms[armKey(kindOf(card), hourBucket(now))];
  const learned = arm && arm.a + arm.b > 2;
  const { a, b } = decayed(arm, now);
  const liking = learned ? AFF_MIN + (AFF_MAX - AFF_MIN) * sampleBeta(a, b, rng) : 1;
  const ignored = shownRecentlyNoClick(affinity, kindOf(card), 3, now);
  const boost = ((moduleAffinity(affinity, card.module ?? '') ?? 0.5) - 0.5) * 12;
  return (card.score ?? 0) * liking * (1 - Math.min(0.45, 0.15 * ignored)) + boost;
}

/**
 * The cards in the order in which this user is likely to want them at this hour. Chance plays a part, so that
 * a card gets its turn, but the same one all day.
 */
export function rankCards<C extends RankableCard>(
  cards: readonly C[],
  affinity: HomeAffinity,
  { now = new Date(), ...options }: Limits<C> & { now?: Date } = {},
): C[] {
  const rng = seededRng(dayKey(now));
  const entries = cards.map((card, idx) => ({ card, finalScore: finalScore(card, affinity, now, rng), idx }));
  // Without a measure of likeness the pick by variety is the plain order of the scores.
  return mmrSelect(entries, options.sim ? options : { ...options, lambda: 1 });
}

/** The best cards that also differ from one another: each next one is weighed against those already taken. */
export function mmrSelect<C extends RankableCard>(
  entries: readonly RankedCard<C>[],
  { max = 6, perModule = 2, sim, lambda: weight = 0.8 }: Limits<C> = {},
): C[] {
  const left = [...entries];
  const scores = left.map((entry) => entry.finalScore);
  const [low, high] = [Math.min(...scores), Math.max(...scores)];
  const worth = new Map(
    left.map((entry, at) => [entry, high > low ? (scores[at]! - low) / (high - low) : 1] as const),
  );

  const picked: C[] = [];
  const isFull = (card: C) =>
    picked.filter((other) => moduleOf(other) === moduleOf(card)).length >= perModule;
  const likeness = (card: C) => Math.max(0, ...picked.map((other) => (sim ? sim(card, other) : 0)));
  while (picked.length < max) {
    let best: { at: number; value: number } | null = null;
    for (const [at, entry] of left.entries()) {
      if (isFull(entry.card)) continue;
      const value = weight * worth.get(entry)! - (1 - weight) * likeness(entry.card);
      if (!best || value > best.value + TIE) best = { at, value };
    }
    if (!best) break;
    picked.push(left.splice(best.at, 1)[0]!.card);
  }
  return picked;
}
