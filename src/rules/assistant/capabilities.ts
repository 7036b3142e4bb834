import { rememberFor } from '#/core/remember';
import { fold, wordsOf } from '#/core/text';
import { AREA_ORDER, areaForRoute } from '#/data/areas';
import { CAPABILITIES, type CapabilityEntry } from '#/data/assistant/capabilities';
import type { Lang } from '#/i18n/language';
import type { SectionId } from '#/theme/accents';

export type FoundCapability = CapabilityEntry & { _score: number };

const MOST_FOUND = 12;
/** One letter begins too many words. */
const FEWEST_LETTERS = 2;

export const isSearch = (query: string): boolean => fold(query).length >= FEWEST_LETTERS;

/** Said in passing: "quiero ver mis gastos" looks for the spending. */
const FILLERS = new Set(
  wordsOf(`
    al como con cual cuanto de del donde el en es esta hacer hay la las lo los me mi mis no para por puedo que quiero
    se su sus tengo tu tus un una unas unos ver
    an and are can did do for have how in is it many much my of on or see should the to want what where with your
  `),
);

function askedWords(query: string): string[] {
  const words = wordsOf(query);
  const telling = words.filter((word) => word.length > 1 && !FILLERS.has(word));
  return telling.length ? telling : words;
}

// Texts are folded once, each behind a bar and with a blank around each word: "| codigo de barras | etiqueta ".
// What is looked for begins with the blank, so that "ayuno" (a fast) isn't found in "desayuno" (breakfast).

const barred = (texts: readonly string[]) =>
  `| ${fold(texts.join(' | ')).replace(/[^\p{L}\p{N}|]+/gu, ' ')} `;

const textsOf = rememberFor(({ label, hint }: CapabilityEntry[Lang]) => ({
  label: barred([label]),
  hint: barred([hint]),
}));
const synonymsOf = rememberFor(({ syn }: CapabilityEntry) => barred(syn));

/** One word, or what it may have been meant for, within those texts. */
type Pattern = (word: string) => string;

/** "Gastos" finds "gasto", and the other way round. */
const whole: Pattern = (word) => {
  const one = word.replace(/([dhlnrsxz])es$/, '$1e?').replace(/s$/, '');
  return ` (?:${one}|${word}(?:e?s)?) `;
};

const begun: Pattern = (word) => ` ${word}`;

/** From here on a word with a slip in it can still be told from others. */
const LONG = 5;

/** With a letter wrong, missing or too many, two that changed places, no h before it, or as the end of a longer word. */
const nearly: Pattern = (word) => {
  if (word.length < LONG) return begun(word);
  const slips = Array.from({ length: word.length - 1 }, (_, before) => {
    const at = before + 1;
    const swapped = `${word.charAt(at + 1)}${word.charAt(at)}${word.slice(at + 2)}`;
    return `${word.slice(0, at)}(?:[a-z]{0,2}${word.slice(at + 1)}|${swapped})`;
  });
  return `(?: h?(?:${slips.join('|')})|${word})(?:e?s)? `;
};

type Finder = { first: RegExp; any: RegExp };

/** What a word counts for by where it is found; 0 where it isn't. */
function pointsFor({ first, any }: Finder, entry: CapabilityEntry, lang: Lang): number {
  const { label, hint } = textsOf(entry[lang]);
  if (any.test(label)) return first.test(label) ? 6 : 4;
  const synonyms = synonymsOf(entry);
  if (any.test(synonyms)) return first.test(synonyms) ? 3 : 2;
  return any.test(hint) ? 1 : 0;
}

function found(words: readonly string[], pattern: Pattern, lang: Lang): FoundCapability[] {
  const finders = words.map(pattern).map((any) => ({
    first: new RegExp(`\\|${any}`),
    any: new RegExp(any),
  }));
  return CAPABILITIES.flatMap((entry) => {
    const points = finders.map((word) => pointsFor(word, entry, lang));
    return points.every(Boolean) ? [{ ...entry, _score: points.reduce((sum, each) => sum + each) }] : [];
  });
}

/**
 * The functions in which every word of the query is found, the best first; of equals those that have the words
 * themselves before those in which longer ones begin with them. Only a query that says nothing to any function may
 * have been mistyped: "gastos" (spending) isn't "gustos" (tastes), even where no spending is offered.
 */
export function searchCapabilities(
  query: string,
  lang: Lang = 'es',
  isOffered: (entry: CapabilityEntry) => boolean = () => true,
): FoundCapability[] {
  const words = isSearch(query) ? askedWords(query) : [];
  if (!words.length) return [];
  const find = (pattern: Pattern) => found(words, pattern, lang);
  const exact = new Map([...find(whole), ...find(begun)].map((entry) => [entry.id, entry]));
  const answers = exact.size ? [...exact.values()] : find(nearly);
  return answers
    .filter(isOffered)
    .sort((a, b) => b._score - a._score)
    .slice(0, MOST_FOUND);
}

/** What came with one of the last versions. */
export const recentCapabilities = (versionCode: number, window = 12): CapabilityEntry[] =>
  CAPABILITIES.filter(({ since }) => since && versionCode - since <= window);

export type AreaGroup<Cap> = { area: SectionId; caps: Cap[] };

/** By area, in the order of the areas; within one they keep their own. */
export function groupByArea<Cap extends { route: string }>(list: readonly Cap[]): AreaGroup<Cap>[] {
  return AREA_ORDER.map((area) => ({
    area,
    caps: list.filter(({ route }) => areaForRoute(route) === area),
  })).filter(({ caps }) => caps.length > 0);
}
