import { dayKey, minuteOfDay } from '#/core/days';
import { type EventLike, eventDay } from './calendar';
import { spanOf, statusOf } from './day';

// A plan gives a habit, a chore or the workout an hour: an event stands for it, with the thing's id as its source. On the
// day's list both are one.

type Events = readonly { source?: string }[];

/** Whether an event stands for this thing: "habit:ID", "chore:ID", or "ex:2026-05-12" for the workout of that day. */
export const hasHour = (agenda: Events, id: string): boolean => agenda.some(({ source }) => source === id);

/** Whether its hour is still to come, on whatever day. One that has passed without a tick is none. */
export const hasHourAhead = (agenda: readonly EventLike[], id: string, now: Date): boolean =>
  agenda.some((event) => {
    if (event.source !== id || statusOf(event) !== 'live') return false;
    const [day, today] = [eventDay(event) ?? '', dayKey(now)];
    return day > today || (day === today && (spanOf(event)?.[1] ?? 0) > minuteOfDay(now));
  });

/** The entries without those for which an event stands. */
export const eachOnce = <E extends { type?: string; id?: string }>(
  entries: readonly E[],
  agenda: Events,
): E[] => entries.filter(({ type, id }) => !hasHour(agenda, `${type}:${id}`));
