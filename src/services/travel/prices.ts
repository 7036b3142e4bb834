import { DAY, monthOf } from '#/core/days';
import { instead } from '#/core/failure';
import { isRecord } from '#/core/read';
import { slug } from '#/core/text';
import { type TripPriceRanges, USUAL_PRICES } from '#/rules/travel/cost';
import type { Trip } from '#/rules/travel/record';
import { mayAskUnasked } from '#/services/ai/consent';
import { aiTripPriceRanges } from '#/services/ai/prompts/tripPrices';
import { keyOf } from '#/storage/storage';
import { createCache } from '#/storage/stored';

export type KnownPrices = {
  ranges: TripPriceRanges;
  /** Nobody could tell the prices of the place: these are what such things cost elsewhere. */
  isUsual: boolean;
};

/** Prices of a place in a month, in its own money; asked for again after a month. */
const kept = createCache<TripPriceRanges>({
  key: keyOf('travel_price_ranges'),
  most: 40,
  maxAge: 30 * DAY,
  read: (stored) => (isRecord(stored) ? (stored as TripPriceRanges) : undefined),
});

const city = (text: string) => slug(text.split(',')[0]) || 'x';

/** Whoever asks meanwhile, or within a minute after nobody knew, gets the same answer. */
const asked = new Map<string, Promise<TripPriceRanges | null>>();
const SILENT_MS = 60_000;

function ask(id: string, about: Parameters<typeof aiTripPriceRanges>[0]): Promise<TripPriceRanges | null> {
  const answer = asked.get(id) ?? aiTripPriceRanges(about).catch(instead(null));
  if (!asked.has(id)) {
    asked.set(id, answer);
    void answer.then((said) => setTimeout(() => asked.delete(id), said ? 0 : SILENT_MS));
  }
  return answer;
}

export async function pricesFor(trip: Trip): Promise<KnownPrices> {
  const { dest, origin, startISO, endISO, travelers, adults = travelers, children } = trip;
  if (!dest.trim()) return { ranges: USUAL_PRICES, isUsual: true };
  // What a flight costs depends on where it begins.
  const id = [city(dest), startISO ? monthOf(startISO) : 'any', city(origin)].join('|');
  const known = await kept.get(id);
  if (known) return { ranges: known, isUsual: false };
  const said =
    (await mayAskUnasked()) && (await ask(id, { dest, origin, startISO, endISO, adults, children }));
  if (!said) return { ranges: USUAL_PRICES, isUsual: true };
  await kept.set(id, said);
  return { ranges: said, isUsual: false };
}
