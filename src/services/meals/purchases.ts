import { isRecord } from '#/core/read';
import {
  type Bought,
  type PurchaseHistory,
  readPurchases,
  recordPurchase,
  withoutPurchase,
} from '#/rules/meals/purchases';
import type { ShoppingItem } from '#/rules/meals/record';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

/** What the user buys again and again. */
export const purchaseHistory = createStored<PurchaseHistory>({
  key: keyOf(STORAGE_KEYS.SHOPPING_HISTORY),
  initial: {},
  read: (stored) => (isRecord(stored) ? readPurchases(stored) : undefined),
});

/** Counts a purchase, on top of the latest history. */
export async function learnPurchase(item: Bought): Promise<PurchaseHistory> {
  await purchaseHistory.set((history) => recordPurchase(history, item));
  return purchaseHistory.peek();
}

/** It wasn't bought after all. */
export const forgetPurchase = (item: Pick<ShoppingItem, 'id' | 'name'>): Promise<boolean> =>
  purchaseHistory.set((history) => withoutPurchase(history, item));
