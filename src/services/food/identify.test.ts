import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settings } from '#/platform/settings';
import { normalizeUserFood } from '#/rules/food/userFood';
import { cacheClear, cacheGetByName, cacheList, cacheSet } from './cache';
import { lookupBarcode } from './database';
import {
  analyze,
  identifyByBarcode,
  identifyByName,
  identifyByPhoto,
  recentItems,
  searchFoods,
} from './identify';

vi.mock('../device', () => ({ getDeviceId: async () => 'device-1' }));

const CODE = '8410000000017';
/** As Open Food Facts answers a product by its code. */
const YOGHURT = {
  code: CODE,
  product: {
    code: CODE,
    product_name: 'Natural yogurt',
    product_name_es: 'Yogur natural',
    brands: 'Río,Lácteos Río',
    categories: 'Lácteos, Yogures',
    serving_size: '1 vaso (125 g)',
    nutriments: {
      'energy-kcal_100g': 61,
      'energy-kcal_serving': 76.2,
      energy_100g: 255,
      proteins_100g: 3.5,
      carbohydrates_100g: '4.7',
      fat_100g: 3.3,
      sugars_100g: 4.7,
      salt_100g: 0.1,
    },
    nutriscore_grade: 'b',
    nova_group: 1,
    additives_tags: [],
    labels_tags: ['en:no-gluten'],
    allergens_tags: ['en:milk'],
    traces_tags: ['en:nuts'],
    ingredients_text_es: 'LECHE pasteurizada, fermentos lácteos',
  },
  status: 1,
  status_verbose: 'product found',
};
const UNKNOWN = { code: CODE, status: 0, status_verbose: 'product not found' };
const OIL = {
  code: '8410000000024',
  product_name: 'Aceite de oliva',
  brands: ['Sur'],
  nutriments: { 'energy-kcal_100g': 884 },
};
/** FoodData Central by the numbers of its nutrients; sodium in milligrams. */
const USDA_OIL = {
  description: 'OLIVE OIL',
  gtinUpc: '008410000000024',
  servingSize: 15,
  servingSizeUnit: 'MLT',
  fdcId: 7,
  nutrients: { 1062: 3700, 1004: 100, 1093: 2 },
};

type Reply = object | 'offline';
let replies: Record<string, Reply | (() => Reply)>;
let asked: string[];

/** Answers each address by the first part of it that is scripted; what isn't is not found. */
async function answer(url: string, init?: RequestInit) {
  const said = init?.body ? String(init.body) : '';
  asked.push(decodeURIComponent(url) + said);
  const key = Object.keys(replies).find((part) => (url + said).includes(part));
  const reply = key ? replies[key]! : UNKNOWN;
  const body = typeof reply === 'function' ? reply() : reply;
  if (body === 'offline') throw new TypeError('Failed to fetch');
  return Response.json(body, { status: key ? 200 : 404 });
}

beforeEach(async () => {
  vi.stubGlobal('fetch', answer);
  [replies, asked] = [{}, []];
  settings.proxyUrl = 'https://p.test';
  await cacheClear();
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a product comes complete from the database, and from the cache the next time', async () => {
  replies['api/v2/product'] = YOGHURT;
  const food = await identifyByBarcode(` ${CODE} `);
  expect(food).toMatchObject({
    source: 'openfoodfacts',
    name: 'Yogur natural',
    brand: 'Río,Lácteos Río',
    servingSize: '1 vaso (125 g)',
    kcalPer100g: 61,
    nutriscore: 'b',
    novaGroup: 1,
    confidence: 'high',
    code: CODE,
    ingredientsText: expect.stringContaining('LECHE'),
    allergensTags: ['en:milk'],
    tracesTags: ['en:nuts'],
    nutriments: { protein100g: 3.5, carbs100g: 4.7, fiber100g: null, sodium100g: 0.04 },
  });
  replies = { https: 'offline' };
  expect(await identifyByBarcode(`0${CODE}`)).toMatchObject({
    source: 'openfoodfacts',
    isSeenBefore: true,
    allergensTags: food?.allergensTags,
  });
  expect(await lookupBarcode(CODE, { skipCache: true })).toBeNull();
  expect(await recentItems()).toHaveLength(1);
});

test("the user's own foods are looked up first, and an invalid code not at all", async () => {
  const own = normalizeUserFood({
    name: 'Mi yogur',
    barcode: CODE,
    basis: 'ml',
    servingGrams: 200,
    per100: { kcal: 50, sodium_mg: 40 },
  })!;
  expect(await identifyByBarcode(CODE, { userFoods: [own] })).toMatchObject({
    source: 'user',
    name: 'Mi yogur',
    kcalPerServing: 100,
    servingSize: '200 ml',
    per100: own.per100,
    nutriments: { sodium100g: 0.04 },
  });
  expect(await identifyByName('mi  YOGUR', { userFoods: [own] })).toMatchObject({ source: 'user' });
  for (const code of ['', '1234567', 'https://example.org/1', '123456789012345']) {
    expect(await identifyByBarcode(code)).toBeNull();
  }
  expect(asked).toEqual([]);
});

test('the next database is asked where one knows nothing, and only the exact code counts', async () => {
  replies['"usda"'] = { foods: [{ ...USDA_OIL, gtinUpc: '1' }, USDA_OIL] };
  const oil = await identifyByBarcode(OIL.code);
  expect(oil).toMatchObject({
    source: 'usda',
    code: OIL.code,
    kcalPer100g: 884,
    servingSize: '15 MLT',
    nutriments: { fat100g: 100, sodium100g: 0.002 },
  });
  replies['"usda"'] = { foods: [USDA_OIL] };
  replies['food-vision'] = { name: 'Galletas', kcalPer100g: 480, sodium100g: 300, code: 'none' };
  const guess = await identifyByBarcode(CODE);
  expect(guess).toMatchObject({
    source: 'estimate',
    name: 'Galletas',
    code: CODE,
    nutriments: { sodium100g: 0.3 },
  });
  expect(asked.at(-1)).toContain(`{"deviceId":"device-1","mode":"barcode","hint":"${CODE}"}`);
});

test.each([
  ['says nothing of its energy', { name: 'Algo', confidence: 'high' }],
  ['puts a text where a number belongs', { name: 'Algo', kcalPer100g: '250' }],
])('a guess that %s is dropped and not cached', async (_, guess) => {
  replies['food-'] = guess;
  expect(await identifyByBarcode(CODE)).toBeNull();
  expect(await identifyByName('algo', { aiFallback: true })).toBeNull();
  await expect(identifyByPhoto({ imageBase64: 'aGk=' })).rejects.toThrow('No se reconoce ninguna comida');
  expect(await cacheList()).toEqual([]);
});

test('"not found" is never said where nobody could be asked', async () => {
  replies.https = 'offline';
  await expect(identifyByBarcode(CODE)).rejects.toThrow('Sin conexión');
  await expect(identifyByName('yogur')).rejects.toThrow('Sin conexión');
  await expect(identifyByName('yogur', { aiFallback: true })).rejects.toThrow('Sin conexión');
  expect(await searchFoods('yogur')).toEqual([]);
});

test('what is only known in part, because a database didn’t answer, isn’t kept', async () => {
  const { ingredients_text_es: _, allergens_tags: __, ...short } = YOGHURT.product;
  replies = { 'search.openfoodfacts.org': { hits: [short] }, 'api/v2/product': 'offline' };
  expect(await identifyByName('yogur')).toMatchObject({ kcalPer100g: 61, allergensTags: [] });
  replies['food-vision'] = { name: 'Yogur', kcalPer100g: 60, ingredients: 'agua', allergens: ['soja'] };
  expect(await identifyByBarcode(CODE)).toMatchObject({ ingredientsText: null, allergensTags: [] });
  replies['api/v2/product'] = YOGHURT;
  for (const food of [await identifyByName('yogur'), await identifyByBarcode(CODE)])
    expect(food).toMatchObject({ allergensTags: ['en:milk'] });
});

test('a plate seen by the AI is a food of 100 g and a serving', async () => {
  replies['food-vision'] = { name: 'Paella', calories: 600, protein_g: 30, carbs_g: 75, fat_g: 18 };
  expect(await analyze({ imageBase64: 'aGk=', hint: '' })).toMatchObject({
    name: 'Paella',
    kcalPer100g: 200,
    kcalPerServing: 600,
    servingSize: '300 g',
    nutriments: { protein100g: 10 },
  });
  expect(asked).toEqual([
    'https://p.test/food-vision{"deviceId":"device-1","imageBase64":"aGk=","mode":"product"}',
  ]);
  settings.proxyUrl = '';
  await expect(identifyByPhoto({ imageBase64: 'aGk=' })).rejects.toThrow('hace falta una IA');
});

test('a name is looked up once, and estimated only when that is wished', async () => {
  replies['search.openfoodfacts.org'] = { hits: [{ ...OIL, nutriments: {} }, OIL], count: 2 };
  expect(await identifyByName('aceite')).toMatchObject({
    name: 'Aceite de oliva',
    brand: 'Sur',
    kcalPer100g: 884,
  });
  replies = { 'food-estimate': { kcalPer100g: 120 } };
  expect(await identifyByName('Aceite ')).toMatchObject({ isSeenBefore: true, kcalPer100g: 884 });
  expect(await identifyByName('sopa de la abuela')).toBeNull();
  expect(await identifyByName('sopa de la abuela', { aiFallback: true })).toMatchObject({
    name: 'sopa de la abuela',
    source: 'estimate',
    confidence: 'medium',
  });
});

test('both databases are searched, and each product is told once', async () => {
  replies['cgi/search.pl'] = { count: 1, products: [OIL] };
  replies['"usda"'] = { foods: [USDA_OIL, { ...USDA_OIL, gtinUpc: null }, { description: ' ' }] };
  const names = async (text: string) => (await searchFoods(text)).map(({ name, source }) => [name, source]);
  expect(await names('aceite')).toEqual([
    ['Aceite de oliva', 'openfoodfacts'],
    ['OLIVE OIL', 'usda'],
  ]);
  expect(await names('a')).toEqual([]);

  // Without a connection, what was seen before is found by the beginnings of its words.
  replies = { 'api/v2/product': { product: OIL, status: 1 } };
  await identifyByBarcode(OIL.code);
  replies = { https: 'offline' };
  expect(await names('oliv')).toEqual([['Aceite de oliva', 'openfoodfacts']]);
});

test('what was recognised is kept for two months, the newest 200', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  replies['api/v2/product'] = YOGHURT;
  const food = (await lookupBarcode(CODE))!;
  for (let at = 0; at < 205; at++) await cacheSet({ ...food, code: null, name: `Pan ${at}` });
  expect([
    (await cacheList()).length,
    await cacheGetByName('pan 4'),
    (await cacheGetByName('PÁN  5'))?.name,
  ]).toEqual([200, null, 'Pan 5']);
  vi.setSystemTime(Date.now() + 61 * 86_400_000);
  expect(await cacheList()).toEqual([]);
});
