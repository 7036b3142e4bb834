import { amountOr0, isRecord, listOr, own, readAmount, readText, round } from '#/core/read';
import { sum } from '#/core/stats';
import type { MealIngredient } from './record';

export type DietKey = 'keto' | 'balanced' | 'muscle' | 'lowcarb' | 'mediterranean' | 'vegan';
export type MacroGrams = { carbs_g: number; protein_g: number; fat_g: number };

export const KCAL_PER_G = { carbs: 4, protein: 4, fat: 9 } as const;

/** The shares of a day's energy, in percent. */
export const DIET_RATIOS: Record<DietKey, { c: number; p: number; f: number }> = {
  keto: { c: 5, p: 25, f: 70 },
  balanced: { c: 50, p: 25, f: 25 },
  muscle: { c: 40, p: 35, f: 25 },
  lowcarb: { c: 20, p: 35, f: 45 },
  mediterranean: { c: 50, p: 20, f: 30 },
  vegan: { c: 55, p: 20, f: 25 },
};

export const DIET_KEY_ALIASES: Record<string, DietKey> = {
  equilibrada: 'balanced',
  balanceada: 'balanced',
  balanced: 'balanced',
  keto: 'keto',
  cetogénica: 'keto',
  cetogenica: 'keto',
  mediterránea: 'mediterranean',
  mediterranea: 'mediterranean',
  mediterranean: 'mediterranean',
  vegana: 'vegan',
  vegan: 'vegan',
  vegetariana: 'vegan',
  vegetarian: 'vegan',
  'masa muscular': 'muscle',
  muscle: 'muscle',
  músculo: 'muscle',
  musculo: 'muscle',
  'low carb': 'lowcarb',
  lowcarb: 'lowcarb',
  'bajo en carbos': 'lowcarb',
  'baja en carbos': 'lowcarb',
  paleo: 'lowcarb',
};

export const MACRO_COLORS = {
  kcal: '#0F766E',
  brand: '#0F766E',
  carbs: '#0E7490',
  protein: '#F59E0B',
  fat: '#F43F5E',
} as const;

export const macroColor = (key: string): string => own(MACRO_COLORS, key) ?? MACRO_COLORS.brand;

const isDietKey = (key: string): key is DietKey => Object.hasOwn(DIET_RATIOS, key);

/** The diet that a name in either language means; "balanced" for one that nobody knows. */
export function resolveDietKey(name: string | null | undefined): DietKey {
  const key = (name ?? '').trim().toLowerCase();
  return isDietKey(key) ? key : (own(DIET_KEY_ALIASES, key) ?? 'balanced');
}

/** Grams that would give this energy in the shares of a diet. */
export function estimateMacrosFromCalories(kcal: number, diet: DietKey): MacroGrams {
  const { c, p, f } = DIET_RATIOS[diet];
  const grams = (share: number, perGram: number) => round((kcal * share) / (c + p + f) / perGram, 1);
  return {
    carbs_g: grams(c, KCAL_PER_G.carbs),
    protein_g: grams(p, KCAL_PER_G.protein),
    fat_g: grams(f, KCAL_PER_G.fat),
  };
}

/** What a portion holds of a product whose label speaks of 100 g. */
export function scaleNutrimentsTo(label: Record<string, unknown>, grams = 100): MacroGrams {
  const scaled = (value: unknown) => round((amountOr0(value) * grams) / 100, 1);
  return {
    carbs_g: scaled(label.carbs100g),
    protein_g: scaled(label.protein100g),
    fat_g: scaled(label.fat100g),
  };
}

/** The items of a typed list. A comma between two digits is a decimal mark: "1,5 kg papas" is one item. */
export const splitItems = (text: string): string[] =>
  text
    .split(/[\n;]|,(?!\d)|(?<!\d),/)
    .map((item) => item.trim())
    .filter(Boolean);

export function normalizeIngredient(value: unknown): MealIngredient | null {
  const source = isRecord(value) ? value : typeof value === 'string' ? { name: value } : {};
  const name = readText(source.name);
  if (!name) return null;
  return {
    name,
    grams: readAmount(source.grams ?? source.g),
    carbs_g: readAmount(source.carbs_g),
    protein_g: readAmount(source.protein_g),
    fat_g: readAmount(source.fat_g),
    kcal: readAmount(source.kcal ?? source.calories),
  };
}

export const normalizeIngredients = (value: unknown): MealIngredient[] =>
  (typeof value === 'string' ? splitItems(value) : listOr(value))
    .map(normalizeIngredient)
    .filter((item) => item !== null);

const knowsMacros = (item: MealIngredient) =>
  item.carbs_g !== null || item.protein_g !== null || item.fat_g !== null;

/** The sum over the ingredients that say what they hold; null when none does. */
export function mealMacrosFromIngredients(
  items: readonly MealIngredient[] = [],
): (MacroGrams & { kcal: number }) | null {
  const known = items.filter(knowsMacros);
  if (!known.length) return null;
  const total = (field: 'carbs_g' | 'protein_g' | 'fat_g') => sum(known.map((item) => item[field] ?? 0));
  const [carbs, protein, fat] = [total('carbs_g'), total('protein_g'), total('fat_g')];
  return {
    carbs_g: round(carbs, 1),
    protein_g: round(protein, 1),
    fat_g: round(fat, 1),
    kcal: round(carbs * KCAL_PER_G.carbs + protein * KCAL_PER_G.protein + fat * KCAL_PER_G.fat),
  };
}

export const ingredientsToText = (items: readonly MealIngredient[]): string =>
  items.map(({ name }) => name).join(', ');

/** "150 g arroz" */
export const ingredientLabel = ({ name, grams }: MealIngredient): string =>
  grams === null ? name : `${round(grams)} g ${name}`;
