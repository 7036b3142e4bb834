import { dayKey, HOUR, MINUTE } from '#/core/days';
import { fold } from '#/core/text';
import { HOUR_OF_PART, NUMBERS_SAID } from '#/data/agenda/dateWords';
import { doneBefore, lastSuch } from './alreadyDone';
import { asItHolds } from './changedDay';
import { A_WEEKDAY, atHour, FAST_BEGINS, numbered, readDay, readWeek } from './dayReading';
import { type DateParseResult, daysOf, parseNaturalDateTime, readMoment } from './naturalDate';
import { anyOf, type PhraseReader, phrase, readPhrases } from './phrases';
import { DEFAULT_TIME, localText, type RecurrenceRule } from './record';
import { nextOccurrence } from './recurrence';
import {
  EACH_DAY,
  isMedicineTaken,
  readEnd,
  readSeries,
  type SaidSeries,
  SEVERAL_A_DAY,
} from './seriesReading';
import { readTime } from './timeReading';
import { usualHours } from './usualHours';

export type TypedEvent = {
  title: string;
  /** Empty where the line names no day. */
  date: string;
  /** The line names a day, or a part of it, and no hour. */
  placedBy?: 'app';
  /** The line says when it ends, or it is a shift. */
  durationMin?: number;
  /** The line says on which days it comes again. */
  recur?: RecurrenceRule;
};

/** "Remind me to call the bank" is called "call the bank". */
const ASKED =
  /^\s*(?:remind me (?:to|about|that)|don['’]?t forget(?: to)?|(?:recu[eé]rda|av[ií]sa)me(?: de)?(?: que)?|recordarme|acu[eé]rdate de|no olvidar)\s+(?!al )(?=\S)/i;

/** "Mañana tengo médico" is called "médico", "tomorrow is Ana's birthday" "Ana's birthday". */
const HAVING =
  /^(?:is|es|(?:tengo|tenemos|hay)(?: que| una?)?|(?:i|we) (?:have|need)(?: to| an?)?|(?:i|we)['’]ve got(?: to| an?)?)\s+(?=\S)/i;
/** "Dad's birthday is June 9", "el examen es el jueves", "move the dentist to Friday" */
const IS = /(?<=\S)(?:\s+(?:is(?: now)?|are|es|son|al|to)|,\s+(?:vencen?|due))$/i;
const called = (title: string): string => title.trim().replace(ASKED, '').replace(HAVING, '').replace(IS, '');

/** When something without an hour begins. */
function usualTime(line: string): string {
  const { start } = usualHours(fold(line));
  return start ? `${start}:00` : DEFAULT_TIME;
}

/** "Lily's birthday", "cumple de Ana y comprar regalo", "our anniversary"; but not "birthday party". */
const EACH_YEAR =
  /^(?:\S+(?: \S+)?['’]?s b(?:irth)?-?day|(?:el )?(?:cumple(?:años)?|santo) (?:del? )?(?:(?:la|mi|tu) )?\S+(?: \S+)?|(?:\S+ ){0,3}anniversary|(?:nuestro )?aniversario(?: de \S+(?: y \S+)?)?)(?: (?:y|and) .+)?$/i;

/** The first day of a month, this year's or the next one's. */
function firstOf(month: number | undefined, now: Date): Date | null {
  if (month === undefined) return null;
  return new Date(now.getFullYear() + Number(month < now.getMonth()), month, 1);
}

/** The last 31st: what comes on that day each month begins there, or it would stay on the shorter month's last day. */
function lastLong(day: number, now: Date): Date {
  const months = [0, 1, 2].map((ago) => new Date(now.getFullYear(), now.getMonth() - ago, day));
  return months.find((date) => date.getDate() === day)!;
}
const SHORTEST_MONTH = 28;

const LEAP_DAY = phrase('29 (?:de |of )?feb\\w*|feb\\w* (?:the )?29(?:th)?');
/** The last 29 February, for what is on that day each year. */
const lastLeapDay = (line: string, now: Date): Date | null =>
  LEAP_DAY.test(fold(line)) ? new Date(4 * Math.floor(now.getFullYear() / 4), 1, 29) : null;

const FIRST_DAYS = 7;

/** What comes again begins on the next day on which it takes place, and is over only after its end. */
function seriesFrom(line: string, phrases: PhraseReader, said: SaidSeries, now: Date): TypedEvent | null {
  // "Los martes", said on a Tuesday, may begin today.
  const options = { now, weekday: (ahead: number) => ahead };
  const isCourse = isMedicineTaken(fold(line));
  const isFromToday = isCourse || phrases.has(EACH_DAY);
  const end = readEnd(phrases, daysOf(options), isFromToday);
  const week = readWeek(phrases, daysOf(options));
  const { day: named, time: hourSaid } = readMoment(phrases, { ...options, part: said.part }, true);
  // "Una pastilla cada noche"
  const partHour = isCourse && said.part && HOUR_OF_PART[said.part];
  const time = hourSaid ?? (partHour ? { hour: partHour, minute: 0, fromToday: null, usual: null } : null);
  const inMonth = said.day ? numbered(options, said.day) : firstOf(said.month, now);
  // "Leer cada noche" names no hour: it stays as it was written.
  if (said.part && !time) return null;
  const title = called(phrases.title()) || line.trim();
  const [hour, minute] = time ? [time.hour, time.minute] : usualTime(line).split(':').map(Number);
  const { byweekday } = said;
  const hasPassed = named !== null && named.date < atHour(now, 0);
  const inEachMonth = said.day ?? (named && !named.isCounted && !named.nextYear ? named.date.getDate() : 0);
  const long =
    said.freq === 'monthly' && inEachMonth > SHORTEST_MONTH
      ? lastLong(inEachMonth, now)
      : said.freq === 'yearly'
        ? lastLeapDay(line, now)
        : null;
  const from = long ?? inMonth ?? week ?? (hasPassed ? named.nextYear : named?.date) ?? atHour(now, 0);
  const days = Array.from({ length: FIRST_DAYS }, (_, ahead) => atHour(from, 24 * ahead));
  const { firstDay } = said;
  const isFirst = (date: Date) =>
    firstDay === undefined ? !byweekday || byweekday.includes(date.getDay()) : date.getDay() === firstDay;
  const anchor = days.find(isFirst) ?? from;
  const rule: RecurrenceRule = {
    freq: said.freq,
    interval: 1,
    ...(byweekday && byweekday.length > 1 && { byweekday }),
  };
  // What has begun isn't over yet, and what has no hour can still be done today.
  const earliest =
    time || (said.freq === 'daily' && !isFromToday)
      ? new Date(now.getTime() - (time?.durationMin ?? 0) * MINUTE)
      : atHour(now, 0);
  const first =
    nextOccurrence({ date: localText(atHour(anchor, hour!, minute)), recur: rule }, earliest) ?? anchor;
  const isShortened = long !== null && first.getDate() !== long.getDate();
  return {
    title,
    date: localText(isShortened ? atHour(long, hour!, minute) : first),
    ...(!time && { placedBy: 'app' }),
    ...(time?.durationMin && { durationMin: time.durationMin }),
    recur: {
      ...rule,
      interval: said.interval,
      ...(said.lastAhead && !end && { until: `${dayKey(atHour(now, 24 * said.lastAhead))}T23:59` }),
      ...(named?.last
        ? { until: `${dayKey(named.last)}T23:59` }
        : firstDay !== undefined && !end && { count: byweekday!.length }),
      ...end?.(dayKey(first)),
    },
  };
}

const EVENING = 18;

/** "Ayuno desde las 10 de la noche para la analítica del jueves" begins on the evening before it. */
function fastFrom(line: string, { date, hasTime }: DateParseResult): Date | null {
  if (!date || hasTime) return null;
  const begins = readPhrases(line).take(FAST_BEGINS, ({ said }) => readTime(readPhrases(said)));
  return begins && begins.hour >= EVENING ? atHour(date, begins.hour - 24, begins.minute) : null;
}

const BEFORE = phrase(
  `(?<count>\\d{1,2}|una?|an?|${anyOf(Object.keys(NUMBERS_SAID))}) (?:(?<day>dias?|days?)|semanas?|weeks?) (?:antes del?|before)(?<named> (?:(?:el|the) )?(?:\\d+|${A_WEEKDAY}))?`,
);

/** "Stop aspirin 7 days before surgery on May 29" is on the 22nd, unless that has passed. */
function daysBefore(line: string, date: Date, now: Date): Date {
  const days = readPhrases(line).take(
    BEFORE,
    // "Before the 29th" is read as the 28th.
    ({ count, day, named }) =>
      (Number(count) || NUMBERS_SAID[count!] || 1) * (day ? 1 : 7) - Number(named !== undefined),
  );
  const before = days ? atHour(date, date.getHours() - 24 * days, date.getMinutes()) : date;
  return before < atHour(now, 0) ? date : before;
}

const LEAVE = phrase(
  '(?<=^\\s*)(?:(?:(?:estoy|sigo|esta|sigue) )?de baja|baja (?:medica|laboral)|(?:\\S+ ){0,2}(?:(?:sick|medical) leave|off (?:work|sick)))',
);

/** "Baja médica del 8 al 22 de mayo" is nothing to be done each day: only its end is one that matters. */
function endOfLeave(line: string, now: Date): TypedEvent | null {
  if (!LEAVE.test(fold(line))) return null;
  const phrases = readPhrases(line);
  const options = daysOf({ now, weekday: (ahead) => ahead });
  const end = readEnd(phrases, options, true);
  const day = readDay(phrases, options);
  const last = end?.(dayKey(day?.date ?? now)).until?.slice(0, 10) ?? (day?.last && dayKey(day.last));
  return last ? { title: line.trim(), date: `${last}T${DEFAULT_TIME}`, placedBy: 'app' } : null;
}

/** "Ibuprofeno cada 8 horas hasta el viernes": that Friday is the last day of it, and not its only one. */
const endsCourse = (line: string, phrases: PhraseReader, now: Date): boolean =>
  phrases.has(SEVERAL_A_DAY) &&
  isMedicineTaken(fold(line)) &&
  readEnd(readPhrases(line), daysOf({ now, weekday: (ahead) => ahead }), true) !== null;

/**
 * An event out of one typed line, without an AI. A day without a time begins at nine, a meal at its own hour, or in an
 * hour where that has passed.
 */
export function readTypedEvent(typed: string, now: Date = new Date()): TypedEvent {
  const line = asItHolds(typed);
  if (!line.trim()) return { title: '', date: '' };
  const leave = endOfLeave(line, now);
  if (leave) return leave;
  const phrases = readPhrases(line);
  const series = readSeries(phrases, now);
  if (series) return seriesFrom(line, phrases, series, now) ?? { title: line.trim(), date: '' };
  if (endsCourse(line, phrases, now)) return { title: line.trim(), date: '' };
  const before = doneBefore(line, now);
  if (before) return before;
  const read = parseNaturalDateTime(line, { now });
  const { title, confidence, durationMin, isGuess } = read;
  const fast = fastFrom(line, read);
  const date = lastSuch(line, read, now) ?? fast ?? (read.date && daysBefore(line, read.date, now));
  const hasTime = read.hasTime || fast !== null;
  if (!date || confidence === 'low')
    return { title: (title.trim() || line.trim()).replace(ASKED, ''), date: '' };
  const named = called(title) || line.trim();
  // "Dinner with Ana last night" has been, and waits for no other hour.
  const isPlaced = isGuess && dayKey(date) >= dayKey(now);
  if (hasTime)
    return {
      title: named,
      date: localText(date),
      ...(isPlaced && { placedBy: 'app' }),
      ...(durationMin && { durationMin }),
    };
  const usual = `${dayKey(date)}T${usualTime(line)}`;
  const isOver = dayKey(date) === dayKey(now) && usual <= localText(now);
  const leapDay = EACH_YEAR.test(named) && lastLeapDay(line, now);
  return {
    title: named,
    date: leapDay ? `${dayKey(leapDay)}T${DEFAULT_TIME}` : isOver ? nextHour(now) : usual,
    placedBy: 'app',
    ...(EACH_YEAR.test(named) && { recur: { freq: 'yearly', interval: 1 } }),
  };
}

/**
 * From when the words of a line count that somebody has left and comes back to: "Dentista mañana", typed last night, is
 * today. An hour alone counts from now, and so do days that come again.
 */
export function countsFrom(line: string, typedAt: number | undefined, now: Date = new Date()): Date {
  const then = new Date(typedAt || now);
  if (dayKey(then) >= dayKey(now)) return now;
  const phrases = readPhrases(asItHolds(line));
  if (readSeries(phrases, then)) return now;
  const { confidence, hasTime } = parseNaturalDateTime(line, { now: then });
  const isDayNamed = confidence === 'high' || (confidence === 'medium' && !hasTime);
  return isDayNamed ? then : now;
}

/** "Gimnasio los lunes y miércoles" is one event that repeats, though an AI names each of its days. */
export const isOneSeries = (typed: { recur?: unknown }, named: readonly { title: string }[]): boolean =>
  Boolean(typed.recur) && named.every(({ title }) => fold(title) === fold(named[0]!.title));

/** The next full hour; late in the evening the last minute of the day. */
export function nextHour(now: Date): string {
  const next = localText(new Date(Math.ceil((now.getTime() + 1) / HOUR) * HOUR));
  return next.startsWith(dayKey(now)) ? next : `${dayKey(now)}T23:59`;
}
