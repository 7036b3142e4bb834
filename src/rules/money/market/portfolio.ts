import { type DayKey, dayKey } from '#/core/days';
import { alike } from '#/core/lists';
import { own } from '#/core/read';
import { sum } from '#/core/stats';
import type { Holding, PortfolioPoint, Quotes } from './record';

/** All purchases of one share in one currency. Without a price nobody knows what they are worth. */
export type Stake = {
  symbol: string;
  name: string;
  currency: string;
  shares: number;
  cost: number;
  value: number | null;
};

/** What the shares in one currency add up to. Value and gain are those of the shares with a price. */
export type Total = {
  currency: string;
  /** Of all shares, with a price or without. */
  cost: number;
  /** Of the shares with a price. */
  paid: number;
  value: number | null;
  /** The names of the shares without a price. */
  missing: string[];
};

export type Portfolio = { stakes: Stake[]; totals: Total[] };

/** A price in another currency than the purchase says nothing about it. */
export function priceOf({ symbol, currency }: Pick<Holding, 'symbol' | 'currency'>, quotes: Quotes) {
  const quote = own(quotes, symbol);
  return quote?.currency === currency ? quote.price : null;
}

export const gainOf = ({ cost, value }: Pick<Stake, 'cost' | 'value'>): number | null =>
  value === null ? null : value - cost;

export const gainPctOf = ({ cost, value }: Pick<Stake, 'cost' | 'value'>): number | null =>
  value === null || cost <= 0 ? null : ((value - cost) / cost) * 100;

function totalOf(stakes: readonly Stake[]): Total {
  const priced = stakes.filter(({ value }) => value !== null);
  return {
    currency: stakes[0]!.currency,
    cost: sum(stakes.map(({ cost }) => cost)),
    paid: sum(priced.map(({ cost }) => cost)),
    value: priced.length ? sum(priced.map(({ value }) => value ?? 0)) : null,
    missing: stakes.filter(({ value }) => value === null).map(({ name }) => name),
  };
}

/**
 * What the shares are worth, each currency by itself, that of most purchases first. `move` tries out what they would be
 * worth if all prices changed by so many percent.
 */
export function computePortfolio(holdings: readonly Holding[], quotes: Quotes, move = 0): Portfolio {
  const stakes = alike(holdings, ({ symbol, currency }) => `${symbol} ${currency}`).map(
    (purchases): Stake => {
      const { symbol, name, currency } = purchases[0]!;
      const shares = sum(purchases.map((one) => one.shares));
      const price = priceOf(purchases[0]!, quotes);
      return {
        symbol,
        name,
        currency,
        shares,
        cost: sum(purchases.map((one) => one.shares * one.buyPrice)),
        value: price === null ? null : shares * price * (1 + move / 100),
      };
    },
  );
  const totals = alike(stakes, ({ currency }) => currency)
    .sort((a, b) => b.length - a.length)
    .map(totalOf);
  return { stakes, totals };
}

/**
 * What the history keeps of a day: the worth of all shares, by currency. Nothing while the price of any share is
 * missing, or is that of another day.
 */
export function pointsOf(holdings: readonly Holding[], quotes: Quotes, today: DayKey): PortfolioPoint[] {
  const isKnown = holdings.every(
    (holding) => priceOf(holding, quotes) !== null && dayKey(own(quotes, holding.symbol)?.at ?? 0) === today,
  );
  return isKnown
    ? computePortfolio(holdings, quotes).totals.map(({ currency, cost, value }) => ({
        t: today,
        value: value ?? 0,
        cost,
        currency,
      }))
    : [];
}

const MOST_DAYS = 180;

/** The history with a day in place of what was known of it before; the same list if nothing is new. */
export function withDay(
  history: readonly PortfolioPoint[],
  points: readonly PortfolioPoint[],
): PortfolioPoint[] {
  const before = history.filter(({ t }) => t === points[0]?.t);
  if (JSON.stringify(before) === JSON.stringify(points)) return history as PortfolioPoint[];
  const all = [...history.filter((point) => !before.includes(point)), ...points];
  const days = [...new Set(all.map(({ t }) => t))].slice(-MOST_DAYS);
  return all.filter(({ t }) => days.includes(t));
}

/** The list with an entry one place further up or down, as far as there is one. */
export function movedBy<T extends { symbol: string }>(
  list: readonly T[],
  symbol: string,
  direction: -1 | 1,
): T[] {
  const at = list.findIndex((item) => item.symbol === symbol);
  const [one, other] = [list[at], list[at + direction]];
  if (!one || !other) return list as T[];
  const next = [...list];
  next[at] = other;
  next[at + direction] = one;
  return next;
}
