import { round } from '#/core/read';
import { t } from '#/i18n/t';
import { mealMacros } from '#/rules/meals/dish';
import type { MealIngredient, MealPlanCell } from '#/rules/meals/record';
import type { FoodLogEntry, Per100Food, ScannedFood } from './record';
import { normalizeScannedFood } from './scanned';
import { scaleMacros } from './userFood';

/** How many servings an entry is that is counted in nothing else. */
export const servingsOf = ({ qtyN, unitId }: FoodLogEntry): number => (unitId === 'serving' && qtyN) || 1;

/** A logged food as the portion sheet takes it. Where only its totals are known, they are those of its servings. */
export function entryToFood(entry: FoodLogEntry): Per100Food {
  const { name, source, per100, basis = 'g', servingGrams = null } = entry;
  if (per100) return { name, brand: null, per100, basis, servingGrams, source };
  const { kcal, proteinG, carbG, fatG, fiberG, sugarG, sodiumMg } = entry;
  const servings = servingsOf(entry);
  return {
    name,
    brand: null,
    per100: {
      kcal: kcal / servings,
      protein_g: proteinG / servings,
      carbs_g: carbG / servings,
      fat_g: fatG / servings,
      ...(fiberG && { fiber_g: fiberG / servings }),
      ...(sugarG && { sugar_g: sugarG / servings }),
      ...(sodiumMg && { sodium_mg: sodiumMg / servings }),
    },
    basis: 'g',
    servingGrams: 100,
    isWhole: true,
    source,
  };
}

/** Something of which somebody only knows the energy: "two eggs and toast, about 350 kcal". */
export const toldFood = (name: string): Per100Food => ({
  name,
  brand: null,
  per100: { kcal: null, protein_g: null, carbs_g: null, fat_g: null },
  basis: 'g',
  servingGrams: 100,
  isWhole: true,
  source: 'manual',
});

/** One serving of a food, or 100 g where nobody knows how much that is, as an ingredient of a dish. */
function servingOf(food: ScannedFood): MealIngredient {
  const known = normalizeScannedFood(food);
  const grams = known.servingGrams ?? 100;
  const { kcal, carbs_g, protein_g, fat_g } = scaleMacros(known, grams, 'g');
  return { name: known.name || t('food.unnamed'), grams, kcal, carbs_g, protein_g, fat_g };
}

/**
 * A dish of the week with a serving of a food beside it. Energy and grams are added where the dish knows its
 * own; where it doesn't, their sum would be untrue.
 */
export function withFood(dish: MealPlanCell | null | undefined, food: ScannedFood): MealPlanCell {
  const serving = servingOf(food);
  const { name, kcal, carbs_g, protein_g, fat_g } = serving;
  const grams = { carbs_g: carbs_g ?? 0, protein_g: protein_g ?? 0, fat_g: fat_g ?? 0 };
  // These names may have been typed.
  const isOwn = ['user', 'estimate'].includes(food.source) && { isOwn: true as const };
  const feeds = grams.carbs_g || grams.protein_g || grams.fat_g;
  if (!dish) {
    return {
      name,
      ingredients: '',
      ...(kcal && { calories: kcal }),
      ...(feeds && { ...grams, macroSource: 'scan' }),
      ...(food.nutriments && { nutriments: food.nutriments }),
      ...isOwn,
    };
  }
  const { nutriments: _, ...rest } = dish;
  const known = mealMacros(dish, { estimate: false });
  return {
    ...rest,
    name: `${dish.name} + ${name}`,
    ...isOwn,
    ...(dish.calories && { calories: dish.calories + (kcal ?? 0) }),
    ...(dish.ingredientsDetailed && { ingredientsDetailed: [...dish.ingredientsDetailed, serving] }),
    ...(known && {
      carbs_g: round(known.carbs_g + grams.carbs_g, 1),
      protein_g: round(known.protein_g + grams.protein_g, 1),
      fat_g: round(known.fat_g + grams.fat_g, 1),
    }),
  };
}
