import { estimateMacrosFromCalories, KCAL_PER_G, resolveDietKey } from '#/rules/meals/macros';
import type { PlanMealView } from './meals';

export type MealRowMacros = {
  kcal: number;
  proteinG: number;
  carbG: number;
  fatG: number;
  estimated: boolean;
};

type Grams = NonNullable<PlanMealView['macros']>;

const energyOf = ({ proteinG, carbG, fatG }: Grams) =>
  proteinG * KCAL_PER_G.protein + carbG * KCAL_PER_G.carbs + fatG * KCAL_PER_G.fat;

/** Whether these grams fit the energy. A dish of 700 kcal with 10 g of each would lack most of them. */
export function macrosMatchKcal(macros: Grams, kcal: number): boolean {
  if (kcal <= 0) return true;
  const share = energyOf(macros) / kcal;
  return share >= 0.6 && share <= 1.65;
}

/** What a planned dish holds, the same in its row as in its detail. */
export function resolveMealMacros(
  { kcal, macros, estimated }: Pick<PlanMealView, 'kcal' | 'macros' | 'estimated'>,
  diet?: string | null,
): MealRowMacros | null {
  if (macros && macrosMatchKcal(macros, kcal))
    return { kcal: kcal || energyOf(macros), ...macros, estimated };
  const key = resolveDietKey(diet);
  // On keto a dish that nobody knows would pass for one without carbohydrates.
  if (kcal <= 0 || (!macros && key === 'keto')) return null;
  const { protein_g, carbs_g, fat_g } = estimateMacrosFromCalories(kcal, key);
  return { kcal, proteinG: protein_g, carbG: carbs_g, fatG: fat_g, estimated: true };
}
