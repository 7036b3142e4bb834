import { expect, test } from 'vitest';
import { isClosingPrice, isOutdated, usMarketOpenAt } from './hours';
import { computePortfolio, movedBy, pointsOf, withDay } from './portfolio';
import { type KeptQuote, readHolding } from './record';

const NOON = Date.parse('2026-05-12T12:00:00-04:00');

test.each([
  ['before the bell', '2026-05-12T09:29:00-04:00', false],
  ['with the bell', '2026-05-12T09:30:00-04:00', true],
  ['in the last minute', '2026-05-12T15:59:00-04:00', true],
  ['at four', '2026-05-12T16:00:00-04:00', false],
  ['at midnight', '2026-05-12T00:10:00-04:00', false],
  ['on a Saturday', '2026-05-16T12:00:00-04:00', false],
  ['in winter', '2026-01-13T09:30:00-05:00', true],
])('the market of New York %s', (_, time, isOpen) => {
  expect(usMarketOpenAt(Date.parse(time))).toBe(isOpen);
});

test.each([
  ['14 minutes later', '2026-05-12T12:00:00-04:00', '2026-05-12T12:14:00-04:00', false],
  ['a quarter of an hour later', '2026-05-12T12:00:00-04:00', '2026-05-12T12:15:00-04:00', true],
  // The price of 16:05 was that of 15:50, so the one of the close is still to come.
  ['after the close', '2026-05-12T16:05:00-04:00', '2026-05-12T16:20:00-04:00', true],
  ['later that evening', '2026-05-12T16:20:00-04:00', '2026-05-12T21:00:00-04:00', false],
  ['the next evening', '2026-05-12T17:00:00-04:00', '2026-05-13T17:00:00-04:00', true],
  ['after the clock was set back', '2026-05-13T12:00:00-04:00', '2026-05-12T12:00:00-04:00', true],
])('prices are asked for again: %s', (_, asked, now, expected) => {
  const price = { at: Date.parse(asked), delayMin: 15, currency: 'USD' };
  expect(isOutdated(price, new Date(now))).toBe(expected);
});

test('only New York’s hours are known: other prices count as closing ones at the weekend', () => {
  const at = Date.parse('2026-05-12T10:00:00+02:00');
  expect(isClosingPrice({ at, delayMin: 15, currency: 'USD' })).toBe(true);
  expect(isClosingPrice({ at, delayMin: 15, currency: 'EUR' })).toBe(false);
});

const bought = (symbol: string, shares: number, buyPrice: number, currency = 'USD') =>
  readHolding({ id: `${symbol}${buyPrice}`, symbol, shares, buyPrice, currency })!;
const quote = (price: number | null, currency = 'USD'): KeptQuote => ({
  price,
  currency,
  changePct: 1,
  name: '',
  at: NOON,
  delayMin: 15,
  askedAt: NOON,
});

test('a share without a price is no loss, and each currency is added up by itself', () => {
  const holdings = [bought('A', 1, 100), bought('A', 1, 90), bought('B', 3, 50), bought('C', 1, 20, 'EUR')];
  const { stakes, totals } = computePortfolio(holdings, { A: quote(110), C: quote(30, 'USD') });
  expect(stakes.map(({ symbol, cost, value }) => [symbol, cost, value])).toEqual([
    ['A', 190, 220],
    ['B', 150, null],
    // Its price is in dollars, but it was paid in euros.
    ['C', 20, null],
  ]);
  expect(totals).toEqual([
    { currency: 'USD', cost: 340, paid: 190, value: 220, missing: ['B'] },
    { currency: 'EUR', cost: 20, paid: 0, value: null, missing: ['C'] },
  ]);
  expect(computePortfolio(holdings, { A: quote(110) }, 10).totals[0]?.value).toBeCloseTo(242);
});

test('a day is remembered only while all prices are known, and those of that day', () => {
  const holdings = [bought('A', 2, 100), bought('B', 1, 50)];
  const today = '2026-05-12';
  expect(pointsOf(holdings, { A: quote(110) }, today)).toEqual([]);
  const quotes = { A: quote(110), B: quote(40) };
  expect(pointsOf(holdings, quotes, '2026-05-13')).toEqual([]);
  const points = pointsOf(holdings, quotes, today);
  expect(points).toEqual([{ t: today, value: 260, cost: 250, currency: 'USD' }]);

  const old = Array.from({ length: 180 }, (_, day) => ({ ...points[0]!, t: `2025-${100 + day}`, value: 1 }));
  const history = withDay(old, points);
  expect([history.length, history[0]?.t, history.at(-1)?.value]).toEqual([180, '2025-101', 260]);
  expect(withDay(history, points)).toBe(history);
  expect(withDay(history, [{ ...points[0]!, value: 1 }])).toHaveLength(180);
});

test('a purchase needs a share, a price and a number', () => {
  expect(readHolding({ symbol: 'a', shares: 0.5, buyPrice: 10 })).toMatchObject({
    symbol: 'A',
    currency: 'USD',
  });
  for (const wrong of [{ symbol: '' }, { shares: 0 }, { buyPrice: -1 }])
    expect(readHolding({ symbol: 'A', shares: 1, buyPrice: 10, ...wrong })).toBeNull();
});

test('the list is ordered by hand, up to its ends', () => {
  const list = [{ symbol: 'A' }, { symbol: 'B' }];
  expect(movedBy(list, 'B', -1)).toEqual([{ symbol: 'B' }, { symbol: 'A' }]);
  expect(movedBy(list, 'B', 1)).toBe(list);
});
