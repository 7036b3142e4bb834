import { readAmount, readNumber, round } from '#/core/read';
import type { FoodBasis, ScannedFood } from './record';

/** How many grams or millilitres are in one of each. */
const MEASURES: [words: string, basis: FoodBasis, factor: number][] = [
  ['kg|kilos?', 'g', 1000],
  ['mg', 'g', 0.001],
  ['g|gr|grs|grm|grams?|gramos?', 'g', 1],
  ['fl\\.? ?oz', 'ml', 29.5735],
  ['oz|onzas?|ounces?', 'g', 28.3495],
  ['ml|mlt|mililitros?|millilit(?:er|re)s?', 'ml', 1],
  ['cl', 'ml', 10],
  ['dl', 'ml', 100],
  ['l|litros?|lit(?:er|re)s?', 'ml', 1000],
];
const AMOUNT = String.raw`(\d+(?:[.,]\d+)*)\s*`;
const STATED = new RegExp(
  `${AMOUNT}(?:${MEASURES.map(([words]) => `(${words})`).join('|')})(?![\\p{L}\\d])`,
  'giu',
);
/** A number with nothing after it; "2 galletas" says nothing of their weight. */
const BARE = new RegExp(`${AMOUNT}$`);

const LONGEST = 200;

export type Serving = { amount: number; basis: FoodBasis };

/** The weight or volume in a label's words: "2 galletas (25 g)", "1 lata (330 ml)", "1,5 l". */
export function readServing(label: string | null | undefined): Serving | null {
  // Anybody can edit the public database, and much text in here would freeze the app.
  const text = (label ?? '').slice(0, LONGEST);
  for (const [, number, ...units] of text.matchAll(STATED)) {
    const [, basis, factor] = MEASURES[units.findIndex((unit) => unit !== undefined)]!;
    const amount = (readNumber(number, { thousands: factor <= 1 }) ?? 0) * factor;
    if (amount > 0) return { amount, basis };
  }
  const amount = readAmount(BARE.exec(text)?.[1]);
  return amount ? { amount, basis: 'g' } : null;
}

/** What a food says of its servings. */
export type Served = Partial<
  Pick<ScannedFood, 'servingGrams' | 'servingSize' | 'kcalPerServing' | 'kcalPer100g'>
>;

/** What one serving of a food weighs, as it says itself or as its energies tell; null when neither does. */
export function servingGramsFromFood({
  servingGrams,
  servingSize,
  kcalPerServing,
  kcalPer100g,
}: Served): number | null {
  const stated = servingGrams || readServing(servingSize)?.amount;
  if (stated) return stated;
  return kcalPerServing && kcalPer100g ? round((kcalPerServing / kcalPer100g) * 100) : null;
}

/** The same for judging a food: without a serving it is judged by 100 g. */
export const servingGramsOf = (food: Served): number => servingGramsFromFood(food) ?? 100;
