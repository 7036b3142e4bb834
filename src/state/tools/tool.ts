import {
  addDays,
  clockText,
  type DayKey,
  dayKey,
  isDayKey,
  readClock,
  WEEKDAYS,
  type WeekdayKey,
  weekdayIndex,
  weekdayKey,
} from '#/core/days';
import {
  attempt,
  isGiven,
  isRecord,
  listOr,
  oneOf,
  readMeasure,
  readText,
  recordOr,
  round,
} from '#/core/read';
import { fold } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import type { Pair } from '#/i18n/pick';
import { DAYS } from '#/i18n/time';
import { parseNaturalDateTime } from '#/rules/agenda/naturalDate';
import { localText, momentOf } from '#/rules/agenda/record';
import { splitItems } from '#/rules/meals/macros';
import { moneyOrNull } from '#/rules/money/amount';
import type { AppState } from '../running';

// The assistant's tools, each a row of a table: its parameters, and a plan that holds both the text which the user
// agrees to and the deed itself. Made from the same plan, they can't differ.

/** What a parameter can hold, in the words that the AI is told of; "string" takes whatever it gets. */
export type Kind =
  'string' | 'number' | 'money' | 'boolean' | 'date' | 'list' | `list of ${string}` | `enum:${string}`;

/** Why a deed can't be done, for the log and for the AI. Nothing has changed by then. */
export class Refused extends Error {}

export const refuse = (why: string): never => {
  throw new Refused(why);
};

/** What was done, in both languages: the history is read for years. */
export type Done = Pair & {
  en: string;
  id?: string;
  /** Nothing has changed, so nothing is logged. */
  isOld?: boolean;
};

/** The day that was named; refused where it is still to come. */
export const dayPast = (asked: Asked): DayKey => {
  const day = asked.day();
  return day > dayKey() ? refuse('that day is still to come') : day;
};

/** Names another day than today behind a deed: " · Ayer". */
export const otherDay = (day: DayKey) => (day === dayKey() ? '' : ` · ${dayName(day)}`);

export const done = (es: string, en: string, id?: string): Done => ({ es, en, ...(id && { id }) });

export const already = (es: string, en: string, id?: string): Done => ({ ...done(es, en, id), isOld: true });

export type Plan = {
  /** What will be done, in a few words of the language in force. */
  say: string;
  /** Why it isn't advised to this person. */
  caution?: string;
  /**
   * Which record is meant, and which day of it, as parameters of this tool. By the time the user says yes, "the next
   * dose" would be another one.
   */
  exact?: Record<string, unknown>;
  run(): Done;
};

/** What a parameter can hold in this user's app, in the place of its kind: the categories of their own budget. */
type OwnParams = (app: AppState) => Record<string, Kind>;

export type WriteTool = {
  /** The area under which it is logged and counted: the `log` of a screen in `data/modules.ts`. */
  module: string;
  name: Pair & { en: string };
  params: Record<string, Kind>;
  ownParams?: OwnParams;
  plan(asked: Asked, app: AppState): Plan;
  /** Reads what the deed looks up outside of the app state. */
  prepare?(): Promise<unknown>;
};

export type ReadTool = {
  module: string;
  params: Record<string, Kind>;
  ownParams?: OwnParams;
  say(asked: Asked): string;
  read(asked: Asked, app: AppState): unknown;
};

/**
 * The day that was told, "2026-05-13", or its moment, "2026-05-13T17:00". An AI may pass on what the user said: "mañana
 * a las 5". Null where it isn't a date.
 */
function dateTold(value: unknown): string | null {
  const text = readText(value);
  if (!text) return null;
  if (/^\d{4}-\d\d-\d\d/.test(text)) {
    // An AI writes "17:00Z" and means five in the afternoon here.
    const moment = momentOf(text.replace(/\s+/, 'T').replace(/(T\d\d:\d\d).*$/, '$1'));
    return moment && (isDayKey(text) ? text : localText(moment));
  }
  const { date, hasTime } = parseNaturalDateTime(text);
  return date && (hasTime ? localText(date) : dayKey(date));
}

/** A list, also where it came as a text: "arroz, pollo" or '["arroz", "pollo"]'. */
function listTold(value: unknown): unknown[] {
  if (typeof value !== 'string') return listOr(value);
  const split = () => splitItems(value);
  return value.trim().startsWith('[') ? attempt(() => listOr(JSON.parse(value)), split) : split();
}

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
    return readMeasure(this.params[name]);
  }

  /** A number above 0, without which nothing can be done. */
  above0(name: string, why: string): number {
    const number = this.number(name) ?? 0;
    return number > 0 ? number : refuse(why);
  }

  /** An amount of money: "1.250" has its thousands, "12,50 €" its currency. */
  money(name: string): number | null {
    return moneyOrNull(this.params[name]);
  }

  /** A whole number from 1 on. */
  whole(name: string, fallback = 1): number {
    const number = round(this.number(name) ?? 0);
    return number >= 1 ? number : fallback;
  }

  /** How many days to look at, ten years at most: each of them is looked up. */
  days(fallback: number): number {
    return Math.min(this.whole('days', fallback), 3660);
  }

  flag(name: string): boolean | null {
    const value = this.params[name];
    if (value === true || value === 'true' || value === 1) return true;
    return value === false || value === 'false' || value === 0 ? false : null;
  }

  list(name: string): unknown[] {
    return listTold(this.params[name]);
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

  /** "YYYY-MM-DD", with "THH:MM" where an hour was told; null without a date. */
  date(name = 'date'): string | null {
    return dateTold(this.params[name]);
  }

  /** The day of a date; null without one. */
  dayOrNone(name: string): DayKey | null {
    return this.date(name)?.slice(0, 10) ?? null;
  }

  /** The day of a date, today without one. */
  day(name = 'date'): DayKey {
    return this.dayOrNone(name) ?? dayKey();
  }

  /** A weekday of the plans that repeat: "vie", or the weekday of a date ("2026-05-15", "viernes", "tomorrow"). */
  weekday(name = 'day'): WeekdayKey {
    return oneOf(fold(this.text(name)), WEEKDAYS, weekdayKey(this.day(name)));
  }

  /** The day on which something planned for a weekday was done: on a Monday, "dom" is yesterday. */
  lastDay(name = 'day'): DayKey {
    const today = dayKey();
    const weekday = WEEKDAYS.indexOf(fold(this.text(name)) as WeekdayKey);
    return weekday < 0 ? this.day(name) : addDays(today, -((weekdayIndex(today) - weekday + 7) % 7));
  }

  /** "HH:MM", or null. */
  time(name: string): string | null {
    const minutes = readClock(this.params[name]);
    return minutes === null ? null : clockText(minutes);
  }
}

const accepts = (kind: Kind, value: unknown): boolean => {
  if (kind === 'number') return readMeasure(value) !== null;
  if (kind === 'money') return moneyOrNull(value) !== null;
  if (kind === 'boolean') return [true, false, 'true', 'false', 0, 1].includes(value as never);
  return kind !== 'date' || dateTold(value) !== null;
};

/** The parameters that don't fit their kind. A missing one isn't a mistake. */
export const wrongParams = (kinds: Record<string, Kind>, params: Record<string, unknown>): string[] =>
  Object.entries(kinds)
    .filter(([name, kind]) => isGiven(params[name]) && !accepts(kind, params[name]))
    .map(([name, kind]) => `${name} must be ${kind}`);

/**
 * The record that is meant: the one with this id, else the first with this name. Of several with the same name, as a
 * goal "Leer 12 libros" every year, one that `isOpen` comes first. The AI may put a name in the place of the id; an
 * unknown id is refused, so that no other record is changed.
 */
export function meant<T extends { id?: string }>(
  records: readonly T[],
  { id, name = '' }: { id: string; name?: string },
  nameOf: (record: T) => unknown,
  { why, unknown, isOpen }: { why: string; unknown: string; isOpen?: (record: T) => boolean },
): T {
  const wanted = fold(id || name);
  if (!wanted) refuse(why);
  const named = (list: readonly T[]) =>
    list.find((record) => fold(nameOf(record)) === wanted) ??
    (id ? undefined : list.find((record) => fold(nameOf(record)).includes(wanted)));
  const found =
    (id && records.find((record) => record.id === id)) ||
    (isOpen && named(records.filter(isOpen))) ||
    named(records);
  return found || refuse(unknown);
}

/** "viernes" in the language in force. */
export const weekdayName = (day: WeekdayKey): string => DAYS.find(({ key }) => key === day)!.label;

/** The record that is named; the first one where none is. */
export function ownerOf<T extends { id?: string }>(
  list: readonly T[],
  id: string,
  nameOf: (record: T) => unknown,
  { why, unknown }: { why: string; unknown: string },
): T {
  return id || !list.length ? meant(list, { id }, nameOf, { why, unknown }) : list[0]!;
}
