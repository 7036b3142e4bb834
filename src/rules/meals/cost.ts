import { clamp, readNumber, round } from '#/core/read';
import { sum } from '#/core/stats';
import { BASE_PRICES, REGION_INDEX } from '#/data/meals/prices';
import { unitInfo } from './quantity';
import { normalize } from './shopping';

/** Where the prices are those of: a city, a region and a country, as far as they are known. */
export type PriceRegion = { city?: string; region?: string; country?: string; countryCode?: string | null };

export type CostRow = {
  name: string;
  price: number;
  /** Nobody knows its price: it costs what an unknown product costs. */
  estimated: boolean;
  /** The user has given its price. */
  edited?: boolean;
  aiPriced?: boolean;
};

export type CostEstimate = {
  total: number;
  /** Always dollars: the prices this is worked out from are in dollars. */
  currency: 'USD';
  perItem: CostRow[];
  regionIndex: number;
};

type Priced = { name: string; qty?: number | null; unit?: string | null };

const UNKNOWN_PRICE = 2.5;
const UNKNOWN_REGION = 0.8;
const MOST_PIECES = 24;

export function regionIndexFor(region?: PriceRegion | null): number {
  const keys = [
    region?.countryCode?.toUpperCase(),
    ...[region?.country, region?.region].map((name) => normalize(name)),
  ];
  const known = keys.find((key) => key && Object.hasOwn(REGION_INDEX, key));
  return known ? REGION_INDEX[known]! : UNKNOWN_REGION;
}

function basePriceFor(name: string): { price: number; known: boolean } {
  const product = normalize(name);
  const exact = Object.hasOwn(BASE_PRICES, product) ? BASE_PRICES[product] : undefined;
  const price =
    exact ??
    (product &&
      Object.entries(BASE_PRICES).find(([key]) => product.includes(key) || key.includes(product))?.[1]);
  return price ? { price, known: true } : { price: UNKNOWN_PRICE, known: false };
}

/** Kilos and litres of what is written in front of a name ("500 g pollo" is 0.5), else its number of pieces. */
function qtyFromName(name: string): number {
  const text = normalize(name);
  const measured =
    /(\d+(?:[.,]\d+)?)\s*(kilos?|kg|gramos?|gr?|litros?|lt?|ml|libras?|lb|onzas?|oz)(?!\w)/.exec(text);
  if (measured) return inUnits(readNumber(measured[1]) ?? 0, measured[2]!);
  const pieces = readNumber(/^\s*(\d+(?:[.,]\d+)?)(?!\w)/.exec(text)?.[1]) ?? 1;
  return pieces > 0 ? Math.min(pieces, MOST_PIECES) : 1;
}

const KILOS: readonly [RegExp, number][] = [
  [/^k/, 1],
  [/^(g|ml)/, 0.001],
  [/^l(ib|b)/, 0.4536],
  [/^o/, 0.0283],
];

function inUnits(qty: number, unit: string): number {
  if (!(qty > 0)) return 1;
  const kilos = KILOS.find(([name]) => name.test(unit))?.[1] ?? 1;
  return clamp(qty * kilos, 0.25, 10);
}

/** How many usual units of a product are bought: 500 g of chicken are half a kilo, not five hundred pieces. */
function unitsOf({ name, qty, unit }: Priced): number {
  if (!qty || qty <= 0) return qtyFromName(name);
  const known = unitInfo(unit ?? 'u');
  return !known || known.family === 'unit' ? qty : clamp((qty * known.k) / 1000, 0.25, 10);
}

const totalOf = (rows: readonly CostRow[]) => round(sum(rows.map(({ price }) => price)), 2);

/** What a list costs, roughly, at once and without a connection. */
export function estimateGroceryCost(items: readonly Priced[], region?: PriceRegion | null): CostEstimate {
  const regionIndex = regionIndexFor(region);
  const perItem = items.map((item) => {
    const { price, known } = basePriceFor(item.name);
    return {
      name: item.name.trim(),
      price: round(price * regionIndex * unitsOf(item), 2),
      estimated: !known,
    };
  });
  return { total: totalOf(perItem), currency: 'USD', perItem, regionIndex };
}

/** What the user paid for a product, by `priceKeyFor`. */
export type PriceOverrides = Record<string, number>;

export const priceKeyFor = normalize;

export function applyOverrides(estimate: CostEstimate, overrides: PriceOverrides): CostEstimate {
  const perItem = estimate.perItem.map((row) => {
    const key = priceKeyFor(row.name);
    const own = Object.hasOwn(overrides, key) ? readNumber(overrides[key]) : null;
    return own === null ? row : { ...row, price: Math.max(0, own), edited: true, estimated: false };
  });
  return { ...estimate, perItem, total: totalOf(perItem) };
}

/** The prices an AI gave for what was only guessed. What the user typed stays. */
export function withAiPrices(
  estimate: CostEstimate,
  priced: readonly { name: string; price: number }[],
): CostEstimate {
  const prices = new Map(priced.map(({ name, price }) => [priceKeyFor(name), round(price, 2)]));
  const perItem = estimate.perItem.map((row) => {
    const price = prices.get(priceKeyFor(row.name));
    return row.edited || price === undefined ? row : { ...row, price, estimated: false, aiPriced: true };
  });
  return { ...estimate, perItem, total: totalOf(perItem) };
}
