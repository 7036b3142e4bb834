import { textOr } from '#/core/read';
import { hasAnyWord, wordsOf } from '#/core/text';
import {
  type FreeDayTheme,
  MEDIA_BY_GOAL,
  MEDIA_BY_THEME,
  OPEN_AIR_PLACES,
  THEMES,
} from '#/data/freeday/themes';
import { isEN as inEnglish } from '#/i18n/language';
import type { BookPick, ListenPick } from './plan';
import { isBadWeather, type WeatherHint } from './weather';

export type PlanQuery = { query: string; theme: FreeDayTheme };

type Hint = Partial<WeatherHint> | null;

const OUTDOORS: readonly FreeDayTheme[] = ['nature', 'water'];
const IDEA_LENGTH = 120;
/** "Taller de cerámica" finds a place, a whole sentence doesn't: "Escapada corta: 2 días para salir de la ciudad". */
const MOST_WORDS = 3;
/** "Tu entreno largo" is no place either. */
const OWN = ['tu', 'your'];

/**
 * What an idea is about, and what to look for on a map. In bad weather, given the hint, an idea for the open air
 * becomes one for a museum.
 */
export function planQueryFor(idea: string, hint: Hint = null): PlanQuery {
  const text = textOr(idea, '', IDEA_LENGTH);
  const words = wordsOf(text);
  const isKnown = ({ words: known }: (typeof THEMES)[number]) => known.some((word) => words.includes(word));
  const found = THEMES.find(isKnown);
  const underRoof = THEMES.find((other) => other.theme === 'culture')!;
  if (!found) {
    const isPlace = words.length <= MOST_WORDS && !words.some((word) => OWN.includes(word));
    const own = isPlace ? text : '';
    return { query: own || (isBadWeather(hint) ? underRoof.query : ''), theme: 'generic' };
  }
  const staysIn = isBadWeather(hint) && OUTDOORS.includes(found.theme);
  const { query, theme } = staysIn ? underRoof : found;
  return { query, theme };
}

/** Whether a place lies in the open, by its name. */
export function isOutdoors(name: string): boolean {
  const { theme } = planQueryFor(name);
  return OUTDOORS.includes(theme) || (theme === 'generic' && hasAnyWord(name, OPEN_AIR_PLACES));
}

export type FreeDayScene = {
  sky: 'sun' | 'rain' | 'storm' | 'snow' | 'clouds';
  overlay: 'ripples' | 'waves' | 'leaves' | 'steam' | 'motes';
  hot: boolean;
  cold: boolean;
};

const SKIES: Partial<Record<WeatherHint['kind'], FreeDayScene['sky']>> = {
  rain: 'rain',
  storm: 'storm',
  snow: 'snow',
  cold: 'clouds',
};

const OVERLAYS: Partial<Record<FreeDayTheme, FreeDayScene['overlay']>> = {
  spa: 'ripples',
  water: 'waves',
  nature: 'leaves',
  food: 'steam',
};

export const sceneFor = (theme: FreeDayTheme, hint: Hint = null): FreeDayScene => ({
  sky: (hint?.kind && SKIES[hint.kind]) ?? 'sun',
  overlay: OVERLAYS[theme] ?? 'motes',
  hot: hint?.kind === 'hot',
  cold: hint?.kind === 'cold',
});

export type PlaceCta = { kind: 'book' | 'tickets' | 'web' };

/** What a place's web page is good for. */
export function placeCtaFor(theme: FreeDayTheme): PlaceCta {
  if (['spa', 'food', 'water'].includes(theme)) return { kind: 'book' };
  return { kind: ['culture', 'music'].includes(theme) ? 'tickets' : 'web' };
}

/** The words to search with for a pick: its title and who made it. */
const searchFor = (title: string, by: string): string => encodeURIComponent(`${title} ${by}`.trim());

export type ListenLinks = { spotify: string; youtube: string };
export type BookLinks = { audible: string; amazon: string; books: string };

export function listenLinksFor({ title, by }: Pick<ListenPick, 'title' | 'by'>): ListenLinks {
  const words = searchFor(title, by);
  return {
    spotify: `https://open.spotify.com/search/${words}`,
    youtube: `https://www.youtube.com/results?search_query=${words}`,
  };
}

export function bookLinksFor({ title, author }: Pick<BookPick, 'title' | 'author'>): BookLinks {
  const words = searchFor(title, author);
  return {
    audible: `https://www.audible.com/search?keywords=${words}`,
    amazon: `https://www.amazon.com/s?k=${words}&i=stripbooks`,
    books: `https://www.google.com/books?q=${words}`,
  };
}

export type MediaTerms = { podcastTerm: string; bookTerm: string };

/** What to listen to and to read on a day of this theme; the body goal has a say in food and training. */
export function mediaQueryFor(
  theme: FreeDayTheme,
  { goal = null, isEN = inEnglish() }: { goal?: string | null; isEN?: boolean } = {},
): MediaTerms {
  const usual = MEDIA_BY_THEME[theme] ?? MEDIA_BY_THEME.generic;
  const { podcast, book } = { ...usual, ...MEDIA_BY_GOAL[`${theme} ${goal}`] };
  const language = isEN ? 'en' : 'es';
  return { podcastTerm: podcast[language], bookTerm: book[language] };
}
