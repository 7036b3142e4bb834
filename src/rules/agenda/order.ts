import type { DayKey } from '#/core/days';
import { durationOf, ESSENTIAL_CATEGORIES, minutesOfDay, sameLocalDay } from './day';
import { DAY_START, getFreeSlots } from './load';
import { fillSlots, planDay, stillToCome } from './placement';
import type { AgendaEvent } from './record';

export type OrderProposal = {
  count: number;
  /** Medical and school events, whose time others have set. */
  essentials: AgendaEvent[];
  /** What is well where it is, or has begun already. */
  stays: AgendaEvent[];
  proposal: { e: AgendaEvent; startMin: number }[];
  /** What finds no room that day. */
  noFit: AgendaEvent[];
};

/** The rest of a day with its movable events one after another in the free time. */
export function buildOrderProposal(
  agenda: readonly AgendaEvent[],
  day: DayKey,
  now: Date = new Date(),
): OrderProposal {
  const { ordered } = planDay(agenda, { date: day, now });
  const minuteNow = sameLocalDay(day, now) ? (minutesOfDay(now) ?? 0) : -1;
  const isEssential = ({ category }: AgendaEvent) => ESSENTIAL_CATEGORIES.includes(category);
  const startOf = (event: AgendaEvent) => minutesOfDay(event.date) ?? 0;
  const flexible = ordered.filter((event) => !isEssential(event) && startOf(event) > minuteNow);
  const moving = new Set(flexible.map(({ id }) => id));

  const slots = getFreeSlots(
    agenda.filter(({ id }) => !moving.has(id)),
    { date: day, dayStart: Math.max(DAY_START, stillToCome(day, now)) },
  );
  const { placed, unplaced } = fillSlots(flexible, slots, durationOf);
  const isSame = ({ item, startMin }: (typeof placed)[number]) => startOf(item) === startMin;
  return {
    count: ordered.length,
    essentials: ordered.filter(isEssential),
    stays: [
      ...ordered.filter((event) => !isEssential(event) && !moving.has(event.id)),
      ...placed.filter(isSame).map(({ item }) => item),
    ],
    proposal: placed.filter((one) => !isSame(one)).map(({ item, startMin }) => ({ e: item, startMin })),
    noFit: unplaced,
  };
}
