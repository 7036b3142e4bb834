import { type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { sum } from '#/core/stats';
import { type EmptyStomach, mayEatAt } from '#/rules/agenda/emptyStomach';
import { dailyWindow } from '#/rules/fasting/changes';
import type { FastingState } from '#/rules/fasting/record';
import { countedFast } from '#/rules/fasting/running';
import { currentPhase, type EatingWindowStatus, formatHHMM } from '#/rules/fasting/window';
import { type AllergySources, avoidedIn } from '#/rules/food/avoided';
import type { FoodLogEntry, WaterLog } from '#/rules/food/record';
import { glassesOn, waterGoal } from '#/rules/food/water';
import { asTold, type PlanMealView, planTodayMeals } from '#/rules/plan/meals';
import type { Limits } from '#/rules/profile/safety';
import type { Trip } from '#/rules/travel/record';
import { isMealOver, LEAST_MEAL, planMealHasRealDup, slotOfEntry } from './dayMacros';
import { hasMealPlan } from './eaten';
import { splitItems } from './macros';
import { runningLow, spoilingSoon } from './pantry';
import type { PantryItem, WeeklyMealPlan } from './record';
import { DAILY_MEALS, type DailyMeal } from './slots';
import { MEAL_HOURS, mealsHad, openPlaces } from './weekFront';

/** Everything that a day of food is about: what the page of the section says is worked out from this. */
export type FoodState = {
  meals: PlanMealView[];
  /** What is eaten next; null when all of it is eaten, or nothing was planned. */
  next: PlanMealView | null;
  /** Nothing more is eaten today: all that was planned is, or dinner. After breakfast without a plan it is not. */
  isOver: boolean;
  /** What the next dish has of what this person must not eat. */
  harm: string[];
  /** Meals of the week that are still to come and have no dish; null for somebody who plans none. */
  open: number | null;
  /** What was eaten of the day's main meals, planned or not. */
  eaten: EatenMeal[];
  pantry: { total: number; low: PantryItem[]; expiring: PantryItem[] };
  water: { count: number; goal: number };
  /** Until when one eats or fasts; null for somebody who has no such hours, or who must not fast. */
  fasting: (Pick<EatingWindowStatus, 'phase' | 'nextHHMM'> & { opens: string }) | null;
};

export type EatenMeal = {
  mealType: DailyMeal;
  names: string[];
  kcal: number;
  at: string | null;
  /** It stands in the diary. */
  isLogged: boolean;
};

/** The ticked dishes and the diary together, as the day's energy counts them. */
function eatenMealsOf(planned: readonly PlanMealView[], entries: readonly FoodLogEntry[]): EatenMeal[] {
  return DAILY_MEALS.flatMap((mealType) => {
    const foods = entries.filter((entry) => slotOfEntry(entry) === mealType);
    const dish = planned.find((meal) => meal.mealType === mealType);
    const ticked = dish?.done && !dish.isLogged && !planMealHasRealDup(dish, entries) ? dish : null;
    const all = ticked ? [ticked, ...foods] : foods;
    const kcal = sum(all.map((food) => food.kcal));
    if (!ticked && kcal < LEAST_MEAL) return [];
    return {
      mealType,
      names: all.map(({ name }) => name),
      kcal,
      at: ticked?.eatenAt ?? foods[0]?.createdAt ?? null,
      isLogged: foods.length > 0,
    };
  });
}

/** The plan with what was really eaten: a dish that was ticked, and what was noted beside it or in its place. */
function withEaten(planned: readonly PlanMealView[], eaten: readonly EatenMeal[]): PlanMealView[] {
  const order = (meal: { mealType: string }) => MEAL_HOURS[meal.mealType] ?? 24;
  const unplanned = eaten.filter(({ mealType }) => !planned.some((meal) => meal.mealType === mealType));
  return [
    ...planned.map((meal) => {
      const real = eaten.find(({ mealType }) => mealType === meal.mealType);
      return real && meal.done ? { ...meal, name: real.names.join(', '), kcal: real.kcal } : meal;
    }),
    ...unplanned.map(
      ({ mealType, names, kcal, at }): PlanMealView => ({
        mealType,
        name: names.join(', '),
        kcal,
        done: true,
        ingredients: '',
        ingredientsDetailed: null,
        macros: null,
        estimated: false,
        steps: null,
        stepsDone: null,
        image: null,
        eatenAt: at,
        isLogged: true,
      }),
    ),
  ].sort((one, other) => order(one) - order(other));
}

/** Today's meals with what was really eaten, and the one that comes next: every screen names the same. */
export function mealsOfToday(
  meals: WeeklyMealPlan,
  entries: readonly FoodLogEntry[],
  diet: string | null,
  now: Date,
  emptyStomach?: EmptyStomach | null,
): Pick<FoodState, 'meals' | 'next' | 'eaten'> {
  const today = dayKey(now);
  const planned = planTodayMeals(meals, { diet, today });
  const eaten = eatenMealsOf(planned, entries);
  const all = withEaten(planned, eaten).filter(
    ({ done, mealType }) => done || mayEatAt(MEAL_HOURS[mealType], emptyStomach),
  );
  const waiting = all.filter(({ done }) => !done);
  // The first meal whose time hasn't passed; late in the evening the last one that wasn't ticked.
  const next = waiting.find(({ mealType }) => !isMealOver(mealType, now)) ?? waiting.at(-1) ?? null;
  return { meals: all, next, eaten };
}

type Kept = {
  meals: WeeklyMealPlan;
  trips?: readonly Trip[];
  pantry: readonly PantryItem[];
  water: WaterLog;
  fasting: FastingState;
  avoidedFood: AllergySources;
  limits: Limits;
  diet: string | null;
  /** How many meals a day this person has, where they have said so. */
  mealsPerDay?: number | null;
  /** Today's entries of the diary. */
  entries?: readonly FoodLogEntry[];
  now: Date;
  emptyStomach?: EmptyStomach | null;
};

/** A fast that runs says when one may eat again; the daily hours count while none does. */
function hoursOf(fasting: FastingState, now: Date): FoodState['fasting'] {
  const fast = countedFast(fasting, now);
  if (fast && fast.share < 1) {
    const ends = formatHHMM(minuteOfDay(fast.endsAt));
    return { phase: 'fasting', nextHHMM: ends, opens: ends };
  }
  const window = fasting.enabled ? dailyWindow(fasting) : null;
  return window && { ...currentPhase(window, now), opens: formatHHMM(window.eatStart) };
}

export function buildFoodState({
  meals,
  trips,
  pantry,
  water,
  fasting,
  avoidedFood,
  limits,
  diet,
  mealsPerDay = null,
  entries = [],
  now,
  emptyStomach,
}: Kept): FoodState {
  const today: DayKey = dayKey(now);
  const day = mealsOfToday(meals, entries, diet, now, emptyStomach);
  const planned = day.meals.map((meal) => asTold(meal, limits));
  const next = planned.find((_, at) => day.meals[at] === day.next) ?? null;
  const { eaten } = day;
  const hadDinner = isMealOver('dinner', now) || eaten.some(({ mealType }) => mealType === 'dinner');
  return {
    meals: planned,
    next,
    isOver: planned.length > 0 && !next && (hadDinner || planned.some(({ isLogged }) => !isLogged)),
    harm: next ? avoidedIn(avoidedFood, next.name, splitItems(next.ingredients)) : [],
    open: hasMealPlan(meals)
      ? openPlaces(meals, trips, now, mealsHad({ mealsPerDay, fasting, limits })).length
      : null,
    eaten,
    pantry: {
      total: pantry.length,
      low: runningLow(pantry, today),
      expiring: spoilingSoon(pantry, today),
    },
    water: { count: glassesOn(water, today), goal: waterGoal(water) },
    fasting: limits.mustNotFast ? null : hoursOf(fasting, now),
  };
}

/** A part of the day's plate, as large as the energy of its meal. */
export type PlatePart = { meal: PlanMealView; share: number };

/** The smallest share of the plate, so that a snack is still large enough for a finger. */
const LEAST_SHARE = 0.12;

export function platePartsOf(meals: readonly PlanMealView[]): PlatePart[] {
  const known = meals.filter(({ kcal }) => kcal > 0);
  const usual = known.length ? sum(known.map(({ kcal }) => kcal)) / known.length : 1;
  const all = sum(meals.map(({ kcal }) => kcal || usual));
  const shares = meals.map(({ kcal }) => Math.max(LEAST_SHARE, (kcal || usual) / all));
  const total = sum(shares);
  return meals.map((meal, at) => ({ meal, share: shares[at]! / total }));
}
