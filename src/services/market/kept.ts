import { type DayKey, dayKey } from '#/core/days';
import { withoutId } from '#/core/lists';
import { own, readList, readMap } from '#/core/read';
import { isOutdated } from '#/rules/money/market/hours';
import { pointsOf, withDay } from '#/rules/money/market/portfolio';
import {
  type Followed,
  type Holding,
  type PortfolioPoint,
  type Quote,
  type Quotes,
  readFollowed,
  readHolding,
  readPoint,
  readQuote,
} from '#/rules/money/market/record';
import { createStored } from '#/storage/stored';
import { getMarketReport, getQuotes, type MarketReport, type OnRefused } from './proxy';

/** The shares that the user follows, in their own order. */
export const watchlist = createStored<Followed[]>({
  key: 'gavro.market.watchlist.v1',
  initial: [],
  read: (value) => readList(value, readFollowed),
});

/** What the user has bought, as they noted it. */
export const holdings = createStored<Holding[]>({
  key: 'gavro.market.holdings.v1',
  initial: [],
  read: (value) => readList(value, readHolding),
});

/** What all of that was worth, day by day. */
export const portfolioHistory = createStored<PortfolioPoint[]>({
  key: 'gavro.market.portfolio.history.v1',
  initial: [],
  read: (value) => readList(value, readPoint),
});

/** The last known prices: without a connection the shares stay worth what they were. */
export const quotesKept = createStored<Quotes>({
  key: 'gavro.market.quotes.v1',
  initial: {},
  read: (value) => readMap(value, readQuote),
});

export const follow = ({ symbol, name }: Pick<Followed, 'symbol' | 'name'>) =>
  watchlist.set((list) =>
    list.some((one) => one.symbol === symbol)
      ? list
      : [...list, { symbol, name, addedAt: new Date().toISOString() }],
  );

export const unfollow = (symbol: string) =>
  watchlist.set((list) => list.filter((one) => one.symbol !== symbol));

/** Adds a purchase, or takes over what was changed of it. */
export const keepHolding = (holding: Holding) =>
  holdings.set((list) =>
    list.some(({ id }) => id === holding.id)
      ? list.map((one) => (one.id === holding.id ? holding : one))
      : [...list, holding],
  );

export const removeHolding = (id: string) => holdings.set((list) => withoutId(list, id));

/** Notes what the shares are worth today, once the prices of all are known. */
async function noteDay(today: DayKey): Promise<void> {
  const points = pointsOf(await holdings.get(), quotesKept.peek(), today);
  if (points.length) await portfolioHistory.set((history) => withDay(history, points));
}

const UNKNOWN: Quote = { price: null, changePct: null, name: '', currency: 'USD' };

/** Asks for the report and for the prices of these shares, as far as they may have changed. */
export async function refreshMarket(
  symbols: readonly string[],
  now: Date = new Date(),
  onRefused?: OnRefused,
): Promise<MarketReport | null> {
  const before = await quotesKept.get();
  const isOld = symbols.some((symbol) => {
    const quote = own(before, symbol);
    return isOutdated(quote && { ...quote, at: quote.askedAt }, now);
  });
  const [report, quotes] = await Promise.all([
    getMarketReport(now),
    isOld ? getQuotes(symbols, undefined, onRefused) : null,
  ]);
  if (quotes) {
    const at = now.getTime();
    await quotesKept.set((kept) => {
      const next = { ...kept };
      for (const symbol of symbols) {
        const [old, fresh] = [own(kept, symbol), own(quotes, symbol)];
        const delayMin = report?.delayMin ?? old?.delayMin ?? 0;
        // A price that the server doesn't know this time is still the last one.
        const quote = old && typeof fresh?.price !== 'number' ? old : { ...UNKNOWN, ...fresh, at, delayMin };
        next[symbol] = { ...quote, askedAt: at };
      }
      return next;
    });
  }
  await noteDay(dayKey(now));
  return report;
}
