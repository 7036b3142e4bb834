import { DATE_WORDS, HOUR_OF_PART, MINUTES_SAID, type PartOfDay } from '#/data/agenda/dateWords';
import { anyOf, type Found, type PhraseReader, phrase } from './phrases';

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

/** "a las 5 y media de la tarde", "17:30-18:00", "at 7 p.m.", "17 h", "a las 18 horas" */
const CLOCK = phrase(
  [
    '(?<at>(?:(?:a|sobre|hacia|desde|para) las?|at|by|around) )?',
    '(?<![/:.,-])(?<hour>\\d{1,2})(?:(?<mark>[:.h])(?<minute>\\d{2})(?:-\\d{1,2}[:.h]\\d{2})?|(?![/:.-]\\d))',
    `(?: (?<past>${anyOf(Object.keys(MINUTES_SAID))}))?`,
    `(?:\\s*(?:(?<half>[ap])\\.?\\s*m\\.?|(?<clock>o['’]?clock|h)|horas|hrs|del? (?:la )?(?<part>${partNames.es})))?`,
  ].join(''),
);

/** "por la tarde", "esta noche", "in the morning", "at noon", "tonight" */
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
    case 'forenoon':
      return hour;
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
