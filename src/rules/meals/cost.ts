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
  /** How much of it the list asks for. */
  amount: Pick<Priced, 'qty' | 'unit'>;
  price: number;
  /** How many usual units it is: a litre, a kilo, a box. */
  units: number;
  /** Nobody knows its price: it costs what an unknown product costs. */
  estimated: boolean;
  /** The user has given its price. */
  edited?: boolean;
  aiPriced?: boolean;
};

export type CostEstimate = {
  total: number;
  currency: string;
  perItem: CostRow[];
  regionIndex: number;
};

type Priced = { name: string; qty?: number | null; unit?: string | null };

const UNKNOWN_PRICE = 2.5;
const UNKNOWN_REGION = 0.8;
const MOST_PIECES = 24;

const isCountry = (name: string) => Object.hasOwn(REGION_INDEX, normalize(name));

/** What somebody types for the place where they shop. The prices follow the country: "Suiza", "Zúrich, Suiza". */
export function placeOf(typed: string): PriceRegion | null {
  const parts = typed
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);
  const country = parts.find(isCountry) ?? '';
  const city = parts.filter((part) => part !== country).join(', ');
  return parts.length ? { city, region: '', country } : null;
}

/** How dear a place is; null where nobody knows. */
export function knownIndex(region?: PriceRegion | null): number | null {
  const keys = [
    region?.countryCode?.toUpperCase(),
    ...[region?.country, region?.region].map((name) => normalize(name)),
  ];
  const known = keys.find((key) => key && Object.hasOwn(REGION_INDEX, key));
  return known ? REGION_INDEX[known]! : null;
}

type Product = { word: string; price: number; pack: number; kilo?: number };

const products = remember((): Product[] =>
  BASE_PRICES.flatMap(([names, price, pack = 1, kilo]) =>
    names.split('|').map((name) => ({ word: foodWords(name).join(' '), price, pack, kilo })),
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
function unitsOf({ name, qty, unit }: Priced, pack: number): { units: number; isWeighed: boolean } {
  const known = unitInfo(unit ?? 'u');
  const isCounted = !known || known.family === 'unit';
  const amount = qty && qty > 0 ? qty : null;
  const kilos = amount === null ? kilosIn(name) : isCounted ? null : (amount * known.k) / 1000;
  if (kilos !== null) return { units: clamp(kilos, 0.25, 10), isWeighed: true };
  const pieces = amount ?? piecesIn(name) ?? 1;
  return { units: pack > 1 ? Math.ceil(pieces / pack) : pieces, isWeighed: false };
}

const totalOf = (rows: readonly CostRow[]) => round(sum(rows.map(({ price }) => price)), 2);

/** What a list costs in dollars, roughly, at once and without a connection. */
export function estimateGroceryCost(items: readonly Priced[], region?: PriceRegion | null): CostEstimate {
  const regionIndex = knownIndex(region) ?? UNKNOWN_REGION;
  const perItem = items.map((item) => {
    const product = productIn(item.name);
    const { price, pack, kilo } = product ?? { price: UNKNOWN_PRICE, pack: 1 };
    const { units, isWeighed } = unitsOf(item, pack);
    return {
      name: item.name.trim(),
      amount: item,
      price: round(((isWeighed && kilo) || price) * regionIndex * units, 2),
      units,
      estimated: !product,
    };
  });
  return { total: totalOf(perItem), currency: 'USD', perItem, regionIndex };
}

/** Whether many prices of a list are those of unknown groceries: a cot doesn't cost what a cheese does. */
export const isGuess = ({ perItem }: CostEstimate): boolean =>
  perItem.filter(({ estimated }) => estimated).length * 3 > perItem.length;

const priced = (estimate: CostEstimate, rowOf: (row: CostRow) => CostRow): CostEstimate => {
  const perItem = estimate.perItem.map(rowOf);
  return { ...estimate, perItem, total: totalOf(perItem) };
};

/** An amount of another currency in the user's own. */
export type Convert = (amount: number, from: string) => number;

export const inCurrency = (estimate: CostEstimate, currency: string, convert: Convert): CostEstimate => ({
  ...priced(estimate, (row) => ({ ...row, price: round(convert(row.price, estimate.currency), 2) })),
  currency,
});

/** What the user pays for one usual unit of a product. The first prices were typed for the whole row, in dollars. */
export type OwnPrice = { price: number; currency: string } | number;

/** By `priceKeyFor`. */
export type PriceOverrides = Record<string, OwnPrice>;

export const priceKeyFor = normalize;

export function applyOverrides(
  estimate: CostEstimate,
  overrides: PriceOverrides,
  convert: Convert = (amount) => amount,
): CostEstimate {
  return priced(estimate, (row) => {
    const key = priceKeyFor(row.name);
    const own = Object.hasOwn(overrides, key) ? overrides[key]! : null;
    if (own === null) return row;
    const price =
      typeof own === 'number' ? convert(own, 'USD') : convert(own.price, own.currency) * row.units;
    return { ...row, price: round(price, 2), edited: true, estimated: false };
  });
}

/** The prices an AI gave, each for one usual unit, for what was only guessed. What the user typed stays. */
export function withAiPrices(
  estimate: CostEstimate,
  asked: readonly { name: string; price: number }[],
): CostEstimate {
  const prices = new Map(asked.map(({ name, price }) => [priceKeyFor(name), price]));
  return priced(estimate, (row) => {
    const price = prices.get(priceKeyFor(row.name));
    return row.edited || price === undefined
      ? row
      : { ...row, price: round(price * row.units, 2), estimated: false, aiPriced: true };
  });
}
