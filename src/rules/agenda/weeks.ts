import { addDays, addMonths, type DayKey, firstOfMonth, lastDays, mondayOf, monthOf } from '#/core/days';
import { sum } from '#/core/stats';
import { shownOn } from './day';
import { getDayLoad } from './load';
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

export const weekDays = (agenda: readonly AgendaEvent[], day: DayKey): WeekDay[] =>
  weekOf(day).map((one) => ({ day: one, blocks: eventBlocks(agenda, one) }));

/** The events of all weeks that a month touches. */
export const monthWeeks = (agenda: readonly AgendaEvent[], month: DayKey): WeekDay[][] =>
  weeksOf(month).map((week) => week.map((day) => ({ day, blocks: eventBlocks(agenda, day) })));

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

const NEXT_DAYS = 31;

/** The first open events from a day on, at most a month ahead. */
export function nextEvents(
  agenda: readonly AgendaEvent[],
  from: DayKey,
  most: number,
): { day: DayKey; event: AgendaEvent }[] {
  const found: { day: DayKey; event: AgendaEvent }[] = [];
  for (let at = 0; at < NEXT_DAYS && found.length < most; at++) {
    const day = addDays(from, at);
    found.push(...openEvents(agenda, day).map((event) => ({ day, event })));
  }
  return found.slice(0, most);
}

/** What a week has to say from a moment on: what crosses, else the day that is free. */
export type WeekNews =
  | { kind: 'crossing'; day: DayKey; one: AgendaEvent; other: AgendaEvent }
  | { kind: 'free'; day: DayKey }
  | { kind: 'empty' }
  | { kind: 'plain'; count: number };

export function weekNews(week: readonly WeekDay[], today: DayKey): WeekNews {
  const ahead = week.filter(({ day }) => day >= today);
  for (const { day, blocks } of ahead) {
    const one = blocks.find((block) => block.clash);
    const other = one && crossingWith(one, blocks);
    if (one && other) return { kind: 'crossing', day, one: one.e, other };
  }
  const count = week.reduce((sum, { blocks }) => sum + blocks.length, 0);
  if (!count) return { kind: 'empty' };
  const free = ahead.find(({ blocks }) => !blocks.length);
  return free ? { kind: 'free', day: free.day } : { kind: 'plain', count };
}

/** The fullest day of a month that is still to come; nothing where all of them are light. */
export function fullestDay(agenda: readonly AgendaEvent[], month: DayKey, today: DayKey): DayKey | null {
  const loads = weeksOf(month)
    .flat()
    .filter((day) => monthOf(day) === monthOf(month) && day >= today && shownOn(agenda, day).length > 0)
    .map((day) => ({ day, load: getDayLoad(agenda, { date: day }) }))
    .filter(({ load }) => load.count >= 4 || load.level !== 'ok')
    .sort((a, b) => b.load.bookedMin - a.load.bookedMin);
  return loads[0]?.day ?? null;
}
