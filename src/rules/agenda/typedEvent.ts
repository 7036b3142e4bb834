import { dayKey, HOUR } from '#/core/days';
import { fold } from '#/core/text';
import { parseNaturalDateTime } from './naturalDate';
import { DEFAULT_TIME, localText } from './record';
import { DINNER } from './timeReading';

export type TypedEvent = {
  title: string;
  /** Empty where the line names no day. */
  date: string;
  /** The line names a day and no hour. */
  placedBy?: 'app';
};

/**
 * An event out of one typed line, without an AI. A day without a time begins at nine, a dinner at nine in the evening, or
 * in an hour where that has passed.
 */
export function readTypedEvent(line: string, now: Date = new Date()): TypedEvent {
  const { date, title, confidence, hasTime } = parseNaturalDateTime(line, { now });
  const named = title.trim() || line.trim();
  if (!date || confidence === 'low') return { title: named, date: '' };
  if (hasTime) return { title: named, date: localText(date) };
  const usual = `${dayKey(date)}T${DINNER.test(fold(line)) ? '21:00' : DEFAULT_TIME}`;
  const isOver = dayKey(date) === dayKey(now) && usual <= localText(now);
  return { title: named, date: isOver ? nextHour(now) : usual, placedBy: 'app' };
}

/** The next full hour; the last one of the day stays in it. */
export function nextHour(now: Date): string {
  const next = localText(new Date(Math.ceil((now.getTime() + 1) / HOUR) * HOUR));
  return next.startsWith(dayKey(now)) ? next : `${dayKey(now)}T23:00`;
}
