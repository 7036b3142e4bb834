import { dayKey, HOUR } from '#/core/days';
import { parseNaturalDateTime } from './naturalDate';
import { DEFAULT_TIME, localText } from './record';

export type TypedEvent = {
  title: string;
  /** Empty where the line names no day. */
  date: string;
};

/** An event out of one typed line, without an AI. A day without a time begins at nine, or in an hour where nine has passed. */
export function readTypedEvent(line: string, now: Date = new Date()): TypedEvent {
  const { date, title, confidence, hasTime } = parseNaturalDateTime(line, now);
  const named = title.trim() || line.trim();
  if (!date || confidence === 'low') return { title: named, date: '' };
  if (hasTime) return { title: named, date: localText(date) };
  const morning = `${dayKey(date)}T${DEFAULT_TIME}`;
  const isOver = dayKey(date) === dayKey(now) && morning <= localText(now);
  return { title: named, date: isOver ? nextHour(now) : morning };
}

/** The next full hour; the last one of the day stays in it. */
export function nextHour(now: Date): string {
  const next = localText(new Date(Math.ceil((now.getTime() + 1) / HOUR) * HOUR));
  return next.startsWith(dayKey(now)) ? next : `${dayKey(now)}T23:00`;
}
