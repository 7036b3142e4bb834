import { type DayKey, dayOf, daysBetween, lastDays, parseDay } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { type AgendaEvent, localText, momentOf } from './record';
import { isRecurring, occurrenceOn } from './recurrence';

/** What the rules read of an event. Old records lack fields, so each may be missing. */
export type EventLike = Partial<AgendaEvent>;

const LOCAL_LENGTH = 'YYYY-MM-DDTHH:MM'.length;

/** The local day of an event's date. Most dates are local texts that begin with it, and there may be thousands. */
export function eventDay({ date }: EventLike): DayKey | null {
  if (!date) return null;
  return date.length === LOCAL_LENGTH && date[10] === 'T' ? date.slice(0, 10) : dayOf(momentOf(date));
}

/** A list of events sorted into days. Positions stand for events, so that answers keep the list's order. */
type Sorted = { events: readonly EventLike[]; byDay: Map<DayKey, number[]>; recurring: number[] };

function sortIntoDays(events: readonly EventLike[]): Sorted {
  const sorted: Sorted = { events, byDay: new Map(), recurring: [] };
  events.forEach((event, at) => {
    if (!event.date) return;
    if (event.recur && isRecurring(event)) {
      sorted.recurring.push(at);
      return;
    }
    const day = eventDay(event);
    const others = day && sorted.byDay.get(day);
    if (others) others.push(at);
    else if (day) sorted.byDay.set(day, [at]);
  });
  return sorted;
}

const MOST_CHANGES = 100;

/** Where a list differs from an earlier one; nothing when that is in too many places. */
function changesSince(before: readonly EventLike[], events: readonly EventLike[]): number[] | null {
  const changes: number[] = [];
  for (let at = 0; at < events.length; at++) {
    if (events[at] !== before[at] && changes.push(at) > MOST_CHANGES) return null;
  }
  return changes;
}

/** A sorted list, the places in which this one differs from it, and the days already asked for. */
type Calendar = { sorted: Sorted; changes: number[]; answers: Map<DayKey, EventLike[]> };

/** Lists shorter than this are sorted faster than they are compared. */
const LONG_LIST = 500;

let lastLong: Sorted | null = null;

/**
 * Sorting ten years of events takes long, so it is done once. After a change only the changed events are sorted anew.
 */
const calendarOf = rememberFor((events: readonly EventLike[]): Calendar => {
  const changes = lastLong && events.length >= LONG_LIST ? changesSince(lastLong.events, events) : null;
  if (lastLong && changes) return { sorted: lastLong, changes, answers: new Map() };
  const sorted = sortIntoDays(events);
  if (events.length >= LONG_LIST) lastLong = sorted;
  return { sorted, changes: [], answers: new Map() };
});

/** The event as it happens on a day; nothing where it does not, or where its series was finished on another. */
function onDay<E extends EventLike>(event: E, day: DayKey, noon: Date): E | null {
  if (!event.date) return null;
  if (!event.recur) return eventDay(event) === day ? event : null;
  const when = occurrenceOn(event, noon);
  if (!when || !isRecurring(event)) return when && event;
  return event.done && dayOf(event.completedAt) !== day ? null : { ...event, date: localText(when) };
}

/** All events of a day, whatever became of them, in the order of the list; recurring ones dated on that day. */
export function eventsOn<E extends EventLike>(
  events: readonly E[] | null | undefined,
  day: DayKey,
): readonly E[] {
  const noon = parseDay(day);
  if (!noon || !events) return [];
  const { sorted, changes, answers } = calendarOf(events);
  const known = answers.get(day);
  if (known) return known as E[];
  const places = new Set([...(sorted.byDay.get(day) ?? []), ...sorted.recurring, ...changes]);
  const found = [...places]
    .sort((a, b) => a - b)
    .flatMap((at) => (at < events.length ? (onDay(events[at] as E, day, noon) ?? []) : []));
  answers.set(day, found);
  return found;
}

/** The events of several days, day by day, in the order of the list within each. */
export const eventsBetween = <E extends EventLike>(events: readonly E[], from: DayKey, to: DayKey): E[] =>
  lastDays(to, daysBetween(from, to) + 1).flatMap((day) => eventsOn(events, day));
