/*
 * Exercises the market's proxy calls and what is kept of their answers, with `fetch` replaced by a
 * stub. A test sets its answers with `reply`, calls the code at a time counted from `NOON`, then
 * checks the result and often the queries gathered in `asked`. The cached report and `asked` are
 * reset before each test, while the language and the holdings are put back by the test that
 * changes them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE } from '#/core/days';
import { changeLang } from '#/i18n/language';
import { settings } from '#/platform/settings';
import { holdings, keepHolding, portfolioHistory, quotesKept, refreshMarket } from './kept';
import { clearMarketCache, getMarketReport, getQuotes, searchStocks } from './proxy';

// A Tuesday at noon in New York.
const NOON = new Date('2026-05-12T12:00:00-04:00');
const minutesLater = (minutes: number) => new Date(NOON.getTime() + minutes * MINUTE);

const asked: string[] = [];
/**
 * With null the request throws, as it would without a connection, but it still counts in `asked`.
 */
const reply = (answer: ((query: URLSearchParams) => unknown) | null) =>
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(new URL(url).search);
    if (!answer) throw new Error('offline');
    return new Response(JSON.stringify(answer(new URL(url).searchParams)));
  });

beforeEach(() => {
  settings.proxyUrl = 'https://p.test';
  asked.length = 0;
  // The report sits in a module variable, so without this one test could be answered from
  // another's.
  clearMarketCache();
});

afterEach(() => {
  vi.unstubAllGlobals();
});

test('the report is asked for again after a quarter of an hour, and an older one is better than none', async () => {
  reply(() => ({
    report: { delayMin: 15, gold: 5, watch: [{ symbol: 'a', price: '12.5' }, { name: 'B' }] },
  }));
  const report = await getMarketReport(NOON);
  // Gold is no record and the price is text, so both become null; the entry without a symbol is
  // dropped.
  expect(report).toMatchObject({
    gold: null,
    watch: [{ symbol: 'A', name: 'a', price: null, currency: 'USD' }],
  });
  // The delay is 15 minutes: at 14 the very same object comes back and nothing is asked.
  expect(await getMarketReport(minutesLater(14))).toBe(report);
  expect(asked).toHaveLength(1);
  reply(null);
  expect(await getMarketReport(minutesLater(15))).toBe(report);
  expect(asked).toHaveLength(2);
  // The language is part of the cache key, so the earlier report can't stand in here.
  changeLang('en');
  expect(await getMarketReport(minutesLater(15))).toBeNull();
  changeLang('es');
});

test('nobody is asked about nothing, and no answer isn’t “nothing found”', async () => {
  reply(() => ({ results: [{ symbol: 'sol' }, { name: 'Ohne' }], quotes: [{ symbol: 'a', price: 1 }] }));
  expect(await searchStocks('  ')).toEqual([]);
  expect(await getQuotes(['', ' '])).toEqual({});
  expect(asked).toEqual([]);
  expect(await searchStocks(' sol ')).toEqual([{ symbol: 'SOL', name: 'SOL', exchange: null }]);
  // "a" and "A" become one symbol and the empty one is dropped, which leaves "A,B" to ask for.
  expect(await getQuotes(['a', 'A', '', 'b'])).toMatchObject({ A: { price: 1 } });
  expect(asked).toEqual(['?search=sol', '?quotes=A%2CB']);
  reply(null);
  const refused: string[] = [];
  expect(await searchStocks('sol', undefined, (why) => refused.push(why))).toBeNull();
  // Being offline gives null and no reason; a status below 500, like the 404 that follows, hands
  // on the server's words.
  expect([await getQuotes(['A']), refused]).toEqual([null, []]);
  const refusal = { status: 404, body: JSON.stringify({ error: 'MARKET_KEY' }) };
  vi.stubGlobal('fetch', async () => new Response(refusal.body, { status: refusal.status }));
  expect(await searchStocks('sol', undefined, (why) => refused.push(why))).toBeNull();
  expect(refused).toEqual(['MARKET_KEY']);
});

test('without a connection the shares stay worth what they were', async () => {
  await keepHolding({
    id: '1',
    symbol: 'A',
    name: 'A',
    shares: 2,
    buyPrice: 100,
    currency: 'USD',
    note: '',
    addedAt: '',
  });
  reply((query) => (query.has('quotes') ? { quotes: [{ symbol: 'A', price: 110 }] } : {}));
  await refreshMarket(['A', 'UNKNOWN'], NOON);
  const known = quotesKept.peek();
  expect(known.A).toMatchObject({ price: 110, at: NOON.getTime() });
  const day = portfolioHistory.peek();
  // 2 shares at 110 are worth 220, and 2 bought at 100 cost 200.
  expect(day).toMatchObject([{ value: 220, cost: 200 }]);

  reply(null);
  await refreshMarket(['A', 'UNKNOWN'], minutesLater(20));
  // `toBe` compares identity: a failed refresh must not replace what is kept, even by an equal
  // copy.
  expect(quotesKept.peek()).toBe(known);
  expect(portfolioHistory.peek()).toBe(day);

  // The server no longer knows the price: it is that of noon, and isn't asked for again at once.
  reply(() => ({ quotes: [{ symbol: 'A' }] }));
  await refreshMarket(['A'], minutesLater(20));
  expect(quotesKept.peek().A).toMatchObject({
    price: 110,
    at: NOON.getTime(),
    askedAt: minutesLater(20).getTime(),
  });
  await holdings.set([]);
});
