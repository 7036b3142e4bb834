import {
  RESTRICTION_DEFS,
  RESTRICTION_KEYS,
  type RestrictionDef,
  type RestrictionKey,
} from '#/data/food/restrictions';
import type { TextPair } from '#/i18n/pick';
import { normalizeIngredientText, termRe } from './words';

/** "en" is English, whatever else Spanish. */
export type Language = string | null | undefined;

export const sideOf = (text: TextPair, lang: Language): string => (lang === 'en' ? text.en : text.es);

export const isRestriction = (key: unknown): key is RestrictionKey =>
  RESTRICTION_KEYS.includes(key as RestrictionKey);

export const restrictionLabel = (key: RestrictionKey, lang: Language = 'es'): string =>
  sideOf(RESTRICTION_DEFS[key].label, lang);

/** The same for whatever somebody avoids, also a food in their own words. */
export const avoidedLabel = (thing: string, lang?: Language): string =>
  isRestriction(thing) ? restrictionLabel(thing, lang) : thing;

const NEVER = /(?!)/g;
const finder = (terms: readonly string[]) => (terms.length ? termRe(terms, 'g') : NEVER);

/** "Sin leche", "milk free": words that name a thing to say that it isn't there. */
function denialOf(terms: readonly string[]): RegExp {
  const named = `(?:${terms.join('|')})(?:e?s)?`;
  return new RegExp(
    `\\b(?:(?:sin|libre de|no contiene|without|free from|contains no|no) ${named}|${named} free)\\b`,
    'g',
  );
}

type Finders = Record<'terms' | 'negations' | 'clears' | 'denials', RegExp>;

/** Long lists of words: each is made ready when somebody who avoids it looks at a food. */
const made = new Map<RestrictionKey, Finders>();

function findersOf(key: RestrictionKey): Finders {
  const { terms, negations, clears }: RestrictionDef = RESTRICTION_DEFS[key];
  const finders = made.get(key) ?? {
    terms: finder(terms),
    negations: finder(negations),
    clears: finder(clears),
    denials: denialOf(terms),
  };
  made.set(key, finders);
  return finders;
}

/** Whether a text says of the whole that it is free of it: "Pan sin gluten". */
export const isFreeOf = (key: RestrictionKey, text: string): boolean =>
  normalizeIngredientText(text).search(findersOf(key).clears) >= 0;

/** Which of the things that somebody avoids a text gives away. */
export function restrictionHits(keys: readonly RestrictionKey[], text: string): RestrictionKey[] {
  const said = normalizeIngredientText(text);
  return keys.filter((key) => {
    const { terms, negations, clears, denials } = findersOf(key);
    if (said.search(clears) >= 0) return false;
    return said.replace(negations, ' ').replace(denials, ' ').search(terms) >= 0;
  });
}
