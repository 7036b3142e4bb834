import { useEffect, useState } from 'react';
import { resolveCurrency } from '#/i18n/money';
import {
  estimateIn,
  estimateOf,
  needsFlight,
  type TripEstimate,
  type TripPriceRanges,
} from '#/rules/travel/cost';
import type { Trip } from '#/rules/travel/record';
import { planOf, totalDays } from '#/rules/travel/route';
import { getRate } from '#/services/money/rates';
import { pricesFor } from '#/services/travel/prices';

export type TripCost = {
  ranges: TripPriceRanges;
  /** The prices of the place are unknown, so this is based on usual ones. */
  isUsual: boolean;
  /** In the user's currency, or in that of the place if there is no exchange rate. `currency` says which one. */
  estimate: TripEstimate | null;
  /** The total in the user's currency. Null if it can't be converted. */
  total: number | null;
  /** The same in the currency of the place, if that is a different one. */
  foreign: TripEstimate | null;
  /** The exchange rate from the currency of the place. Null if it is unknown. */
  rate: number | null;
};

/** The estimated cost of a trip in the given currency. */
export async function costOfTrip(trip: Trip, currency: string): Promise<TripCost> {
  const { ranges, isUsual } = await pricesFor(trip);
  const there = estimateOf(trip, ranges);
  const { code } = resolveCurrency(currency);
  const rate = await getRate(ranges.currency, code);
  const isForeign = ranges.currency !== code;
  const estimate = there && rate !== null ? estimateIn(there, rate, currency) : there;
  return {
    ranges,
    isUsual,
    rate,
    estimate,
    total: rate === null ? null : (estimate?.total ?? null),
    foreign: isForeign && rate !== null ? there : null,
  };
}

/** The same as a hook. Null until it is known. It is computed again when the trip changes. */
export function useTripCost(trip: Trip | null, currency: string): TripCost | null {
  const [cost, setCost] = useState<TripCost | null>(null);
  const asked =
    trip &&
    [
      trip.dest,
      trip.origin,
      trip.startISO,
      // Without a return the planned days count.
      trip.endISO || totalDays(planOf(trip)),
      trip.travelers,
      trip.rooms,
      needsFlight(trip),
    ].join('|');
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what the price depends on
  useEffect(() => {
    if (!trip) return;
    let isHere = true;
    void costOfTrip(trip, currency).then((known) => isHere && setCost(known));
    return () => {
      isHere = false;
    };
  }, [asked, currency]);
  return cost;
}
