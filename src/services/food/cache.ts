import { DAY } from '#/core/days';
import {
  fieldsOf,
  isRecord,
  listOr,
  oneOf,
  readFlag,
  readNumber,
  readText,
  recordOr,
  textList,
  textOr,
} from '#/core/read';
import { fold } from '#/core/text';
import { isSameCode } from '#/rules/food/barcode';
import { readPer100 } from '#/rules/food/entry';
import type { ScannedFood } from '#/rules/food/record';
import { scannedFood } from '#/rules/food/scanned';
import { createStored } from '#/storage/stored';

/** A food that was recognised, under its code and its name. */
type FoodCacheEntry = { keys: string[]; food: ScannedFood; ts: number };

const MOST = 200;
const MAX_AGE = 60 * DAY;

const isFresh = ({ ts }: FoodCacheEntry) => Date.now() - ts < MAX_AGE;

const figure = (value: unknown) => (typeof value === 'number' ? readNumber(value) : null);

const keptFood = fieldsOf<Partial<ScannedFood>>({
  isSeenBefore: readFlag,
  code: readText,
  brand: readText,
  category: readText,
  image: readText,
  servingSize: readText,
  kcalPer100g: figure,
  kcalPerServing: figure,
  nutriments: (value) => {
    const figures = recordOr(value);
    const polyols100g = figure(figures.polyols100g);
    return isRecord(value)
      ? {
          protein100g: figure(figures.protein100g),
          carbs100g: figure(figures.carbs100g),
          fat100g: figure(figures.fat100g),
          sugar100g: figure(figures.sugar100g),
          fiber100g: figure(figures.fiber100g),
          sodium100g: figure(figures.sodium100g),
          ...(polyols100g !== null && { polyols100g }),
        }
      : null;
  },
  nutriscore: readText,
  novaGroup: figure,
  additivesTags: textList,
  labelsTags: textList,
  ingredientsText: readText,
  allergensTags: textList,
  tracesTags: textList,
  confidence: (value) => oneOf(value, ['high', 'medium', 'low'] as const, null),
  notes: readText,
  timestamp: figure,
  dataType: readText,
  fdcId: figure,
  id: readText,
  per100: readPer100,
  basis: (value) => oneOf(value, ['g', 'ml'] as const, null),
  servingGrams: figure,
});

const readEntry = (value: unknown): FoodCacheEntry[] => {
  const { keys, food, ts } = recordOr(value);
  const name = isRecord(food) && readText(food.name);
  if (!isRecord(food) || !name || typeof ts !== 'number') return [];
  const known = { ...keptFood(food), name, source: textOr(food.source, 'estimate') };
  return [{ keys: textList(keys), food: scannedFood(known), ts }];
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
