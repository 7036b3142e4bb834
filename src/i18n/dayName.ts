import { addDays, type DayKey, dayKey, isStillNight, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { pick } from './pick';
import { months, t, weekdays } from './t';
import { longDate, weekdayAndDay } from './time';

let isForLater = false;

/** Writes all days with their date, for texts that are stored: "mañana" is untrue when they are read again. */
export function forLater<T>(tell: () => T): T {
  isForLater = true;
  try {
    return tell();
  } finally {
    isForLater = false;
  }
}

/** "Hoy", "Ayer" or "Mañana"; undefined for all other days. */
function nearName(day: DayKey, today: DayKey): string | undefined {
  if (isForLater) return undefined;
  if (day === today) return t('common.today');
  if (day === addDays(today, -1)) return t('common.yesterday');
  // Whoever is still up at one calls the day that has begun "mañana": so the next one goes by its date.
  return day === addDays(today, 1) && !isStillNight(new Date()) ? t('common.tomorrow') : undefined;
}

/** "21 de mayo", "May 21" */
export function dayAndMonth(date: Date): string {
  const month = months('long')[date.getMonth()];
  return pick(`${date.getDate()} de ${month}`, `${month} ${date.getDate()}`);
}

/** A date by itself: "hoy", "mañana", "21 de mayo"; "10 de abril de 2027" in another year. */
export function dateWords(day: DayKey, today: DayKey = dayKey()): string {
  const date = parseDay(day);
  const near = nearName(day, today);
  if (near || !date) return near?.toLowerCase() ?? day;
  const year = date.getFullYear();
  if (day.slice(0, 4) === today.slice(0, 4)) return dayAndMonth(date);
  return pick(`${dayAndMonth(date)} de ${year}`, `${dayAndMonth(date)}, ${year}`);
}

/**
 * A day as a heading: "Hoy", "Ayer", "Mañana", "Domingo 10"; "Jueves 30 de abril" in another month, "30 de abril de
 * 2025" in another year.
 */
export function dayName(day: DayKey, today: DayKey = dayKey()): string {
  const near = nearName(day, today);
  if (near) return near;
  const date = parseDay(day);
  if (!date) return day;
  if (day.slice(0, 4) !== today.slice(0, 4)) return dateWords(day, today);
  if (day.slice(0, 7) === today.slice(0, 7) && !isForLater) return capitalise(weekdayAndDay(date));
  return capitalise(`${weekdays('long')[date.getDay()]}${pick(' ', ', ')}${dayAndMonth(date)}`);
}

/** The same in lower case, for use after other text on the same line: "ayer", "domingo 10", "Sunday, May 10". */
export function dayWithin(day: DayKey, today: DayKey = dayKey()): string {
  return nearName(day, today)?.toLowerCase() ?? pick(dayName(day, today).toLowerCase(), dayName(day, today));
}

/**
 * The same with its preposition, for use in a sentence: "hoy", "mañana", "el jueves 14 de mayo", "on Thursday, May 14";
 * "el 10 de abril de 2027" in another year.
 */
export function onDay(day: DayKey, today: DayKey = dayKey()): string {
  const near = nearName(day, today);
  if (near) return near.toLowerCase();
  const isThisYear = day.slice(0, 4) === today.slice(0, 4);
  const date = isThisYear ? longDate(parseDay(day)!) : dateWords(day, today);
  return pick(`el ${date.replace(',', '')}`, `on ${date}`);
}
