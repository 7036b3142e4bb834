import {
  clockText,
  type DayKey,
  dayKey,
  dayOf,
  readClock,
  WEEKDAYS,
  type WeekdayKey,
  weekdayKey,
} from '#/core/days';
import { isGiven, isRecord, listOr, oneOf, readNumber, readText, recordOr, round } from '#/core/read';
import { fold } from '#/core/text';
import type { RouteName } from '#/data/routes';
import type { Pair } from '#/i18n/pick';
import { DAYS } from '#/i18n/time';
import { momentOf } from '#/rules/agenda/record';
import type { AppState } from '../running';

// What the assistant can do, each deed in one row of a table: what it is told, what it will do in words, and the deed
// itself. The words and the deed come out of the same plan, so that nobody agrees to something else than what is done.

/** What a parameter can hold; "string" takes whatever it gets. */
export type Kind = 'string' | 'number' | 'boolean' | 'date' | 'list' | `string (${string})`;

/** Why a deed can't be done, for the log and for the AI. Nothing has changed by then. */
export class Refused extends Error {}

export const refuse = (why: string): never => {
  throw new Refused(why);
};

/** What was done, in both languages: the history is read for years. */
export type Done = Pair & { en: string; id?: string };

export const done = (es: string, en: string, id?: string): Done => ({ es, en, ...(id && { id }) });

export type Plan = {
  /** What will be done, in a few words of the language in force. */
  say: string;
  /** Why it isn't advised to this person. */
  caution?: string;
  run(): Done;
};

export type WriteTool = {
  /** The area under which it is logged and counted. */
  module: string;
  name: Pair & { en: string };
  params: Record<string, Kind>;
  /** Where its results are seen: it is offered once that screen stands. */
  place?: RouteName;
  plan(asked: Asked, app: AppState): Plan;
};

export type ReadTool = {
  module: string;
  params: Record<string, Kind>;
  say(asked: Asked): string;
  read(asked: Asked, app: AppState): unknown;
};

/** What a tool was told, by an AI or by a rule: each value is read as what it should be. */
export class Asked {
  constructor(private readonly params: Record<string, unknown>) {}

  text(name: string, fallback = ''): string {
    return readText(this.params[name]) ?? fallback;
  }

  /** The text, without which nothing can be done. */
  need(name: string, why: string): string {
    return this.text(name) || refuse(why);
  }

  number(name: string): number | null {
    return readNumber(this.params[name]);
  }

  /** A number above 0, without which nothing can be done. */
  above0(name: string, why: string): number {
    const number = this.number(name) ?? 0;
    return number > 0 ? number : refuse(why);
  }

  /** A whole number from 1 on. */
  whole(name: string, fallback = 1): number {
    const number = round(this.number(name) ?? 0);
    return number >= 1 ? number : fallback;
  }

  flag(name: string): boolean | null {
    const value = this.params[name];
    if (value === true || value === 'true' || value === 1) return true;
    return value === false || value === 'false' || value === 0 ? false : null;
  }

  list(name: string): unknown[] {
    return listOr(this.params[name]);
  }

  record(name: string): Record<string, unknown> {
    return recordOr(this.params[name]);
  }

  records(name: string): Record<string, unknown>[] {
    return this.list(name).filter(isRecord);
  }

  one<T extends string, F = T>(name: string, allowed: readonly T[], fallback: F): T | F {
    return oneOf(this.text(name), allowed, fallback);
  }

  has(name: string): boolean {
    return isGiven(this.params[name]);
  }

  /** The day of a date, today without one. */
  day(name = 'date'): DayKey {
    return dayOf(momentOf(this.params[name])) ?? dayKey();
  }

  /** The day of a date; null without one. */
  dayOrNone(name: string): DayKey | null {
    return dayOf(momentOf(this.params[name]));
  }

  /** A weekday of the plans that repeat: "vie", or the weekday of a date. */
  weekday(name = 'day'): WeekdayKey {
    return oneOf(fold(this.text(name)), WEEKDAYS, weekdayKey(this.day(name)));
  }

  /** "HH:MM", or null. */
  time(name: string): string | null {
    const minutes = readClock(this.params[name]);
    return minutes === null ? null : clockText(minutes);
  }
}

const accepts = (kind: Kind, value: unknown): boolean => {
  if (kind === 'number') return readNumber(value) !== null;
  if (kind === 'boolean') return [true, false, 'true', 'false', 0, 1].includes(value as never);
  return kind !== 'date' || momentOf(value) !== null;
};

/** What doesn't fit its kind; nobody has to say anything. */
export const wrongParams = (kinds: Record<string, Kind>, params: Record<string, unknown>): string[] =>
  Object.entries(kinds)
    .filter(([name, kind]) => isGiven(params[name]) && !accepts(kind, params[name]))
    .map(([name, kind]) => `${name} must be ${kind}`);

/**
 * The one record that is meant: the one with the id, else the first of that name. An id that nobody has is refused, and
 * not taken for another record.
 */
export function meant<T extends { id?: string }>(
  records: readonly T[],
  { id, name }: { id: string; name: string },
  nameOf: (record: T) => unknown,
  { why, unknown }: { why: string; unknown: string },
): T {
  if (!id && !name) refuse(why);
  const wanted = fold(name);
  const found = id
    ? records.find((record) => record.id === id)
    : (records.find((record) => fold(nameOf(record)) === wanted) ??
      records.find((record) => fold(nameOf(record)).includes(wanted)));
  return found ?? refuse(unknown);
}

/** "viernes" in the language in force. */
export const weekdayName = (day: WeekdayKey): string =>
  DAYS.find(({ key }) => key === day)!.label.toLowerCase();

/** The same for the history, which keeps both languages. */
export const inBoth = (write: (lng: 'es' | 'en') => string): Pair & { en: string } => ({
  es: write('es'),
  en: write('en'),
});
