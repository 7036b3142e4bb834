import { own } from '#/core/read';
import { fold, hasWord } from '#/core/text';
import { DATE_WORDS } from '#/data/agenda/dateWords';
import {
  BODY_PARTS,
  HINT_WORDS,
  JUST_BACK,
  NUMBER_WORDS,
  SEVERITY_WORDS,
  SYMPTOM_WORDS,
  UNIT_WORDS,
} from '#/data/therapy/words';
import { SEVERE } from './screening';

/** How long it has hurt: "acute" is since today or yesterday, "acute2" up to a week. */
export const DURATIONS = ['acute', 'acute2', 'subacute', 'chronic'] as const;
export type Duration = (typeof DURATIONS)[number];

export type Hints = { neuro: string[]; systemic: string[]; history: string[] };

export type ParsedTherapyUtterance = {
  regions: string[];
  /** The muscle of each region, in the same order. */
  muscles: string[];
  symptom: string | null;
  duration: Duration | null;
  severity: number | null;
  hints: Hints;
};

const MOST_REGIONS = 2;

/** A slash and a hyphen stay: "7/10" is an answer. */
const plain = (text: string): string => fold(text.replace(/[.,;:!?¡¿()"'`’]/g, ' '));

const holds = (text: string, list: readonly string[]) => list.some((word) => text.includes(word));

/** Where a phrase stands as whole words; -1 where it doesn't. */
const placeOf = (text: string, phrase: string): number => ` ${text} `.indexOf(` ${phrase} `);

type Found = { region: string; muscle: string; at: number };

function findRegions(spoken: string): Found[] {
  const found: Found[] = [];
  let text = spoken;
  /** What was understood is taken out, so that "espalda alta" doesn't speak of the lower back as well. */
  const take = (region: string, muscle: string, list: readonly string[]) => {
    if (found.some((one) => one.region === region)) return;
    const hits = list.map((word) => ({ word, at: placeOf(text, word) })).filter(({ at }) => at >= 0);
    const first = hits.reduce<(typeof hits)[number] | null>(
      (best, hit) => (best && best.at <= hit.at ? best : hit),
      null,
    );
    if (!first) return;
    found.push({ region, muscle, at: first.at });
    text = text.slice(0, first.at) + ' '.repeat(first.word.length) + text.slice(first.at + first.word.length);
  };
  for (const { region, muscle, words } of BODY_PARTS) take(region, muscle, words);
  for (const word of JUST_BACK) take('lumbar', 'lower-back', [word]);
  return found.sort((a, b) => a.at - b.at).slice(0, MOST_REGIONS);
}

/** Numbers of days, weeks and months. */
const COUNTS: Readonly<Record<string, number>> = {
  ...NUMBER_WORDS,
  'un par de': 2,
  'a couple of': 2,
  quince: 15,
  fifteen: 15,
  veinte: 20,
  twenty: 20,
};
const ANY_NUMBER = String.raw`(?:\d+|${Object.keys(COUNTS).join('|')}|un|una|uno|one)`;

/** How many of these units are named. Speech recognition writes small numbers as words. */
const countOf = (text: string, units: string): number | null => {
  const count = new RegExp(String.raw`\b(${ANY_NUMBER})\s?(?:${units})\b`).exec(text)?.[1];
  if (!count) return null;
  return /\d/.test(count) ? Number(count) : (own(COUNTS, count) ?? 1);
};

/** "Desde el lunes": no more than a week. */
const SINCE_A_DAY = new RegExp(
  `(?:desde el|since) (?:${[...DATE_WORDS.es.weekdays, ...DATE_WORDS.en.weekdays].join('|')})`,
);

/** Reads since when something hurts from a text without accents. */
export function parseDuration(text: string): Duration | null {
  const months = countOf(text, 'meses|mes|months?');
  const days = countOf(text, 'dias?|days?');
  if (
    /cronic|chronic|mas de (?:3|tres) meses|more than (?:3|three) months|\b(?:siempre|always)\b/.test(text) ||
    /for years|hace mucho tiempo|\b(?:anos?|years?)\b/.test(text)
  ) {
    return 'chronic';
  }
  if (months !== null) return months >= 3 ? 'chronic' : 'subacute';
  if (/\b(?:meses|months)\b/.test(text)) return 'chronic';
  if (
    /\b(?:hoy|ayer)\b|anoche|esta manana|today|last night|this morning|yesterday|right now|justo ahora/.test(
      text,
    )
  ) {
    return 'acute';
  }
  if (days !== null) return days <= 6 ? 'acute2' : 'subacute';
  if (/menos de una semana|less than a week|unos dias|a few days|couple of days|par de dias/.test(text)) {
    return 'acute2';
  }
  if (/semana|week|fortnight|quincena/.test(text)) return 'subacute';
  return SINCE_A_DAY.test(text) ? 'acute2' : null;
}

const AMOUNT = new RegExp(String.raw`\b${ANY_NUMBER}\s?(?:${UNIT_WORDS.join('|')})\b`, 'g');
/** "Del 1 al 10" names the scale, not the pain. */
const SCALE = /\b(?:0|1|cero|uno?|zero|one)\s*(?:al?|to|-)\s*(?:10|diez|ten)\b/g;
/** "Las dos rodillas", "a las 3", "desde el 3 de mayo", "my two knees". A vertebra, "L5", is no number of its own. */
const COUNTED = new RegExp(
  String.raw`\b(?:las|los|el|mis|my|both|the|dedo|planta)\s(?:\d+|${Object.keys(COUNTS).join('|')})\b`,
  'g',
);

const PAIN = String.raw`(?<![\w-])(\d{1,2}|${Object.keys(NUMBER_WORDS).join('|')})(?![\w-])`;
const OUT_OF_TEN = new RegExp(String.raw`${PAIN}\s?(?:/|de|sobre|out of|of)\s?(?:10|diez|ten)\b`, 'g');
const CALLED = new RegExp(String.raw`\b(?:una?|an?|nivel|level|dolor de|pain (?:is|of))\s${PAIN}`, 'g');
const ANY = new RegExp(PAIN, 'g');
/** "Ayer era un 3, hoy un 8" */
const NOW = new RegExp(
  String.raw`\b(?:hoy|ahora|today|now)(?:\s(?!ayer|antes|yesterday|before)[a-z]+){0,3}\s${PAIN}`,
  'g',
);

/** How much it hurts in each of these places of a text, each value once. */
const valuesIn = (text: string, place: RegExp): number[] => [
  ...new Set(
    [...text.matchAll(place)]
      .map(([, said]) => own(NUMBER_WORDS, said) ?? Number(said))
      .filter((value) => value <= 10),
  ),
];

/**
 * Reads how much it hurts, 0 to 10, from a text without accents. Where several numbers may be meant the question stays
 * open: a pain that is taken for a weak one would get exercises.
 */
export function parseSeverity(text: string): number | null {
  const told = text.replace(SCALE, ' ').replace(AMOUNT, ' ').replace(COUNTED, ' ');
  const all = valuesIn(told.replace(OUT_OF_TEN, ' $1 '), ANY);
  if (!all.length) return SEVERITY_WORDS.find(([, list]) => holds(told, list))?.[0] ?? null;
  const now = valuesIn(told, NOW);
  if (now.length === 1) return now[0]!;
  const clearest = [OUT_OF_TEN, CALLED, ANY]
    .map((place) => valuesIn(told, place))
    .find(({ length }) => length > 0)!;
  const [value] = clearest;
  const mayBeSevere = Math.max(...all) >= SEVERE;
  return clearest.length === 1 && (value! >= SEVERE || !mayBeSevere) ? value! : null;
}

const hintsIn = (text: string, table: Readonly<Record<string, readonly string[]>>): string[] =>
  Object.keys(table).filter((key) => holds(text, table[key]!));

/** Understands one sentence about an ache: where, what it feels like, since when, how much, and what sounds serious. */
export function parseTherapyUtterance(spoken: string): ParsedTherapyUtterance {
  const text = plain(spoken);
  const places = findRegions(text);
  const systemic = hintsIn(text, HINT_WORDS.systemic);
  // Whoever mentions the chest is asked about it, whatever else was said.
  if (!systemic.includes('chest_pain') && ['pecho', 'chest'].some((word) => hasWord(text, word))) {
    systemic.push('chest_pain');
  }
  return {
    regions: places.map(({ region }) => region),
    muscles: places.map(({ muscle }) => muscle),
    symptom: SYMPTOM_WORDS.find(([, list]) => holds(text, list))?.[0] ?? null,
    duration: parseDuration(text),
    severity: parseSeverity(text),
    hints: {
      neuro: hintsIn(text, HINT_WORDS.neuro),
      systemic,
      history: hintsIn(text, HINT_WORDS.history),
    },
  };
}
