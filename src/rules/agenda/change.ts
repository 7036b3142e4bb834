import { addDays, type DayKey, dayOf, daysBetween, isDayKey, parseDay } from '#/core/days';
import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { eventDay } from './calendar';
import type { AgendaEvent, RecurrenceRule } from './record';
import { isRecurring } from './recurrence';

/** Of an event that repeats: only the day that is meant, or all of them. Any other event has a single day. */
export type EventScope = 'day' | 'all';

/** An event as a day shows it: of one that repeats, `date` is that day's. */
export type EventOnDay = Pick<AgendaEvent, 'id' | 'date'>;

export type EventPatch = Partial<Omit<AgendaEvent, 'id'>>;

type Agenda = readonly AgendaEvent[];

const find = (events: Agenda, { id }: EventOnDay) => events.find((event) => event.id === id);

const dayIn = (date: string): DayKey | null => (isDayKey(date) ? date : dayOf(date));

const withSkipped = (rule: RecurrenceRule, day: DayKey): RecurrenceRule => ({
  ...rule,
  skip: [...new Set([...(rule.skip ?? []), day])].sort(),
});

/** A weekly rule once what lay on one weekday has gone to another; only that one moves. */
function withWeekdayMoved(rule: RecurrenceRule, from: DayKey, to: DayKey): RecurrenceRule {
  const [old, wanted] = [parseDay(from)!.getDay(), parseDay(to)!.getDay()];
  const weekdays = (rule.byweekday ?? []).map((weekday) => (weekday === old ? wanted : weekday));
  return { ...rule, byweekday: [...new Set(weekdays)].sort((a, b) => a - b) };
}

/**
 * The whole series goes along when one of its days is moved: it begins as many days later or earlier, and what lies
 * behind stays a part of it. Of several weekdays only the moved one changes.
 */
function seriesMoved(series: AgendaEvent, shown: string, date: string): EventPatch {
  const [first, from, to] = [eventDay(series), dayIn(shown), dayIn(date)];
  if (!first || !from || !to) return { date };
  const clock = date.slice(10);
  const days = daysBetween(from, to);
  const rule = series.recur!;
  if (!days) return { date: first + clock };
  if ((rule.byweekday?.length ?? 0) > 1) {
    return { date: first + clock, recur: withWeekdayMoved(rule, from, to) };
  }
  return {
    date: addDays(first, days) + clock,
    recur: {
      ...rule,
      ...(rule.byweekday && { byweekday: [parseDay(to)!.getDay()] }),
      ...(rule.skip && { skip: rule.skip.map((day) => addDays(day, days)) }),
    },
  };
}

/**
 * The agenda with one event changed. A single day of one that repeats becomes an event of its own, and the series
 * leaves that day out.
 */
export function withEventChanged(
  events: Agenda,
  shown: EventOnDay,
  patch: EventPatch,
  scope: EventScope = 'day',
): AgendaEvent[] {
  const stored = find(events, shown);
  if (!stored || !isRecurring(stored)) return withPatch<AgendaEvent>(events, shown.id, patch);
  const day = dayIn(shown.date);
  if (scope === 'day' && day) {
    const own: AgendaEvent = {
      ...stored,
      date: shown.date,
      notificationId: null,
      ...patch,
      id: uid(),
      recur: null,
    };
    return [...withPatch(events, shown.id, { recur: withSkipped(stored.recur!, day) }), own];
  }
  const moved = patch.date ? seriesMoved(stored, shown.date, patch.date) : {};
  return withPatch(events, shown.id, { ...moved, ...patch, ...(moved.date && { date: moved.date }) });
}

export function withoutEvent(events: Agenda, shown: EventOnDay, scope: EventScope = 'day'): AgendaEvent[] {
  const stored = find(events, shown);
  const day = dayIn(shown.date);
  if (!stored || !isRecurring(stored) || scope === 'all' || !day) return withoutId(events, shown.id);
  return withPatch(events, shown.id, { recur: withSkipped(stored.recur!, day) });
}
