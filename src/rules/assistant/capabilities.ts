import { fold, wordsOf } from '#/core/text';
import { CAPABILITIES, type CapabilityEntry } from '#/data/assistant/capabilities';
import type { Lang } from '#/i18n/language';

export type FoundCapability = CapabilityEntry & { _score: number };

const MOST_FOUND = 12;
/** One letter begins too many words. */
const FEWEST_LETTERS = 2;

export const isSearch = (query: string): boolean => fold(query).length >= FEWEST_LETTERS;

/** Said in passing: "quiero ver mis gastos" looks for the spending. */
const FILLERS = new Set(
  wordsOf(`
    al como con cual cuanto de del donde el en es esta estoy hacer hay he ir la las lo los me mi mis no para por puedo que quiero
    se su sus tengo tu tus un una unas unos ver
    am an and are can did do for go have how in is it many much my of on or see should the to want what where with your
  `),
);

function askedWords(query: string): string[] {
  const words = wordsOf(query);
  const telling = words.filter((word) => word.length > 1 && !FILLERS.has(word));
  return telling.length ? telling : words;
}

/** Words for noting something down. "Añadir gasto" looks for the spending, and rather for where it is written down. */
const NOTING =
  /\b(?:anad(?:ir|e|o)|agreg(?:ar|a|o)|apunt(?:ar|a|o)|anot(?:ar|a|o)|registrar?|crear?|nuev[ao]s?|add|log|new|track|create)\b/;
const NOTING_POINTS = 4;

/**
 * From this length on, words are also found with a typing mistake, or inside another word. Shorter ones would match too
 * much.
 */
const LONG = 5;

const beginning = (word: string) => `\\b${word}`;

const within = (word: string) => (word.length < LONG ? beginning(word) : word);

/** The word, or one with a letter wrong, missing or too many, two that changed places, or no h before it. */
function nearly(word: string): string {
  if (word.length < LONG) return beginning(word);
  const slips = Array.from({ length: word.length - 1 }, (_, before) => {
    const at = before + 1;
    const swapped = `${word.charAt(at + 1)}${word.charAt(at)}${word.slice(at + 2)}`;
    return `${word.slice(0, at)}(?:[a-z]{0,2}${word.slice(at + 1)}|${swapped})`;
  });
  return `${word}|\\bh?(?:${slips.join('|')})(?:e?s)?\\b`;
}

type Texts = { label: string; hint: string; syn: readonly string[] };

/** Every text is folded once, not at each letter that is typed. */
const ENTRIES = CAPABILITIES.map((entry) => {
  const syn = entry.syn.map(fold);
  const textsIn = (lang: Lang): Texts => ({
    label: fold(entry[lang].label),
    hint: fold(entry[lang].hint),
    syn,
  });
  return { entry, es: textsIn('es'), en: textsIn('en') };
});

/** What a word counts for by where it is found; 0 where it isn't. */
function pointsFor(word: RegExp, { label, hint, syn }: Texts): number {
  if (word.test(label)) return label.search(word) === 0 ? 6 : 4;
  const places = syn.map((text) => text.search(word));
  if (places.includes(0)) return 3;
  if (places.some((at) => at > 0)) return 2;
  return word.test(hint) ? 1 : 0;
}

type Asked = { words: readonly string[]; isNoting: boolean };

function readQuery(query: string): Asked {
  const asked = isSearch(query) ? askedWords(query) : [];
  const others = asked.filter((word) => !NOTING.test(word));
  const words = others.length ? others : asked;
  return { words, isNoting: words.length < asked.length };
}

/** The functions in which at least `fewest` of the words are found, and how many are. */
function found({ words, isNoting }: Asked, lang: Lang, as: (word: string) => string, fewest = words.length) {
  const patterns = words.map((word) => new RegExp(as(word)));
  return ENTRIES.flatMap(({ entry, [lang]: texts }) => {
    const points = patterns.map((pattern) => pointsFor(pattern, texts)).filter(Boolean);
    if (points.length < fewest) return [];
    const noting = isNoting && pointsFor(NOTING, texts) ? NOTING_POINTS : 0;
    const _score = points.reduce((sum, each) => sum + each, noting);
    return [{ entry, _score, count: points.length }];
  });
}

const bestOf = (all: ReturnType<typeof found>, isThere: (route: string) => boolean): FoundCapability[] =>
  all
    .filter(({ entry }) => isThere(entry.route))
    .sort((a, b) => b._score - a._score)
    .slice(0, MOST_FOUND)
    .map(({ entry, _score }) => ({ ...entry, _score }));

/**
 * The functions in which every word of the query is found, the best first. Only a query that says nothing to any
 * function may have been mistyped: "gastos" (spending) isn't "gustos" (tastes), even where the spending is hidden.
 */
export function searchCapabilities(
  query: string,
  lang: Lang = 'es',
  isThere: (route: string) => boolean = () => true,
): FoundCapability[] {
  const asked = readQuery(query);
  if (!asked.words.length) return [];
  for (const way of [beginning, within, nearly]) {
    const all = found(asked, lang, way);
    if (all.length) return bestOf(all, isThere);
  }
  return [];
}

/** For a query of which no function has every word: those with the most of them. */
export function closestCapabilities(
  query: string,
  lang: Lang = 'es',
  isThere: (route: string) => boolean = () => true,
): FoundCapability[] {
  const some = found(readQuery(query), lang, beginning, 1);
  const most = Math.max(...some.map(({ count }) => count));
  return bestOf(
    some.filter(({ count }) => count === most),
    isThere,
  );
}

/** Every function with the route behind it, a line each, for an AI that leads somebody there. */
export const capabilityCatalogForPrompt = (
  lang: Lang = 'es',
  isThere: (route: string) => boolean = () => true,
): string =>
  CAPABILITIES.filter(({ route }) => isThere(route))
    .map(({ route, [lang]: words }) => `${words.label} -> ${route}`)
    .join('\n');

/** What came with one of the last versions. */
export const recentCapabilities = (versionCode: number, window = 12): CapabilityEntry[] =>
  CAPABILITIES.filter(({ since }) => since && versionCode - since <= window);
