import {
  addDays,
  type DayKey,
  dayKey,
  mondayOf,
  parseDay,
  WEEKDAYS,
  type WeekdayKey,
  weekdayKey,
} from '#/core/days';
import { isRecord, recordOr } from '#/core/read';
import { sum } from '#/core/stats';
import { t, tx } from '#/i18n/t';
import { DAYS, writeDate } from '#/i18n/time';
import type { Child } from '#/rules/agenda/record';
import type { UserProfile } from '#/rules/profile/record';
import { type CellMacros, mealCalories, mealMacros, normalizeMealCell, readMealCell } from './dish';
import { dishesOf } from './eaten';
import type { DayMeals, MealPlanCell, MealSlot, WeeklyMealPlan } from './record';
import { isSnackSlot, MEAL_SLOT_ORDER } from './slots';

/** A slot as the meals screen shows it. */
export type MealType = { readonly key: MealSlot; readonly label: string; icon: string; emoji: string };

const mealType = (key: MealSlot, icon: string, emoji: string): MealType => ({
  key,
  get label() {
    return t(`meals.mealType.${key}`);
  },
  icon,
  emoji,
});

export const MEAL_TYPES: readonly MealType[] = [
  mealType('breakfast', 'sunny', '☕'),
  mealType('snack', 'nutrition', '🍎'),
  mealType('lunch', 'restaurant', '🍽'),
  mealType('snack2', 'nutrition', '🥨'),
  mealType('dinner', 'moon', '🌙'),
];

export const MEAL_TYPE_ORDER = MEAL_SLOT_ORDER;

/** The slots that every day has. */
export const PLAN_MEAL_TYPES: readonly MealType[] = MEAL_TYPES.filter(({ key }) => !isSnackSlot(key));

const template = (key: 'oatmeal' | 'arepa' | 'chickenSalad' | 'pestoPasta' | 'veggieSoup' | 'riceBeans') => ({
  key,
  get name() {
    return t(`meals.template.${key}.name`);
  },
  get ingredients() {
    return t(`meals.template.${key}.ingredients`);
  },
});

/** Ready dishes for an empty slot. */
export const MEAL_TEMPLATES = [
  template('oatmeal'),
  template('arepa'),
  template('chickenSalad'),
  template('pestoPasta'),
  template('veggieSoup'),
  template('riceBeans'),
] as const;

export const MACRO_FIELDS = [
  { key: 'carbs', field: 'carbs_g', short: 'carbsShort' },
  { key: 'protein', field: 'protein_g', short: 'proteinShort' },
  { key: 'fat', field: 'fat_g', short: 'fatShort' },
] as const;

/** The letter of a macro, "" for what is none. */
export function macroShort(key: string): string {
  const macro = MACRO_FIELDS.find((field) => field.key === key);
  return macro ? t(`macros.${macro.short}`) : '';
}

export const todayKey = (today: DayKey = dayKey()): WeekdayKey => weekdayKey(today);

/** "14 oct": the date of a weekday in the week of `today`. */
export function captionForDay(weekday: string, today: DayKey = dayKey()): string {
  const at = WEEKDAYS.indexOf(weekday as WeekdayKey);
  if (at < 0) return '';
  const day: DayKey = addDays(mondayOf(today), at);
  return writeDate(parseDay(day)!, { day: 'numeric', month: 'short' });
}

/** The rows of a day's card: the slots that the day has, else breakfast, lunch and dinner. */
export function mealTypesForDay(day: DayMeals): readonly MealType[] {
  const slots = Object.keys(day);
  return slots.length ? MEAL_TYPES.filter(({ key }) => slots.includes(key)) : PLAN_MEAL_TYPES;
}

/** Whether an AI's answer can fill a slot: with nothing, or with a dish that has a name. */
const isValidMealCell = (value: unknown): boolean =>
  value == null || typeof value === 'string' || (isRecord(value) && readMealCell(value) !== null);

/** Whether an AI's answer is a whole week. */
export const isValidMealPlan = (plan: unknown): boolean =>
  WEEKDAYS.every((weekday) => {
    const day = recordOr(plan)[weekday];
    return isRecord(day) && PLAN_MEAL_TYPES.every(({ key }) => isValidMealCell(day[key]));
  });

/** The week of an AI's answer that passed `isValidMealPlan`. */
export function planToMeals(plan: unknown): WeeklyMealPlan {
  const week: WeeklyMealPlan = {};
  for (const weekday of WEEKDAYS) {
    const day = recordOr(recordOr(plan)[weekday]);
    week[weekday] = Object.fromEntries(PLAN_MEAL_TYPES.map(({ key }) => [key, normalizeMealCell(day[key])]));
  }
  return week;
}

/**
 * A week as it is cooked for so many people ("2", "5+"). The amounts of its ingredients are for one serving: for several
 * people they would say too little in the shop, so they are left out.
 */
export function cookedFor(week: WeeklyMealPlan, people: unknown): WeeklyMealPlan {
  if (!(Number.parseInt(String(people), 10) > 1)) return week;
  const served: WeeklyMealPlan = { ...week };
  for (const weekday of WEEKDAYS) {
    const day = Object.entries(week[weekday] ?? {}).map(([slot, dish]) => {
      if (!dish) return [slot, dish];
      const { ingredientsDetailed, ...rest } = dish;
      const named = ingredientsDetailed?.map(({ name }) => name).join(', ') ?? '';
      return [slot, { ...rest, ingredients: rest.ingredients || named }];
    });
    if (week[weekday]) served[weekday] = Object.fromEntries(day);
  }
  return served;
}

/**
 * For how many somebody shops and cooks: a partner who lives elsewhere doesn't eat here. Children were told to the profile
 * or are in the agenda, and some only in one of them.
 */
export function peopleAtHome({
  profile,
  children,
}: {
  profile: Pick<UserProfile, 'relationship' | 'kids'> | null;
  children: readonly Child[];
}): number {
  const { relationship, kids } = profile ?? {};
  const told = kids?.has ? (kids.count ?? 1) : 0;
  return 1 + Number(relationship === 'couple') + Math.max(told, children.length);
}

/** The same week with only the dishes of these names. */
export function onlyDishes(week: WeeklyMealPlan, names: readonly string[]): WeeklyMealPlan {
  const left: WeeklyMealPlan = {};
  for (const weekday of WEEKDAYS) {
    const dishes = dishesOf(week[weekday]).filter(({ dish }) => names.includes(dish.name));
    left[weekday] = Object.fromEntries(dishes.map(({ slot, dish }) => [slot, dish]));
  }
  return left;
}

/** Whether the user has typed a dish. One that has nothing but a name was typed, too. */
const isTyped = ({ name: _, ingredients, source: __, isOwn, ...more }: MealPlanCell) =>
  isOwn || !(ingredients || Object.keys(more).length);

/** Every dish of the week that can have a picture, once, as it is first written. What the user has typed has none. */
export function collectMealCells(week: WeeklyMealPlan): { name: string; ingredients: string }[] {
  const dishes = new Map<string, { name: string; ingredients: string }>();
  for (const { dish } of WEEKDAYS.flatMap((weekday) => dishesOf(week[weekday]))) {
    const known = dish.name.toLowerCase();
    if (!isTyped(dish) && !dishes.has(known))
      dishes.set(known, { name: dish.name, ingredients: dish.ingredients });
  }
  return [...dishes.values()];
}

const slotLabel = (slot: string) => tx(`meals.mealType.${slot}`, { defaultValue: slot });

/** The week as the sections of a saved plan. */
export const weeklyMealsToSections = (week: WeeklyMealPlan): { heading: string; items: string[] }[] =>
  DAYS.map(({ key, label }) => ({
    heading: label,
    items: dishesOf(week[key]).map(({ slot, dish }) => `${slotLabel(slot)}: ${dish.name}`),
  })).filter(({ items }) => items.length);

/** The energy of every dish that the day's card lists. */
export const sumDayCalories = (day: DayMeals | null | undefined): number =>
  sum(dishesOf(day).map(({ dish }) => mealCalories(dish)));

export function sumDayMacros(day: DayMeals | null | undefined, diet?: string | null): CellMacros | null {
  const parts = dishesOf(day)
    .map(({ dish }) => mealMacros(dish, { diet }))
    .filter((macros) => macros !== null);
  if (!parts.length) return null;
  const total = (field: 'carbs_g' | 'protein_g' | 'fat_g') => sum(parts.map((macros) => macros[field]));
  return {
    carbs_g: total('carbs_g'),
    protein_g: total('protein_g'),
    fat_g: total('fat_g'),
    estimated: parts.some(({ estimated }) => estimated),
  };
}

const MOST_KCAL = 4000;

/** The energy that an AI's reply speaks of: "unas 1.200 kcal" is twelve hundred. Null for less than two digits. */
export function parseIntCalories(reply: string): number | null {
  const match = /-?(?:\d{1,2}[.,\u00a0\u202f]\d{3}(?!\d)|\d{2,5})/.exec(reply);
  const kcal = match ? Number(match[0].replace(/[^\d-]/, '')) : 0;
  return kcal > 0 ? Math.min(MOST_KCAL, kcal) : null;
}
