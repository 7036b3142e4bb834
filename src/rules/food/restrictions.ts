import { RESTRICTION_DEFS, RESTRICTION_KEYS, type RestrictionKey } from '#/data/food/restrictions';
import type { TextPair } from '#/i18n/pick';
import { includes, whatIsSaid } from './contents';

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

/** Whether a text says of the whole that it is free of it: "Pan sin gluten". */
export const isFreeOf = (key: RestrictionKey, text: string): boolean =>
  includes(whatIsSaid(text, [key]).lacks, key);

/** Which of the things that somebody avoids a text gives away. */
export function restrictionHits(keys: readonly RestrictionKey[], text: string): RestrictionKey[] {
  if (!keys.length) return [];
  const asked = keys.includes('pregnancy') ? [...keys, 'alcohol' as const] : keys;
  const { has, lacks } = whatIsSaid(text, asked);
  return keys.filter(
    (key) =>
      !includes(lacks, key) && (includes(has, key) || (key === 'pregnancy' && includes(has, 'alcohol'))),
  );
}
