import 'fake-indexeddb/auto';
import http, { type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';
import { inspect } from 'node:util';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { changeLang } from '#/i18n/language';
import { settings } from '#/platform/settings';
import { normalizeScannedFood } from '#/rules/food/scanned';
import { skyOf, skyTip } from '#/rules/home/sky';
import { hasAI } from '#/services/ai/hasAI';
import { askGeminiText, askGeminiVision, askOnce } from '#/services/ai/transport';
import { identifyByPhoto, lookupUsdaByName } from '#/services/food/identify';
import { getMarketReport, getQuotes, getStockDetail } from '#/services/market/proxy';
import { genImageB64 } from '#/services/meals/images';
import { refreshFlags, routeVisible } from '#/services/modules';
import { geocode, searchPlaces } from '#/services/places';
import { proxyPost } from '#/services/proxy';
import { clearEnvCache, getEnvContext, getForecast } from '#/services/weather';
import { publicOnly } from './pages';
import { startScripted } from './scripted';
import { type LocalProxy, type ProxySettings, startProxy } from './server';

// Reading a file of the phone has no place here.
vi.mock('#/platform/images', () => ({}));

// The app's own functions ask the real server. Behind it are a scripted AI and scripted public services.

const KEY = 'a-key-that-nobody-may-see';
const APP = 'http://localhost:8081';
const MADRID = { lat: 40.4168, lng: -3.7038 };

let ai: Awaited<ReturnType<typeof startScripted>>;
let proxy: LocalProxy;
const { fetch } = globalThis;
/** What the public services answer, by the beginning of their address; a function gets the request. */
let sources: Record<string, unknown>;
let asked: { url: string; init: RequestInit }[];
/** Everything that was printed. */
let log: string;

beforeAll(async () => {
  ai = await startScripted();
  proxy = await startProxy({ app: APP, settings: { AI_URL: ai.url, AI_KEY: KEY, MARKET_KEY: 'market' } });
});
afterAll(async () => {
  await proxy.close();
  ai.close();
});

beforeEach(() => {
  settings.proxyUrl = proxy.url;
  ai.heard.length = 0;
  [sources, asked, log] = [{}, [], ''];
  for (const level of ['log', 'warn', 'error'] as const)
    vi.spyOn(console, level).mockImplementation((...said) => {
      log += said.map((one) => (typeof one === 'string' ? one : inspect(one, { depth: 9 }))).join(' ');
    });
  vi.stubGlobal('fetch', async (address: string | URL, init: RequestInit = {}) => {
    const url = String(address);
    if (/^http:..(localhost|127)/.test(url)) return fetch(url, init);
    asked.push({ url, init });
    const [, answer] = Object.entries(sources).find(([start]) => url.startsWith(start)) ?? [];
    if (answer === undefined) throw new TypeError('No connection');
    return answer instanceof Response ? answer.clone() : Response.json(answer);
  });
});
afterEach(() => {
  ai.script.reply = () => 'Hola';
  vi.unstubAllGlobals();
  expect(log).not.toContain(KEY);
});

/** With another proxy, or one with other settings. */
async function withSettings(own: ProxySettings, run: (proxy: LocalProxy) => Promise<void>) {
  const other = await startProxy({ app: APP, settings: own });
  settings.proxyUrl = other.url;
  await run(other).finally(() => other.close());
}

test('the assistant answers, and a photographed paella of 600 kcal has 600 on the plate', async () => {
  ai.script.reply = (question) => (question.includes('"grams') ? PAELLA : 'Hola');
  expect(await askOnce('Hola')).toBe('Hola');
  const food = await identifyByPhoto({ imageBase64: 'AAAA' });
  expect(food).toMatchObject({ name: 'Paella', confidence: 'high' });
  const { per100, servingGrams } = normalizeScannedFood(food)!;
  expect(((per100.kcal ?? 0) * servingGrams!) / 100).toBeCloseTo(600, 0);
  expect(JSON.parse(ai.heard[1]!.body).messages[0].content[0].image_url.url).toMatch(
    /^data:image\/jpeg;base64,AAAA/,
  );
  // An AI could only invent a food for a barcode.
  expect((await proxyPost('/food-vision', { mode: 'barcode', hint: '8410700021458' })).ok).toBe(true);
  expect(ai.heard).toHaveLength(2);
});
const PAELLA = JSON.stringify({ name: 'Paella', grams: 350, kcal: 600, protein: 28, confidence: 'high' });

const SAID = '{"lines": [1,], "cut off';
const SCHEMA = { type: 'object', properties: { lines: { type: 'array', items: { type: 'number' } } } };

test.each([
  [
    'sk-ant-1',
    'https://api.anthropic.com/v1/messages',
    {
      type: 'message',
      id: 'm',
      model: 'm',
      content: [{ type: 'text', text: SAID }],
      stop_reason: 'end_turn',
      usage: { input_tokens: 1, output_tokens: 1 },
    },
  ],
  [
    'sk-proj-1',
    'https://api.openai.com/v1/responses',
    {
      id: 'm',
      created_at: 1,
      model: 'm',
      output: [
        {
          type: 'message',
          role: 'assistant',
          id: 'm',
          content: [{ type: 'output_text', text: SAID, annotations: [] }],
        },
      ],
      usage: { input_tokens: 1, output_tokens: 1 },
    },
  ],
  [
    'AQ.1',
    'https://generativelanguage.googleapis.com/v1beta/models/',
    { candidates: [{ content: { parts: [{ text: SAID }] }, finishReason: 'STOP' }] },
  ],
])(
  'the key %s goes to its provider alone, with the PDF, and the JSON comes back as it was written',
  async (key, address, reply) => {
    sources[address] = reply;
    await withSettings({ AI_KEY: key }, async () => {
      const question = {
        prompt: 'Lee',
        base64: btoa('%PDF-1.4'),
        mime: 'application/pdf',
        responseSchema: SCHEMA,
      };
      expect(await askGeminiVision({ ...question, json: true })).toBe(SAID);
    });
    expect(asked).toHaveLength(1);
    expect(JSON.stringify([...new Headers(asked[0]!.init.headers)])).toContain(key);
    expect(asked[0]!.init.body).toContain(btoa('%PDF-1.4'));
  },
);

test('a key of unknown kind is sent to nobody, and without an AI the rest of the app is there', async () => {
  for (const own of [{}, { AI_KEY: 'sk-unknown' }])
    await withSettings(own, async (other) => {
      await refreshFlags();
      expect([hasAI(), routeVisible('Travel')]).toEqual([false, true]);
      expect(await other.connected()).toMatch(
        /^Connected: weather, places, web pages\. Not connected: AI \(/,
      );
      expect(await proxyPost('/chat', { messages: [] })).toMatchObject({ status: 503 });
    });
  expect(asked).toEqual([]);
  sources['https://api.anthropic.com/v1/models'] = new Response('', { status: 401 });
  await withSettings({ AI_KEY: 'sk-ant-wrong' }, async (other) => {
    await refreshFlags();
    expect(hasAI()).toBe(false);
    expect(await other.connected()).toContain('refuses AI_KEY');
  });
  settings.proxyUrl = proxy.url;
  await refreshFlags();
  expect(hasAI()).toBe(true);
  expect(await proxy.connected()).toBe('Connected: AI, weather, places, web pages, shares.');
});

test.each([
  [401, 'Wrong key', 'es', 403, /no acepta la clave/],
  [429, 'You exceeded your current quota, insufficient_quota', 'en', 402, /no credit left/],
  [429, 'Quota exceeded: GenerateRequestsPerDayPerProjectPerModel-FreeTier', 'es', 429, /Mañana/],
  [404, 'No such model', 'en', 400, /AI_MODEL/],
  [400, 'This model has no eyes', 'es', 415, /no puede leer este tipo/],
  [400, 'maximum context length is 4096', 'es', 413, /demasiado largo/],
] as const)('an AI that answers %i (%s) is explained', async (status, error, lang, expected, words) => {
  changeLang(lang);
  ai.script.reply = () => ({ status, error });
  const answer = await proxyPost('/gemini', { prompt: 'My secret', imageBase64: 'AAAA' });
  expect(answer).toMatchObject({ ok: false, status: expected, error: expect.stringMatching(words) });
  expect(log).toContain(`/gemini: ${expected}`);
  expect(log).not.toContain('secret');
});

/** A request as a browser sends it, which `fetch` doesn't allow. */
const visit = (method: string, path: string, headers: IncomingHttpHeaders) =>
  new Promise<{ status?: number; allowed?: string }>((resolve, reject) => {
    const request = http.request(proxy.url + path, { method, headers }, (response) => {
      response.resume();
      resolve({ status: response.statusCode, allowed: response.headers['access-control-allow-origin'] });
    });
    request.on('error', reject);
    request.end(method === 'POST' ? '{"prompt":"Hola"}' : undefined);
  });

test.each([
  ['the app', 'POST', '/gemini', { origin: APP, 'sec-fetch-site': 'same-site' }, 200],
  ['a program', 'POST', '/gemini', {}, 200],
  ['a page from another port', 'POST', '/gemini', { origin: 'http://localhost:9000' }, 403],
  ['a page without an address', 'POST', '/gemini', { origin: 'null' }, 403],
  ['a picture in a page', 'GET', '/market?gen=1&symbol=A', { 'sec-fetch-site': 'same-site' }, 403],
  ['a page that gives its name this address', 'POST', '/gemini', { host: 'evil.test:8083' }, 403],
  ['another page that asks for permission', 'OPTIONS', '/gemini', { origin: 'https://evil.test' }, 403],
])('%s gets its answer', async (_, method, path, headers, status) => {
  const answer = await visit(method, path, headers);
  expect(answer).toEqual({ status, allowed: status === 200 ? APP : undefined });
  expect(ai.heard).toHaveLength(status === 200 ? 1 : 0);
});

test('when the app hangs up, the question to the AI ends too', async () => {
  let hear = () => {};
  const isHeard = new Promise<void>((resolve) => (hear = resolve));
  ai.script.reply = () => {
    hear();
    return new Promise<string>(() => {});
  };
  const app = new AbortController();
  const answer = askGeminiText({ prompt: 'Hola', signal: app.signal });
  await isHeard;
  app.abort();
  await expect(answer).rejects.toThrow();
  await ai.heard[0]!.isOver;
});

test('a text may have 1 MB, and files only come from the app or the hosted backend', async () => {
  const long = 'x'.repeat(1_100_000);
  expect(await proxyPost('/chat', { messages: [{ content: long }] })).toMatchObject({ status: 413 });
  expect(await proxyPost('/gemini', { prompt: long })).toMatchObject({ status: 413 });
  expect(await proxyPost('/gemini', { prompt: 'Lee', imageBase64: long })).toMatchObject({ ok: true });
  const inside = vi.fn((_: unknown, response: http.ServerResponse) => response.end('private'));
  await serve(inside, async (url) => {
    expect(await proxyPost('/gemini', { prompt: 'Lee', fileUrl: url })).toMatchObject({ status: 400 });
    expect(inside).not.toHaveBeenCalled();
    const other = await startProxy({ app: APP, backend: url, settings: { AI_URL: ai.url } });
    settings.proxyUrl = other.url;
    const elsewhere = url.replace('127.0.0.1', 'localhost');
    expect(await proxyPost('/gemini', { prompt: 'Lee', fileUrl: elsewhere })).toMatchObject({ status: 400 });
    const file = { fileUrl: `${url}/notes.txt`, mime: 'text/plain' };
    expect(await proxyPost('/gemini', { prompt: 'Lee', ...file })).toMatchObject({ ok: true });
    expect(ai.heard.at(-1)!.body).toContain('private');
    await other.close();
  });
});

async function serve(answer: http.RequestListener, run: (url: string) => Promise<void>) {
  const server = http.createServer(answer);
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  await run(`http://127.0.0.1:${(server.address() as AddressInfo).port}`).finally(() => server.close());
}

test('a recipe page is read, but nothing that only this machine can reach, not even after a redirect', async () => {
  const recipe = {
    '@graph': [{ '@type': 'Recipe', name: 'Gazpacho', recipeIngredient: ['1 kg de tomates'] }],
  };
  const page = `<title>Cocina</title><meta property="og:image" content="https://a.test/b.jpg">
    <script type="application/ld+json">${JSON.stringify(recipe)}</script><p>La historia de mi abuela</p>`;
  const inside = vi.fn((_: unknown, response: http.ServerResponse) => response.end('private'));
  await serve(inside, (secret) =>
    serve(
      ({ url }, response) => {
        if (url === '/page') response.writeHead(200, { 'content-type': 'text/html' }).end(page);
        else response.writeHead(302, { location: url === '/inside' ? secret : '/again' }).end();
      },
      async (site) => {
        // Of this machine's addresses, only that of the page counts as public.
        const agentFor = (url: string) => (url.startsWith(site) ? new http.Agent() : publicOnly(url));
        const other = await startProxy({ app: APP, agentFor });
        settings.proxyUrl = other.url;
        const read = async (url: string) => (await proxyPost('/fetchurl', { url })) as { data?: object };
        const { data } = await read(`${site}/page`);
        expect(data).toMatchObject({ ok: true, thumb: 'https://a.test/b.jpg' });
        expect(JSON.stringify(data)).toMatch(/tomates.*Cocina.*abuela/);
        for (const url of [
          `${site}/inside`,
          `${site}/again`,
          secret,
          'http://[::ffff:127.0.0.1]',
          'file:///etc/passwd',
        ])
          expect((await read(url)).data).toEqual({ ok: false, reason: 'no_text' });
        expect(inside).not.toHaveBeenCalled();
        await other.close();
      },
    ),
  );
});

test.each(['es', 'en'] as const)(
  'rain in Madrid is rain in the app (%s), and much pollen is told',
  async (lang) => {
    changeLang(lang);
    clearEnvCache();
    const daily = {
      time: ['2026-05-12'],
      weather_code: [95],
      temperature_2m_max: [21.4],
      precipitation_probability_max: [80],
    };
    sources['https://api.open-meteo.com'] = { current: { temperature_2m: 14.2, weather_code: 61 }, daily };
    sources['https://air-quality-api.open-meteo.com'] = {
      current: { us_aqi: 40, olive_pollen: 200, grass_pollen: 2, birch_pollen: null },
    };
    const now = (await getEnvContext(MADRID))!;
    expect([skyOf(now.weather!.condition), now.weather!.tempC, now.air!.aqi]).toEqual(['rain', 14.2, 40]);
    expect(now.source).toBe('Open-Meteo');
    expect(skyTip({ ...now, weather: null })).toContain(lang === 'es' ? 'olivo' : 'olive');
    const { days } = await getForecast(MADRID);
    expect(days).toMatchObject([{ dateISO: '2026-05-12', maxC: 21.4, rainPct: 80 }]);
    expect(skyOf(days[0]!.condition)).toBe('storm');
  },
);

test('museums near a town are found on the public map, the nearest first', async () => {
  const museum = (id: number, name: string | undefined, lat: number) => ({
    type: 'way',
    id,
    center: { lat, lon: MADRID.lng },
    tags: { name, 'addr:street': 'Calle Mayor', 'addr:housenumber': '5' },
  });
  sources['https://nominatim.openstreetmap.org'] = [{ lat: '40.4168', lon: '-3.7038' }];
  // The first server is down.
  sources['https://overpass.kumi.systems'] = {
    elements: [museum(1, 'Lejos', 40.43), museum(2, undefined, 40.42), museum(3, 'Cerca', 40.417)],
  };
  const point = await geocode('Madrid');
  const found = await searchPlaces({ ...point, query: 'museo galería de arte' });
  expect(found.map(({ name, address, rating }) => [name, address, rating])).toEqual([
    ['Cerca', 'Calle Mayor 5', null],
    ['Lejos', 'Calle Mayor 5', null],
  ]);
  expect(asked.at(-1)!.init.body).toMatch(/"tourism"="museum".*"tourism"="gallery"/);
  await geocode('Madrid');
  expect(asked.filter(({ url }) => url.includes('nominatim'))).toHaveLength(1);
  expect(new Headers(asked[0]!.init.headers).get('user-agent')).toContain('TOLVEX');
});

test('shares, exchange rates and foods come from their services', async () => {
  sources['https://finnhub.io/api/v1/quote?symbol=AAPL'] = { c: 200, d: 2, dp: 1.01, h: 201, l: 197 };
  sources['https://finnhub.io/api/v1/quote?symbol=NONE'] = { c: 0 };
  sources['https://finnhub.io/api/v1/stock/profile2'] = { name: 'Apple Inc', exchange: 'NASDAQ' };
  sources['https://api.frankfurter.dev'] = {
    rates: { '2026-05-11': { USD: 1, GBP: 0.8 }, '2026-05-12': { USD: 1.1, GBP: 0.8 } },
  };
  sources['https://api.nal.usda.gov'] = {
    foods: [
      {
        description: 'APPLE, RAW',
        foodNutrients: [
          { nutrientId: 1008, value: 52 },
          { nutrientId: 1005, value: 14 },
        ],
      },
    ],
  };
  expect(await getQuotes(['aapl', 'none'])).toMatchObject({ AAPL: { price: 200, changePct: 1.01 } });
  expect(await getStockDetail('AAPL')).toMatchObject({ name: 'Apple Inc', dayHigh: 201, price: 200 });
  const { forex } = (await getMarketReport())!;
  expect(forex[0]).toMatchObject({ pair: 'EUR/USD', rate: 1.1, changePct: expect.closeTo(10) });
  expect(await lookupUsdaByName('apple')).toMatchObject({ name: 'APPLE, RAW', kcalPer100g: 52 });
});

test('pictures are only drawn for somebody who wants to pay for them', async () => {
  const image = { inlineData: { mimeType: 'image/png', data: 'iVBORw0KGgo=' } };
  sources['https://generativelanguage.googleapis.com'] = {
    candidates: [{ content: { parts: [image] }, finishReason: 'STOP' }],
  };
  await withSettings({ AI_KEY: 'AIza1' }, async () => {
    expect(await genImageB64('Paella')).toBeNull();
  });
  expect(asked).toEqual([]);
  await withSettings({ AI_KEY: 'AIza1', AI_PICTURES: '1' }, async () => {
    expect(await genImageB64('Paella')).toBe('iVBORw0KGgo=');
  });
});
