import { sum } from '#/core/stats';
import { wordsOf } from '#/core/text';
import type { ItineraryDay, ItinerarySegment } from '#/rules/travel/record';

/** Words that don't help to tell which place is meant. */
const FILLERS = new Set(
  [
    'de del la el los las en y a con para un una al su sus muy bien valorado valorada mejor recomendado recomendada',
    'sitio lugar vistas vista encanto tipico tipica tradicional local locales famoso famosa popular autentico',
    'autentica bonito bonita historico historica mucho gran comer barrio casco',
  ]
    .join(' ')
    .split(' '),
);

/** One key for every way to write a place: "Museo del Prado Madrid" and "Prado museo" on a trip to Madrid. */
export const placeKey = (place: string, cityWords: ReadonlySet<string>): string =>
  wordsOf(place)
    .filter((word) => !FILLERS.has(word) && !cityWords.has(word))
    .sort()
    .join(' ');

/** The trip without places that come twice, or that the traveller has already; emptied days and cities go too. */
export function withoutRepeats(
  segments: readonly ItinerarySegment[],
  cities: readonly string[],
  known: readonly string[],
): ItinerarySegment[] {
  const cityWords = new Set(cities.flatMap(wordsOf));
  const seen = new Set(known.map((place) => placeKey(place, cityWords)));
  const isNew = (place: string) => {
    const key = place && placeKey(place, cityWords);
    if (!key) return true;
    return !seen.has(key) && Boolean(seen.add(key));
  };
  const cleaned = ({ blocks, ...day }: ItineraryDay): ItineraryDay => {
    const left = blocks.filter(({ placeQuery }) => isNew(placeQuery));
    return { ...day, blocks: left, dayBudget: sum(left.map(({ cost }) => cost)) };
  };
  return segments
    .map(({ city, days }) => ({ city, days: days.map(cleaned).filter(({ blocks }) => blocks.length) }))
    .filter(({ days }) => days.length);
}
