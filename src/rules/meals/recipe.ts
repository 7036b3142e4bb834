/*
 * Reads a stored record as a meal cell first, then adds what a recipe has besides: id, servings,
 * measures and steps. A record that gives no cell gives null.
 */
import { djb2 } from '#/core/ids';
import { listOr, readAbove0, textList, textOr } from '#/core/read';
import { readOnce } from '#/rules/readOnce';
import { knownCalories, mealMacros, readMealCell } from './dish';
import type { SavedRecipe } from './record';

/** A dish that the user kept. Its energy is 0 where nobody has measured it: only the week shows a guess. */
export const readSavedRecipe = readOnce((record): SavedRecipe | null => {
  const dish = readMealCell(record);
  if (!dish) return null;
  const macros = mealMacros(dish, { estimate: false });
  const servings = readAbove0(record.servings);
  // Blank measures keep their place, so that later ones stay beside their ingredient; the field
  // goes only when all are blank.
  const measures = listOr(record.measures).map((measure) => textOr(measure));
  // Without an id, recipes of the same name get the same one.
  return {
    id: textOr(record.id, `recipe_${djb2(dish.name)}`),
    name: dish.name,
    ingredients: dish.ingredients,
    ...(measures.some(Boolean) && { measures }),
    ...(servings && { servings }),
    calories: knownCalories(dish) ?? 0,
    carbs_g: macros?.carbs_g ?? 0,
    protein_g: macros?.protein_g ?? 0,
    fat_g: macros?.fat_g ?? 0,
    steps: textList(record.steps),
    createdAt: textOr(record.createdAt),
    ...(dish.isOwn && { isOwn: true }),
  };
});
