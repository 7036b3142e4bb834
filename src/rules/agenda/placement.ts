import { addDays, type DayKey, dayKey, lastDays, minuteOfDay } from '#/core/days';
import { type EventLike, eventDay, eventsBetween } from './calendar';
import {
  durationOf,
  ESSENTIAL_CATEGORIES,
  fmtMinutes,
  liveEventsOn,
  minutesOfDay,
  restedFrom,
  type Span,
  statusOf,
} from './day';
import { isHourOpen } from './filed';
import { type Busy, type FreeTimeOptions, freeTimeOn, isAtWork, workOn } from './freeTime';
import { besidesLunch } from './gaps';
import { canWait } from './lighten';
import { DAY_START, type DayLoad, type FreeSlot, getDayLoad, type LoadOptions } from './load';
import { isRecurring } from './recurrence';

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

/** So many days is something waited for that was left undone. */
const DAYS_LEFT = 14;

/** Monday's practice comes again by itself, and a birthday is over. The dog's monthly pill can be given a day later. */
export const endsWithDay = ({ recur }: EventLike): boolean => Boolean(recur && recur.freq !== 'monthly');

/** An hour that only the app has chosen is no appointment: what was not done on that day still wants to be done. */
export function wasLeft(event: EventLike, today: DayKey): boolean {
  if (!isHourOpen(event) || endsWithDay(event) || statusOf(event) !== 'live') return false;
  if (ESSENTIAL_CATEGORIES.includes(event.category ?? '')) return false;
  const day = eventDay(event) ?? today;
  return day < today && day >= addDays(today, -DAYS_LEFT);
}

/** An event that somebody wants to do and has no day for, that was put off, or left undone. A series keeps its days. */
export const waitsForPlace = (event: EventLike, today: DayKey = dayKey()): boolean =>
  Boolean(event.title && (event.deferred || !event.date || (!isRecurring(event) && wasLeft(event, today)))) &&
  !event.done &&
  statusOf(event) !== 'done';

/** The days of monthly events that were left undone. */
export const leftOfSeries = <E extends EventLike>(events: readonly E[], today: DayKey = dayKey()): E[] =>
  eventsBetween(events, addDays(today, -DAYS_LEFT), addDays(today, -1)).filter(
    (event) => isRecurring(event) && wasLeft(event, today),
  );

/** Whether an event was put off from a day, and looks for another one. What else waits can be done today. */
const isPutOff = (event: EventLike): boolean => event.deferred === true && eventDay(event) !== null;

/** Whether an event that waits may take place on a day. What was put off from that day, or a later one, may not. */
export const isWaitingOn = (event: EventLike, day: DayKey): boolean =>
  waitsForPlace(event, day) && (eventDay(event) ?? '') < day;

const nameOf = ({ id = '', title = '' }: EventLike) => ({ id, title });

/** Before this minute the app puts nothing on a day: whoever worked all night sleeps first. */
const startOn = ({ agenda }: Busy, day: DayKey, start = DAY_START): number =>
  Math.max(start, restedFrom(agenda, day));

/** Finds a time on a day for the events that have none: the most important first, of equals the longest. */
export function placeDay(busy: Busy, options: FreeTimeOptions = {}): DayPlacement {
  const { date: day = dayKey(), fmt = fmtMinutes } = options;
  const waiting = (busy.agenda ?? []).filter((event) => waitsForPlace(event, day) && !isPutOff(event));
  if (!waiting.length) return { placed: [], unplaced: [] };
  const inOrder = waiting.sort((a, b) => rankOf(a) - rankOf(b) || durationOf(b) - durationOf(a));
  const { placed, unplaced } = fillSlots(
    inOrder,
    besidesLunch(
      freeTimeOn(busy, { ...options, dayStart: startOn(busy, day, options.dayStart) }),
      liveEventsOn(busy.agenda, day),
    ),
    (event) => durationOf(event) || 60,
  );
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

/**
 * Where something that was put off takes place: at its own hour on the first day that has it free, else in the first
 * gap. It was put off because a day was too full, so it doesn't fill another one.
 */
function placeAgain(busy: Busy, event: EventLike, now: Date): PlacedEvent | null {
  const from = eventDay(event)!;
  const durationMin = Math.max(SHORTEST_MIN, durationOf(event) || 60);
  const start = minutesOfDay(event.date) ?? DAY_START;
  const own: Span = [start, start + durationMin];
  const wasAtWork = isAtWork(own, workOn(busy, from));
  const today = dayKey(now);
  const first = from < today ? today : addDays(from, 1);
  const days = lastDays(addDays(first, DAYS_AHEAD - 1), DAYS_AHEAD).filter((day) => {
    const { ownMin, capacityMin } = getDayLoad(busy.agenda, { date: day });
    const hasRoom = !ownMin || ownMin + durationMin <= capacityMin;
    return hasRoom && (!wasAtWork || workOn(busy, day).length > 0);
  });
  const at = (day: DayKey, startMin: number): PlacedEvent => {
    const time = fmtMinutes(startMin);
    return { ...nameOf(event), dateISO: `${day}T${time}`, start: time, durationMin };
  };
  const options = { now, atWork: wasAtWork, minBlock: durationMin };
  const sameHour = days.find((date) =>
    freeTimeOn(busy, {
      ...options,
      date,
      buffer: 0,
      dayStart: startOn(busy, date, own[0]),
      dayEnd: own[1],
    }).some(({ startMin }) => startMin === own[0]),
  );
  if (sameHour) return at(sameHour, own[0]);
  for (const date of days) {
    const [gap] = freeTimeOn(busy, { ...options, date, dayStart: startOn(busy, date) });
    if (gap) return at(date, gap.startMin);
  }
  return null;
}

/** Finds a time today for whatever has no day yet, and a day for what was put off. */
export function placeWaiting(busy: Busy, now: Date = new Date()): DayPlacement {
  let agenda = busy.agenda ?? [];
  const placed: PlacedEvent[] = [];
  const unplaced: DayPlacement['unplaced'] = [];
  for (const event of agenda.filter((one) => waitsForPlace(one) && isPutOff(one))) {
    const place = placeAgain({ ...busy, agenda }, event, now);
    if (place) {
      placed.push(place);
      const { dateISO: date, durationMin } = place;
      agenda = agenda.map((one) => (one === event ? { ...one, date, durationMin, deferred: false } : one));
    } else unplaced.push(nameOf(event));
  }
  const today = placeDay({ ...busy, agenda }, { date: dayKey(now), now });
  return { placed: [...placed, ...today.placed], unplaced: [...unplaced, ...today.unplaced] };
}

export type DayOverview<E extends EventLike = EventLike> = {
  date: DayKey;
  ordered: E[];
  load: DayLoad;
  free: FreeSlot[];
  next: E | null;
  /** What can be put off without asking on a day that holds too much: nothing that has begun. */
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
  const current = dayKey(now) === date ? minuteOfDay(now) : -1;
  const next = ordered.find((event) => minuteOf(event, -1) >= current) ?? null;
  const deferable =
    load.level === 'overloaded'
      ? ordered.filter((event) => canWait(event) && minuteOf(event, 0) > current)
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
