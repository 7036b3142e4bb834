import { DAY_MINUTES, type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { sum } from '#/core/stats';
import { isMedicine } from '#/data/health/medicines';
import { isOfFreeDay } from '#/rules/freeday/plan';
import type { EventLike } from './calendar';
import { fmtMinutes, liveEventsOn, mergeIntervals, runningInto, type Span, spanOf } from './day';
import { isHourOpen } from './filed';
import { isShift } from './titles';

/** Turns minutes after midnight into the text shown. */
export type MinuteFormat = (minutes: number) => string;

export type DayWindow = {
  /** Minutes after midnight: from 8 in the morning to 10 at night unless said otherwise. */
  dayStart?: number;
  dayEnd?: number;
};

export type SlotOptions = DayWindow & {
  date?: DayKey;
  minBlock?: number;
  /** Minutes kept free before and after every event. */
  buffer?: number;
  fmt?: MinuteFormat;
  /** What takes time besides the events. */
  taken?: readonly Span[];
};

export type FreeSlot = { start: string; end: string; startMin: number; endMin: number; lengthMin: number };

export const DAY_START = 480;
export const DAY_END = 1320;

/** The stretches of a window that no span covers, in order. Shorter ones than `least` are no use. */
export function gapsBetween(spans: readonly Span[], [start, end]: Span, least: number): Span[] {
  const gaps: Span[] = [];
  let from = start;
  for (const [busyFrom, busyTo] of [...mergeIntervals(spans), [end, end]] as Span[]) {
    if (Math.min(busyFrom, end) - from >= least) gaps.push([from, Math.min(busyFrom, end)]);
    from = Math.max(from, busyTo);
  }
  return gaps;
}

/** The minute of a day from which something can still be done on it; on other days than today that is any. */
export const stillToCome = (day: DayKey, now: Date): number =>
  dayKey(now) === day ? Math.ceil(minuteOfDay(now) / 5) * 5 : 0;

/** The room between events. What else takes somebody's time is known to `freeTimeOn`. */
export function getFreeSlots(
  events: readonly EventLike[] | null | undefined,
  options: SlotOptions = {},
): FreeSlot[] {
  const { date = dayKey(), dayStart = DAY_START, dayEnd = DAY_END, minBlock = 30, buffer = 10 } = options;
  const { fmt: write = fmtMinutes } = options;
  // The reminder of a bill takes no time, and needs no pause around it.
  const live = liveEventsOn(events, date).filter(({ paymentId }) => !paymentId);
  const running = runningInto(events, date).map(({ span }) => span);
  const busy = [...live.map(spanOf), ...running, ...(options.taken ?? [])]
    .filter((span) => span !== null)
    .map(([from, to]): Span => [Math.max(dayStart, from - buffer), Math.min(dayEnd, to + buffer)])
    .filter(([from, to]) => to > from);
  return gapsBetween(busy, [dayStart, dayEnd], minBlock).map(([startMin, endMin]) => ({
    start: write(startMin),
    end: write(endMin),
    startMin,
    endMin,
    lengthMin: endMin - startMin,
  }));
}

export type DayLoad = {
  bookedMin: number;
  /** The same without a shift at work and the stops of a trip: so full is the rest of the day. */
  ownMin: number;
  capacityMin: number;
  ratio: number;
  level: 'ok' | 'heavy' | 'overloaded';
  collisions: number;
  count: number;
  suggestion: 'rebalance' | null;
};

/** However short they are, a day with so many events isn't a light one. */
export const MANY_EVENTS = 4;

export type LoadOptions = { date?: DayKey; capacityMin?: number; comfortMin?: number };

/** A milestone has no length, but it still takes so many minutes out of the day. */
const MILESTONE_MIN = 10;

/** The plan of a free day lasts until the evening, but it makes the day no fuller than an hour would. */
const FREE_DAY_MIN = 60;

/** What an event takes of its day: nothing after midnight. */
function weighed(event: EventLike): Span | null {
  const span = spanOf(event);
  if (!span) return null;
  const [start, end] = span;
  return [start, Math.min(end, isOfFreeDay(event) ? start + FREE_DAY_MIN : DAY_MINUTES)];
}

/** Nobody can put off a shift at work, and the stops of a trip are what its day is for. */
const isOwn = (event: EventLike): boolean => !isShift(event) && event.source !== 'travel';

const hasOwnRoom = ({ durationMin, category = 'other' }: EventLike): boolean =>
  durationMin !== undefined || category !== 'other';

/** What has no hour of its own stands in a gap of its day, and a pill is also taken at work: neither is in anybody's way. */
export const needsNoRoom = (event: EventLike): boolean =>
  isHourOpen(event) || (!hasOwnRoom(event) && isMedicine(event.title));

/** Neighbours in the order of their start that lie over each other. */
export function crossingsOf<E extends EventLike>(events: readonly E[]): [E, E][] {
  const sorted = events
    .flatMap((event) => {
      const span = needsNoRoom(event) ? null : weighed(event);
      return span && span[1] > span[0] ? [{ event, span }] : [];
    })
    .sort((a, b) => a.span[0] - b.span[0]);
  return sorted.flatMap(({ event, span: [start] }, at): [E, E][] => {
    const before = sorted[at - 1];
    return before && start < before.span[1] ? [[before.event, event]] : [];
  });
}

function levelOf(ratio: number, comfortable: number): DayLoad['level'] {
  if (ratio >= 1) return 'overloaded';
  return ratio >= comfortable ? 'heavy' : 'ok';
}

/** Errands without a length or a kind that were typed for the same hour, say the tomatoes and the bins: both can be done. */
export const mayGoTogether = (events: readonly EventLike[]): boolean => !events.some(hasOwnRoom);

/** How full a day is. */
export function getDayLoad(
  events: readonly EventLike[] | null | undefined,
  options: LoadOptions = {},
): DayLoad {
  const { date = dayKey(), capacityMin = 480, comfortMin = 360 } = options;
  // The reminder of a bill takes no time, and is no appointment.
  const live = liveEventsOn(events, date).filter(({ paymentId }) => !paymentId);
  const minutesIn = (list: readonly EventLike[]) =>
    sum(list.map(weighed).map((span) => (span ? span[1] - span[0] || MILESTONE_MIN : 0)));
  const bookedMin = minutesIn(live);
  const ownMin = minutesIn(live.filter(isOwn));
  const ratio = capacityMin > 0 ? ownMin / capacityMin : 0;
  const level = capacityMin > 0 ? levelOf(ratio, comfortMin / capacityMin) : 'ok';
  return {
    bookedMin,
    ownMin,
    capacityMin,
    ratio,
    level,
    collisions: crossingsOf(live).length,
    count: live.length,
    suggestion: level === 'ok' ? null : 'rebalance',
  };
}
