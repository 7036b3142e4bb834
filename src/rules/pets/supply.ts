import { DAY, MINUTE, readDate } from '#/core/days';
import type { PetFoodSupply } from './record';

/** What is left of the open bag: a pet eats the same every day from the moment it was opened. */
export function remainingGrams({ bagGrams, gramsPerDay, openedISO }: PetFoodSupply, nowMs: number): number {
  const opened = readDate(openedISO)?.getTime() ?? nowMs;
  const eaten = (gramsPerDay * Math.max(0, nowMs - opened)) / DAY;
  return Math.max(0, bagGrams - eaten);
}

export const daysLeft = (food: PetFoodSupply, nowMs: number = Date.now()): number =>
  food.gramsPerDay > 0 ? remainingGrams(food, nowMs) / food.gramsPerDay : Number.POSITIVE_INFINITY;

/** Beyond it there are no dates: a bag may have been weighed in the wrong unit. */
const A_CENTURY = 36_500;

/** The minute in which the bag is empty. */
export function runOutISO(food: PetFoodSupply, nowMs: number = Date.now()): string | null {
  const days = daysLeft(food, nowMs);
  return Number.isFinite(days)
    ? new Date(Math.round((nowMs + Math.min(days, A_CENTURY) * DAY) / MINUTE) * MINUTE).toISOString()
    : null;
}

const LOW_DAYS = 5;

export const isLow = (food: PetFoodSupply, nowMs: number = Date.now(), thresholdDays = LOW_DAYS): boolean =>
  daysLeft(food, nowMs) <= thresholdDays;
