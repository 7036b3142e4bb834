import type { MealSlot } from './record';

export const MEAL_SLOT_ORDER: readonly MealSlot[] = ['breakfast', 'snack', 'lunch', 'snack2', 'dinner'];

/** The meals that every day has. */
export const DAILY_MEALS = ['breakfast', 'lunch', 'dinner'] as const satisfies MealSlot[];
export type DailyMeal = (typeof DAILY_MEALS)[number];

export const isMealSlot = (slot: unknown): slot is MealSlot => MEAL_SLOT_ORDER.includes(slot as MealSlot);

export const isSnackSlot = (slot: string): boolean => slot === 'snack' || slot === 'snack2';

const SLOTS_BY_COUNT: Record<number, readonly MealSlot[]> = {
  1: ['lunch'],
  2: ['lunch', 'dinner'],
  3: DAILY_MEALS,
  4: ['breakfast', 'lunch', 'snack', 'dinner'],
  5: MEAL_SLOT_ORDER,
};

/** The slots of a day with so many meals; three where the number says nothing. */
export const mealSlotsFor = (mealsPerDay: number | null): MealSlot[] => [
  ...(SLOTS_BY_COUNT[mealsPerDay ?? 3] ?? SLOTS_BY_COUNT[3]!),
];

const position = (slot: string) => {
  const at = MEAL_SLOT_ORDER.indexOf(slot as MealSlot);
  return at < 0 ? MEAL_SLOT_ORDER.length : at;
};

/** In the order of the day; what isn't a slot comes last, as it stood. */
export const sortMealSlots = <T extends string>(slots: readonly T[]): T[] =>
  [...slots].sort((a, b) => position(a) - position(b));
