import { type DayKey, dayKey, isDayKey, WEEKDAYS, type WeekdayKey, weekdayKey } from '#/core/days';
import { isRecord, listOr, readAmount, readText, recordOr, round } from '#/core/read';
import { readOnce } from '#/rules/readOnce';
import { mealCalories, mealMacros, readMealCell } from './dish';
import type { DayMeals, EatenDay, EatenMeal, MealPlanCell, WeeklyMealPlan } from './record';
import { sortMealSlots } from './slots';

type Moment = { now?: Date; diet?: string | null };
type EatenDays = Record<DayKey, EatenDay>;

/** The named dishes of a weekday in the order of its slots. */
export const dishesOf = (day: unknown): { slot: string; dish: MealPlanCell }[] =>
  sortMealSlots(Object.keys(recordOr(day))).flatMap((slot) => {
    const dish = readMealCell(recordOr(day)[slot]);
    return dish ? [{ slot, dish }] : [];
  });

/** A dish as it is served now: what the day remembers of it. */
export function serve(
  slot: string,
  dish: MealPlanCell,
  atISO: string | null,
  diet?: string | null,
): EatenMeal {
  const macros = mealMacros(dish, { diet });
  return {
    slot,
    name: dish.name,
    kcal: round(mealCalories(dish)),
    proteinG: round(macros?.protein_g ?? 0),
    carbG: round(macros?.carbs_g ?? 0),
    fatG: round(macros?.fat_g ?? 0),
    ...(dish.image && { image: dish.image }),
    atISO,
  };
}

const readEatenMeal = (value: unknown): EatenMeal | null => {
  const { slot, name, image, atISO, ...grams } = recordOr(value);
  if (!readText(slot) || !readText(name)) return null;
  const whole = (field: string) => round(readAmount(grams[field]) ?? 0);
  return {
    slot: readText(slot)!,
    name: readText(name)!,
    kcal: whole('kcal'),
    proteinG: whole('proteinG'),
    carbG: whole('carbG'),
    fatG: whole('fatG'),
    ...(readText(image) && { image: readText(image)! }),
    atISO: readText(atISO),
  };
};

const readEatenDay = readOnce((row): EatenDay | null => {
  const meals = listOr(row.meals)
    .map(readEatenMeal)
    .filter((meal) => meal !== null);
  return meals.length
    ? { planned: Math.max(meals.length, round(readAmount(row.planned) ?? 0)), meals }
    : null;
});

const readDay = readOnce(
  (day): DayMeals => Object.fromEntries(Object.keys(day).map((slot) => [slot, readMealCell(day[slot])])),
);

/** Dishes used to carry the days on which they were eaten; a dish that was replaced took its past with it. */
function oldMarks(plan: Record<string, unknown>): { day: DayKey; planned: number; meal: EatenMeal }[] {
  return WEEKDAYS.flatMap((weekday) => {
    const dishes = dishesOf(plan[weekday]);
    return dishes.flatMap(({ slot, dish }) => {
      const cell = recordOr(recordOr(plan[weekday])[slot]);
      const times = recordOr(cell.eatenAt);
      return listOr(cell.eaten)
        .filter(isDayKey)
        .map((day) => ({ day, planned: dishes.length, meal: serve(slot, dish, readText(times[day])) }));
    });
  });
}

const withMeal = (row: EatenDay | undefined, planned: number, meal: EatenMeal): EatenDay => {
  const meals = [...(row?.meals ?? []).filter(({ slot }) => slot !== meal.slot), meal];
  const order = sortMealSlots(meals.map(({ slot }) => slot));
  meals.sort((a, b) => order.indexOf(a.slot) - order.indexOf(b.slot));
  return { planned: Math.max(planned, row?.planned ?? 0, meals.length), meals };
};

const readPlan = readOnce((plan): WeeklyMealPlan => {
  const week = WEEKDAYS.filter((day) => isRecord(plan[day])).map((day) => [
    day,
    readDay(plan[day] as Record<string, unknown>),
  ]);
  const days: EatenDays = {};
  for (const [key, row] of Object.entries(plan)) {
    const read = isRecord(row) && isDayKey(key) ? readEatenDay(row) : null;
    if (read) days[key] = read;
  }
  for (const { day, planned, meal } of oldMarks(plan)) {
    const isKnown = days[day]?.meals.some(({ slot }) => slot === meal.slot);
    if (!isKnown) days[day] = withMeal(days[day], planned, meal);
  }
  return { ...Object.fromEntries(week), ...days };
});

/** The plan out of whatever is stored or comes from elsewhere. */
export const readMealPlan = (value: unknown): WeeklyMealPlan => (isRecord(value) ? readPlan(value) : {});

const daysOf = (plan: WeeklyMealPlan) => plan as EatenDays;

/** What was eaten of the plan on a day, as it was on that day. */
export const eatenOn = (meals: unknown, day: DayKey): EatenMeal[] =>
  isDayKey(day) ? (daysOf(readMealPlan(meals))[day]?.meals ?? []) : [];

/** How many dishes were planned for a day: then, if something was eaten of them, else as the week has it now. */
export const plannedOn = (meals: unknown, day: DayKey): number => {
  const plan = readMealPlan(meals);
  return daysOf(plan)[day]?.planned ?? dishesOf(plan[weekdayKey(day)]).length;
};

/** Every day on which something of the plan was eaten, the oldest first. */
export const eatenDays = (meals: unknown): DayKey[] =>
  Object.keys(readMealPlan(meals)).filter(isDayKey).sort();

/** Marks the dish that a slot holds on a day as eaten, or takes the mark back. */
export function markMealEaten(
  meals: unknown,
  day: DayKey,
  slot: string,
  eaten: boolean,
  { now = new Date(), diet }: Moment = {},
): WeeklyMealPlan {
  const plan = readMealPlan(meals);
  const row = daysOf(plan)[day];
  const isEaten = !!row?.meals.some((meal) => meal.slot === slot);
  if (!isDayKey(day) || isEaten === eaten) return plan;
  if (!eaten) {
    const { [day]: _, ...rest } = daysOf(plan);
    const left = row!.meals.filter((meal) => meal.slot !== slot);
    return (left.length ? { ...rest, [day]: { ...row!, meals: left } } : rest) as WeeklyMealPlan;
  }
  const dishes = dishesOf(plan[weekdayKey(day)]);
  const planned = dishes.find((dish) => dish.slot === slot);
  if (!planned) return plan;
  const meal = serve(slot, planned.dish, now.toISOString(), diet);
  return { ...plan, [day]: withMeal(row, dishes.length, meal) };
}

export const toggleMealEaten = (meals: unknown, day: DayKey, slot: string, moment?: Moment): WeeklyMealPlan =>
  markMealEaten(meals, day, slot, !eatenOn(meals, day).some((meal) => meal.slot === slot), moment);

/**
 * Puts a dish into a slot of the week, or null to empty it. Correcting the dish that was eaten today corrects
 * today as well; another dish in its place, and every day before, leave what was eaten alone.
 */
export function setMealCell(
  meals: unknown,
  weekday: WeekdayKey,
  slot: string,
  cell: MealPlanCell | null,
  { now = new Date(), diet }: Moment = {},
): WeeklyMealPlan {
  const plan = readMealPlan(meals);
  const next = { ...plan, [weekday]: { ...plan[weekday], [slot]: cell } };
  const today = dayKey(now);
  const eaten = weekdayKey(today) === weekday && eatenOn(plan, today).find((meal) => meal.slot === slot);
  if (!eaten || eaten.name !== cell?.name) return next;
  return { ...next, [today]: withMeal(daysOf(plan)[today], 0, serve(slot, cell, eaten.atISO, diet)) };
}

/** Puts a whole new week in the place of the old one; what was eaten stays. */
export function replaceWeek(meals: unknown, week: WeeklyMealPlan): WeeklyMealPlan {
  const past = Object.entries(readMealPlan(meals)).filter(([key]) => isDayKey(key));
  const coming = Object.entries(readMealPlan(week)).filter(([key]) => !isDayKey(key));
  return Object.fromEntries([...coming, ...past]) as WeeklyMealPlan;
}

/** Whether the week holds anything; the days already eaten are no plan. */
export const hasMealPlan = (meals: unknown): boolean => {
  const plan = readMealPlan(meals);
  return WEEKDAYS.some((day) => dishesOf(plan[day]).length > 0);
};
