import { isRecord, listOr, readText, recordOr } from '#/core/read';
import { isEN } from '#/i18n/language';
import { settings } from '#/platform/settings';
import { userAgent } from '#/platform/userAgent';
import { isSameCode } from '#/rules/food/barcode';
import { mapOFFProduct } from '#/rules/food/products';
import type { ScannedFood } from '#/rules/food/record';
import { type Answer, request, whyUnanswered } from '../request';
import { cacheGetByBarcode, cacheSet } from './cache';

const SITE = 'https://world.openfoodfacts.org';
const SEARCH = 'https://search.openfoodfacts.org';
const TIMEOUT_MS = 10_000;

const FIELDS = [
  'code',
  'product_name',
  'product_name_es',
  'product_name_en',
  'generic_name',
  'generic_name_es',
  'generic_name_en',
  'brands',
  'categories',
  'image_front_small_url',
  'image_small_url',
  'image_url',
  'serving_size',
  'quantity',
  'nutriments',
  'nutriscore_grade',
  'nova_group',
  'additives_tags',
  'labels_tags',
  'allergens_tags',
  'traces_tags',
  'ingredients_text',
  'ingredients_text_es',
  'ingredients_text_en',
  'ingredients_tags',
].join(',');

const ask = (address: string, signal?: AbortSignal) =>
  request(address, {
    headers: userAgent(`TOLVEX/1.0 (contact: ${settings.foodDbContact})`),
    timeoutMs: TIMEOUT_MS,
    signal,
  });

/** What was found. `unreachable` says why the database could not be asked, since "not found" would be untrue then. */
export type Found<T> = { found: T; unreachable: string | null };

export async function findProduct(code: string, signal?: AbortSignal): Promise<Found<ScannedFood | null>> {
  const answer = await ask(
    `${SITE}/api/v2/product/${encodeURIComponent(code)}.json?fields=${FIELDS}`,
    signal,
  );
  const { status, product } = recordOr(answer.ok ? answer.data : null);
  const food = status !== 0 ? mapOFFProduct(product) : null;
  const isIt = food && (!food.code || isSameCode(food.code, code));
  return { found: isIt ? { ...food, code: food.code ?? code } : null, unreachable: whyUnanswered(answer) };
}

const foodsOf = (answer: Answer): ScannedFood[] => {
  const { hits, products } = recordOr(answer.ok ? answer.data : null);
  return listOr(Array.isArray(hits) ? hits : products)
    .filter(isRecord)
    .map(mapOFFProduct)
    .filter((food) => food !== null);
};

export async function findProducts(
  text: string,
  limit: number,
  signal?: AbortSignal,
): Promise<Found<ScannedFood[]>> {
  // These marks would be read as a query language.
  const query = encodeURIComponent(text.replace(/["():[\]{}^~*?!\\/]/g, ' ').trim());
  const options = `page_size=${limit}&fields=${FIELDS}`;
  const languages = isEN() ? 'en,es' : 'es,en';
  const quick = foodsOf(await ask(`${SEARCH}/search?q=${query}&${options}&langs=${languages}`, signal));
  if (quick.length) return { found: quick.slice(0, limit), unreachable: null };
  const answer = await ask(
    `${SITE}/cgi/search.pl?search_terms=${query}&search_simple=1&action=process&json=1&${options}`,
    signal,
  );
  return { found: foodsOf(answer).slice(0, limit), unreachable: whyUnanswered(answer) };
}

/** A search answers little more than a product's figures. This fetches the rest: ingredients, additives, serving. */
export async function findWhole(food: ScannedFood, signal?: AbortSignal): Promise<Found<ScannedFood>> {
  if (food.source !== 'openfoodfacts' || !food.code) return { found: food, unreachable: null };
  const known = await cacheGetByBarcode(food.code);
  const { found, unreachable } = known
    ? { found: known, unreachable: null }
    : await findProduct(food.code, signal);
  if (found && !known) void cacheSet(found);
  return { found: found ? { ...found, source: food.source } : food, unreachable };
}

/** The same, or the food as it was where nobody answers. */
export const wholeFood = async (
  food: ScannedFood,
  { signal }: { signal?: AbortSignal } = {},
): Promise<ScannedFood> => (await findWhole(food, signal)).found;

/** A packaged product by its code, from what is known already or from the public database. */
export async function lookupBarcode(
  barcode: string,
  { signal, skipCache = false }: { signal?: AbortSignal; skipCache?: boolean } = {},
): Promise<ScannedFood | null> {
  const code = readText(barcode);
  if (!code) return null;
  const known = skipCache ? null : await cacheGetByBarcode(code);
  if (known) return known;
  const { found } = await findProduct(code, signal);
  if (found) void cacheSet(found);
  return found;
}

export async function searchByName(
  text: string,
  { limit = 8, signal }: { limit?: number; signal?: AbortSignal } = {},
): Promise<ScannedFood[]> {
  const query = readText(text) ?? '';
  return query.length < 2 ? [] : (await findProducts(query, limit, signal)).found;
}
