import { rememberFor } from '#/core/remember';
import { fold } from '#/core/text';
import {
  CATALOG_SUGGESTION_IDS,
  SUBSCRIPTION_CATALOG,
  type SubscriptionCatalogEntry,
} from '#/data/money/subscriptions';
import { pick } from '#/i18n/pick';
import { merchantName } from '../statement/merchant';

export type CatalogSuggestion = Pick<
  SubscriptionCatalogEntry,
  'id' | 'name' | 'category' | 'typicalAmount' | 'cadence'
>;

/** A label reduced to its letters, which all charges of a service share: "Netflix.com 12/2026" is "netflix com". */
export const normLabel = (label: string): string =>
  fold(label)
    .replace(/[^a-z]+/g, ' ')
    .trim();

/** The words of the catalogue, the longest first, so that "youtube music" is tried before "youtube". */
const patternsOf = rememberFor((catalog: readonly SubscriptionCatalogEntry[]) =>
  catalog
    .flatMap((entry) => entry.match.map((word) => ({ entry, words: ` ${normLabel(word)} ` })))
    .sort((a, b) => b.words.length - a.words.length),
);

/** Cached by label, because the same shops come up thousands of times among the movements. */
const matches = new Map<string, SubscriptionCatalogEntry | null>();

/** The service that a label names in whole words: "máximo" is no "max". */
export function matchCatalogEntry(label: string): SubscriptionCatalogEntry | null {
  let entry = matches.get(label);
  if (entry === undefined) {
    const words = ` ${normLabel(label)} `;
    entry = patternsOf(SUBSCRIPTION_CATALOG).find((pattern) => words.includes(pattern.words))?.entry ?? null;
    matches.set(label, entry);
  }
  return entry;
}

/** What all charges of a service share, however its bank writes the name: "NETFLIX.COM 12" and "Netflix". */
export const serviceKey = (name: string): string =>
  matchCatalogEntry(name)?.id ?? normLabel(merchantName(name));

export const catalogName = (entry: SubscriptionCatalogEntry): string => pick(entry.name, entry.nameEN);

/** Well-known services that none of these records names, the dearest first. */
export function suggestFromCatalog(items: readonly { name: string }[]): CatalogSuggestion[] {
  const held = new Set(items.map(({ name }) => matchCatalogEntry(name)?.id));
  return CATALOG_SUGGESTION_IDS.filter((id) => !held.has(id))
    .map((id) => SUBSCRIPTION_CATALOG.find((entry) => entry.id === id)!)
    .sort((a, b) => b.typicalAmount - a.typicalAmount)
    .map((entry) => ({
      id: entry.id,
      name: catalogName(entry),
      category: entry.category,
      typicalAmount: entry.typicalAmount,
      cadence: entry.cadence,
    }));
}
