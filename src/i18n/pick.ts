import { isEN } from './language';

/** A text that carries both of its languages with it. */
export type Pair = { es: string; en?: string | null };

/** The Spanish value, or the English one in English where there is one. */
export const pick = <T>(es: T, en?: T | null): T => (en != null && isEN() ? en : es);

/** The side of a pair that the user reads; a side that is missing or empty is stood in for by the other. */
export const pickText = (pair: { es?: string | null; en?: string | null }): string =>
  (isEN() ? pair.en || pair.es : pair.es || pair.en) || '';
