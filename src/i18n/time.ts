import {
  type DayKey,
  minuteOfDay,
  parseDay,
  readClock,
  readDate,
  twoDigits,
  WEEKDAYS,
  type WeekdayKey,
} from '#/core/days';
import { isRecord, round } from '#/core/read';
import { deviceUses24h } from '#/platform/locale';
import { getLocale } from './language';
import { pick } from './pick';
import { months, t, weekdays } from './t';

export { months as monthNames, weekdays as weekdayNames } from './t';

export type ClockPref = '12h' | '24h' | 'auto';

let clock: ClockPref | null = null;

/** The preference for a 12- or 24-hour clock from the start of the app, used until the profile is loaded. */
const published = () => (globalThis as { __GAVRO_CLOCK_PREF__?: ClockPref }).__GAVRO_CLOCK_PREF__ ?? 'auto';

export const setClockPref = (pref: unknown): void => {
  clock = pref === '12h' || pref === '24h' ? pref : 'auto';
};

export const getClockPref = (): ClockPref => clock ?? published();

export const uses24h = (): boolean => {
  const pref = getClockPref();
  return pref === 'auto' ? deviceUses24h() : pref === '24h';
};

const wrap = (value: number, size: number) => ((Math.trunc(value) % size) + size) % size;

/** Any form of a time of day as minutes since midnight; null if it can't be read. */
function readTime(value: unknown, minute?: unknown): number | null {
  if (typeof value === 'number' && typeof minute === 'number') return wrap(value, 24) * 60 + wrap(minute, 60);
  if (isRecord(value) && !(value instanceof Date) && typeof value.hour === 'number') {
    return wrap(value.hour, 24) * 60 + (typeof value.minute === 'number' ? wrap(value.minute, 60) : 0);
  }
  const clockTime = readClock(value);
  if (clockTime !== null) return clockTime;
  const date = readDate(value);
  return date && minuteOfDay(date);
}

/**
 * A time of day in the user's 12- or 24-hour format. It accepts an hour and a minute, {hour, minute}, "8:30", a date
 * or a timestamp. A single number is a timestamp, so an hour always needs its minute. Empty if the value can't be
 * read.
 */
export function fmtTime(value: unknown, minute?: unknown): string {
  const time = readTime(value, minute);
  if (time === null || Number.isNaN(time)) return '';
  const [hour, rest] = [Math.floor(time / 60), twoDigits(time % 60)];
  if (uses24h()) return `${twoDigits(hour)}:${rest}`;
  // Non-breaking spaces keep the time and "a. m." on one line.
  return `${hour % 12 || 12}:${rest} ${t(hour < 12 ? 'date.am' : 'date.pm')}`.replaceAll(' ', '\u00a0');
}

export const formatTime = (value: unknown): string => fmtTime(value);

export const fmtHM = (hour: unknown, minute: unknown): string =>
  fmtTime(Number(hour) || 0, Number(minute) || 0);

/** The time of day for a number of minutes since midnight. 24:00 becomes 0:00. */
export const fmtMinute = (minute: number): string => fmtHM(Math.floor(minute / 60) % 24, minute % 60);

/** An hour below a chart: "17:00", but "5 PM" without minutes, which would need two lines. */
export const fmtHour = (hour: number): string => fmtHM(hour % 24, 0).replace(/:00(?=\s)/, '');

/** The time of a timestamp in the format of the device. */
export function fmtTimeLocale(value: unknown): string {
  const date = value ? readDate(value) : null;
  if (!date) return '';
  try {
    return date.toLocaleTimeString(getLocale(), { hour: 'numeric', minute: '2-digit', hour12: !uses24h() });
  } catch {
    return fmtTime(date);
  }
}

/** A duration: "1 h 15 min", the same in both languages. */
export function fmtDuration(minutes: unknown): string {
  const total = Math.max(0, round(Number(minutes) || 0));
  const [hours, rest] = [Math.floor(total / 60), total % 60];
  return [hours && `${hours} h`, (rest || !hours) && `${rest} min`].filter(Boolean).join(' ');
}

export { fmtDuration as durationLabel, fmtDuration as fmtDur, fmtDuration as fmtMinutes };

// Stored, because creating a formatter takes a hundred times as long as using it. Each keeps the time zone it was made in.
const dateFormats = new Map<string, Intl.DateTimeFormat>();

/** A date written by the system's formatter in the current language. */
export function writeDate(date: Date, options: Intl.DateTimeFormatOptions): string {
  const locale = getLocale();
  const key = [locale, new Date().getTimezoneOffset(), JSON.stringify(options)].join();
  const format = dateFormats.get(key) ?? new Intl.DateTimeFormat(locale, options);
  dateFormats.set(key, format);
  return format.format(date);
}

/** Options that add the year, if the date isn't in this one. */
export const otherYear = (date: Date): Intl.DateTimeFormatOptions =>
  date.getFullYear() === new Date().getFullYear() ? {} : { year: 'numeric' };

/** "mar, 14 oct", with the year if it isn't this one. Text that isn't a date is returned unchanged. */
export function formatDate(value: unknown): string {
  if (!value) return '';
  const date = readDate(value);
  return date
    ? writeDate(date, { weekday: 'short', day: 'numeric', month: 'short', ...otherYear(date) })
    : String(value);
}

/**
 * "martes, 12 de mayo" or "Tuesday, May 12". It is built from the app's own texts, because the first use of the
 * system's formatter would slow down the start.
 */
export function longDate(date: Date): string {
  const [weekday, month] = [weekdays('long')[date.getDay()], months('long')[date.getMonth()]];
  const day = date.getDate();
  return pick(`${weekday}, ${day} de ${month}`, `${weekday}, ${month} ${day}`);
}

/** A day of the month for use in a sentence: "el día 20", "on the 20th". */
export function dayNumber(day: number): string {
  const ending = ['th', 'st', 'nd', 'rd'][day > 10 && day < 14 ? 0 : day % 10] ?? 'th';
  return pick(String(day), `${day}${ending}`);
}

/** A weekday with its day: "viernes 8", or "vie 8" if short. In English the month is always added. */
export function weekdayAndDay(date: Date, length: 'long' | 'short' = 'long'): string {
  const [weekday, month] = [weekdays(length)[date.getDay()], months(length)[date.getMonth()]];
  return pick(`${weekday} ${date.getDate()}`, `${weekday}, ${month} ${date.getDate()}`);
}

/**
 * "21 may" or "May 21"; with the year "21 may 2026" or "May 21, 2026". Empty without a day. Built from the app's own
 * texts, like `longDate`.
 */
export function shortDay(day: Date | DayKey | null | undefined, { year = false } = {}): string {
  const date = typeof day === 'string' ? parseDay(day) : day;
  if (!date) return '';
  const [month, number] = [months('short')[date.getMonth()], date.getDate()];
  const after = year ? date.getFullYear() : '';
  return pick(`${number} ${month} ${after}`, `${month} ${number}${year ? `, ${after}` : ''}`).trim();
}

export function greeting(now: Date = new Date()): string {
  const hour = now.getHours();
  return t(hour < 12 ? 'greeting.morning' : hour < 19 ? 'greeting.afternoon' : 'greeting.evening');
}

export type WeekdayOption = { readonly key: WeekdayKey; readonly label: string };

/** Monday to Sunday. The names are getters, so that they follow the current language. */
export const DAYS: readonly WeekdayOption[] = WEEKDAYS.map((key, at) => ({
  key,
  get label() {
    return weekdays('long')[(at + 1) % 7] ?? key;
  },
}));

export const getDays = (): WeekdayOption[] => DAYS.map(({ key, label }) => ({ key, label }));
