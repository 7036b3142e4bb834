import { addDays, dayKey, daysInMonth, mondayOf, parseDay } from '#/core/days';
import { rememberFor, rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import { asItHolds } from './changedDay';
import { A_MONTH, A_WEEKDAY, atHour, FAST_BEGINS, readWeek } from './dayReading';
import { isHourOpen } from './filed';
import { daysOf, readMoment } from './naturalDate';
import { foldInPlace, phrase, readPhrases } from './phrases';
import { readSeries } from './seriesReading';
import { BARE_SPAN } from './timeReading';
import { readTypedEvent, type TypedEvent } from './typedEvent';
import { usualHours } from './usualHours';

/**
 * Reads the first day and hour out of a text, or how often something takes place, to see what is left of it. Every joint
 * asks this of the same texts, so each is read once.
 */
const readOut = rememberFor((now: Date) =>
  rememberText((text) => {
    const phrases = readPhrases(text);
    const isSeries = readSeries(phrases, now) !== null;
    const { day, time } = readMoment(phrases, { now, weekday: (ahead) => ahead || 7 }, isSeries);
    const isDayNamed = isSeries || day !== null || (time?.fromToday ?? null) !== null;
    return { rest: phrases.rest(), isUntitled: phrases.title() === '', isDayNamed };
  }),
);

const A_DATE = '\\d{1,2}(?:st|nd|rd|th)?';
/** "El 12, 13 y 14", "18th 19th 20th"; but not "a las 10 y el 17", nor the 17 of "de 9 a 17 el 14 y 15" */
const DATES = phrase(
  `(?<!(?<![a-z])(?:las?|at) )${A_DATE}(?:(?:, (?:(?:el|the) )?| )${A_DATE})*(?:,| y| and| &|, and) (?:(?:el|the) )?${A_DATE}(?![:.,/€$%-]\\d)|${A_DATE}(?<=[a-z])(?: ${A_DATE}(?<=[a-z])){2,}`,
);
const EACH_DATE = new RegExp(A_DATE, 'g');

/** Where a text lists several numbers, which may be days. */
function datesIn(text: string): { dates: string[]; from: number; to: number } {
  const found = DATES.exec(foldInPlace(text));
  return found
    ? { dates: found[0].match(EACH_DATE)!, from: found.index, to: found.index + found[0].length }
    : { dates: [], from: 0, to: 0 };
}

/** "Turno de noche el 12, 13 y 14 de 22 a 8": the same on each of the days. Null where the numbers mean something else. */
function onEachDate(text: string, rest: string, now: Date): TypedEvent[] | null {
  const { dates, from, to } = datesIn(text);
  // "Entre las 4 y 5" was read as a whole.
  if (!rest.slice(from, to).trim()) return null;
  const events = dates.map((date) => readTypedEvent(text.slice(0, from) + date + text.slice(to), now));
  const days = new Set(events.map(({ date }) => date));
  return days.size === events.length && !days.has('') ? events : null;
}

const A_FEW_DAYS = phrase(
  `(?:del|from the) (?<first>\\d{1,2})(?:st|nd|rd|th)? (?:al|to the) (?<last>\\d{1,2})(?:st|nd|rd|th)?(?: de ${A_MONTH})?`,
);
/** "Turno de noche del 25 al 27", "taller del 20 al 21 de 10 a 13": with its hours, it is on each day of up to a week. */
function onEachDay(event: TypedEvent): TypedEvent[] {
  const [day = '', hour] = event.date.split('T');
  const phrases = readPhrases(event.title);
  const [year, month, from] = day.split('-').map(Number);
  const inMonth = daysInMonth(year!, month!);
  // "Del 30 al 2" goes on in the next month.
  const ahead = (one: unknown, other: unknown) => (Number(other) - Number(one) + inMonth) % inMonth;
  const days = phrases.take(A_FEW_DAYS, ({ first, last }) =>
    ahead(first, last) < 7 && ahead(first, from) <= ahead(first, last) ? ahead(from, last) + 1 : null,
  );
  const isLong = event.durationMin || usualHours(fold(event.title)).lasts;
  if (!isLong || event.recur || !days || days < 2) return [event];
  const title = phrases.title() || event.title;
  return Array.from({ length: days }, (_, at) => ({ ...event, title, date: `${addDays(day, at)}T${hour}` }));
}

/** "Recoger a Vera el jueves y a Leo el viernes": what the second part shares with the title before it. */
function sharedBy(title: string, rest: string): string {
  const [first, second] = title.split(' ');
  return /^(?:a|de)$/.test(second ?? '') && rest.startsWith(`${second} `) ? `${first} ` : '';
}

/** "Quimio el 20, descansar hasta el 24": an end alone is no appointment, and neither is a fast before one. */
const BESIDE_OTHERS = [phrase('hasta|until|till?'), FAST_BEGINS];

/** The appointment that a part of a line may be. */
function readPart(text: string, now: Date): TypedEvent | null {
  const event = readTypedEvent(text, now);
  const isOwn =
    event.recur || event.durationMin || !BESIDE_OTHERS.some((words) => words.test(foldInPlace(text)));
  return event.date && isOwn ? event : null;
}

const hasHour = (event: TypedEvent | null): boolean => event !== null && !isHourOpen(event);

/** "Mañana dentista a las 5 y cena a las 9": both are tomorrow. */
const onDayOf = ({ date }: TypedEvent, text: string): string =>
  /^\d/.test(text) ? `${date.slice(0, 10)} ${text}` : `${text}, ${date.slice(0, 10)}`;
const ADDED_DAY = /^\d{4}-\d{2}-\d{2} |, \d{4}-\d{2}-\d{2}$/;

const A_DAY = `(?:${A_WEEKDAY}|hoy|manana|today|tomorrow)`;
const IN_WEEK = phrase(A_WEEKDAY);
const BEGINS_WITH_DAY = new RegExp(`^${A_DAY}\\s`);
/** "Recoger a las 5 en el cole que sale a las 4" goes on behind its hour. */
const GOES_ON = '(?:y|o|and|or|a|al|de|del|en|con|para|por|que|at|in|on|of|to|for|from|with|that)\\s';

/** Where one appointment may end and another begin, and what both need for that. */
const JOINTS: readonly { at: RegExp; may?: (event: TypedEvent | null, text: string) => boolean }[] = [
  { at: /[,;.+]\s(?:(?:y|and|luego|then)\s)?/g },
  { at: /\s(?:y|e|and|&|luego|then)\s(?:(?:luego|then)\s)?/g },
  // "Dentist Thu 2pm vet Fri 9am"
  { at: new RegExp(`(?<=\\s{2})\\s(?=[a-z])(?!${GOES_ON})`, 'g'), may: hasHour },
  // "Lunes dentista martes yoga"
  {
    at: new RegExp(`(?<!\\s(?:la|de|y))\\s(?=${A_DAY}\\s)`, 'g'),
    may: (_, text) => BEGINS_WITH_DAY.test(foldInPlace(text)),
  },
];

/** "Cena con Ana y Luis el viernes" is one: there is no appointment on both sides. */
function partsOf(text: string, joint: (typeof JOINTS)[number], now: Date): string[] {
  const { at, may = () => true } = joint;
  const list = datesIn(text);
  // What was read as a day or an hour has no joints: "a las seis y diez".
  for (const { index, 0: said } of readOut(now)(text).rest.matchAll(at)) {
    if (index > list.from && index < list.to) continue;
    const [before, after] = [text.slice(0, index), text.slice(index + said.length)];
    const first = readPart(before, now);
    if (!first || !may(first, before)) continue;
    // Of "a las 7, a la 1 y a las 7" the last two are hours of what stands before them.
    if (readOut(now)(before).isUntitled && !readOut(now)(after).isUntitled) continue;
    // "Quedada el sábado con Marta y Lucía a las 7": the one has the day, the other its hour.
    if (!hasHour(first) && !readOut(now)(after).isDayNamed) continue;
    const next = readPart(after, now);
    if (!(next && may(next, after)) && !hasHour(readPart(onDayOf(first, after), now))) continue;
    return [before, ...partsOf(after, joint, now)];
  }
  return [text];
}

/** The Sunday before the week that a text names: counted from there, its weekdays are the next ones. */
function beforeWeek(text: string, now: Date): Date | null {
  const week = readWeek(readPhrases(text), daysOf({ now, weekday: (ahead) => ahead || 7 }));
  return week && atHour(parseDay(mondayOf(dayKey(week)))!, -24);
}

/** The appointments of a typed line: "dentista el jueves a las 5 y vacuna el viernes a las 9" are two. */
export function readTypedEvents(typed: string, now: Date = new Date()): TypedEvent[] {
  const line = asItHolds(typed).normalize('NFC').replace(/\s+/g, ' ').trim();
  const parts = JOINTS.reduce((all, joint) => all.flatMap((part) => partsOf(part, joint, now)), [line]);
  const week = beforeWeek(line, now);
  const events: TypedEvent[] = [];
  for (const part of parts) {
    const before = events.at(-1);
    const alone = readOut(now)(part);
    // "Reunión mañana 9-10 y 12-13"
    const isHourAlone = !alone.isDayNamed || (alone.isUntitled && BARE_SPAN.test(part));
    const whole = before ? sharedBy(before.title, alone.rest) + part : part;
    const said = before && isHourAlone ? onDayOf(before, whole) : whole;
    // "La semana del 18: lunes pintor, miércoles fontanero"
    const isInWeek = before && IN_WEEK.test(foldInPlace(part)) && !beforeWeek(part, now);
    const from = (isInWeek && week) || now;
    const { rest, isUntitled } = readOut(from)(said);
    const own = onEachDate(said, rest, from) ?? onEachDay(readTypedEvent(said, from));
    for (const event of own) {
      // "Concierto el 12 de septiembre y el 3 de octubre"
      const title = before && isUntitled ? before.title : event.title.replace(ADDED_DAY, '');
      // "Gotas cada día a las 8 y a las 20": each day at both hours.
      const recur = before && isUntitled && isHourAlone ? before.recur : event.recur;
      const { lasts } = usualHours(fold(title));
      const durationMin = event.durationMin ?? (lasts && event.date ? 60 * lasts : undefined);
      events.push({ ...event, title, ...(durationMin && { durationMin }), ...(recur && { recur }) });
    }
  }
  return events;
}
