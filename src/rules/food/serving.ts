import { isRecord, readAmount, readNumber, readText, round } from '#/core/read';
import type { FoodBasis } from './record';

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

export type Serving = { amount: number; basis: FoodBasis };

/** The weight or volume in a label's words: "2 galletas (25 g)", "1 lata (330 ml)", "1,5 l". */
export function readServing(value: unknown): Serving | null {
  const text = readText(value) ?? '';
  for (const [, number, ...units] of text.matchAll(STATED)) {
    const [, basis, factor] = MEASURES[units.findIndex((unit) => unit !== undefined)]!;
    const amount = (readNumber(number, { thousands: factor <= 1 }) ?? 0) * factor;
    if (amount > 0) return { amount, basis };
  }
  const amount = readAmount(BARE.exec(text)?.[1]);
  return amount ? { amount, basis: 'g' } : null;
}

/** What one serving of a food weighs, as it says itself or as its energies tell; null when neither does. */
export function servingGramsFromFood(food: unknown): number | null {
  if (!isRecord(food)) return null;
  const stated = readAmount(food.servingGrams) || readServing(food.servingSize)?.amount;
  if (stated) return stated;
  const [serving, per100] = [readAmount(food.kcalPerServing), readAmount(food.kcalPer100g)];
  return serving && per100 ? round((serving / per100) * 100) : null;
}

/** The same for judging a food: without a serving it is judged by 100 g. */
export const servingGramsOf = (food: unknown): number => servingGramsFromFood(food) ?? 100;
