import { clamp, readNumber, readText, recordOr } from '#/core/read';
import { fold } from '#/core/text';
import { t } from '#/i18n/t';
import { isSameCode, readBarcode } from '#/rules/food/barcode';
import { mapUsdaFoods } from '#/rules/food/products';
import type { ScannedFood, UserFood } from '#/rules/food/record';
import { coerceScannedFood, feeds, hasFigures, userFoodToScannerFood } from '#/rules/food/scanned';
import { findUserFoodByBarcode, findUserFoodByName } from '#/rules/food/userFood';
import { foodWords } from '#/rules/meals/foodWords';
import { AI_TIMEOUT_MS, AIError } from '../ai/transport';
import { proxyPost } from '../proxy';
import type { Answer } from '../request';
import { cacheGetByBarcode, cacheGetByName, cacheList, cacheSet } from './cache';
import { findProduct, findProducts, findWhole } from './database';

type Signal = { signal?: AbortSignal };
/** The user's own foods are asked before anybody else. */
type Own = { userFoods?: readonly UserFood[] };
const NONE: readonly UserFood[] = [];

const LOOKUP_TIMEOUT_MS = 10_000;
/** A few, because the best match may not say what it holds. */
const NAME_MATCHES = 5;

type Endpoint = '/food-vision' | '/food-estimate';

const post = (path: Endpoint, body: object, signal?: AbortSignal, timeoutMs = AI_TIMEOUT_MS) =>
  proxyPost(path, ({ deviceId }) => ({ deviceId, ...body }), { signal, timeoutMs });

/** Caches a food, so that the same words give the same figures the next time. */
const keep = (food: ScannedFood, typed?: string): ScannedFood => {
  void cacheSet(food, typed);
  return food;
};

/** The food in an AI's answer; null where it can't say what the food holds. */
function guessOf(answer: Answer, source: string, name?: string): ScannedFood | null {
  if (!answer.ok) throw new AIError(answer.reason === 'unconfigured' ? t('errors.noAi') : answer.error);
  const options = { fallbackSource: source, fallbackName: name ?? t('food.recognition.fallbackName') };
  const food = coerceScannedFood(answer.data, options);
  return food && feeds(food) ? food : null;
}

async function searchUsda(query: string, mode: 'search' | 'barcode', signal?: AbortSignal) {
  const text = readText(query);
  if (!text) return [];
  const answer = await post('/food-estimate', { usda: { query: text, mode } }, signal, LOOKUP_TIMEOUT_MS);
  return mapUsdaFoods(answer.ok ? recordOr(answer.data).foods : null);
}

export const searchUsdaFoods = (text: string, { signal }: Signal = {}): Promise<ScannedFood[]> =>
  searchUsda(text, 'search', signal);

export const lookupUsdaByName = async (text: string, { signal }: Signal = {}): Promise<ScannedFood | null> =>
  (await searchUsda(text, 'search', signal))[0] ?? null;

export const lookupUsdaByBarcode = async (
  code: string,
  { signal }: Signal = {},
): Promise<ScannedFood | null> =>
  (await searchUsda(code, 'barcode', signal)).find((food) => isSameCode(food.code, code)) ?? null;

/**
 * What product a code stands for: one of the user's own, one seen before, one of the databases, or an AI's guess.
 * Null when nobody knows it. It fails only where nobody could be asked, with a message for the user.
 */
export async function identifyByBarcode(
  barcode: string,
  { userFoods = NONE, signal }: Own & Signal = {},
): Promise<ScannedFood | null> {
  const code = readBarcode(barcode);
  if (!code) return null;
  const own = findUserFoodByBarcode(userFoods, code);
  if (own) return userFoodToScannerFood(own);
  const known = await cacheGetByBarcode(code);
  if (known) return known;
  const { found, unreachable } = await findProduct(code, signal);
  const food = found ?? (await lookupUsdaByBarcode(code, { signal })) ?? (await guessByBarcode(code, signal));
  // Somebody else's record may say less, say nothing of its allergens: the next time the database is asked again.
  if (food) return unreachable ? { ...food, code } : keep({ ...food, code });
  if (unreachable) throw new AIError(unreachable);
  return null;
}

async function guessByBarcode(code: string, signal?: AbortSignal): Promise<ScannedFood | null> {
  const answer = await post('/food-vision', { mode: 'barcode', hint: code }, signal);
  const guess = answer.ok ? guessOf(answer, 'estimate') : null;
  if (!guess) return null;
  // The AI was given nothing but the digits, so this is a guess, whatever the answer calls itself, and nobody knows what
  // the product is made of.
  const unknown = { ingredientsText: null, allergensTags: [], tracesTags: [], labelsTags: [] };
  return { ...guess, ...unknown, source: 'estimate', confidence: 'low' };
}

/** The picture was looked at and shows no food. Any other error means that it could not be looked at. */
export class NoFoodSeen extends AIError {}

/** What is on a picture. It fails with a message for the user. */
export async function identifyByPhoto({
  imageBase64,
  mode = 'product',
  hint,
  signal,
}: {
  imageBase64?: string | null;
  mode?: string;
  hint?: string;
} & Signal): Promise<ScannedFood> {
  if (!imageBase64) throw new AIError(t('food.recognition.errors.imageUnavailable'));
  const picture = { imageBase64, mode, hint: hint || undefined };
  const food = guessOf(await post('/food-vision', picture, signal), 'vision');
  if (!food) throw new NoFoodSeen(t('food.recognition.errors.visionFailed'));
  return keep(food);
}

/** What a name means; with `aiFallback` an AI estimates what no database knows. */
export async function identifyByName(
  typed: string,
  options: Own & Signal & { aiFallback?: boolean; servingHint?: unknown; context?: unknown } = {},
): Promise<ScannedFood | null> {
  const { userFoods = NONE, aiFallback = false, servingHint, context, signal } = options;
  const name = readText(typed);
  if (!name) return null;
  const own = findUserFoodByName(userFoods, name);
  if (own) return userFoodToScannerFood(own);
  const known = await cacheGetByName(name);
  if (known) return known;
  const { found, unreachable } = await findProducts(name, NAME_MATCHES, signal);
  const match = found.find(hasFigures) ?? (await lookupUsdaByName(name, { signal }));
  if (match) {
    const whole = await findWhole(match, signal);
    const isWhole = !unreachable && !whole.unreachable && !signal?.aborted;
    return isWhole ? keep(whole.found, name) : whole.found;
  }
  if (aiFallback) {
    const answer = await post('/food-estimate', { name, servingHint, context }, signal);
    const guess = guessOf(answer, 'estimate', name);
    return guess && !unreachable ? keep(guess, name) : guess;
  }
  if (!unreachable) return null;
  const [seen] = await seenBefore(name);
  if (seen) return seen;
  throw new AIError(unreachable);
}

/** The same product comes from both databases, with and without zeros before its code. */
const identityOf = ({ code, name, brand }: ScannedFood) =>
  code ? `c:${code.replace(/^0+/, '')}` : `n:${fold(name)}|${fold(brand)}`;

/** Foods that a text may mean. Where no database answers, those that were seen before. */
export async function searchFoods(
  text: string,
  { limit = 8, signal }: { limit?: number } & Signal = {},
): Promise<ScannedFood[]> {
  const query = readText(text) ?? '';
  if (query.length < 2) return [];
  const [products, usda] = await Promise.all([
    findProducts(query, limit, signal),
    searchUsdaFoods(query, { signal }),
  ]);
  const found = [...products.found, ...usda].filter(({ name }) => name);
  const foods = found.length || !products.unreachable ? found : await seenBefore(query);
  const ids = foods.map(identityOf);
  return foods.filter((_, at) => ids.indexOf(ids[at]!) === at).slice(0, limit);
}

async function seenBefore(query: string): Promise<ScannedFood[]> {
  const wanted = foodWords(query);
  const holds = (food: ScannedFood) => {
    const words = foodWords(`${food.name} ${food.brand ?? ''}`);
    return wanted.every((word) => words.some((other) => other.startsWith(word)));
  };
  return (await cacheList()).filter(holds);
}

export type AnalyzeInput = Parameters<typeof identifyByPhoto>[0] &
  Parameters<typeof identifyByName>[1] & { barcode?: string; name?: string };

/** Identifies a food by the most reliable of what is given: barcode, then picture, then name. */
export async function analyze(input: AnalyzeInput): Promise<ScannedFood | null> {
  const { barcode, imageBase64, name } = recordOr(input) as AnalyzeInput;
  if (barcode) return identifyByBarcode(barcode, input);
  if (imageBase64) return identifyByPhoto(input);
  return name ? identifyByName(name, input) : null;
}

/** The foods that were recognised last. */
export async function recentItems(count?: number): Promise<ScannedFood[]> {
  const most = clamp(readNumber(count) || 12, 0, 200);
  return (await cacheList()).slice(0, most);
}
