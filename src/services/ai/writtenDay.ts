import { type DayKey, dayKey, isDayKey, readClock } from '#/core/days';
import { getLang } from '#/i18n/language';
import { readDay } from '#/rules/agenda/dayReading';
import { parseNaturalDateTime } from '#/rules/agenda/naturalDate';
import { readPhrases } from '#/rules/agenda/phrases';
import { DEFAULT_TIME, localText } from '#/rules/agenda/record';

/**
 * The day of a written date: "2026-06-20", "20 de junio de 2026", "20/06/2026". Null for "tomorrow" or "the 20th": it
 * isn't known from which day a document counts.
 */
export function writtenDay(value: unknown, now: Date = new Date()): DayKey | null {
  if (typeof value !== 'string') return null;
  const text = value.trim();
  // A time behind the date is ignored: models write midnight in UTC and mean the whole day.
  const iso = /^\d{4}-\d{2}-\d{2}/.exec(text)?.[0];
  if (iso) return isDayKey(iso) ? iso : null;
  const grammars = getLang() === 'en' ? (['en', 'es'] as const) : (['es', 'en'] as const);
  for (const grammar of grammars) {
    const said = readDay(readPhrases(text), { now, grammars: [grammar], weekday: (ahead) => ahead });
    if (said && !said.isCounted && !said.nextYear && standsIn(text, said.date)) return dayKey(said.date);
  }
  return null;
}

/**
 * The local date and time of something said just now, as "2026-06-20T17:30". Words count from now: "el viernes a las
 * 5". A time zone is ignored: models add one and mean local time.
 */
export function saidMoment(value: unknown, now: Date = new Date()): string | null {
  if (typeof value !== 'string') return null;
  const text = value.trim();
  const [, day, time] = /^(\d{4}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2}))?/.exec(text) ?? [];
  if (day) return isDayKey(day) ? `${day}T${readClock(time) === null ? DEFAULT_TIME : time}` : null;
  // "2026-06-2" was cut off, and would be read as another date.
  if (/^\d{4}-/.test(text)) return null;
  const { date } = parseNaturalDateTime(text, { now });
  return date && localText(date);
}

/** Whether the text contains the day and year of `date`: a 31st of April was turned into 1 May. */
function standsIn(text: string, date: Date): boolean {
  const figures = (text.match(/\d+/g) ?? []).map(Number);
  return figures.includes(date.getDate()) && figures.some((year) => year % 100 === date.getFullYear() % 100);
}
