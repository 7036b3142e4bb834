import { DAY, type DayKey, dayKey, MINUTE } from '#/core/days';
import { isRecord, numberOr, recordOr, round } from '#/core/read';
import { rank } from '#/core/stats';
import { DAY_PART_BOOSTS, type DayPart } from '#/data/home/dayParts';
import type { Personalization } from '#/rules/profile/record';

// Pages that are built of blocks (the home, wellness, money) learn which of them are used: those rise, and those that
// nobody opens any more lie down in a drawer.

/** `w`: how much a block is used, old uses counting less. `l`: when it was used last. */
export type BlockUse = { w: number; l: number };

/** The uses of one page's blocks, and since when they are counted. */
export type SurfaceUsage = { since: number; blocks: Record<string, BlockUse> };
export type BlockUsage = Record<string, SurfaceUsage>;

export type Block = { id: string; visible?: boolean };

const HALF_LIFE_DAYS = 14;
/** A second tap within half an hour is the same use. */
const SAME_USE = 30 * MINUTE;
/** Uses are compared in steps, so that blocks don't change places for a trifle. */
const STEP = 0.25;
const LEARNING_DAYS = 21;
const FORGOTTEN = 0.05;

const UNUSED: SurfaceUsage = { since: 0, blocks: {} };

export function readBlockUsage(value: unknown): BlockUsage {
  const surfaces = Object.entries(recordOr(value)).filter(([, surface]) => isRecord(surface));
  return Object.fromEntries(
    surfaces.map(([name, surface]) => {
      const { since, blocks } = surface as Record<string, unknown>;
      const uses = Object.entries(recordOr(blocks)).map(([id, use]) => {
        const { w, l } = recordOr(use);
        return [id, { w: numberOr(w, 0), l: numberOr(l, 0) }] as const;
      });
      return [name, { since: numberOr(since, 0), blocks: Object.fromEntries(uses) }];
    }),
  );
}

export function decayedWeight(use: BlockUse | null | undefined, now: Date): number {
  if (!use || use.w <= 0) return 0;
  return use.w * 0.5 ** (Math.max(0, now.getTime() - use.l) / DAY / HALF_LIFE_DAYS);
}

/** The uses with one more; the same record where it doesn't count as another. */
export function noteBlockUse(
  usage: BlockUsage,
  surface: string,
  id: string,
  now: Date = new Date(),
): BlockUsage {
  const at = now.getTime();
  const page = usage[surface] ?? UNUSED;
  const known = page.blocks[id];
  if (known && at >= known.l && at - known.l < SAME_USE) return usage;
  const use = { w: round(decayedWeight(known, now) + 1, 3), l: at };
  return { ...usage, [surface]: { ...page, blocks: { ...page.blocks, [id]: use } } };
}

/** Notes when a page was first opened: its unused blocks are only put away some weeks after that. */
export function ensureSurfaceSince(usage: BlockUsage, surface: string, now: Date = new Date()): BlockUsage {
  const page = usage[surface] ?? UNUSED;
  return page.since > 0 ? usage : { ...usage, [surface]: { ...page, since: now.getTime() } };
}

type Placing<B extends Block> = {
  layout: readonly B[];
  usage: SurfaceUsage | undefined;
  /** Blocks that keep their place, and are never put away. */
  fixed?: readonly string[];
  now: Date;
};

/** The blocks by their use at this hour. Fixed ones keep their place, and the others fill the places between them. */
export function adaptiveOrder<B extends Block>({
  layout,
  usage,
  fixed = [],
  now,
  boosts = {},
}: Placing<B> & { boosts?: Readonly<Record<string, number>> }): B[] {
  const steps = ({ id }: B) => round((decayedWeight(usage?.blocks[id], now) + (boosts[id] ?? 0)) / STEP);
  const moving = rank(
    layout.filter(({ id }) => !fixed.includes(id)),
    steps,
  );
  return layout.map((block) => (fixed.includes(block.id) ? block : moving.shift()!));
}

/** Blocks in use, and those that nobody has touched for weeks. A page never puts all of its blocks away. */
export function splitDormant<B extends Block>({
  layout,
  usage,
  fixed = [],
  now,
}: Placing<B>): {
  active: B[];
  dormant: B[];
} {
  const all = { active: [...layout], dormant: [] };
  if (!usage?.since || now.getTime() - usage.since < LEARNING_DAYS * DAY) return all;
  const mayRest = ({ id, visible }: B) => visible !== false && !fixed.includes(id);
  const dormant = layout.filter(
    (block) => mayRest(block) && decayedWeight(usage.blocks[block.id], now) < FORGOTTEN,
  );
  const active = layout.filter((block) => !dormant.includes(block));
  return active.some(mayRest) ? { active, dormant } : all;
}

// ---------- what the user says about it ----------

export const autoOrderEnabled = ({ autoOrder }: Personalization, surface: string): boolean =>
  autoOrder?.[surface] !== false;

/** The personalisation with the automatic order of a page switched. */
export const withAutoOrder = (
  personalization: Personalization,
  surface: string,
  isOn: boolean,
): Personalization => ({
  ...personalization,
  autoOrder: { ...personalization.autoOrder, [surface]: isOn },
});

export const pinsFor = ({ sectionPins }: Personalization, surface: string): string[] =>
  sectionPins?.[surface] ?? [];

export const togglePin = (pins: readonly string[], id: string): string[] =>
  pins.includes(id) ? pins.filter((pin) => pin !== id) : [...pins, id];

/** Notices that are put off until tomorrow, by their day. Those of other days are forgotten. */
export const snoozeAviso = (
  snoozed: Personalization['avisoSnooze'] = {},
  id: string,
  today: DayKey = dayKey(),
): Record<string, DayKey> =>
  Object.fromEntries([...Object.entries(snoozed).filter(([, day]) => day === today), [id, today]]);

export const avisoSnoozed = (
  snoozed: Personalization['avisoSnooze'],
  id: string,
  today: DayKey = dayKey(),
): boolean => snoozed?.[id] === today;

// ---------- the hour ----------

export function partOfDay(hour: number): DayPart {
  if (hour < 5 || hour >= 23) return 'night';
  if (hour < 11) return 'morning';
  if (hour < 15) return 'midday';
  return hour < 19 ? 'afternoon' : 'evening';
}

export const daypartBoosts = (surface: string, now: Date): Readonly<Record<string, number>> =>
  DAY_PART_BOOSTS[surface]?.[partOfDay(now.getHours())] ?? {};
