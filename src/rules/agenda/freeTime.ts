import { type DayKey, dayKey, readClock } from '#/core/days';
import { isFreeDay } from '#/rules/freeday/freeTime';
import type { FreeTime } from '#/rules/freeday/record';
import type { Personalization, UserProfile } from '#/rules/profile/record';
import type { TimeBlock } from '#/rules/work/record';
import type { EventLike } from './calendar';
import type { Span } from './day';
import { DAY_START, type FreeSlot, getFreeSlots, type SlotOptions, stillToCome } from './load';
import { workBusyIntervals } from './workHours';

/** What takes up somebody's days. The app state will do as it is. */
export type Busy = {
  agenda?: readonly EventLike[] | null;
  /** Work that has its hour on a day. */
  timeBlocks?: readonly Pick<TimeBlock, 'dateISO' | 'start' | 'end'>[] | null;
  /** Holds the hours of work. */
  personalization?: Pick<Personalization, 'workHours'> | null;
  /** The days off. */
  freeTime?: FreeTime;
  /** Holds the country, whose holidays are days off. */
  profile?: Pick<UserProfile, 'country'> | null;
};

/** When somebody is at work on a day. */
export const workOn = ({ personalization, freeTime, profile }: Busy, day: DayKey): Span[] =>
  workBusyIntervals(personalization?.workHours, {
    isFreeDay: isFreeDay(day, freeTime, { country: profile?.country }),
  });

const blocksOn = ({ timeBlocks }: Busy, day: DayKey): Span[] =>
  (timeBlocks ?? []).flatMap(({ dateISO, start, end }) => {
    const [from, to] = [readClock(start), readClock(end)];
    return dateISO === day && from !== null && to !== null && to > from ? [[from, to] as Span] : [];
  });

export type FreeTimeOptions = Omit<SlotOptions, 'taken'> & {
  now?: Date | null;
  /** For what is done at work: the working hours then count as free. */
  atWork?: boolean;
  /** The ids of events that leave their place. */
  without?: readonly string[];
};

/**
 * The free time of a day, today unless said otherwise: without events, working hours and the hours that have passed.
 * Everything that offers, counts or fills free time asks here, so that all of it agrees.
 */
export function freeTimeOn(busy: Busy, options: FreeTimeOptions = {}): FreeSlot[] {
  const { now = new Date(), atWork = false, without = [], dayStart = DAY_START, ...rest } = options;
  const day = options.date ?? dayKey(now ?? new Date());
  const agenda = busy.agenda ?? [];
  return getFreeSlots(without.length ? agenda.filter(({ id }) => !without.includes(id ?? '')) : agenda, {
    ...rest,
    date: day,
    dayStart: Math.max(dayStart, stillToCome(day, now)),
    taken: [...(atWork ? [] : workOn(busy, day)), ...blocksOn(busy, day)],
  });
}

/** Whether an event lies within the hours of work, and so may stay there when it moves. */
export const isAtWork = (span: Span | null, work: readonly Span[]): boolean =>
  span !== null && work.some(([from, to]) => span[0] >= from && span[1] <= to);
