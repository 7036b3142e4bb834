import { isRecord, readText } from '#/core/read';
import { createStored } from '#/storage/stored';

type Rules = Record<string, string>;

/** Under which category the user books a shop. What they once said of it holds for its next receipt. */
const rules = createStored<Rules>({
  key: '@gavro:merchant_rules',
  initial: {},
  read: (stored) => (isRecord(stored) ? (stored as Rules) : undefined),
});

const nameOf = (merchant: string | null | undefined): string =>
  (readText(merchant) ?? '').toLowerCase().replace(/\s+/g, ' ').slice(0, 60);

export async function getMerchantCategory(merchant: string | null | undefined): Promise<string | null> {
  const name = nameOf(merchant);
  const known = await rules.get();
  return name && Object.hasOwn(known, name) ? readText(known[name]) : null;
}

export async function saveMerchantRule(merchant: string | null | undefined, category: string): Promise<void> {
  const name = nameOf(merchant);
  if (name && category) await rules.set((known) => ({ ...known, [name]: category }));
}
