import {
  type DayKey,
  dayKey,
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

/** Until the profile has been read, the clock is the one that was published before the first frame. */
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

/** Minutes since midnight of whatever names a time of day; null when it names none. */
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
 * A time of day on the user's clock: of an hour and a minute, {hour, minute}, "8:30", a date or an instant.
 * A lone number is an instant, so an hour needs its minute. Empty when nothing can be read.
 */
export function fmtTime(value: unknown, minute?: unknown): string {
  const time = readTime(value, minute);
  if (time === null || Number.isNaN(time)) return '';
  const [hour, rest] = [Math.floor(time / 60), twoDigits(time % 60)];
  if (uses24h()) return `${twoDigits(hour)}:${rest}`;
  // Hard spaces: the hour and its half of the day stay on one line.
  return `${hour % 12 || 12}:${rest} ${t(hour < 12 ? 'date.am' : 'date.pm')}`.replaceAll(' ', '\u00a0');
}

export const formatTime = (value: unknown): string => fmtTime(value);

export const fmtHM = (hour: unknown, minute: unknown): string =>
  fmtTime(Number(hour) || 0, Number(minute) || 0);

/** The time of day of a minute since midnight. 24:00 is 0:00 again. */
export const fmtMinute = (minute: number): string => fmtHM(Math.floor(minute / 60) % 24, minute % 60);

/** An hour on an axis: "17:00", but "5 PM", since half a day with its minutes needs two lines. */
export const fmtHour = (hour: number): string => fmtHM(hour % 24, 0).replace(/:00(?=\s)/, '');

/** The platform's own way of writing the time of an instant. */
export function fmtTimeLocale(value: unknown): string {
  const date = value ? readDate(value) : null;
  if (!date) return '';
  try {
    return date.toLocaleTimeString(getLocale(), { hour: 'numeric', minute: '2-digit', hour12: !uses24h() });
  } catch {
    return fmtTime(date);
  }
}

/** How long something takes: "1 h 15 min", the same in both languages. */
export function fmtDuration(minutes: unknown): string {
  const total = Math.max(0, round(Number(minutes) || 0));
  const [hours, rest] = [Math.floor(total / 60), total % 60];
  return [hours && `${hours} h`, (rest || !hours) && `${rest} min`].filter(Boolean).join(' ');
}

export { fmtDuration as durationLabel, fmtDuration as fmtDur, fmtDuration as fmtMinutes };

// Making a formatter costs a hundred times what using it does.
const dateFormats = new Map<string, Intl.DateTimeFormat>();

/** A date in the platform's words for the language in force. */
export function writeDate(date: Date, options: Intl.DateTimeFormatOptions): string {
  const locale = getLocale();
  const key = locale + JSON.stringify(options);
  const format = dateFormats.get(key) ?? new Intl.DateTimeFormat(locale, options);
  dateFormats.set(key, format);
  return format.format(date);
}

/** The year of a date, to be written where it isn't this one. */
export const otherYear = (date: Date): Intl.DateTimeFormatOptions =>
  date.getFullYear() === new Date().getFullYear() ? {} : { year: 'numeric' };

/** "mar, 14 oct", with the year where it isn't this one. Text that is no date is shown as the user typed it. */
export function formatDate(value: unknown): string {
  if (!value) return '';
  const date = readDate(value);
  return date
    ? writeDate(date, { weekday: 'short', day: 'numeric', month: 'short', ...otherYear(date) })
    : String(value);
}

/**
 * "martes, 12 de mayo" or "Tuesday, May 12". Written from the app's own words, since the first date that the
 * platform writes costs more than all the rest of a first screen's texts.
 */
export function longDate(date: Date): string {
  const [weekday, month] = [weekdays('long')[date.getDay()], months('long')[date.getMonth()]];
  const day = date.getDate();
  return pick(`${weekday}, ${day} de ${month}`, `${weekday}, ${month} ${day}`);
}

/** A day of the month within a sentence: "el día 20", "on the 20th". */
export function dayNumber(day: number): string {
  const ending = ['th', 'st', 'nd', 'rd'][day > 10 && day < 14 ? 0 : day % 10] ?? 'th';
  return pick(String(day), `${day}${ending}`);
}

/** A day whose month is known in Spanish: "viernes 8", "vie 8" if short. English names the month all the same. */
export function weekdayAndDay(date: Date, length: 'long' | 'short' = 'long'): string {
  const [weekday, month] = [weekdays(length)[date.getDay()], months(length)[date.getMonth()]];
  return pick(`${weekday} ${date.getDate()}`, `${weekday}, ${month} ${date.getDate()}`);
}

/**
 * "21 may" or "May 21"; with the year "21 may 2026" or "May 21, 2026". Empty without a day.
 * Written from the app's own words, as `longDate` is.
 */
export function shortDay(day: Date | DayKey | null | undefined, { year = false } = {}): string {
  const date = typeof day === 'string' ? parseDay(day) : day;
  if (!date) return '';
  const [month, number] = [months('short')[date.getMonth()], date.getDate()];
  const after = year ? date.getFullYear() : '';
  return pick(`${number} ${month} ${after}`, `${month} ${number}${year ? `, ${after}` : ''}`).trim();
}

export const todayISO = (now: Date = new Date()): DayKey => dayKey(now);

export function greeting(now: Date = new Date()): string {
  const hour = now.getHours();
  return t(hour < 12 ? 'greeting.morning' : hour < 19 ? 'greeting.afternoon' : 'greeting.evening');
}

export type WeekdayOption = { readonly key: WeekdayKey; readonly label: string };

/** Monday to Sunday; the names are read when they are shown, so they follow the language. */
export const DAYS: readonly WeekdayOption[] = WEEKDAYS.map((key, at) => ({
  key,
  get label() {
    return weekdays('long')[(at + 1) % 7] ?? key;
  },
}));

export const getDays = (): WeekdayOption[] => DAYS.map(({ key, label }) => ({ key, label }));
