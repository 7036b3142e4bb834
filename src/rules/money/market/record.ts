import { type DayKey, isDayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { isRecord, numberOr, readAbove0, readAmount, readNumber, textOr } from '#/core/read';

/** A share that the user follows. */
export type Followed = { symbol: string; name: string; addedAt: string };

/** One purchase of shares. There may be several of the same one. */
export type Holding = {
  id: string;
  symbol: string;
  name: string;
  shares: number;
  /** What one share cost. */
  buyPrice: number;
  currency: string;
  note: string;
  addedAt: string;
};

/** What all shares in one currency were worth on a day, and what had been paid for them. */
export type PortfolioPoint = { t: DayKey; value: number; cost: number; currency: string };

export type Quote = { price: number | null; changePct: number | null; name: string; currency: string };

/** A price that the server gave at `at`, when it was `delayMin` minutes old. `askedAt` is the last time it was asked. */
export type KeptQuote = Quote & { at: number; delayMin: number; askedAt: number };

/** By their symbols, in capitals. */
export type Quotes = Readonly<Record<string, KeptQuote>>;

const USUAL_CURRENCY = 'USD';

export const readQuote = (value: unknown): KeptQuote | null =>
  isRecord(value)
    ? {
        price: readAmount(value.price),
        changePct: readNumber(value.changePct),
        name: textOr(value.name),
        currency: readCurrency(value.currency),
        at: numberOr(value.at, 0),
        delayMin: numberOr(value.delayMin, 0),
        askedAt: numberOr(value.askedAt, 0),
      }
    : null;

export const readSymbol = (value: unknown): string => textOr(value).toUpperCase();

/** The code as it came: "GBp" are pence, not pounds. */
export const readCurrency = (value: unknown): string => textOr(value, USUAL_CURRENCY);

export function readFollowed(value: Record<string, unknown>): Followed | null {
  const symbol = readSymbol(value.symbol);
  return symbol ? { symbol, name: textOr(value.name, symbol), addedAt: textOr(value.addedAt) } : null;
}

const MOST_NOTE = 120;

/** A purchase as it was stored or typed: without a symbol, a price or shares it is none. */
export function readHolding(value: Record<string, unknown>): Holding | null {
  const symbol = readSymbol(value.symbol);
  const shares = readAbove0(value.shares);
  const buyPrice = readAbove0(value.buyPrice);
  if (!symbol || !shares || !buyPrice) return null;
  return {
    id: textOr(value.id) || `${symbol}-${uid()}`,
    symbol,
    name: textOr(value.name, symbol),
    shares,
    buyPrice,
    currency: readCurrency(value.currency),
    note: textOr(value.note, '', MOST_NOTE),
    addedAt: textOr(value.addedAt),
  };
}

export function readPoint(value: Record<string, unknown>): PortfolioPoint | null {
  const worth = readNumber(value.value);
  if (!isDayKey(value.t) || worth === null) return null;
  return {
    t: value.t as DayKey,
    value: worth,
    cost: readNumber(value.cost) ?? 0,
    currency: readCurrency(value.currency),
  };
}
