import { clamp, readNumber, round } from '#/core/read';
import { remember } from '#/core/remember';
import { sum } from '#/core/stats';
import { BASE_PRICES, REGION_INDEX } from '#/data/meals/prices';
import { foodsIn, foodWords } from './foodWords';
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

type Product = { word: string; price: number; pack: number };

const products = remember((): Product[] =>
  BASE_PRICES.flatMap(([names, price, pack = 1]) =>
    names.split('|').map((name) => ({ word: foodWords(name).join(' '), price, pack })),
  ),
);

const LINK = / (de|del|con|sin|en|para|of|with|without|in|for) /;

/**
 * The product that a name is about. Spanish says it first ("caldo de pollo"), English last ("chicken broth"), but
 * before whatever comes with it ("bread with seeds").
 */
function productIn(name: string): Product | null {
  const text = ` ${foodWords(name).join(' ')} `;
  const placeOf = ({ word }: Product) => text.indexOf(` ${word} `);
  const found = foodsIn(text.trim(), products()).sort((a, b) => placeOf(a) - placeOf(b));
  const link = text.search(LINK);
  const named = found.filter((product) => link < 0 || placeOf(product) < link);
  return named.at(-1) ?? found[0] ?? null;
}

const KILOS: readonly [RegExp, number][] = [
  [/^k/, 1],
  [/^(g|ml)/, 0.001],
  [/^l(ib|b)/, 0.4536],
  [/^o/, 0.0283],
];

/** The kilos or litres that a name begins with: "500 g pollo" is 0.5. */
function kilosIn(name: string): number | null {
  const [, amount, unit] =
    /(\d+(?:[.,]\d+)?)\s*(kilos?|kg|gramos?|gr?|litros?|lt?|ml|libras?|lb|onzas?|oz)(?!\w)/.exec(
      normalize(name),
    ) ?? [];
  const kilos = (readNumber(amount) ?? 0) * (KILOS.find(([known]) => known.test(unit ?? ''))?.[1] ?? 1);
  return kilos > 0 ? kilos : null;
}

/** How many of it a name begins with: "3 limones". */
function piecesIn(name: string): number | null {
  const pieces = readNumber(/^\s*(\d+(?:[.,]\d+)?)(?!\w)/.exec(name)?.[1]);
  return pieces && Math.min(pieces, MOST_PIECES);
}

/** How many usual units are bought: 500 g of chicken are half a kilo, 14 eggs two boxes of twelve. */
function unitsOf({ name, qty, unit }: Priced, pack: number): number {
  const known = unitInfo(unit ?? 'u');
  const isCounted = !known || known.family === 'unit';
  const amount = qty && qty > 0 ? qty : null;
  const kilos = amount === null ? kilosIn(name) : isCounted ? null : (amount * known.k) / 1000;
  if (kilos !== null) return clamp(kilos, 0.25, 10);
  const pieces = amount ?? piecesIn(name) ?? 1;
  return pack > 1 ? Math.ceil(pieces / pack) : pieces;
}

const totalOf = (rows: readonly CostRow[]) => round(sum(rows.map(({ price }) => price)), 2);

/** What a list costs, roughly, at once and without a connection. */
export function estimateGroceryCost(items: readonly Priced[], region?: PriceRegion | null): CostEstimate {
  const regionIndex = regionIndexFor(region);
  const perItem = items.map((item) => {
    const product = productIn(item.name);
    const { price, pack } = product ?? { price: UNKNOWN_PRICE, pack: 1 };
    return {
      name: item.name.trim(),
      price: round(price * regionIndex * unitsOf(item, pack), 2),
      estimated: !product,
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
