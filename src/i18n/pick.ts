import { isEN } from './language';

/** A text in both languages. */
export type Pair = { es: string; en?: string | null };

/** The Spanish value, or the English one in English where there is one. */
export const pick = <T>(es: T, en?: T | null): T => (en != null && isEN() ? en : es);

/** A pair in the user's language, or in the other one where that side is missing or empty. */
export const pickText = (pair: { es?: string | null; en?: string | null }): string =>
  (isEN() ? pair.en || pair.es : pair.es || pair.en) || '';
