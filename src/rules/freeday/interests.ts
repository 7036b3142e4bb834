import { listOr, recordOr } from '#/core/read';
import {
  INTEREST_CATALOG,
  INTEREST_CATEGORY_NAMES,
  type InterestCategory,
  PLACES_BY_INTEREST,
} from '#/data/freeday/interests';
import { isEN as inEnglish } from '#/i18n/language';

/** The user's tastes: keys of the catalogue in the order in which they were picked. */
export type InterestProfile = Record<InterestCategory, string[]>;

/** Words to search with; null where the interests say nothing. */
export type InterestTerms = { podcastTerm: string | null; bookTerm: string | null; placeTerm: string | null };

type Entry = { readonly key: string; readonly es: string; readonly en: string };

const CATEGORIES = Object.keys(INTEREST_CATALOG) as InterestCategory[];
const MOST_PER_CATEGORY = 8;

const entryOf = (category: InterestCategory, key: unknown): Entry | undefined =>
  (INTEREST_CATALOG[category] as readonly Entry[]).find((entry) => entry.key === key);

export function normalizeInterests(value: unknown): InterestProfile {
  const picks = recordOr(value);
  const clean = (category: InterestCategory) =>
    [...new Set(listOr<string>(picks[category]))]
      .filter((key) => entryOf(category, key))
      .slice(0, MOST_PER_CATEGORY);
  return Object.fromEntries(CATEGORIES.map((category) => [category, clean(category)])) as InterestProfile;
}

export const hasInterests = (profile: InterestProfile): boolean =>
  Object.values(profile).some((keys) => keys.length > 0);

const labelsOf = (profile: InterestProfile, category: InterestCategory, isEN: boolean): string[] =>
  profile[category].map((key) => entryOf(category, key)![isEN ? 'en' : 'es']);

/** What to look for on a map on a day of this theme. */
export function placeTermFor(profile: InterestProfile, theme: string, isEN = inEnglish()): string | null {
  const place = PLACES_BY_INTEREST.find(
    ({ theme: of, category, keys }) => of === theme && keys.some((key) => profile[category].includes(key)),
  );
  return place ? place[isEN ? 'en' : 'es'] : null;
}

const WORDS = 2;

/** Search words for a day of this theme; null when the interests have nothing to say to it. */
export function interestTermsFor(
  profile: InterestProfile,
  theme: string,
  isEN = inEnglish(),
): InterestTerms | null {
  const labels = (category: InterestCategory) => labelsOf(profile, category, isEN).slice(0, WORDS);
  const search = (...words: string[]) => words.slice(0, WORDS).join(' ') || null;
  const isQuiet = theme === 'spa' || theme === 'nature';
  const terms = {
    podcastTerm:
      (theme === 'active' && search(...labels('music'))) ||
      search(...(isQuiet ? labels('spirituality') : []), ...labels('podcasts')),
    bookTerm: search(...labels('spirituality'), ...labels('reading')),
    placeTerm: placeTermFor(profile, theme, isEN),
  };
  return Object.values(terms).some(Boolean) ? terms : null;
}

/** The user's tastes as a sentence for the AI; empty without any. */
export function interestsPromptLine(profile: InterestProfile, isEN = inEnglish()): string {
  const parts = CATEGORIES.filter((category) => profile[category].length).map((category) => {
    const name = INTEREST_CATEGORY_NAMES[category][isEN ? 'en' : 'es'];
    return `${name} (${labelsOf(profile, category, isEN).join(', ')})`;
  });
  return parts.length ? `${isEN ? "User's tastes" : 'Gustos del usuario'}: ${parts.join('; ')}.` : '';
}
