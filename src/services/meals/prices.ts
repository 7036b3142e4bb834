import { isRecord, textOr } from '#/core/read';
import type { PriceOverrides, PriceRegion } from '#/rules/meals/cost';
import { createStored } from '#/storage/stored';

/** Where the user shops, as they said it or as the phone found it. */
export const shoppingRegion = createStored<PriceRegion | null>({
  key: 'gavro.shopping.cityRegion',
  initial: null,
  read: (stored) =>
    isRecord(stored)
      ? { city: textOr(stored.city), region: textOr(stored.region), country: textOr(stored.country) }
      : null,
});

/** What the user really pays for things. */
export const ownPrices = createStored<PriceOverrides>({
  key: 'gavro.shopping.priceOverrides',
  initial: {},
  read: (stored) => (isRecord(stored) ? (stored as PriceOverrides) : {}),
});
