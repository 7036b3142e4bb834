import {
  clockText,
  type DayKey,
  dayKey,
  dayOf,
  isDayKey,
  minuteOfDay,
  readClock,
  readDate,
} from '#/core/days';
import { randomDigits, uid } from '#/core/ids';
import { isRecord, listOr, oneOf, readAmount, readNumber, readText, textOr } from '#/core/read';
import { EVENT_CATEGORIES, type EventCategory } from '#/data/agenda/categories';

const FREQUENCIES = ['daily', 'weekly', 'monthly', 'yearly'] as const;
export type Frequency = (typeof FREQUENCIES)[number];

/** How an event repeats. Its occurrences are worked out when they are asked for, never stored. */
export type RecurrenceRule = {
  freq: Frequency;
  /** Every so many days, weeks, months or years; from 1. */
  interval: number;
  /** Weekly rules: 0 for Sunday to 6 for Saturday, ascending. Without it the anchor's own weekday. */
  byweekday?: number[];
  /** A local date-time of the last day; the whole day belongs to the series. */
  until?: string;
  /** How often it happens in all, the first time included. */
  count?: number;
  /** Days on which it does not happen: they were called off, or live on as events of their own. */
  skip?: DayKey[];
};

export type AgendaEvent = {
  id: string;
  title: string;
  titleEs?: string;
  titleEn?: string;
  category: EventCategory;
  /** Local "YYYY-MM-DDTHH:MM"; empty while the event waits for a place in the calendar. */
  date: string;
  durationMin?: number;
  /** A point in time without a length. */
  isMilestone?: boolean;
  priority?: 'high' | 'medium' | 'low';
  /** Whom it is for; nobody for the family or the user. */
  childId?: string | null;
  location: string;
  notes: string;
  notificationId?: string | null;
  recur?: RecurrenceRule | null;
  /** Finished for good. */
  done?: boolean;
  completedAt?: string;
  /** Put off: it keeps its date and is asked for no more. */
  deferred?: boolean;
  deferredBy?: string;
  /** The day whose occurrence was ticked off. */
  completedToday?: DayKey | null;
  /** Of one that repeats: the last days that were ticked off, ascending. */
  tickedDays?: DayKey[];
  /** "app" while nobody has named its hour: then it is no appointment, and waits if it isn't done that day. */
  placedBy?: string;
  source?: string;
  paymentId?: string;
  tripId?: string;
  /** Of a day that was changed by itself: the series it belongs to. */
  seriesId?: string;
};

export type Reminder = {
  id: string;
  kind: 'reminder' | 'birthday';
  title: string;
  note?: string;
  /** When a reminder comes by the clock on the wall, also in another time zone. */
  dateISO?: string;
  /** A birthday's month, from 1, and its day. */
  month?: number;
  day?: number;
  repeat: 'none' | 'daily' | 'yearly';
  notifId: string | null;
  /** Of one that comes once. One that comes again is done on a day. */
  done: boolean;
  doneOn?: DayKey;
  createdAt: string;
};

export type Child = { id: string; name: string };

/** The hour of whatever was given a day and no time. */
export const DEFAULT_TIME = '09:00';

/** "YYYY-MM-DDTHH:MM" as the clock on the wall shows it. */
export const localText = (when: Date): string => `${dayKey(when)}T${clockText(minuteOfDay(when))}`;

/** The moment an event's date names: a local date-time, an instant, or a bare day at its default hour. */
export function momentOf(value: unknown): Date | null {
  return readDate(isDayKey(value) ? `${value.trim()}T${DEFAULT_TIME}` : value);
}

/** Older records and AI answers hold the day and the clock time apart, or under other names. */
function readEventDate(raw: Record<string, unknown>): string {
  const given = [raw.date, raw.dateISO, raw.start].find((value) => momentOf(value));
  const moment = momentOf(given);
  if (!moment) return '';
  const clock = isDayKey(given) ? readClock(raw.time) : null;
  return clock === null ? localText(moment) : `${dayKey(moment)}T${clockText(clock)}`;
}

/** The whole number a value begins with: 3, "3" and 3.7 are all 3. */
const wholeNumber = (value: unknown): number | null => {
  const number = Number.parseInt(String(value), 10);
  return Number.isFinite(number) ? number : null;
};

const atLeastOne = (value: unknown): number | null => {
  const number = wholeNumber(value);
  return number !== null && number >= 1 ? number : null;
};

export function readRule(raw: unknown): RecurrenceRule | null {
  if (!isRecord(raw)) return null;
  const freq = oneOf(raw.freq, FREQUENCIES, null);
  if (!freq) return null;
  const weekdays =
    freq === 'weekly'
      ? [...new Set(listOr(raw.byweekday).map(wholeNumber))]
          .filter((day) => day !== null && day >= 0 && day <= 6)
          .sort((a, b) => a! - b!)
      : [];
  const until = momentOf(raw.until);
  const count = atLeastOne(raw.count);
  const skip = [...new Set(listOr(raw.skip).filter(isDayKey))].sort();
  return {
    freq,
    interval: atLeastOne(raw.interval) ?? 1,
    ...(weekdays.length > 0 && { byweekday: weekdays as number[] }),
    ...(until && { until: localText(until) }),
    ...(count && { count }),
    ...(skip.length > 0 && { skip }),
  };
}

/** The field where it holds text, nothing where it does not. */
const optionalText = <K extends string>(raw: Record<string, unknown>, key: K): { [P in K]?: string } => {
  const text = readText(raw[key]);
  return (text === null ? {} : { [key]: text }) as { [P in K]?: string };
};

const without = (raw: Record<string, unknown>, keys: readonly string[]) =>
  Object.fromEntries(Object.entries(raw).filter(([key]) => !keys.includes(key)));

const PRIORITIES = ['high', 'medium', 'low'] as const;

const TEXT_FIELDS = [
  'titleEs',
  'titleEn',
  'completedAt',
  'deferredBy',
  'placedBy',
  'source',
  'paymentId',
  'tripId',
  'seriesId',
] as const;

const EVENT_FIELDS = [
  ...TEXT_FIELDS,
  'durationMin',
  'isMilestone',
  'priority',
  'done',
  'deferred',
  'completedToday',
  'tickedDays',
  'recur',
  'dateISO',
  'start',
  'time',
];

/** The source of an event that stands for a planned workout. It names the day of the plan, so that it may be moved. */
export const workoutId = (date: DayKey): string => `ex:${date}`;

/** Older events stand for the workout of the day on which they are. */
const WORKOUT_OF_DAY = 'ex:today';

const LOCAL_TEXT = /^\d{4}-\d\d-\d\dT([01]\d|2[0-3]):[0-5]\d$/;
/** Every month has the days up to the 28th, so these needn't be checked against the calendar. */
const PLAIN_TEXT = /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|1\d|2[0-8])T([01]\d|2[0-3]):[0-5]\d$/;

const isLocalText = (value: unknown): boolean =>
  typeof value === 'string' &&
  (PLAIN_TEXT.test(value) || (LOCAL_TEXT.test(value) && isDayKey(value.slice(0, 10))));

const isIn = (value: unknown, ...types: string[]): boolean => types.includes(typeof value);

/** Whether an event needs no mending. A quick look, for ten years of them are read at the start. */
const isWhole = (raw: Record<string, unknown>): boolean =>
  isIn(raw.id, 'string') &&
  raw.id !== '' &&
  isIn(raw.title, 'string') &&
  Boolean(raw.title || raw.date) &&
  isIn(raw.location, 'string') &&
  isIn(raw.notes, 'string') &&
  (raw.date === '' || isLocalText(raw.date)) &&
  EVENT_CATEGORIES.includes(raw.category as EventCategory) &&
  (raw.durationMin === undefined || (isIn(raw.durationMin, 'number') && (raw.durationMin as number) >= 0)) &&
  isIn(raw.done, 'boolean', 'undefined') &&
  isIn(raw.deferred, 'boolean', 'undefined') &&
  isIn(raw.isMilestone, 'boolean', 'undefined') &&
  (!raw.completedToday || isDayKey(raw.completedToday)) &&
  raw.tickedDays === undefined &&
  raw.source !== WORKOUT_OF_DAY &&
  raw.recur == null &&
  (raw.priority === undefined || PRIORITIES.includes(raw.priority as 'high')) &&
  (raw.childId == null || isIn(raw.childId, 'string')) &&
  (raw.notificationId == null || isIn(raw.notificationId, 'string')) &&
  TEXT_FIELDS.every((field) => isIn(raw[field], 'string', 'undefined'));

/** An event from whatever holds one; nothing where there is neither a title nor a date. Unknown fields stay. */
export function normalizeEvent(raw: unknown): AgendaEvent | null {
  if (!isRecord(raw)) return null;
  if (isWhole(raw)) return raw as AgendaEvent;
  const date = readEventDate(raw);
  const title = readText(raw.title) ?? readText(raw.titleEs) ?? readText(raw.titleEn) ?? '';
  if (!title && !date) return null;
  const duration = readAmount(raw.durationMin);
  const priority = oneOf(raw.priority, PRIORITIES, null);
  const ticked = dayOf(raw.completedToday);
  const tickedDays = listOr(raw.tickedDays).filter(isDayKey);
  return {
    ...without(raw, EVENT_FIELDS),
    id: readText(raw.id) ?? uid(),
    title,
    category: oneOf(raw.category, EVENT_CATEGORIES, 'other'),
    date,
    childId: readText(raw.childId),
    location: textOr(raw.location),
    notes: textOr(raw.notes),
    notificationId: readText(raw.notificationId),
    recur: readRule(raw.recur),
    ...optionalText(raw, 'titleEs'),
    ...optionalText(raw, 'titleEn'),
    ...(duration !== null && { durationMin: duration }),
    ...(raw.isMilestone === true && { isMilestone: true }),
    ...(priority && { priority }),
    ...(raw.done === true && { done: true }),
    ...optionalText(raw, 'completedAt'),
    ...(raw.deferred === true && { deferred: true }),
    ...optionalText(raw, 'deferredBy'),
    ...(ticked && { completedToday: ticked }),
    ...(tickedDays.length > 0 && { tickedDays }),
    ...optionalText(raw, 'placedBy'),
    ...optionalText(raw, 'source'),
    ...(raw.source === WORKOUT_OF_DAY && date && { source: workoutId(date.slice(0, 10)) }),
    ...optionalText(raw, 'paymentId'),
    ...optionalText(raw, 'tripId'),
    ...optionalText(raw, 'seriesId'),
  };
}

const inRange = (value: unknown, least: number, most: number): number | null => {
  const number = readNumber(value);
  return number !== null && Number.isInteger(number) && number >= least && number <= most ? number : null;
};

export function normalizeReminder(raw: unknown, now: Date = new Date()): Reminder | null {
  if (!isRecord(raw)) return null;
  const kind = oneOf(raw.kind, ['birthday'] as const, 'reminder');
  const moment = momentOf(raw.dateISO);
  const [month, day] = [inRange(raw.month, 1, 12), inRange(raw.day, 1, 31)];
  const repeat = oneOf(raw.repeat, ['daily', 'yearly'] as const, 'none');
  const doneOn = dayOf(raw.doneOn);
  return {
    ...without(raw, ['note', 'dateISO', 'month', 'day', 'doneOn']),
    id: readText(raw.id) ?? `rem_${now.getTime()}_${randomDigits(6)}`,
    kind,
    title: textOr(raw.title),
    ...optionalText(raw, 'note'),
    ...(moment && { dateISO: localText(moment) }),
    ...(month && day && { month, day }),
    repeat,
    notifId: readText(raw.notifId),
    done: raw.done === true && repeat === 'none' && kind !== 'birthday',
    ...(doneOn && { doneOn }),
    createdAt: readText(raw.createdAt) ?? now.toISOString(),
  };
}

export function normalizeChild(raw: unknown): Child | null {
  const name = isRecord(raw) ? readText(raw.name) : null;
  return isRecord(raw) && name ? { ...raw, id: readText(raw.id) ?? uid(), name } : null;
}
