import { DAY } from '#/core/days';
import { isRecord, listOr, recordOr } from '#/core/read';
import { fold } from '#/core/text';
import { isSameCode } from '#/rules/food/barcode';
import type { ScannedFood } from '#/rules/food/record';
import { scannedFood } from '#/rules/food/scanned';
import { createStored } from '#/storage/stored';

/** A food that was recognised, under its code and its name. */
type FoodCacheEntry = { keys: string[]; food: ScannedFood; ts: number };

const MOST = 200;
const MAX_AGE = 60 * DAY;

const isFresh = ({ ts }: FoodCacheEntry) => Date.now() - ts < MAX_AGE;

const readEntry = (value: unknown): FoodCacheEntry[] => {
  const { keys, food, ts } = recordOr(value);
  if (!Array.isArray(keys) || !isRecord(food) || typeof ts !== 'number') return [];
  return [{ keys, food: scannedFood(food as ScannedFood), ts }];
};

const cache = createStored<{ items: FoodCacheEntry[] }>({
  key: '@gavro:foodCache',
  initial: { items: [] },
  read: (stored) => ({ items: listOr(recordOr(stored).items).flatMap(readEntry) }),
});

/** A name as it is looked up. */
export const normalizeName = fold;

function keysOf({ code, name }: ScannedFood, typed?: string): string[] {
  const number = String(code ?? '').trim();
  const words = [name, typed].map(normalizeName).filter(Boolean);
  return [...(number ? [`b:${number}`] : []), ...new Set(words.map((word) => `n:${word}`))];
}

const freshEntries = async () =>
  (await cache.get()).items
    .filter(isFresh)
    .map((entry) => ({ ...entry, food: { ...entry.food, isSeenBefore: true } }));

const find = async (holds: (key: string) => boolean): Promise<ScannedFood | null> =>
  (await freshEntries()).find(({ keys }) => keys.some(holds))?.food ?? null;

export const cacheGetByBarcode = (code: string): Promise<ScannedFood | null> =>
  find((key) => key.startsWith('b:') && isSameCode(key.slice(2), code));

export async function cacheGetByName(name: string): Promise<ScannedFood | null> {
  const word = normalizeName(name);
  return word ? find((key) => key === `n:${word}`) : null;
}

/** Keeps a food under its code, its name and what was typed to find it, in place of what was there. */
export async function cacheSet(food: ScannedFood, typed?: string): Promise<void> {
  const keys = isRecord(food) ? keysOf(food, typed) : [];
  if (!keys.length) return;
  await cache.set(({ items }) => {
    const others = items.filter((entry) => isFresh(entry) && !entry.keys.some((key) => keys.includes(key)));
    return { items: [{ keys, food, ts: Date.now() }, ...others].slice(0, MOST) };
  });
}

/** The newest first. */
export const cacheList = async (): Promise<ScannedFood[]> => (await freshEntries()).map(({ food }) => food);

export const cacheClear = async (): Promise<void> => void (await cache.set({ items: [] }));
