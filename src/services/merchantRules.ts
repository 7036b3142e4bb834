import { isRecord, own, readMap, readText } from '#/core/read';
import { createStored } from '#/storage/stored';

type Rules = Record<string, string>;

/** The category under which the user books each shop. Their last choice is used for its next receipt. */
const rules = createStored<Rules>({
  key: '@gavro:merchant_rules',
  initial: {},
  read: (stored) => (isRecord(stored) ? readMap(stored, readText) : undefined),
});

const nameOf = (merchant: string | null | undefined): string =>
  (readText(merchant) ?? '').toLowerCase().replace(/\s+/g, ' ').slice(0, 60);

/** A function that looks up the category of a shop, for many at once. */
export async function merchantCategories(): Promise<(merchant: string | null | undefined) => string | null> {
  const known = await rules.get();
  return (merchant) => readText(own(known, nameOf(merchant)));
}

export const getMerchantCategory = async (merchant: string | null | undefined): Promise<string | null> =>
  (await merchantCategories())(merchant);

export async function saveMerchantRule(merchant: string | null | undefined, category: string): Promise<void> {
  const name = nameOf(merchant);
  if (name && category) await rules.set((known) => ({ ...known, [name]: category }));
}
