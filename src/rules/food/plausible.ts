import type { Per100 } from './record';

// Kilojoules taken for kilocalories, the figures of a whole package, a slip of the finger, an AI's billion: what no
// food can hold counts as unknown. It is never cut down to what would be possible, for that would be untrue as well.

/** Pure fat has 900 kcal in 100 g. */
const MOST_KCAL = 910;
const MOST_GRAMS = 100;
/** Of something that was eaten in one go. Nobody eats more than three kilos. */
export const MOST_EATEN_G = 3000;
export const MOST_EATEN_KCAL = (MOST_KCAL * MOST_EATEN_G) / 100;

export const possibleKcal = (kcal: number | null, grams = 100): number | null =>
  kcal !== null && kcal > (MOST_KCAL * grams) / 100 ? null : kcal;

export const possibleGrams = (nutrient: number | null, grams = 100): number | null =>
  nutrient !== null && nutrient > (MOST_GRAMS * grams) / 100 ? null : nutrient;

export const eatenKcal = (kcal: number | null): number | null => possibleKcal(kcal, MOST_EATEN_G);
export const eatenGrams = (nutrient: number): number => possibleGrams(nutrient, MOST_EATEN_G) ?? 0;

export const MACRO_FIELDS = ['protein_g', 'carbs_g', 'fat_g'] as const;

/** The figures of 100 g that can't be true. Who typed them is asked. */
export const impossibleFigures = (per100: Per100): (keyof Per100)[] => [
  ...(possibleKcal(per100.kcal) === per100.kcal ? [] : (['kcal'] as const)),
  ...MACRO_FIELDS.filter((field) => possibleGrams(per100[field]) !== per100[field]),
];

/** The figures of 100 g without those that can't be true. */
export const possiblePer100 = (per100: Per100): Per100 => {
  const impossible = impossibleFigures(per100);
  return impossible.length
    ? { ...per100, ...Object.fromEntries(impossible.map((field) => [field, null])) }
    : per100;
};

/** What the label means if its energy was copied in the other unit. */
export const kcalOfKj = (kj: number): number => Math.round(kj / 4.184);
