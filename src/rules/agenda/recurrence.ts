import { DAY, type DayKey, dayNumber, isDayKey, readDate, weekdayIndex } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { type AgendaEvent, momentOf, type RecurrenceRule } from './record';

export const RECUR_FREQ = {
  NONE: 'none',
  DAILY: 'daily',
  WEEKLY: 'weekly',
  MONTHLY: 'monthly',
  YEARLY: 'yearly',
} as const;

const endOfDay = (date: Date): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate(), 23, 59, 59, 999);

type Recurring = Pick<Partial<AgendaEvent>, 'date' | 'recur'> | null | undefined;

export const isRecurring = (event: Recurring): boolean => Boolean(event?.recur);

/** A day as a whole number, so that days can be counted without minding the two a year that have 23 and 25 hours. */
const numberOf = (date: Date): number => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;

type Series = {
  /** The clock time. It stays the same when the user travels to another time zone. */
  time: readonly [hours: number, minutes: number, seconds: number, ms: number];
  /** Past this day the series is over. */
  last: number;
  count: number;
  /** Days that were taken out of it. They count all the same, so that its end stays where it was. */
  skipped: ReadonlySet<number>;
  /** The day of the occurrence at a position; the first is at 0. */
  dayAt: (position: number) => number;
  /** A position at which the series has not yet passed a day, and is near it. */
  near: (day: number) => number;
};

function everyDays(anchor: Date, interval: number): Pick<Series, 'dayAt' | 'near'> {
  const first = numberOf(anchor);
  return {
    dayAt: (position) => first + interval * position,
    near: (day) => Math.floor((day - first) / interval),
  };
}

/**
 * Weeks begin on Monday, so that Saturday and Sunday are in the same one. Listed weekdays before the anchor's own in its
 * first week aren't occurrences.
 */
function everyWeeks(anchor: Date, interval: number, weekdays: number[]): Pick<Series, 'dayAt' | 'near'> {
  const monday = numberOf(anchor) - weekdayIndex(anchor);
  const places = weekdays.map((weekday) => (weekday + 6) % 7).sort();
  const skipped = places.filter((place) => place < weekdayIndex(anchor)).length;
  return {
    dayAt: (position) => {
      const at = position + skipped;
      const week = Math.floor(at / places.length);
      return monday + 7 * interval * week + places[at % places.length]!;
    },
    near: (day) => Math.floor((day - monday) / (7 * interval)) * places.length - skipped,
  };
}

/** Reckoned from the anchor each time, so that the 31st comes back after a shorter month. */
function everyMonths(anchor: Date, interval: number): Pick<Series, 'dayAt' | 'near'> {
  const [year, month, day] = [anchor.getFullYear(), anchor.getMonth(), anchor.getDate()];
  return {
    dayAt: (position) => {
      const firstOfNext = Date.UTC(year, month + interval * position + 1, 1) / DAY;
      const first = Date.UTC(year, month + interval * position, 1) / DAY;
      return Math.min(first + day, firstOfNext) - 1;
    },
    near: (wanted) => {
      const date = new Date(wanted * DAY);
      return Math.floor(((date.getUTCFullYear() - year) * 12 + date.getUTCMonth() - month) / interval);
    },
  };
}

function stepsOf(
  anchor: Date,
  { freq, interval, byweekday }: RecurrenceRule,
): Pick<Series, 'dayAt' | 'near'> {
  if (freq === 'daily') return everyDays(anchor, interval);
  if (freq === 'weekly') return everyWeeks(anchor, interval, byweekday ?? [anchor.getDay()]);
  return everyMonths(anchor, freq === 'yearly' ? 12 * interval : interval);
}

/** An event's dates as a series; one that does not repeat has a single date. Nothing without a date. */
const seriesOf = rememberFor((event: NonNullable<Recurring>): Series | null => {
  const anchor = momentOf(event.date);
  if (!anchor) return null;
  const time = [
    anchor.getHours(),
    anchor.getMinutes(),
    anchor.getSeconds(),
    anchor.getMilliseconds(),
  ] as const;
  const rule = event.recur;
  if (!rule) {
    return { time, last: Number.POSITIVE_INFINITY, count: 1, skipped: new Set(), ...everyDays(anchor, 1) };
  }
  const last = momentOf(rule.until);
  return {
    time,
    last: last ? numberOf(last) : Number.POSITIVE_INFINITY,
    count: rule.count ?? Number.POSITIVE_INFINITY,
    skipped: new Set(rule.skip?.map(dayNumber)),
    ...stepsOf(anchor, rule),
  };
});

/** The first position whose day is `day` or later; the series may be over by then. */
function positionFrom(series: Series, day: number): number {
  let position = Math.max(0, series.near(day));
  while (series.dayAt(position) < day) position++;
  return position;
}

const holds = (series: Series, position: number): boolean =>
  position < series.count && series.dayAt(position) <= series.last;

/** The clock time on a day, whatever the clocks have done in between. */
const onDay = ({ time }: Series, day: number): Date => new Date(1970, 0, 1 + day, ...time);

/** The occurrence on a calendar day, if there is one. */
export function occurrenceOn(event: Recurring, when: Date): Date | null {
  const series = event && seriesOf(event);
  if (!series) return null;
  const day = numberOf(when);
  const position = positionFrom(series, day);
  const isHeld = series.dayAt(position) === day && holds(series, position) && !series.skipped.has(day);
  return isHeld ? onDay(series, day) : null;
}

const MOST = 400;

type When = Date | DayKey;

/** The occurrences from one moment to another, both included. A bare day stands for the whole of it. */
export function occurrencesBetween(event: Recurring, from: When, to: When, limit = MOST): Date[] {
  const series = event && seriesOf(event);
  const [first, last] = [readDate(from), readDate(to)];
  if (!series || !first || !last) return [];
  const start = isDayKey(from) ? new Date(first).setHours(0, 0, 0, 0) : first.getTime();
  const end = isDayKey(to) ? endOfDay(last).getTime() : last.getTime();
  const found: Date[] = [];
  for (let at = positionFrom(series, numberOf(first)); holds(series, at) && found.length < limit; at++) {
    const day = series.dayAt(at);
    if (series.skipped.has(day)) continue;
    const when = onDay(series, day);
    if (when.getTime() > end) break;
    if (when.getTime() >= start) found.push(when);
  }
  return found;
}

export const occursOnDay = (event: Recurring, dayStart: When, dayEnd: When): Date | null =>
  occurrencesBetween(event, dayStart, dayEnd, 1)[0] ?? null;

const HUNDRED_YEARS = 36_525 * DAY;

/** The first occurrence at or after a moment. */
export const nextOccurrence = (event: Recurring, after = new Date()): Date | null =>
  occursOnDay(event, after, new Date(after.getTime() + HUNDRED_YEARS));
