import { WEEKDAYS } from '#/core/days';
import { remember } from '#/core/remember';
import { fold } from '#/core/text';
import { dishesOf } from '#/rules/meals/eaten';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { MEAL_HOURS } from '#/rules/meals/weekFront';
import { useApp } from '#/state/app';

const hoursOf = remember(
  (meals: WeeklyMealPlan) =>
    new Map(
      WEEKDAYS.flatMap((day) =>
        dishesOf(meals[day]).map(({ slot, dish }) => [fold(dish.name), MEAL_HOURS[slot] ?? 12] as const),
      ),
    ),
);

/** The hour for the sky behind a dish without a photo: that of its planned meal, or midday. */
export const useDishHour = (name: string): number => hoursOf(useApp().meals).get(fold(name)) ?? 12;
