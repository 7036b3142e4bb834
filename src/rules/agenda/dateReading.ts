import { DATE_WORDS, HOUR_OF_PART, MINUTES_SAID, type PartOfDay } from '#/data/agenda/dateWords';
import { anyOf, type Found, type PhraseReader, phrase } from './phrases';

export type Grammar = 'es' | 'en';

// ---------- times ----------

export type SaidTime = {
  /** Hours past 24 are in the night that follows the day. */
  hour: number;
  minute: number;
  /** "Tonight" and "this morning" name the day as well. */
  isToday: boolean;
};

const PARTS: Readonly<Record<string, PartOfDay>> = {
  ...DATE_WORDS.es.parts,
  ...DATE_WORDS.en.parts,
  medianoche: 'midnight',
  midnight: 'midnight',
  tonight: 'night',
};

const partNames = {
  es: anyOf(Object.keys(DATE_WORDS.es.parts)),
  en: anyOf(Object.keys(DATE_WORDS.en.parts)),
};

const CLOCK = phrase(
  [
    '(?<at>(?:(?:a|sobre|hacia|desde|para) las?|at|by|around) )?',
    '(?<![/:.,-])(?<hour>\\d{1,2})(?:(?<mark>[:.h])(?<minute>\\d{2})(?:-\\d{1,2}[:.h]\\d{2})?|(?![/:.-]\\d))',
    `(?: (?<past>${anyOf(Object.keys(MINUTES_SAID))}))?`,
    `(?:\\s*(?:(?<half>[ap])\\.?\\s*m\\.?|(?<clock>o['’]?clock|h)|del? (?:la )?(?<part>${partNames.es})))?`,
  ].join(''),
);

const PART = phrase(
  [
    `(?:(?:de|en|por|a|para) la|(?<this>esta)) (?<es>${partNames.es})`,
    '(?:al?|del|de) (?<twelve>mediodia|medianoche)',
    `la (?<alone>${partNames.es})(?=\\s*(?:$|[,;.]|del ))`,
    `(?:in the|at|(?<now>this)) (?<en>${partNames.en}|midnight)`,
    // "Friday night", "sábado noche": the name of the day alone is enough before these.
    `(?<=(?:day|tomorrow)\\s+)(?<after>${partNames.en})`,
    `(?<=${anyOf([...DATE_WORDS.es.weekdays, 'hoy', 'manana'])}\\s+)(?<late>tarde|noche)`,
    '(?<tonight>tonight)',
  ].join('|'),
);

function readPart({ es, twelve, alone, en, after, late, tonight, ...said }: Found): {
  part: PartOfDay;
  isToday: boolean;
} {
  const name = es ?? twelve ?? alone ?? en ?? after ?? late ?? tonight ?? '';
  return { part: PARTS[name]!, isToday: Boolean(said.this ?? said.now ?? tonight) };
}

/** The hour on the clock of the day: twelve at night ends it, and the first hours of the night come after that. */
function hourOf(hour: number, part: PartOfDay | null, guess: boolean): number {
  switch (part) {
    case 'morning':
      return hour === 12 ? 0 : hour;
    case 'noon':
    case 'afternoon':
      return hour < 12 ? hour + 12 : hour;
    case 'night':
    case 'midnight':
      if (hour === 12 || hour < 5) return hour === 12 ? 24 : hour + 24;
      return hour < 12 ? hour + 12 : hour;
    default:
      return guess && hour >= 1 && hour <= 7 ? hour + 12 : hour;
  }
}

const HALVES: Readonly<Record<string, PartOfDay>> = { a: 'morning', p: 'afternoon' };

/**
 * A time of day. A number alone is none: it needs minutes, "a las" or "at" before it, or its half of the day.
 * With `guess`, hours from one to seven without a half are in the afternoon; with `isTerse`, "21.30" and "17 h"
 * are times too.
 */
export function readTime(text: PhraseReader, { guess = false, isTerse = false } = {}): SaidTime | null {
  const clock = text.take(CLOCK, ({ at, hour, mark, minute, past, half, clock, part }) => {
    const isTime =
      at || half || part || (isTerse ? minute || clock : mark === ':' || (clock && clock !== 'h'));
    if (!isTime || Number(hour) > 23 || Number(minute ?? 0) > 59) return null;
    return {
      hour: Number(hour),
      minute: MINUTES_SAID[past ?? ''] ?? Number(minute ?? 0),
      part: HALVES[half ?? ''] ?? PARTS[part ?? ''] ?? null,
    };
  });
  const around = clock?.part ? null : text.take(PART, readPart);
  if (!clock) return around && { hour: HOUR_OF_PART[around.part], minute: 0, isToday: around.isToday };
  const part = clock.part ?? around?.part ?? null;
  return { hour: hourOf(clock.hour, part, guess), minute: clock.minute, isToday: around?.isToday ?? false };
}

// ---------- days ----------

export type SaidDay = {
  /** Its midnight. */
  date: Date;
  /** Counted from now ("tomorrow", "in two weeks") rather than named by its date. */
  isCounted: boolean;
  /** Named without a year: the one to come is meant. */
  isYearOpen: boolean;
};

export type DayOptions = {
  now: Date;
  grammars: readonly Grammar[];
  /** The day meant by a weekday's name. */
  weekday: (ahead: number, saysNext: boolean) => number;
  /** Whether "lun" and "fri" are weekdays, and "el 3" a day. */
  isTerse?: boolean;
};

type DayRule = { pattern: RegExp; read: (found: Found, options: DayOptions) => SaidDay | null };

const dayFrom = (now: Date, days: number, months = 0): Date =>
  new Date(now.getFullYear(), now.getMonth() + months, now.getDate() + days);

const counted = (date: Date): SaidDay => ({ date, isCounted: true, isYearOpen: false });

/** A date as written; a day beyond its month runs on into the next one. */
function dated(now: Date, day: unknown, month: number, year?: string): SaidDay {
  const written = Number(year ?? now.getFullYear());
  const date = new Date(written < 100 ? written + 2000 : written, month, Number(day));
  return { date, isCounted: false, isYearOpen: !year };
}

const positionIn = (names: readonly (readonly string[])[], name: string | undefined): number =>
  names.findIndex((forms) => forms.includes(name ?? ''));

/** The next day with this number, in a month that has it. */
function nextNumbered(now: Date, day: number): Date | null {
  if (day < 1 || day > 31) return null;
  const months = Array.from(
    { length: 3 },
    (_, ahead) => new Date(now.getFullYear(), now.getMonth() + ahead, day),
  );
  return months.find((date) => date.getDate() === day && date >= dayFrom(now, 0)) ?? null;
}

/** What may stand before a day and goes with it. */
const LEAD = {
  es: '(?:(?:para|desde|antes|de) )?(?:(?:el|del|este|esta|proximo|proxima|dia) ){0,3}',
  en: '(?:(?:on|by|for|from|before) )?(?:(?:the|this|next) ){0,2}',
};
/** "El mar" and "the sun" are no weekdays. */
const notTheSea = '(?<!(?:al?|el|del|the)\\s)(?!(?:el|del|the) (?:mar|sun)(?![a-z]))';
const ORDINAL = '(?:st|nd|rd|th|º|°)?';
const YEAR = '(?:,? (?:del? )?(?<year>\\d{4}))?';

function rulesOf(grammar: Grammar): { rules: DayRule[]; terse: DayRule[] } {
  const words = DATE_WORDS[grammar];
  const lead = LEAD[grammar];
  const weekdays = words.weekdays.map((name, at) => [name, ...words.shortWeekdays[at]!]);
  const weekday = `(?<weekday>${anyOf(words.weekdays)})`;
  const month = `(?<month>${anyOf(words.months.flat())})`;
  const number = `(?<day>\\d{1,2})${ORDINAL}`;
  const monthOf = (found: Found) => positionIn(words.months, found.month);
  const rule = (source: string, read: DayRule['read']): DayRule => ({ pattern: phrase(source), read });

  const byDate: DayRule['read'] = (found, { now }) => dated(now, found.day, monthOf(found), found.year);
  const byNumbers: DayRule['read'] = ({ first, second, year }, { now }) =>
    grammar === 'es'
      ? dated(now, first, Number(second) - 1, year)
      : dated(now, second, Number(first) - 1, year);
  const byWeekday: DayRule['read'] = (found, { now, weekday }) => {
    const ahead = (positionIn(weekdays, found.weekday) - now.getDay() + 7) % 7;
    const isComing = found.said.endsWith('viene');
    return counted(dayFrom(now, weekday(ahead || (isComing ? 7 : 0), /proxim|next/.test(found.said))));
  };
  /** "Martes 15" is a date when the 15th is a Tuesday; otherwise the number means something else. */
  const byWeekdayAndNumber: DayRule['read'] = (found, { now }) => {
    const date = nextNumbered(now, Number(found.day));
    if (date?.getDay() !== positionIn(weekdays, found.weekday)) return null;
    return { date, isCounted: false, isYearOpen: false };
  };
  const byNumber: DayRule['read'] = (found, { now }) => {
    const date = nextNumbered(now, Number(found.day));
    return date && { date, isCounted: false, isYearOpen: false };
  };
  const byCount: DayRule['read'] = ({ count, unit }, { now }) => {
    const many = Number(count) || 1;
    const length = words.units[unit!];
    if (length === 'month') return counted(dayFrom(now, 0, many));
    return counted(dayFrom(now, length === 'week' ? 7 * many : many));
  };

  const named =
    grammar === 'es'
      ? [`${number} de ${month}${YEAR}`]
      : [`${month} (?:the )?${number}${YEAR}`, `${number} (?:of )?${month}${YEAR}`];
  const numbers = '(?<first>\\d{1,2})[/-](?<second>\\d{1,2})(?:[/-](?<year>\\d{4}|\\d{2}))?';
  const within = grammar === 'es' ? '(?:dentro de|en)' : '(?:in|within)';
  return {
    rules: [
      ...named.map((date) => rule(`${lead}(?:${weekday},? (?:${lead})?)?${date}`, byDate)),
      rule(`${lead}${weekday},? ${numbers}`, byNumbers),
      rule(`${lead}${weekday},? ${lead}${number}`, byWeekdayAndNumber),
      rule(`${lead}(?<word>${anyOf(Object.keys(words.days))})`, ({ word }, { now }) =>
        counted(dayFrom(now, words.days[word!.replace(/\s+/g, ' ')]!)),
      ),
      rule(`${lead}${weekday}(?: que viene)?`, byWeekday),
      rule(`${lead}${numbers}`, byNumbers),
      rule(
        grammar === 'es'
          ? `(?:para )?(?:el )?dia ${number}`
          : '(?:on|by) the (?<day>\\d{1,2})(?:st|nd|rd|th)',
        byNumber,
      ),
      rule(`${within} (?<count>\\d{1,3}|una?|an?) (?<unit>${anyOf(Object.keys(words.units))})`, byCount),
    ],
    terse: [
      rule(`${notTheSea}${lead}(?<weekday>${anyOf(words.shortWeekdays.flat())})`, byWeekday),
      rule(`(?:${grammar === 'es' ? 'el ' : '(?:on )?the '})${number}(?: (?:de|of))?`, byNumber),
    ],
  };
}

const RULES = { es: rulesOf('es'), en: rulesOf('en') };

/** "2026-03-15", as it comes out of other programs. */
const ISO_DATE = phrase('(?<year>\\d{4})-(?<month>\\d{2})-(?<day>\\d{2})');

/** The day that a text names, by the first rule that finds one; dates go before the words beside them. */
export function readDay(text: PhraseReader, options: DayOptions): SaidDay | null {
  const iso = text.take(ISO_DATE, ({ day, month, year }) => dated(options.now, day, Number(month) - 1, year));
  if (iso) return iso;
  const rules = options.grammars.flatMap((grammar) => RULES[grammar].rules);
  const terse = options.isTerse ? options.grammars.flatMap((grammar) => RULES[grammar].terse) : [];
  for (const { pattern, read } of [...rules, ...terse]) {
    const day = text.take(pattern, (found) => read(found, options));
    if (day) return day;
  }
  return null;
}

/** A day at a time of its own, or in the night after it. */
export const at = (day: Date, hour: number, minute = 0): Date =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute);
