import { addDays, clockText, DAY_MINUTES, type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { type EventLike, eventDay, eventsOn } from './calendar';
import { momentOf } from './record';
import { isShift } from './titles';

/** The categories whose events are never moved or put off by a plan. */
export const ESSENTIAL_CATEGORIES = ['medical', 'school', 'tutor'];

/** Whether the occurrence of a day was ticked off. */
export const isTickedOn = ({ completedToday, tickedDays }: EventLike, day: DayKey): boolean =>
  completedToday === day || Boolean(tickedDays?.includes(day));

/** Whether the occurrence that the event's date names was ticked off. */
export function isEventCompleted(event: EventLike): boolean {
  if (!event.completedToday && !event.tickedDays) return false;
  const day = eventDay(event);
  return day !== null && isTickedOn(event, day);
}

export type EventStatus = 'live' | 'done' | 'deferred';

/**
 * Whether an event is open, done or put off; of one that repeats, the occurrence on its date. Everything that asks this
 * asks here.
 */
export function statusOf(event: EventLike): EventStatus {
  if (event.deferred) return 'deferred';
  return event.done || isEventCompleted(event) ? 'done' : 'live';
}

const MOST_TICKED = 60;

/** Ticks the occurrence of a day off, or takes the tick back, also one that had finished the event for good. */
export function toggleEventOn<E extends EventLike>(event: E, day: DayKey): E {
  const { completedToday, tickedDays = [] } = event;
  const isTicked = event.done || isTickedOn(event, day);
  const last = isTicked ? (completedToday === day || event.done ? null : completedToday) : day;
  const before = [...tickedDays, ...(completedToday ? [completedToday] : [])].filter((one) => one !== day);
  const days = [...new Set([...before, ...(isTicked ? [] : [day])])].sort().slice(-MOST_TICKED);
  return {
    ...event,
    ...(event.done && { done: false, completedAt: undefined }),
    completedToday: last,
    // An event that comes once has no other day to remember.
    ...(event.recur && { tickedDays: days.length ? days : undefined }),
  };
}

/** The events that have their place on a day, done or not: those put off have none. */
export const shownOn = <E extends EventLike>(events: readonly E[], day: DayKey): E[] =>
  eventsOn(events, day).filter((event) => statusOf(event) !== 'deferred');

/** The events that still ask for their time on a day. */
export const liveEventsOn = <E extends EventLike>(
  events: readonly E[] | null | undefined,
  day: DayKey,
): E[] => eventsOn(events, day).filter((event) => statusOf(event) === 'live');

/** The open events of a day that haven't ended yet: what is over can no longer be moved, and crosses nothing. */
export const eventsLeft = <E extends EventLike>(
  events: readonly E[] | null | undefined,
  day: DayKey,
  now: Date,
): E[] => {
  const live = liveEventsOn(events, day);
  return day === dayKey(now)
    ? live.filter((event) => (spanOf(event)?.[1] ?? Number.POSITIVE_INFINITY) > minuteOfDay(now))
    : live;
};

export function minutesOfDay(when: string | undefined): number | null {
  const moment = momentOf(when);
  return moment && minuteOfDay(moment);
}

export const fmtMinutes = (minutes: number): string => clockText(Math.max(0, minutes));

/** Minutes; an event of unknown length takes an hour, at most until midnight, and a milestone none. */
export const durationOf = ({ isMilestone, durationMin, date }: EventLike): number =>
  isMilestone ? 0 : (durationMin ?? Math.min(60, DAY_MINUTES - (minutesOfDay(date) ?? 0)));

export type Span = [start: number, end: number];

/** Where an event lies in its day, when its time can be read. */
export function spanOf(event: EventLike): Span | null {
  const start = minutesOfDay(event.date);
  return start === null ? null : [start, start + durationOf(event)];
}

/** What began the day before and goes on past midnight, with its hours of this day: a night shift until eight. */
export const runningInto = <E extends EventLike>(
  events: readonly E[] | null | undefined,
  day: DayKey,
): { event: E; span: Span }[] =>
  shownOn(events ?? [], addDays(day, -1)).flatMap((event) => {
    const end = (spanOf(event)?.[1] ?? 0) - DAY_MINUTES;
    return end > 0 ? [{ event, span: [0, end] }] : [];
  });

/** What comes every day is part of the evening or the night itself, like walking the dog or sleeping, unless it is a shift. */
export const isOfEveryDay = (event: EventLike): boolean => event.recur?.freq === 'daily' && !isShift(event);

/** What goes on after this minute has taken the night, not the evening. */
const SMALL_HOURS = 5 * 60;
/** What ends later isn't a night without sleep: a congress of two days. */
const NOON = 12 * 60;
const NIGHT_OF_SLEEP = 8 * 60;

/**
 * The minute of a day from which something new can be planned: not while a shift of last night goes on, nor in the eight
 * hours in which its night is slept. 0 on most days.
 */
export function restedFrom(events: readonly EventLike[] | null | undefined, day: DayKey): number {
  const ends = runningInto(events, day).map(({ event, span: [, end] }) => {
    const wasUp = end > SMALL_HOURS && end <= NOON && !isOfEveryDay(event);
    return wasUp ? end + NIGHT_OF_SLEEP : end;
  });
  return Math.max(0, ...ends);
}

/** Spans in order, those that overlap or touch made one. */
export function mergeIntervals(spans: readonly Readonly<Span>[]): Span[] {
  const merged: Span[] = [];
  for (const [start, end] of [...spans].sort((a, b) => a[0] - b[0])) {
    const last = merged.at(-1);
    if (last && start <= last[1]) last[1] = Math.max(last[1], end);
    else merged.push([start, end]);
  }
  return merged;
}
