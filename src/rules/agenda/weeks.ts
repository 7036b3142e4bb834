import {
  addDays,
  addMonths,
  type DayKey,
  dayKey,
  firstOfMonth,
  lastDays,
  mondayOf,
  monthOf,
} from '#/core/days';
import { sum } from '#/core/stats';
import { agendaOn, tripOn } from '#/rules/travel/away';
import type { Trip } from '#/rules/travel/record';
import { eventsLeft } from './day';
import { type Busy, type Taken, takenOn } from './freeTime';
import { getDayLoad, MANY_EVENTS } from './load';
import type { AgendaEvent } from './record';
import { crossingWith, type EventBlock, eventBlocks, openEvents } from './timeline';

export const weekOf = (day: DayKey): DayKey[] => lastDays(addDays(mondayOf(day), 6), 7);

/** The weeks that a month touches, each from Monday on, with the days of its neighbours. */
export function weeksOf(month: DayKey): DayKey[][] {
  const first = mondayOf(firstOfMonth(month));
  const next = addMonths(firstOfMonth(month), 1);
  const weeks: DayKey[][] = [];
  for (let monday = first; monday < next; monday = addDays(monday, 7)) weeks.push(weekOf(monday));
  return weeks;
}

export type WeekDay = { day: DayKey; blocks: EventBlock<AgendaEvent>[] };

/** What else a day holds: a trip, classes, an exam. With any of it, a day without events isn't free. */
export type Held = { trip: Trip | null; taken: Taken[] };

export const heldOn = (busy: Busy, day: DayKey): Held => ({
  trip: tripOn(busy.trips, day),
  taken: takenOn(busy, day),
});

const isHeld = ({ trip, taken }: Held): boolean => trip !== null || taken.length > 0;

export const weekDays = (busy: Busy & { agenda: readonly AgendaEvent[] }, day: DayKey): (WeekDay & Held)[] =>
  weekOf(day).map((one) => ({
    day: one,
    blocks: eventBlocks(agendaOn(busy.agenda, busy.trips, one), one),
    ...heldOn(busy, one),
  }));

/** The events of all weeks that a month touches. */
export const monthWeeks = (
  agenda: readonly AgendaEvent[],
  month: DayKey,
  trips: readonly Trip[],
): WeekDay[][] =>
  weeksOf(month).map((week) =>
    week.map((day) => ({ day, blocks: eventBlocks(agendaOn(agenda, trips, day), day) })),
  );

/** How many events a month has, without those of its neighbours in the same weeks. */
export const countInMonth = (weeks: readonly (readonly WeekDay[])[], month: DayKey): number =>
  sum(
    weeks
      .flat()
      .filter(({ day }) => monthOf(day) === monthOf(month))
      .map(({ blocks }) => blocks.length),
  );

export const bookedHours = ({ blocks }: WeekDay): number =>
  sum(blocks.map(({ startMin, endMin }) => endMin - startMin)) / 60;

/** The first open events that haven't ended yet, over so many days from today on. */
export function nextEvents(
  agenda: readonly AgendaEvent[],
  now: Date,
  {
    most = Number.POSITIVE_INFINITY,
    days = 31,
    trips,
  }: { most?: number; days?: number; trips?: readonly Trip[] } = {},
): { day: DayKey; event: AgendaEvent }[] {
  const found: { day: DayKey; event: AgendaEvent }[] = [];
  for (let at = 0; at < days && found.length < most; at++) {
    const day = addDays(dayKey(now), at);
    const events = agendaOn(agenda, trips, day);
    const left = eventsLeft(events, day, now);
    const open = openEvents(events, day).filter((event) => left.includes(event));
    found.push(...open.map((event) => ({ day, event })));
  }
  return found.slice(0, most);
}

/** What a week has to say from a moment on: what crosses, else the day that is free. */
export type WeekNews =
  | { kind: 'crossing'; day: DayKey; one: AgendaEvent; other: AgendaEvent }
  | { kind: 'free'; day: DayKey }
  | { kind: 'empty' }
  | { kind: 'plain'; count: number };

export function weekNews(week: readonly (WeekDay & Held)[], today: DayKey): WeekNews {
  const ahead = week.filter(({ day }) => day >= today);
  for (const { day, blocks } of ahead) {
    const one = blocks.find((block) => block.clash);
    const other = one && crossingWith(one, blocks);
    if (one && other) return { kind: 'crossing', day, one: one.e, other };
  }
  const count = sum(week.map(({ blocks }) => blocks.length));
  if (!count && !week.some(isHeld)) return { kind: 'empty' };
  const free = ahead.find((one) => !one.blocks.length && !isHeld(one));
  return free ? { kind: 'free', day: free.day } : { kind: 'plain', count };
}

/** The fullest day of a month that is still to come; nothing where all of them are light. */
export function fullestDay(
  agenda: readonly AgendaEvent[],
  month: DayKey,
  trips: readonly Trip[],
  today: DayKey,
): DayKey | null {
  const loads = weeksOf(month)
    .flat()
    .filter((day) => monthOf(day) === monthOf(month) && day >= today)
    .map((day) => ({ day, load: getDayLoad(agendaOn(agenda, trips, day), { date: day }) }))
    .filter(({ load }) => load.count >= MANY_EVENTS || load.level !== 'ok')
    .sort((a, b) => b.load.bookedMin - a.load.bookedMin);
  return loads[0]?.day ?? null;
}
