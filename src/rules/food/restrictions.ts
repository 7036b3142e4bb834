import { listOr, readText, recordOr, textList } from '#/core/read';
import {
  RESTRICTION_DEFS,
  RESTRICTION_KEYS,
  type RestrictionDef,
  type RestrictionKey,
} from '#/data/food/restrictions';
import { normalizeIngredientText, termRe } from './words';

/** "en" is English, whatever else Spanish. */
export type Language = string | null | undefined;

export const sideOf = (text: { es: string; en: string }, lang: Language): string =>
  lang === 'en' ? text.en : text.es;

export const isRestriction = (key: unknown): key is RestrictionKey =>
  RESTRICTION_KEYS.includes(key as RestrictionKey);

export const restrictionLabel = (key: unknown, lang: Language = 'es'): string =>
  isRestriction(key) ? sideOf(RESTRICTION_DEFS[key].label, lang) : (readText(key) ?? '');

const NEVER = /(?!)/g;
const finder = (terms: readonly string[]) => (terms.length ? termRe(terms, 'g') : NEVER);

const FINDERS = Object.fromEntries(
  Object.entries<RestrictionDef>(RESTRICTION_DEFS).map(([key, { terms, negations, clears }]) => [
    key,
    { terms: finder(terms), negations: finder(negations), clears: finder(clears) },
  ]),
) as Record<RestrictionKey, Record<'terms' | 'negations' | 'clears', RegExp>>;

/** Which of the things that somebody avoids a text gives away. */
export function restrictionHits(keys: unknown, text: unknown): RestrictionKey[] {
  const said = normalizeIngredientText(text);
  return [...new Set(listOr(keys).filter(isRestriction))].filter((key) => {
    const { terms, negations, clears } = FINDERS[key];
    return said.search(clears) < 0 && said.replace(negations, ' ').search(terms) >= 0;
  });
}

/** All that a product says of itself and of what is in it. */
export function foodMatchText(food: unknown): string {
  const product = recordOr(food);
  const texts = ['name', 'brand', 'category', 'ingredients', 'ingredientsText', 'ingredients_text'];
  const lists = ['labelsTags', 'labels_tags', 'allergensTags', 'allergens_tags'];
  return [
    ...texts.map((field) => product[field]).filter((text) => typeof text === 'string'),
    ...lists.flatMap((field) => textList(product[field])),
  ]
    .filter((text) => text.trim())
    .join(' · ');
}
