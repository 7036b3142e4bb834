import {
  addDays,
  clockText,
  type DayKey,
  dayKey,
  isDayKey,
  minuteOfDay,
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
import { DATE_WORDS } from '#/data/agenda/dateWords';
import { dayName } from '#/i18n/dayName';
import { currencySymbol } from '#/i18n/money';
import { type Pair, pick } from '#/i18n/pick';
import { DAYS } from '#/i18n/time';
import { lastOne, parseNaturalDateTime } from '#/rules/agenda/naturalDate';
import { localText, momentOf } from '#/rules/agenda/record';
import { splitItems } from '#/rules/meals/macros';
import { CURRENCY_WORDS, money, moneyOrNull } from '#/rules/money/amount';
import { codeOf, currencySaid } from '#/rules/money/currency';
import { rateNow } from '#/services/money/rates';
import type { AppState } from '../running';
import { measured, type Unit } from './measure';
import { bestNamed, ITS_WORDS, Refused, WHOLE_NAME } from './which';

// The assistant's tools, each a row of a table: its parameters, and a plan that holds both the text which the user
// agrees to and the deed itself. Made from the same plan, they can't differ.

/** What a parameter can hold, in the words that the AI is told of; "string" takes whatever it gets. */
export type Kind =
  | 'string'
  | `string, ${string}`
  | 'number'
  | `number ${string}`
  | 'money'
  | 'boolean'
  | `boolean ${string}`
  | 'date'
  | 'list'
  | `list of ${string}`
  | `enum:${string}`;

/** `said` tells the user what is missing; without it they read that this can't be done now. */
export const refuse = (why: string, said?: string): never => {
  throw new Refused(why, said);
};

/** What was done, in both languages: the history is read for years. */
export type Done = Pair & {
  en: string;
  id?: string;
  /** Nothing has changed, so nothing is logged. */
  isOld?: boolean;
};

export const notFound = (told: string): string => pick(`No encuentro “${told}”.`, `I can’t find “${told}”.`);

const notClear = (told: string): string =>
  pick(`No me queda claro: “${told}”.`, `This isn’t clear to me: “${told}”.`);

/** Nothing has happened yet on a day to come. */
export const refuseAhead = (): never =>
  refuse('that day is still to come', pick('Ese día aún no ha llegado.', 'That day is still to come.'));

/** The day that was named; refused where it is still to come. */
export const dayPast = (asked: Asked): DayKey => {
  const day = asked.lastDay('date');
  return day > dayKey() ? refuseAhead() : day;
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
  run(): Done;
};

/** All that the user should know before they agree. */
export const cautions = (...said: readonly (string | false | null | undefined)[]): string | undefined =>
  said.filter(Boolean).join(' ') || undefined;

/** For who corrects what was noted before, when it comes as a new record: "15.50, not 15" changes no expense. */
export const oneMore = (known: string): string =>
  pick(
    `Ya hay uno de ese día (${known}): este se suma.`,
    `There is one of that day already (${known}): this one is added.`,
  );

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
function dateTold(value: unknown, isPast = false): string | null {
  const text = readText(value);
  if (!text) return null;
  if (/^\d{4}-\d\d-\d\d/.test(text)) {
    // An AI writes "17:00Z" and means five in the afternoon here.
    const moment = momentOf(text.replace(/\s+/, 'T').replace(/(T\d\d:\d\d).*$/, '$1'));
    return moment && (isDayKey(text) ? text : localText(moment));
  }
  // "El lunes" is the last one, also where that is today.
  const past = { isPast, weekday: (ahead: number) => (ahead ? ahead - 7 : 0) };
  const { date, hasTime } = parseNaturalDateTime(text, isPast ? past : {});
  if (!date) return null;
  const day = isPast ? lastOne(dayKey(date), dayKey()) : dayKey(date);
  return hasTime ? day + localText(date).slice(10) : day;
}

export const WEEKDAY = `enum:${WEEKDAYS.join('|')}` as const;
export const SEVERAL_WEEKDAYS = `list of ${WEEKDAYS.join('|')}` as const;

const WEEKDAY_NAMES = [DATE_WORDS.es, DATE_WORDS.en].flatMap(({ weekdays, shortWeekdays }) =>
  weekdays.map((name, at) => [name, ...shortWeekdays[at]!]),
);

/** "vie", "viernes", "los viernes", "Fridays"; null for whatever else names a day. */
function weekdayTold(value: unknown): WeekdayKey | null {
  const name = fold(value).replace(/^(?:el|los|todos los|cada|on|every) /, '');
  const at = WEEKDAY_NAMES.findIndex(
    (names) => names.includes(name) || names.includes(name.replace(/s$/, '')),
  );
  // The names begin with Sunday.
  return at < 0 ? null : WEEKDAYS[(at + 6) % 7]!;
}

const SEVERAL_AT_ONCE: readonly (readonly [form: RegExp, days: readonly number[]])[] = [
  [/^(?:todos los dias|cada dia|diario|every ?day|daily)$/, [0, 1, 2, 3, 4, 5, 6]],
  [
    /^(?:(?:de )?lun(?:es)? ?(?:a|-) ?vie(?:rnes)?|weekdays|mon(?:day)? ?(?:to|-) ?fri(?:day)?)$/,
    [1, 2, 3, 4, 5],
  ],
  [/^(?:(?:los )?fin(?:es)? de semana|weekends?)$/, [0, 6]],
];

const NOW = /^(?:(?:right|just) )?now$|^ahora(?: mismo)?$/;
/** What is named by what is done then: "I took it with lunch". */
const USUAL_HOURS: readonly (readonly [words: RegExp, time: string])[] = [
  [/\b(?:breakfast|desayun)/, '08:30'],
  [/\b(?:lunch|comida|comer|almuerzo|almorzar)/, '14:00'],
  [/\b(?:dinner|supper|cena)/, '20:30'],
  [/\b(?:bed|dormir|acostarme)/, '22:30'],
];

/** The sign or the word of a currency beside an amount. */
const CURRENCY = new RegExp(`\\p{L}{0,3}\\$|[€£¥]|(?<!\\p{L})(?:S/|(?:${CURRENCY_WORDS})(?!\\p{L}))`, 'iu');

/** "HH:MM"; null for what names no hour. */
function timeTold(told: string): string | null {
  const text = told.trim().replace(/^(?:\d{4}-\d\d-\d\dT)?(\d\d?:\d\d)(?::\d\d.*)?$/, '$1');
  const minutes = readClock(text) ?? readClock(`${text}:00`);
  if (minutes !== null) return clockText(minutes);
  const before = pick(['', 'a las ', 'por la '], ['', 'at ', 'in the ']);
  const said = before.map((words) => parseNaturalDateTime(words + text));
  const date = said.find(({ hasTime }) => hasTime)?.date;
  if (date) return clockText(minuteOfDay(date));
  if (NOW.test(fold(text))) return clockText(minuteOfDay(new Date()));
  return USUAL_HOURS.find(([words]) => words.test(fold(text)))?.[1] ?? null;
}

/** A list, also where it came as a text: "arroz, pollo" or '["arroz", "pollo"]'. */
function listTold(value: unknown): unknown[] {
  if (typeof value !== 'string') return listOr(value);
  const split = () => splitItems(value);
  return value.trim().startsWith('[') ? attempt(() => listOr(JSON.parse(value)), split) : split();
}

/** What a tool was told, by an AI or by a rule: each value is read as what it should be. */
export class Asked {
  /**
   * How it was understood: which record, which day, how much in the user's own units. The card hands that back after the
   * yes, when "mañana" would be another day, and "the next dose" another one. What is undefined is left out.
   */
  readonly understood: Record<string, unknown> = {};

  constructor(
    private readonly params: Record<string, unknown>,
    private readonly currency = '',
  ) {}

  /** Notes how a parameter was understood. */
  as<T>(name: string, value: T): T {
    this.understood[name] = value;
    return value;
  }

  text(name: string, fallback = ''): string {
    return readText(this.params[name]) ?? fallback;
  }

  /** The text, without which nothing can be done. */
  need(name: string, why: string): string {
    return this.text(name) || refuse(why);
  }

  /** Notes what names exactly the record that is meant, and its day. */
  means(params: Record<string, unknown>): void {
    Object.assign(this.understood, params);
  }

  private unclear(name: string): never {
    const told = this.text(name);
    return refuse(`${name} isn't clear: ${told}`, notClear(told));
  }

  /** A number, in this unit whatever it was told in. Refused where another unit or a second number makes it unclear. */
  number(name: string, unit?: Unit): number | null {
    if (!this.has(name)) return null;
    return this.as(name, measured(this.params[name], unit) ?? this.unclear(name));
  }

  /** A number above 0, without which nothing can be done. */
  above0(name: string, why: string, unit?: Unit): number {
    const number = this.number(name, unit) ?? 0;
    return number > 0 ? number : refuse(why);
  }

  /**
   * An amount of money: "1.250" has its thousands, "12,50 €" its currency. What was told in another one is converted, or
   * refused while nobody knows the rate.
   */
  money(name: string, own = this.currency): number | null {
    const told = this.params[name];
    const amount = moneyOrNull(told);
    if (amount === null || typeof told !== 'string') return amount;
    if ((told.replace(/(?<=\d)\s(?=\d{3}(?!\d))/g, '').match(/\d[\d.,]*/g) ?? []).length > 1)
      this.unclear(name);
    const sign = CURRENCY.exec(told)?.[0] ?? null;
    const currency = own && sign ? currencySaid(sign, own) : own;
    if (currency === own) return this.as(name, amount);
    const rate = currency ? rateNow(codeOf(currency), codeOf(own)) : null;
    if (rate) return this.as(name, money(amount * rate));
    const symbol = currencySymbol(own);
    return refuse(
      `${name} is in another currency`,
      pick(
        `No sé a cuánto está: dime el importe en ${symbol}.`,
        `I don’t know the rate: tell me the amount in ${symbol}.`,
      ),
    );
  }

  /** A whole number from 1 on. */
  whole(name: string, fallback = 1, unit?: Unit): number {
    const number = this.number(name, unit);
    if (number === null) return fallback;
    return round(number) >= 1 ? round(number) : this.unclear(name);
  }

  /** A step of a scale from 1 to 5. Of another scale nobody knows which one it would be. */
  step(name: string): number | null {
    const step = this.number(name);
    if (step === null) return null;
    if (step >= 1 && step <= 5) return round(step);
    return refuse(`${name} goes from 1 to 5`, pick('Dímelo del 1 al 5.', 'Tell me from 1 to 5.'));
  }

  /** How many days to look at, ten years at most: each of them is looked up. */
  days(fallback: number): number {
    return Math.min(Math.max(1, this.whole('days', fallback)), 3660);
  }

  /**
   * The record that is meant, by its id or by its name. The parameters that hold them are `id` and `name`; the AI may put a
   * name in the place of the id. `isOpen` prefers some among those of one name.
   */
  which<T extends { id?: string }>(
    records: readonly T[],
    nameOf: (record: T) => unknown,
    {
      id = 'id',
      name = '',
      ...words
    }: {
      id?: string;
      name?: string;
      why: string;
      unknown: string;
      isOpen?: (record: T) => boolean;
      fullName?: (record: T) => string;
    },
  ): T {
    const asParams = (record: T) => ({ [id]: record.id, ...(name && { [name]: undefined }) });
    const told = { id: this.text(id), name: name ? this.text(name) : '' };
    const found = meant(records, told, nameOf, { ...words, asParams });
    this.means(asParams(found));
    return found;
  }

  /** The record that is named; the first one where none is. */
  ownerOf<T extends { id?: string }>(
    records: readonly T[],
    nameOf: (record: T) => unknown,
    words: { id: string; why: string; unknown: string; fullName?: (record: T) => string },
  ): T {
    const [first] = records;
    if (this.has(words.id) || !first) return this.which(records, nameOf, words);
    this.as(words.id, first.id);
    return first;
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
  date(name = 'date', isPast = false): string | null {
    const date = dateTold(this.params[name], isPast);
    return date && this.as(name, date);
  }

  /** The day of a date; null without one. */
  dayOrNone(name: string): DayKey | null {
    return this.date(name)?.slice(0, 10) ?? null;
  }

  /** The day of a date, today without one. */
  day(name = 'date'): DayKey {
    return this.dayOrNone(name) ?? dayKey();
  }

  /** A weekday of the plans that repeat: "vie", "viernes", or the weekday of a date ("2026-05-15", "tomorrow"). */
  weekday(name = 'day'): WeekdayKey {
    return weekdayTold(this.params[name]) ?? weekdayKey(this.day(name));
  }

  /** The weekdays of something that repeats, 0 for Sunday, ascending: "los martes y jueves", ["tue", "thu"]. */
  weekdays(name: string): number[] {
    const several = SEVERAL_AT_ONCE.find(([form]) => form.test(fold(this.text(name) || this.list(name)[0])));
    if (several) return [...several[1]];
    const named = this.list(name).flatMap((item) => String(item).split(/ (?:y|e|and) /));
    const days = named.map((day) => weekdayTold(day) ?? this.unclear(name));
    return [...new Set(days.map((day) => (WEEKDAYS.indexOf(day) + 1) % 7))].sort();
  }

  /** The same for what concerns a single day: the plans hold one week, so a day after the next six is refused. */
  weekdayAhead(name = 'day'): WeekdayKey {
    const isLater = !weekdayTold(this.params[name]) && this.day(name) > addDays(dayKey(), 6);
    return isLater
      ? refuse(
          'the plan holds the next 7 days only',
          pick('El plan solo llega a los próximos 7 días.', 'The plan only holds the next 7 days.'),
        )
      : this.weekday(name);
  }

  /** The day on which something was done: on a Monday, "dom" is yesterday. */
  lastDay(name = 'day'): DayKey {
    const today = dayKey();
    const weekday = weekdayTold(this.params[name]);
    if (!weekday) return this.as(name, this.date(name, true)?.slice(0, 10) ?? today);
    return this.as(name, addDays(today, -((weekdayIndex(today) - WEEKDAYS.indexOf(weekday) + 7) % 7)));
  }

  /**
   * "HH:MM", also of "10 pm", "por la noche" and "with dinner"; null without an hour. One that can't be read is refused.
   */
  time(name: string): string | null {
    const text = this.text(name);
    return text ? this.as(name, timeTold(text) ?? this.unclear(name)) : null;
  }

  /** The same for several hours: ["8:00", "11 pm"], "8:00, 23:00". */
  times(name: string): string[] {
    const told = this.list(name).map(String);
    return told.length
      ? this.as(
          name,
          told.map((text) => timeTold(text) ?? this.unclear(name)),
        )
      : [];
  }
}

const accepts = (kind: Kind, value: unknown): boolean => {
  if (kind.startsWith('number')) return readMeasure(value) !== null;
  if (kind === 'money') return moneyOrNull(value) !== null;
  if (kind.startsWith('boolean')) return [true, false, 'true', 'false', 0, 1].includes(value as never);
  return kind !== 'date' || dateTold(value) !== null;
};

/** Refuses parameters that don't fit their kind. A missing one isn't a mistake. */
export function checkParams(kinds: Record<string, Kind>, params: Record<string, unknown>): void {
  const wrong = Object.keys(kinds).filter(
    (name) => isGiven(params[name]) && !accepts(kinds[name]!, params[name]),
  );
  const [first] = wrong;
  if (first === undefined) return;
  const told = readText(params[first]);
  refuse(
    `invalid params: ${wrong.map((name) => `${name} must be ${kinds[name]}`).join('; ')}`,
    told ? notClear(told) : undefined,
  );
}

/**
 * The record that is meant: the one with this id, else the one whose name fits best. An unknown id alone is refused, so that
 * no other record is changed; the AI may put a name in its place, or make up an id beside the name.
 */
function meant<T extends { id?: string }>(
  records: readonly T[],
  { id, name = '' }: { id: string; name?: string },
  nameOf: (record: T) => unknown,
  {
    why,
    unknown,
    isOpen,
    fullName,
    asParams,
  }: {
    why: string;
    unknown: string;
    isOpen?: (record: T) => boolean;
    fullName?: (record: T) => string;
    asParams: (record: T) => Record<string, unknown>;
  },
): T {
  const told = name || id || refuse(why);
  const known = id ? records.find((record) => record.id === id) : undefined;
  // Ids have digits, and no blanks.
  const isId = !name && /^\S*\d\S*$/.test(id);
  const least = isId ? WHOLE_NAME : name ? undefined : ITS_WORDS;
  return (
    known ??
    bestNamed(records, told, nameOf, { isOpen, fullName, asParams, least }) ??
    refuse(unknown, isId ? undefined : notFound(told))
  );
}

/** "viernes" in the language in force. */
export const weekdayName = (day: WeekdayKey): string => DAYS.find(({ key }) => key === day)!.label;
