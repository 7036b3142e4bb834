import { type DayKey, dayKey, daysBetween, readDate } from '#/core/days';
import { djb2, uid } from '#/core/ids';
import { alike } from '#/core/lists';
import { isRecord, oneOf, readNumber, readText, round, textOr } from '#/core/read';
import { rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { CATEGORY_ORDER, type GroceryAisle } from '#/data/meals/grocery';
import { readOnce } from '#/rules/readOnce';
import type { PantryItem, ShoppingItem } from './record';
import { estimateExpiry } from './shelfLife';
import { aggKey } from './shopping';

/** The shelves are the aisles of the shopping list, so that an item keeps its place when it goes there. */
export const PANTRY_CATEGORIES = CATEGORY_ORDER;

const shelfOf = (category: unknown): GroceryAisle => oneOf(category, PANTRY_CATEGORIES, 'otros');

/** A number, or the one a text begins with: "2kg" is 2. */
function leadingNumber(value: unknown): number {
  const text = typeof value === 'string' ? /^\s*[+-]?(?:\d+(?:[.,]\d+)?|[.,]\d+)/.exec(value)?.[0] : value;
  return readNumber(text) ?? 0;
}

export const clampQty = (qty: number): number => round(Math.max(0, qty), 2);

/**
 * The day that a date of any kind names, at noon. A text that begins with a day is that day in every time
 * zone; the 30th of February is the 1st or 2nd of March, as an older calendar field may have stored it.
 */
export function parseDateLike(value: unknown): Date | null {
  if (typeof value !== 'string') return value instanceof Date ? readDate(value) : null;
  const match = /^(\d{4})-(\d{2})-(\d{2})/.exec(value.trim());
  if (!match) return readDate(value);
  const [, year, month, day] = match.map(Number);
  return new Date(year!, month! - 1, day, 12);
}

const expiryDay = (value: unknown): DayKey | null => {
  const date = parseDateLike(value);
  return date && dayKey(date);
};

type Expiring = Pick<PantryItem, 'expiresISO'>;

/** Calendar days until the item expires: 0 on its last day, negative afterwards; null without a date. */
export const daysUntilExpiry = ({ expiresISO }: Expiring, today: DayKey = dayKey()): number | null =>
  expiresISO ? daysBetween(today, expiresISO) : null;

export const isExpired = (item: Expiring, today?: DayKey): boolean => (daysUntilExpiry(item, today) ?? 0) < 0;

/**
 * Raw chicken without a date is no more to be eaten after some weeks. It only holds for what spoils fast: six cartons of
 * milk keep for months, though a fresh bottle doesn't.
 */
const SPOILS_WITHIN = 5;

/** Until when it can be eaten; null where it keeps, or has a date. Each item is looked up once, not for every recipe. */
const lastsUntil = rememberFor(({ name, category, expiresISO, addedAt }: PantryItem): DayKey | null => {
  const since = expiresISO ? null : parseDateLike(addedAt);
  const life = since && estimateExpiry(name, { category, since });
  return life && life.days <= SPOILS_WITHIN ? life.expiresISO : null;
});

const isLongGone = (item: PantryItem, today: DayKey = dayKey()): boolean =>
  (lastsUntil(item) ?? today) < today;

/** What one can cook with: it hasn't run out, and its date hasn't passed. */
export const usable = (items: readonly PantryItem[], today?: DayKey): PantryItem[] =>
  items.filter((item) => item.qty > 0 && !isExpired(item, today) && !isLongGone(item, today));

/** Whether it expires within five days, or already has. */
export const isExpiringSoon = (item: Expiring, today?: DayKey): boolean =>
  (daysUntilExpiry(item, today) ?? 6) <= 5;

/** What is still there and expires within five days or already has, the first to expire first. */
export const spoilingSoon = (items: readonly PantryItem[], today?: DayKey): PantryItem[] =>
  items
    .filter((item) => item.qty > 0 && isExpiringSoon(item, today))
    .sort((a, b) => (a.expiresISO ?? '').localeCompare(b.expiresISO ?? ''));

/** Whether this pack has run out, or is down to the quantity at which the user wants to buy. */
export const isLow = ({ qty, lowAt }: Pick<PantryItem, 'qty' | 'lowAt'>): boolean => qty <= lowAt;

/**
 * The products that run low, each once. All its packs that can still be eaten count together: where the eggs of one are
 * used up, there may be a full one.
 */
export function runningLow(items: readonly PantryItem[], today?: DayKey): PantryItem[] {
  const there = new Set(usable(items, today));
  return alike(items, ({ name }) => aggKey(name)).flatMap((packs) => {
    const left = packs.filter((pack) => there.has(pack));
    const isShort = ({ unit, lowAt }: PantryItem) =>
      // "Tell me at 200 g" says nothing of a kilo.
      left.every((pack) => pack.unit === unit) && sum(left.map(({ qty }) => qty)) <= lowAt;
    return packs.find((pack) => isLow(pack) && isShort(pack)) ?? [];
  });
}

export const groupByCategory = (
  items: readonly PantryItem[],
): { category: GroceryAisle; items: PantryItem[] }[] =>
  PANTRY_CATEGORIES.map((category) => ({
    category,
    items: items.filter((item) => item.category === category),
  })).filter((group) => group.items.length);

/** What to put on the shopping list for these items, each product once; how much is decided there. */
export function toShoppingItems(items: readonly PantryItem[]): ShoppingItem[] {
  const taken = new Set<string>();
  return items.flatMap(({ name, category }) => {
    const key = fold(name);
    if (taken.has(key)) return [];
    taken.add(key);
    return [{ id: uid(), name, qty: null, unit: null, done: false, category, fromPantry: true }];
  });
}

const readRecord = readOnce(({ expiresISO, ...record }): PantryItem | null => {
  const name = readText(record.name);
  if (!name) return null;
  const expires = expiryDay(expiresISO);
  return {
    ...record,
    id: textOr(record.id, `pan_${djb2(JSON.stringify(record))}`),
    name,
    qty: clampQty(leadingNumber(record.qty)),
    unit: textOr(record.unit, 'ud'),
    category: shelfOf(record.category),
    lowAt: clampQty(leadingNumber(record.lowAt)),
    ...(expires && { expiresISO: expires }),
  };
});

export const readPantryItem = (value: unknown): PantryItem | null =>
  readRecord(isRecord(value) ? value : { name: value });
