import { dayKey, HOUR } from '#/core/days';
import { fold } from '#/core/text';
import { DATE_WORDS } from '#/data/agenda/dateWords';
import { parseNaturalDateTime } from './naturalDate';
import { anyOf, type Found, phrase, readPhrases } from './phrases';
import { DEFAULT_TIME, localText, type RecurrenceRule } from './record';
import { nextOccurrence } from './recurrence';
import { DINNER } from './timeReading';

export type TypedEvent = {
  title: string;
  /** Empty where the line names no day. */
  date: string;
  /** The line names a day and no hour. */
  placedBy?: 'app';
  /** The line says when it ends. */
  durationMin?: number;
  /** The line says on which days it comes again. */
  recur?: RecurrenceRule;
};

const WEEKDAYS = [0, 1, 2, 3, 4, 5, 6].map((day) => [
  DATE_WORDS.es.weekdays[day]!,
  DATE_WORDS.en.weekdays[day]!,
]);
const WEEKDAY = anyOf(WEEKDAYS.flat());
/** "Todos los jueves", "los jueves", "every Thursday", "Thursdays"; but "la cena de los jueves" is what it is called. */
const EVERY_WEEK = phrase(
  `(?:(?<!de )(?:todos )?los|cada|every|each) ${WEEKDAY}s?|(?<!de )${anyOf(WEEKDAYS.flat().filter((name) => !name.endsWith('s')))}s`,
);
const EVERY_DAY = 'todos los dias|cada dia|a diario|every day|each day';
const DAILY = phrase(EVERY_DAY);
/** "Todos los días de lunes a viernes", "from Monday to Friday". */
const FROM_DAY_TO_DAY = phrase(
  `(?:(?<all>${EVERY_DAY}),? )?(?:(?:de|del|from) )?(?<from>${WEEKDAY}) (?:al?|to) (?<to>${WEEKDAY})`,
);
/** "Los lunes y miércoles", "Monday, Wednesday and Friday". */
const SEVERAL_DAYS = phrase(
  `(?:(?<every>(?:todos )?los|cada|every|each) |(?:el|on) )?(?<days>${WEEKDAY}s?(?:(?:,| y| e| and| &) (?:los )?${WEEKDAY}s?)+)`,
);

const weekdayOf = (name: string): number => WEEKDAYS.findIndex((names) => names.includes(name));

const weekly = (byweekday: number[]): RecurrenceRule => ({
  freq: 'weekly',
  interval: 1,
  byweekday: [...new Set(byweekday)].sort((a, b) => a - b),
});

function weekdaysBetween({ all, from, to }: Found): RecurrenceRule | null {
  const [first, last] = [weekdayOf(from!), weekdayOf(to!)];
  // Work is from Monday to Friday each week. A fair from Thursday to Sunday takes place once.
  if (!all && !(first === 1 && last === 5)) return null;
  return weekly(Array.from({ length: ((last - first + 7) % 7) + 1 }, (_, at) => (first + at) % 7));
}

/** Without "every", each of the days is meant once. */
function severalDays({ every, days }: Found): RecurrenceRule {
  const names = days!.match(new RegExp(WEEKDAY, 'g'))!;
  const rule = weekly(names.map(weekdayOf));
  return every || EVERY_WEEK.test(days!) ? rule : { ...rule, count: rule.byweekday!.length };
}

/** "Cada mañana" isn't tomorrow. What is said with it tells which half of the day the hour means. */
const EVERY_PART = phrase(
  '(?:todas las|cada) (?<es>manana|tarde|noche)s?|(?:every|each) (?<en>morning|afternoon|evening|night)',
);
const partOfHour = ({ es, en }: Found): string =>
  es ? ` de la ${es === 'manana' ? 'mañana' : es}` : en === 'night' ? ' at night' : ` in the ${en}`;

const DAILY_RULE: RecurrenceRule = { freq: 'daily', interval: 1 };

/** What comes on several days begins on the next of them. */
function readDays(line: string, now: Date): TypedEvent | null {
  const phrases = readPhrases(line);
  const part = phrases.take(EVERY_PART, partOfHour);
  const recur = part
    ? DAILY_RULE
    : (phrases.take(FROM_DAY_TO_DAY, weekdaysBetween) ??
      phrases.take(SEVERAL_DAYS, severalDays) ??
      phrases.take(DAILY, () => DAILY_RULE));
  if (!recur) return null;
  const rest = phrases.title() + (part ?? '');
  const named = readTypedEvent(rest, now);
  // "De 9 a 17" is only read beside a day.
  const { date, placedBy, ...typed } = named.date ? named : readTypedEvent(`${rest} hoy`, now);
  // "Leer cada noche" names no hour: it stays as it was written.
  if (part && placedBy) return { title: line.trim(), date: '' };
  const from = placedBy ? usualOn(date.slice(0, 10), rest) : date;
  const first = nextOccurrence({ date: from, recur }, now);
  return { ...typed, date: first ? localText(first) : from, ...(placedBy && { placedBy }), recur };
}

/** When something without an hour begins. */
const usualOn = (day: string, line: string): string =>
  `${day}T${DINNER.test(fold(line)) ? '21:00' : DEFAULT_TIME}`;

/**
 * An event out of one typed line, without an AI. A day without a time begins at nine, a dinner at nine in the evening, or
 * in an hour where that has passed.
 */
export function readTypedEvent(line: string, now: Date = new Date()): TypedEvent {
  const onDays = readDays(line, now);
  if (onDays) return onDays;
  const { date, title, confidence, hasTime, durationMin } = parseNaturalDateTime(line, { now });
  const named = title.trim() || line.trim();
  if (!date || confidence === 'low') return { title: named, date: '' };
  const recur = EVERY_WEEK.test(fold(line)) && { recur: { freq: 'weekly', interval: 1 } as const };
  if (hasTime) return { title: named, date: localText(date), ...(durationMin && { durationMin }), ...recur };
  const usual = usualOn(dayKey(date), line);
  const isOver = dayKey(date) === dayKey(now) && usual <= localText(now);
  return { title: named, date: isOver ? nextHour(now) : usual, placedBy: 'app', ...recur };
}

/** "Gimnasio los lunes y miércoles" is one event that repeats, though an AI names each of its days. */
export const isOneSeries = (typed: { recur?: unknown }, named: readonly { title: string }[]): boolean =>
  Boolean(typed.recur) && named.every(({ title }) => fold(title) === fold(named[0]!.title));

/** The next full hour; late in the evening the last minute of the day. */
export function nextHour(now: Date): string {
  const next = localText(new Date(Math.ceil((now.getTime() + 1) / HOUR) * HOUR));
  return next.startsWith(dayKey(now)) ? next : `${dayKey(now)}T23:59`;
}
