/** Calendar days, as the person holding the phone counts them. A day is text, "YYYY-MM-DD". */
export type DayKey = string;
export type WeekdayKey = 'lun' | 'mar' | 'mie' | 'jue' | 'vie' | 'sab' | 'dom';

/** Monday first, as every weekly plan is kept. */
export const WEEKDAYS: readonly WeekdayKey[] = ['lun', 'mar', 'mie', 'jue', 'vie', 'sab', 'dom'];

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
/** For spans of time only. Steps from day to day go through `addDays`: two days a year are not this long. */
export const DAY = 24 * HOUR;
/** For clock times, which count in minutes from midnight on. */
export const DAY_MINUTES = 24 * 60;

const DAY_KEY = /^(\d{4})-(\d{2})-(\d{2})$/;
/** "07" for 7, as clocks and day keys write it. */
export const twoDigits = (value: number): string => PADDED[value] ?? String(value).padStart(2, '0');
/** Hours, minutes, months and days: the start alone writes tens of thousands of them. */
const PADDED: readonly string[] = Array.from({ length: 60 }, (_, value) => String(value).padStart(2, '0'));

const keyOf = (year: number, month: number, day: number): DayKey =>
  `${String(year).padStart(4, '0')}-${twoDigits(month + 1)}-${twoDigits(day)}`;

/** The local day of a date or of epoch milliseconds; today when nothing is given. */
export function dayKey(when: Date | number = new Date()): DayKey {
  const date = typeof when === 'number' ? new Date(when) : when;
  return keyOf(date.getFullYear(), date.getMonth(), date.getDate());
}

/** A day key as a date at noon, where no change of the clocks can push it into a neighbouring day. */
export function parseDay(key: unknown): Date | null {
  const match = typeof key === 'string' ? DAY_KEY.exec(key.trim()) : null;
  if (!match) return null;
  const [year, month, day] = [Number(match[1]), Number(match[2]), Number(match[3])];
  const date = new Date(year, month - 1, day, 12);
  date.setFullYear(year);
  return date.getMonth() === month - 1 && date.getDate() === day ? date : null;
}

export const isDayKey = (value: unknown): value is DayKey => parseDay(value) !== null;

/** Beyond these years a day has no key. A number that gives such a year was in microseconds, or no date at all. */
const [EARLIEST, LATEST] = [Date.parse('0001-01-02'), Date.parse('9999-12-30')];

/** Whatever stored data holds for a moment: a date, epoch milliseconds, a bare day (its noon) or a date-time text. */
export function readDate(value: unknown): Date | null {
  if (value instanceof Date) return value.getTime() >= EARLIEST && value.getTime() <= LATEST ? value : null;
  if (typeof value === 'number') return Number.isFinite(value) ? readDate(new Date(value)) : null;
  if (typeof value !== 'string' || !value.trim()) return null;
  const text = value.trim();
  if (DAY_KEY.test(text)) return parseDay(text);
  return readDate(new Date(text));
}

/** The local day that a stored moment belongs to: an instant in UTC may lie in the day before or after its text. */
export function dayOf(value: unknown): DayKey | null {
  // A bare day, of which there are thousands, is its own answer.
  if (typeof value === 'string' && value.length === 10 && !Number.isNaN(dayNumber(value))) return value;
  const date = readDate(value);
  return date && dayKey(date);
}

/** Text that isn't a day comes back unchanged, so that a bad record shows what it holds instead of crashing. */
function step(key: DayKey, move: (date: Date) => void): DayKey {
  const date = parseDay(key);
  if (!date) return key;
  move(date);
  return dayKey(date);
}

export function addDays(key: DayKey, days: number): DayKey {
  const day = dayNumber(key);
  return Number.isNaN(day) ? key : dayOfNumber(day + days);
}

export const daysInMonth = (year: number, month: number): number => new Date(year, month, 0, 12).getDate();

/**
 * The same day some months on, or the month's last where it is shorter.
 * A series that began on the 31st passes 31 as `anchor`, so that it returns to the 31st after February.
 */
export function addMonths(key: DayKey, months: number, anchor?: number): DayKey {
  return step(key, (date) => {
    const day = anchor ?? date.getDate();
    date.setDate(1);
    date.setMonth(date.getMonth() + months);
    date.setDate(Math.min(day, daysInMonth(date.getFullYear(), date.getMonth() + 1)));
  });
}

export const addYears = (key: DayKey, years: number, anchor?: number): DayKey =>
  addMonths(key, years * 12, anchor);

/** Ten years of habits, chores and medicines name the same few thousand days again and again. */
const numbers = new Map<DayKey, number>();

/**
 * Days counted from 1 January 1970, whatever the clocks did in between; NaN for what isn't a day.
 * Loops over years of days use these numbers: that costs a hundredth of stepping from key to key.
 */
export function dayNumber(key: DayKey): number {
  const known = numbers.get(key);
  if (known !== undefined) return known;
  const match = typeof key === 'string' ? DAY_KEY.exec(key.trim()) : null;
  if (!match) return Number.NaN;
  const [month, day] = [Number(match[2]) - 1, Number(match[3])];
  // In UTC, because dates without a time zone are ten times as fast.
  const date = new Date(0);
  const ms = date.setUTCFullYear(Number(match[1]), month, day);
  if (date.getUTCMonth() !== month || date.getUTCDate() !== day) return Number.NaN;
  numbers.set(key, ms / DAY);
  return ms / DAY;
}

export function dayOfNumber(day: number): DayKey {
  const date = new Date(day * DAY);
  return keyOf(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
}

/** 0 for Sunday to 6 for Saturday. */
export const weekdayOfNumber = (day: number): number => (((day + 4) % 7) + 7) % 7;

/** Whole calendar days from one day to another; negative when `to` lies before `from`, NaN when either isn't a day. */
export const daysBetween = (from: DayKey, to: DayKey): number => dayNumber(to) - dayNumber(from);

/** 0 for Monday to 6 for Sunday. */
export const weekdayIndex = (when: DayKey | Date): number =>
  ((typeof when === 'string' ? (parseDay(when)?.getDay() ?? 1) : when.getDay()) + 6) % 7;

export const weekdayKey = (when: DayKey | Date): WeekdayKey => WEEKDAYS[weekdayIndex(when)]!;

/** The first day with this weekday, from `from` on. */
export const firstOn = (weekday: WeekdayKey, from: DayKey): DayKey =>
  addDays(from, (WEEKDAYS.indexOf(weekday) - weekdayIndex(from) + 7) % 7);

export const mondayOf = (key: DayKey): DayKey => addDays(key, -weekdayIndex(key));

/** "YYYY-MM" of a day. */
export const monthOf = (key: DayKey): string => key.slice(0, 7);

export const firstOfMonth = (key: DayKey): DayKey => `${monthOf(key)}-01`;

/** `count` days in order, the last of them `until`. */
export const lastDays = (until: DayKey, count: number): DayKey[] =>
  Array.from({ length: Math.max(0, count) }, (_, at) => addDays(until, at - count + 1));

/**
 * The next moment at which the clock shows this time: today, or tomorrow when it has passed. Of a weekday, 0 for Sunday,
 * it is the next such day.
 */
export function nextAt(hour: number, minute: number, now: Date = new Date(), weekday?: number): Date {
  const on = (ahead: number) =>
    new Date(now.getFullYear(), now.getMonth(), now.getDate() + ahead, hour, minute);
  const next = on(weekday === undefined ? 0 : (weekday - now.getDay() + 7) % 7);
  if (next > now) return next;
  return on(weekday === undefined ? 1 : 7);
}

/** The instant of a clock time on a day; the time is "HH:MM". */
export function at(key: DayKey, time: string): Date | null {
  const date = parseDay(key);
  const minutes = readClock(time);
  if (!date || minutes === null) return null;
  date.setHours(Math.floor(minutes / 60), minutes % 60, 0, 0);
  return date;
}

/** Minutes since midnight of "H:MM" or "HH:MM", null for anything else. */
export function readClock(time: unknown): number | null {
  const match = typeof time === 'string' ? /^(\d{1,2}):(\d{2})$/.exec(time.trim()) : null;
  if (!match) return null;
  const [hour, minute] = [Number(match[1]), Number(match[2])];
  return hour < 24 && minute < 60 ? hour * 60 + minute : null;
}

/** Minutes since midnight of a moment, in local time. */
export const minuteOfDay = (when: Date): number => when.getHours() * 60 + when.getMinutes();

/** The hour at which last night is over. */
export const NIGHT_ENDS = 4;
/** Until then last night isn't over: a pill of 23:30 is often taken after midnight, and "tomorrow" is the day that has begun. */
export const isStillNight = (now: Date): boolean => now.getHours() < NIGHT_ENDS;

/** "0:24"; "62:05" for more than an hour. */
export const secondsText = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;

/** "HH:MM" of minutes since midnight, wrapped into one day. */
export function clockText(minutes: number): string {
  const inDay = ((Math.round(minutes) % 1440) + 1440) % 1440;
  return `${twoDigits(Math.floor(inDay / 60))}:${twoDigits(inDay % 60)}`;
}
