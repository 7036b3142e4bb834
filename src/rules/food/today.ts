import { dayKey, readDate, type WeekdayKey, weekdayKey } from '#/core/days';
import { own, readAmount, recordOr, round } from '#/core/read';
import { mealMacros, readMealCell } from '#/rules/meals/dish';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import type { MealTargets } from './record';
import { exerciseKcal, perMealTargets } from './targets';

const PLANNED_EFFORTS: Record<string, string> = {
  gym: 'strength',
  yoga: 'yoga',
  pilates: 'yoga',
  cardio: 'run',
  home: 'sports',
};

/** The energy of the exercise that the week plans for a weekday. */
export function plannedExerciseKcal(
  exercise: WeeklyExercisePlan,
  weekday: WeekdayKey,
  weightKg: unknown,
): number {
  const { type = '', duration } = recordOr(exercise?.[weekday]) as { type?: string; duration?: number };
  if (type === 'rest') return 0;
  const effort = own(PLANNED_EFFORTS, type) ?? 'other';
  return exerciseKcal({ type: effort, intensity: 'moderate', minutes: duration }, weightKg);
}

/** What a meal may still hold beside what the week plans for it; below 0 where the plan is too much. */
export function remainingForMeal(
  targets: unknown,
  meals: unknown,
  when?: unknown,
  slot: string = 'lunch',
): MealTargets | null {
  const perMeal = targets ? perMealTargets(targets) : {};
  const target = Object.hasOwn(perMeal, slot) ? (perMeal as Record<string, MealTargets>)[slot] : null;
  if (!target) return null;
  const weekday = weekdayKey(readDate(when) ?? dayKey());
  const cell = recordOr(recordOr(meals)[weekday])[slot];
  const dish = mealMacros(cell, { estimate: false });
  const left = (wanted: number, planned?: number) => round(wanted - (planned ?? 0), 1);
  return {
    kcal: left(target.kcal, readAmount(readMealCell(cell)?.calories) ?? 0),
    proteinG: left(target.proteinG, dish?.protein_g),
    fatG: left(target.fatG, dish?.fat_g),
    carbG: left(target.carbG, dish?.carbs_g),
    netCarbG: left(target.netCarbG ?? target.carbG, dish?.carbs_g),
  };
}
