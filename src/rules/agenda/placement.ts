import { addDays, type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { type EventLike, eventDay } from './calendar';
import { durationOf, ESSENTIAL_CATEGORIES, fmtMinutes, liveEventsOn, minutesOfDay, statusOf } from './day';
import { type Busy, type FreeTimeOptions, freeTimeOn } from './freeTime';
import { type DayLoad, type FreeSlot, getDayLoad, type LoadOptions } from './load';

export type PlacedEvent = { id: string; title: string; dateISO: string; start: string; durationMin: number };
export type DayPlacement = { placed: PlacedEvent[]; unplaced: { id: string; title: string }[] };

/** Minutes kept free after everything that is placed. */
const PAUSE_MIN = 10;
const SHORTEST_MIN = 15;

export type Placed<T> = { item: T; startMin: number; durationMin: number };

/** Puts items, in their order, each into the first free slot that still has room for it. */
export function fillSlots<T>(
  items: readonly T[],
  slots: readonly FreeSlot[],
  lengthOf: (item: T) => number,
): { placed: Placed<T>[]; unplaced: T[] } {
  const room = slots.map(({ startMin, endMin }) => ({ from: startMin, to: endMin }));
  const placed: Placed<T>[] = [];
  const unplaced: T[] = [];
  for (const item of items) {
    const durationMin = Math.max(SHORTEST_MIN, lengthOf(item) || 0);
    const slot = room.find(({ from, to }) => to - from >= durationMin);
    if (slot) {
      placed.push({ item, startMin: slot.from, durationMin });
      slot.from += durationMin + PAUSE_MIN;
    } else unplaced.push(item);
  }
  return { placed, unplaced };
}

const PRIORITIES = ['high', 'medium', 'low'];
const rankOf = (event: EventLike) =>
  PRIORITIES.includes(event.priority ?? '') ? PRIORITIES.indexOf(event.priority!) : 1;

/** An event that somebody wants to do and has no day for, or that was put off. */
export const waitsForPlace = (event: EventLike): boolean =>
  Boolean(event.title && (event.deferred || !event.date)) && !event.done && statusOf(event) !== 'done';

/** The day from which an event was put off. */
export const putOffFrom = (event: EventLike): DayKey | null => (event.deferred ? eventDay(event) : null);

/** Whether an event that waits may take place on a day. What was put off from that day, or a later one, may not. */
export const isWaitingOn = (event: EventLike, day: DayKey): boolean =>
  waitsForPlace(event) && (putOffFrom(event) ?? '') < day;

/** Finds a time on a day for the events that have none: the most important first, of equals the longest. */
export function placeDay(busy: Busy, options: FreeTimeOptions = {}): DayPlacement {
  const { date: day = dayKey(), fmt = fmtMinutes } = options;
  const waiting = (busy.agenda ?? []).filter((event) => isWaitingOn(event, day));
  if (!waiting.length) return { placed: [], unplaced: [] };
  const inOrder = waiting.sort((a, b) => rankOf(a) - rankOf(b) || durationOf(b) - durationOf(a));
  const { placed, unplaced } = fillSlots(
    inOrder,
    freeTimeOn(busy, options),
    (event) => durationOf(event) || 60,
  );
  const nameOf = (event: EventLike) => ({ id: event.id ?? '', title: event.title ?? '' });
  return {
    placed: placed.map(({ item, startMin, durationMin }) => ({
      ...nameOf(item),
      dateISO: `${day}T${fmtMinutes(startMin)}`,
      start: fmt(startMin),
      durationMin,
    })),
    unplaced: unplaced.map(nameOf),
  };
}

/** So many days ahead is a time looked for. */
const DAYS_AHEAD = 14;

/** Finds a time today for whatever waits for one, and for what was put off on the first later day that has room. */
export function placeWaiting(busy: Busy, now: Date = new Date()): DayPlacement {
  const today = dayKey(now);
  const all = busy.agenda ?? [];
  let left = all.filter(waitsForPlace);
  const placed: PlacedEvent[] = [];
  for (let days = 0; days < DAYS_AHEAD && left.length; days++) {
    const day = addDays(today, days);
    const settled = new Set(placed.map(({ id }) => id));
    const isOut = (event: EventLike) =>
      settled.has(event.id ?? '') || (days > 0 && !putOffFrom(event) && waitsForPlace(event));
    const agenda = all.filter((event) => !isOut(event));
    placed.push(...placeDay({ ...busy, agenda }, { date: day, now }).placed);
    left = left.filter(({ id }) => !placed.some((one) => one.id === id));
  }
  return { placed, unplaced: left.map(({ id = '', title = '' }) => ({ id, title })) };
}

export type DayOverview<E extends EventLike = EventLike> = {
  date: DayKey;
  ordered: E[];
  load: DayLoad;
  free: FreeSlot[];
  next: E | null;
  /** What could be put off on a day that holds too much. */
  deferable: E[];
  summary: Pick<DayLoad, 'count' | 'bookedMin' | 'capacityMin' | 'level' | 'collisions'> & {
    freeSlots: Pick<FreeSlot, 'start' | 'end' | 'lengthMin'>[];
    nextTitle: string | null;
    nextTime: string | null;
    deferableTitles: string[];
  };
};

const MOST_DEFERABLE = 6;

/** A day at a glance: its events in order, how full it is, where there is room and what comes next. */
export function planDay<E extends EventLike>(
  busy: Busy & { agenda?: readonly E[] | null },
  options: FreeTimeOptions & LoadOptions = {},
): DayOverview<E> {
  const events = busy.agenda;
  const { date = dayKey(), now = new Date(), fmt = fmtMinutes } = options;
  const minuteOf = (event: E, unknown: number) => minutesOfDay(event.date) ?? unknown;
  const ordered = liveEventsOn(events, date).sort((a, b) => minuteOf(a, 0) - minuteOf(b, 0));
  const load = getDayLoad(events, { ...options, date });
  const free = freeTimeOn(busy, { ...options, date });
  const current = now && dayKey(now) === date ? minuteOfDay(now) : -1;
  const next = ordered.find((event) => minuteOf(event, -1) >= current) ?? null;
  const deferable =
    load.level === 'overloaded'
      ? ordered.filter((event) => !ESSENTIAL_CATEGORIES.includes(event.category ?? 'other'))
      : [];
  const nextMinute = next && minutesOfDay(next.date);
  return {
    date,
    ordered,
    load,
    free,
    next,
    deferable,
    summary: {
      count: load.count,
      bookedMin: load.bookedMin,
      capacityMin: load.capacityMin,
      level: load.level,
      collisions: load.collisions,
      freeSlots: free.map(({ start, end, lengthMin }) => ({ start, end, lengthMin })),
      nextTitle: next?.title ?? null,
      nextTime: nextMinute === null ? null : fmt(nextMinute),
      deferableTitles: deferable.slice(0, MOST_DEFERABLE).map((event) => event.title ?? ''),
    },
  };
}
