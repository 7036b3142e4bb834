import { addDays, clockText, dayOf, daysBetween, readClock, twoDigits } from '#/core/days';
import { facts, fold } from '#/core/text';
import { shownOn } from '#/rules/agenda/day';
import { isHourOpen } from '#/rules/agenda/filed';
import { readPhrases } from '#/rules/agenda/phrases';
import type { AgendaEvent } from '#/rules/agenda/record';
import { readTime } from '#/rules/agenda/timeReading';
import { isFlight } from '#/rules/agenda/titles';
import { DINNER } from '#/rules/agenda/usualHours';
import { isRide, needsFlight } from './cost';
import type { ItineraryBlock, ItineraryPlan, ItinerarySegment, Trip } from './record';
import { blocksIn, daysOfTrip, segmentAt, withBlocks, withStop } from './route';

// The stops of an itinerary as events of the agenda, and how those follow when the plan changes.

type Stop = Pick<AgendaEvent, 'title' | 'date' | 'notes'> & {
  id: string;
  durationMin?: number;
  block: ItineraryBlock;
  /** By what a stop is known that was changed, or that a new plan has again. */
  name: string;
};

const FIRST_HOUR = 9;
const LAST_HOUR = 21;

/** A stop without a time gets the next full hour of its day, a dinner the last one. */
const timeOf = ({ time, title }: ItineraryBlock, at: number): string =>
  readClock(time) !== null && /^\d\d:\d\d$/.test(time)
    ? time
    : `${twoDigits(DINNER.test(fold(title)) ? LAST_HOUR : Math.min(LAST_HOUR, FIRST_HOUR + at))}:00`;

/** Every stop that has a date. */
const stopsOf = (trip: Trip): Stop[] =>
  daysOfTrip(trip).flatMap(({ city, at, day, date, blocks }) =>
    blocks.flatMap((block, position) => {
      const title = block.title || block.placeQuery;
      if (!date || !title) return [];
      return {
        id: `travel:${trip.id}:${at}:${day}:${position}`,
        block,
        name: `${fold(city)}|${day}|${fold(title)}`,
        title,
        date: `${date}T${timeOf(block, position)}`,
        notes: facts(block.note, block.why, block.placeQuery && `📍 ${block.placeQuery}`, city),
        ...(block.durationMin > 0 && { durationMin: block.durationMin }),
      };
    }),
  );

/**
 * When somebody leaves, as the trip tells ("Vuelo 18:30") or the agenda: by the last flight of the day, or where nobody
 * flies by the first train, bus or ferry. Whoever takes another one is there already. Empty where neither tells.
 */
function departureOf(trip: Trip, agenda: readonly AgendaEvent[]): string {
  const { startISO, endISO, transport } = trip;
  const said = startISO && readTime(readPhrases(transport));
  const events = shownOn(agenda, startISO).filter((event) => !isHourOpen(event) && event.source !== 'travel');
  const timesOf = (those: readonly AgendaEvent[]) => those.map(({ date }) => date).sort();
  const flights = timesOf(events.filter(isFlight));
  const isFlying = flights.length > 0 || (transport !== '' && needsFlight(trip));
  const times = isFlying ? flights : timesOf(events.filter(isRide));
  // On a day trip, the last flight leads home.
  const left = isFlying && startISO !== endISO ? times : times.slice(0, 1);
  const told = said ? [`${startISO}T${clockText(said.hour * 60 + said.minute)}`] : [];
  return [...told, ...left].sort().at(-1) ?? '';
}

/** The stops that can be made: until they leave, everybody is still at home. What somebody has typed is always one. */
export function stopsAhead(trip: Trip, agenda: readonly AgendaEvent[]): Stop[] {
  const departure = departureOf(trip, agenda);
  return stopsOf(trip).filter(({ date, block }) => block.isOwn || date > departure);
}

const isOf = (trip: Trip, { source, tripId }: AgendaEvent) => source === 'travel' && tripId === trip.id;

/** Whether the agenda has the plan. A train that somebody has typed is there before anybody was asked about the rest. */
export function isInAgenda(agenda: readonly AgendaEvent[], trip: Trip): boolean {
  const known = new Set(agenda.filter((event) => isOf(trip, event)).map(({ id }) => id));
  const planned = stopsAhead(trip, agenda).filter(({ block }) => !block.isOwn);
  return planned.length ? planned.some(({ id }) => known.has(id)) : known.size > 0;
}

const eventOf = (trip: Trip, { name: _, block: __, ...stop }: Stop): AgendaEvent => ({
  ...stop,
  category: 'activity',
  location: '',
  source: 'travel',
  tripId: trip.id,
});

/** The agenda with all stops of the trip. Those that it had stay as they are. */
export function withStops(agenda: readonly AgendaEvent[], trip: Trip): AgendaEvent[] {
  const known = new Map(agenda.filter((event) => isOf(trip, event)).map((event) => [event.id, event]));
  return [
    ...agenda.filter((event) => !isOf(trip, event)),
    ...stopsAhead(trip, agenda).map((stop) => known.get(stop.id) ?? eventOf(trip, stop)),
  ];
}

const isWay = (block: ItineraryBlock): boolean => isRide(block) || isFlight(block);

/**
 * The cities of a plan when one leaves so many days later, or earlier, and comes home as before. The stops stay on their
 * dates: the first city counts its days from the departure, so they get other numbers. Only the train there is taken when
 * one leaves.
 */
export function leavingLater(
  plan: ItineraryPlan,
  cities: readonly { city: string }[],
  later: number,
): ItinerarySegment[] {
  const city = segmentAt(plan, cities, 0);
  if (!later || !city) return plan.segments;
  const ways = city.days.filter(({ day }) => day === 1).flatMap(({ blocks }) => blocks.filter(isWay));
  const stayed = city.days.map((one) => ({
    ...withBlocks(
      one,
      one.blocks.filter((block) => !ways.includes(block)),
    ),
    day: one.day - later,
  }));
  const first = stayed.find(({ day }) => day === 1) ?? { day: 1, theme: '', blocks: [], dayBudget: 0 };
  const days = [
    ...stayed.filter((one) => one !== first),
    withBlocks(first, ways.reduce(withStop, first.blocks)),
  ]
    .filter(({ blocks }) => blocks.length)
    .sort((a, b) => a.day - b.day);
  return plan.segments.map((one) => (one === city ? { ...one, days } : one));
}

/**
 * The sources of "Salida a Lisboa" and "Vuelta de Lisboa", which a process adds to the agenda together with its trip. They
 * are no stops of the itinerary, but go where its first and its last day go.
 */
export const waysOf = (tripId: string) => [`departure:${tripId}`, `return:${tripId}`] as const;

/** The agenda without a trip that was deleted. */
export const withoutTrip = (agenda: readonly AgendaEvent[], trip: Trip): AgendaEvent[] => {
  const ways: readonly string[] = waysOf(trip.id);
  return agenda.filter((event) => !isOf(trip, event) && !ways.includes(event.source ?? ''));
};

/** When an event takes place whose stop or trip went from one day to another. It keeps its hour. */
const movedWith = (date: string, before: string, after: string): string =>
  addDays(date.slice(0, 10), daysBetween(before.slice(0, 10), after.slice(0, 10))) + date.slice(10);

/** The agenda with the departure and the return on the trip's new days. Without such a day there is none. */
function withWays(agenda: AgendaEvent[], before: Trip, after: Trip): AgendaEvent[] {
  if (before.startISO === after.startISO && before.endISO === after.endISO) return agenda;
  const [there, back] = waysOf(before.id);
  const moved = (event: AgendaEvent, was: string, now: string) =>
    was && now ? { ...event, date: movedWith(event.date, was, now) } : [];
  return agenda.flatMap((event) => {
    if (event.source === there) return moved(event, before.startISO, after.startISO);
    return event.source === back ? moved(event, before.endISO, after.endISO) : event;
  });
}

/**
 * The agenda after a trip has changed, if it has stops there. What the user did to an event stays: its tick, another
 * hour, and that it was deleted. Stops that nobody has typed only join others of their kind.
 */
export function followTrip(all: AgendaEvent[], before: Trip, after: Trip): AgendaEvent[] {
  const agenda = withWays(all, before, after);
  const events = new Map(agenda.filter((event) => isOf(before, event)).map((event) => [event.id, event]));
  if (!events.size) return agenda;
  const stops = stopsOf(before);
  const isPlanThere = stops.some(({ id, block }) => !block.isOwn && events.has(id));
  const kept = new Set(blocksIn(after.aiItinerary));
  const changed = stops.filter(({ block }) => !kept.has(block));
  /** The same stop before. Of two with one name on a day, each is found once. */
  const beforeOf = (stop: Stop): Stop | undefined => {
    const same = stops.find(({ block }) => block === stop.block);
    const at = same ? -1 : changed.findIndex(({ name }) => name === stop.name);
    return at < 0 ? same : changed.splice(at, 1)[0];
  };
  const followed = stopsAhead(after, agenda).flatMap((stop) => {
    const was = beforeOf(stop);
    if (!was) return stop.block.isOwn || isPlanThere ? [eventOf(after, stop)] : [];
    const event = events.get(was.id);
    if (!event) return [];
    // While the plan has it at the same hour, or at none, the user's own hour stays.
    const isSameHour = stop.block.time === was.block.time;
    const date = isSameHour ? movedWith(event.date, was.date, stop.date) : stop.date;
    const moved = { ...event, id: stop.id, date };
    if (stop.notes !== was.notes) moved.notes = stop.notes;
    if (stop.durationMin !== was.durationMin) moved.durationMin = stop.durationMin;
    return [moved];
  });
  return [...agenda.filter((event) => !isOf(before, event)), ...followed];
}

/**
 * The agenda with further events. If one of them is the train or flight of a trip, the stops that the agenda has before it
 * are taken out.
 */
export const withEvents = (
  agenda: readonly AgendaEvent[],
  added: readonly AgendaEvent[],
  trips: readonly Trip[],
): AgendaEvent[] =>
  trips
    .filter(({ startISO }) => added.some(({ date }) => dayOf(date) === startISO))
    .reduce((all, trip) => followTrip(all, trip, trip), [...agenda, ...added]);
