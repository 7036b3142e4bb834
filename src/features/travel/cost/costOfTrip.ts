import { useEffect, useState } from 'react';
import { resolveCurrency } from '#/i18n/money';
import { estimateIn, estimateOf, type TripEstimate, type TripPriceRanges } from '#/rules/travel/cost';
import type { Trip } from '#/rules/travel/record';
import { getRate } from '#/services/money/rates';
import { pricesFor } from '#/services/travel/prices';

export type TripCost = {
  ranges: TripPriceRanges;
  /** Nobody knows the prices of the place. */
  isUsual: boolean;
  /** In the user's money; where no rate is known, in that of the place. `currency` tells which. */
  estimate: TripEstimate | null;
  /** The total, where it is in the user's money and can be saved for. */
  total: number | null;
  /** As the place counts it, where that is other money. */
  foreign: TripEstimate | null;
  /** By what a price of the place is multiplied; null without a rate. */
  rate: number | null;
};

/** What a trip may cost, in the money of `currency`. */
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

/** The same for a screen: null until it is known. What changes the price asks again. */
export function useTripCost(trip: Trip | null, currency: string): TripCost | null {
  const [cost, setCost] = useState<TripCost | null>(null);
  const asked =
    trip && [trip.dest, trip.origin, trip.startISO, trip.endISO, trip.travelers, trip.rooms].join('|');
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
