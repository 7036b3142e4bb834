import { isRecord, readMap } from '#/core/read';
import { type Bought, type PurchaseHistory, readPurchase, recordPurchase } from '#/rules/meals/purchases';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

/** What the user buys again and again. */
export const purchaseHistory = createStored<PurchaseHistory>({
  key: keyOf(STORAGE_KEYS.SHOPPING_HISTORY),
  initial: {},
  read: (stored) => (isRecord(stored) ? readMap(stored, readPurchase) : undefined),
});

/** Counts a purchase, on top of the latest history. */
export async function learnPurchase(item: Bought): Promise<PurchaseHistory> {
  await purchaseHistory.set((history) => recordPurchase(history, item));
  return purchaseHistory.peek();
}
