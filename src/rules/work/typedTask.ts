import { type DayKey, dayKey } from '#/core/days';
import { parseNaturalDateTime } from '#/rules/agenda/naturalDate';
import { readPhrases } from '#/rules/agenda/phrases';
import { readSeries } from '#/rules/agenda/seriesReading';

/** The day in "Acta del lunes" and "Notes from Monday" is part of the name, and "Capítulos 3-4" has none. */
const IN_NAME = /^\s*(?:del?|of|from|\d+-\d+)\b/i;

/** A task as it was typed. A day at its end is the one on which it is due: "Enviar la factura el viernes". */
export function typedTask(line: string, now: Date = new Date()): { title: string; due: DayKey | null } {
  const text = line.trim();
  const { date, title, confidence, hasTime } = parseNaturalDateTime(text, { now });
  const end = text.startsWith(title) ? text.slice(title.length) : '';
  const isDayNamed = confidence === 'high' || (confidence === 'medium' && !hasTime);
  if (!date || !end || !isDayNamed || IN_NAME.test(end) || readSeries(readPhrases(text), now))
    return { title: text, due: null };
  // A task has no hour: one that was named stays where it can be read.
  return { title: hasTime ? text : title, due: dayKey(date) };
}
