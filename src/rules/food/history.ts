import type { DayKey } from '#/core/days';
import { remember } from '#/core/remember';
import { planMealHasRealDup } from '#/rules/meals/dayMacros';
import { eatenDays, eatenOn } from '#/rules/meals/eaten';
import type { EatenMeal, WeeklyMealPlan } from '#/rules/meals/record';
import { entriesForDay, sumLog } from './log';
import type { FoodLog, FoodLogEntry, FoodTotals } from './record';

/** A dish of the plan that was eaten, beside what was logged. */
export type EatenPlanned = EatenMeal & { source: 'plan' };
export type FoodDay = { key: DayKey; entries: (EatenPlanned | FoodLogEntry)[]; totals: FoodTotals };

/** Every day on which something is known to have been eaten, the newest first. */
export const foodDays = remember((log: FoodLog, meals: WeeklyMealPlan): DayKey[] => {
  const logged = Object.keys(log).filter((day) => log[day]?.length);
  return [...new Set([...logged, ...eatenDays(meals)])].sort().reverse();
});

/** What was eaten on a day. A dish of the plan that was logged too counts once, as in the diary. */
export function foodDay(log: FoodLog, meals: WeeklyMealPlan, key: DayKey): FoodDay {
  const logged = entriesForDay(log, key);
  const planned = eatenOn(meals, key)
    .filter((meal) => !meal.entry && !planMealHasRealDup({ ...meal, mealType: meal.slot }, logged))
    .map((meal): EatenPlanned => ({ ...meal, source: 'plan' }));
  const entries = planned.length ? [...planned, ...logged] : logged;
  return { key, entries, totals: sumLog(entries) };
}
