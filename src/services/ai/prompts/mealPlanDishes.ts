import type { WeekdayKey } from '#/core/days';
import { isRecord, readAmount, readText, recordOr, round } from '#/core/read';
import { sum } from '#/core/stats';
import { pick } from '#/i18n/pick';
import { type Avoided, avoidedIn } from '#/rules/food/avoided';
import { mealMacrosFromIngredients, normalizeIngredients } from '#/rules/meals/macros';
import type { MealIngredient, MealSlot } from '#/rules/meals/record';
import { isSnackSlot } from '#/rules/meals/slots';

export type AiMealCell = {
  name: string;
  ingredients: string[];
  ingredientsDetailed?: MealIngredient[];
  kcal?: number;
  carbs_g?: number;
  protein_g?: number;
  fat_g?: number;
  /** So many grams more than this meal may have of the day's net carbohydrate. */
  overCarbs_g?: number;
  [field: string]: unknown;
};

export type AiDayMeals = { [slot: string]: AiMealCell | null };

export type AiWeekMealPlan = { [day in WeekdayKey]?: AiDayMeals } & {
  calorieTargetPerDay?: number;
  macroTargets?: { carbs_pct?: number; protein_pct?: number; fat_pct?: number };
  notes?: string;
  _partial?: true;
  _missingDays?: WeekdayKey[];
};

const saysMoreThanItsName = (item: MealIngredient) =>
  [item.grams, item.carbs_g, item.protein_g, item.fat_g].some((value) => value !== null);

/** A dish with what its ingredients hold; null without a name. */
export function _canonicalizeMealCell(value: unknown): AiMealCell | null {
  const cell = isRecord(value) ? value : { name: value };
  const name = readText(cell.name);
  if (!name) return null;
  const ingredients = normalizeIngredients(cell.ingredients);
  return {
    ...cell,
    name,
    ingredients: ingredients.map((item) => item.name),
    ...(ingredients.some(saysMoreThanItsName) && { ingredientsDetailed: ingredients }),
    ...mealMacrosFromIngredients(ingredients),
  };
}

const carbsOf = (cell: AiMealCell): number => readAmount(cell.carbs_g) ?? 0;

/** The dishes of a day; a day without any is none. */
function readDishes(value: unknown): AiDayMeals | null {
  const slots = Object.entries(recordOr(value)).map(
    ([slot, cell]) => [slot, _canonicalizeMealCell(cell)] as const,
  );
  return slots.some(([, cell]) => cell) ? Object.fromEntries(slots) : null;
}

/** How the net carbohydrate of a day is shared out. Snacks have no part of their own. */
const CARB_SHARES: Partial<Record<MealSlot, number>> = { breakfast: 0.25, lunch: 0.4, dinner: 0.35 };
const CARB_LEEWAY = 1.1;

/** The net carbohydrate that a meal may have on a day with these meals. An only meal may have all of it. */
export function _perMealNetCarbCap(
  ceiling: number,
  slot: string,
  meals: readonly string[] = Object.keys(CARB_SHARES),
): number | null {
  const share = (meal: string) => CARB_SHARES[meal as MealSlot] ?? 0;
  const all = sum(meals.map(share));
  return share(slot) && all ? (ceiling * share(slot) * CARB_LEEWAY) / all : null;
}

/** The limits that every dish of the plan keeps to. */
export type Limits = { netCarbCeilingG: number | null; avoided: Avoided };

/** Marks the dishes that have more carbohydrate than their meal may have. What they hold stays as it is. */
function markCarbs(day: AiDayMeals, ceiling: number | null): AiDayMeals {
  const meals = Object.keys(day).filter((slot) => day[slot] && !isSnackSlot(slot));
  return Object.fromEntries(
    Object.entries(day).map(([slot, cell]) => {
      const most = ceiling && _perMealNetCarbCap(ceiling, slot, meals);
      const over = cell && most ? round(carbsOf(cell) - most, 1) : 0;
      return [slot, over > 0 ? { ...cell!, overCarbs_g: over } : cell];
    }),
  );
}

/** A day of the answer, its dishes marked where they go too far; null without any dish. */
export function readDay(value: unknown, { netCarbCeilingG }: Limits): AiDayMeals | null {
  const day = readDishes(value);
  return day && markCarbs(day, netCarbCeilingG);
}

/**
 * The dishes to be replaced, each with its reason. A lunch with many carbs is none while the whole day stays within its
 * limit.
 */
export function faultsOf(day: AiDayMeals, { avoided, netCarbCeilingG }: Limits): string[] {
  const dishes = Object.values(day).filter((cell) => cell !== null);
  const isOver = netCarbCeilingG !== null && sum(dishes.map(carbsOf)) > netCarbCeilingG * CARB_LEEWAY;
  return dishes.flatMap((cell) => {
    const reasons = avoidedIn(avoided, cell.name, cell.ingredients);
    if (isOver && cell.overCarbs_g)
      reasons.push(`${carbsOf(cell)} g ${pick('de carbohidratos', 'of carbs')}`);
    return reasons.length ? [`${cell.name} (${reasons.join(', ')})`] : [];
  });
}

/** The day without dishes that hold what the user must not eat; null where none is left. */
export function withoutHarm(day: AiDayMeals, { avoided }: Limits): AiDayMeals | null {
  const safe = Object.entries(day).map(
    ([slot, cell]) =>
      [slot, cell && avoidedIn(avoided, cell.name, cell.ingredients).length ? null : cell] as const,
  );
  return safe.some(([, cell]) => cell) ? Object.fromEntries(safe) : null;
}
