/*
 * Keeps where the user shops and what they pay, and checks both when they are read from storage,
 * so that one damaged price doesn't cost the others.
 */
import { isRecord, readAmount, recordOr, textOr } from '#/core/read';
import type { OwnPrice, PriceOverrides, PriceRegion } from '#/rules/meals/cost';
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

/**
 * Two shapes are read: a bare 3.5 stays a number, while a record with price 3.5 and no currency
 * becomes 3.5 in USD.
 */
const readPrice = (stored: unknown): OwnPrice | null => {
  const record = isRecord(stored) ? stored : null;
  const price = readAmount(record ? record.price : stored);
  return record && price !== null ? { price, currency: textOr(record.currency, 'USD') } : price;
};

/** What the user really pays for things. */
export const ownPrices = createStored<PriceOverrides>({
  key: 'gavro.shopping.priceOverrides',
  initial: {},
  read: (stored) =>
    Object.fromEntries(
      Object.entries(recordOr(stored)).flatMap(([key, price]) => {
        // An unreadable price loses its entry, so no null gets among the prices.
        const own = readPrice(price);
        return own === null ? [] : [[key, own]];
      }),
    ),
});
