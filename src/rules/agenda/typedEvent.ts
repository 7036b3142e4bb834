import { dayKey, HOUR } from '#/core/days';
import { fold } from '#/core/text';
import { DATE_WORDS } from '#/data/agenda/dateWords';
import { parseNaturalDateTime } from './naturalDate';
import { anyOf, type Found, phrase, readPhrases } from './phrases';
import { DEFAULT_TIME, localText, momentOf, type RecurrenceRule } from './record';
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
  /** The line says on which weekdays it comes again. */
  recur?: RecurrenceRule;
};

const WEEKDAYS = [0, 1, 2, 3, 4, 5, 6].map((day) => [
  DATE_WORDS.es.weekdays[day]!,
  DATE_WORDS.en.weekdays[day]!,
]);
const WEEKDAY = anyOf(WEEKDAYS.flat());
/** "Todos los jueves", "every Thursday". */
const EVERY_WEEK = phrase(`(?:todos los|cada|every|each) ${WEEKDAY}s?`);
/** "Todos los días de lunes a viernes", "every day from Monday to Friday". */
const FROM_DAY_TO_DAY = phrase(
  `(?:todos los dias|cada dia|every day|each day),? (?:(?:de|del|from) )?(?<from>${WEEKDAY}) (?:al?|to) (?<to>${WEEKDAY})`,
);

function weekdaysBetween({ from, to }: Found): number[] {
  const [first, last] = [from, to].map((name) => WEEKDAYS.findIndex((names) => names.includes(name!)));
  const many = ((last! - first! + 7) % 7) + 1;
  return Array.from({ length: many }, (_, at) => (first! + at) % 7).sort((a, b) => a - b);
}

/** What comes on several weekdays begins on the next of them. */
function readWeekdays(line: string, now: Date): TypedEvent | null {
  const phrases = readPhrases(line);
  const byweekday = phrases.take(FROM_DAY_TO_DAY, weekdaysBetween);
  if (!byweekday) return null;
  const { date, ...typed } = readTypedEvent(phrases.title(), now);
  const recur: RecurrenceRule = { freq: 'weekly', interval: 1, byweekday };
  const from = date || `${dayKey(now)}T${DEFAULT_TIME}`;
  const first = nextOccurrence({ date: from, recur }, date ? momentOf(from)! : now);
  return { ...typed, date: first ? localText(first) : from, ...(!date && { placedBy: 'app' }), recur };
}

/**
 * An event out of one typed line, without an AI. A day without a time begins at nine, a dinner at nine in the evening, or
 * in an hour where that has passed.
 */
export function readTypedEvent(line: string, now: Date = new Date()): TypedEvent {
  const onWeekdays = readWeekdays(line, now);
  if (onWeekdays) return onWeekdays;
  const { date, title, confidence, hasTime, durationMin } = parseNaturalDateTime(line, { now });
  const named = title.trim() || line.trim();
  if (!date || confidence === 'low') return { title: named, date: '' };
  const recur = EVERY_WEEK.test(fold(line)) && { recur: { freq: 'weekly', interval: 1 } as const };
  if (hasTime) return { title: named, date: localText(date), ...(durationMin && { durationMin }), ...recur };
  const usual = `${dayKey(date)}T${DINNER.test(fold(line)) ? '21:00' : DEFAULT_TIME}`;
  const isOver = dayKey(date) === dayKey(now) && usual <= localText(now);
  return { title: named, date: isOver ? nextHour(now) : usual, placedBy: 'app', ...recur };
}

/** The next full hour; late in the evening the last minute of the day. */
export function nextHour(now: Date): string {
  const next = localText(new Date(Math.ceil((now.getTime() + 1) / HOUR) * HOUR));
  return next.startsWith(dayKey(now)) ? next : `${dayKey(now)}T23:59`;
}
