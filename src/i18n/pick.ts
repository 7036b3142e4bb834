import { changeLang, getLang, isEN, type Lang } from './language';

/** A text in both languages. */
export type TextPair = { es: string; en: string };

/** The same where the English one may be missing. */
export type Pair = { es: string; en?: string | null };

/** The English value if the app is in English and there is one, otherwise the Spanish one. */
export const pick = <T>(es: T, en?: T | null): T => (en != null && isEN() ? en : es);

/** A text as it reads in each language, for what is stored: the history is read for years. */
export function inBoth<T = string>(tell: () => T): Record<Lang, T> {
  const lang = getLang();
  const toldIn = (other: Lang) => {
    changeLang(other);
    return tell();
  };
  try {
    return { es: toldIn('es'), en: toldIn('en') };
  } finally {
    changeLang(lang);
  }
}

/** The text in the user's language, or in the other one if it is missing or empty. */
export const pickText = (pair: { es?: string | null; en?: string | null }): string =>
  (isEN() ? pair.en || pair.es : pair.es || pair.en) || '';

/** Puts a text that is one of these into the language of now. Any other is somebody's own, and stays. */
export function retelling(pairs: Iterable<Pair>): (text: string) => string {
  const known = new Map<string, Pair>();
  for (const pair of pairs)
    for (const text of [pair.es, pair.en]) if (text && !known.has(text)) known.set(text, pair);
  return (text) => {
    const pair = known.get(text);
    return pair ? pickText(pair) : text;
  };
}
