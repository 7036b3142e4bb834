import { DAY, MINUTE, readDate } from '#/core/days';
import type { PetFoodSupply } from './record';

/** What is left of the open bag: a pet eats the same every day from the moment it was opened. */
export function remainingGrams({ bagGrams, gramsPerDay, openedISO }: PetFoodSupply, now: Date): number {
  const opened = readDate(openedISO) ?? now;
  const eaten = (gramsPerDay * Math.max(0, now.getTime() - opened.getTime())) / DAY;
  return Math.max(0, bagGrams - eaten);
}

export const daysLeft = (food: PetFoodSupply, now: Date = new Date()): number =>
  food.gramsPerDay > 0 ? remainingGrams(food, now) / food.gramsPerDay : Number.POSITIVE_INFINITY;

/** Beyond it there are no dates: a bag may have been weighed in the wrong unit. */
const A_CENTURY = 36_500;

/** The minute in which the bag is empty. */
export function runOutISO(food: PetFoodSupply, now: Date = new Date()): string | null {
  const days = daysLeft(food, now);
  return Number.isFinite(days)
    ? new Date(Math.round((now.getTime() + Math.min(days, A_CENTURY) * DAY) / MINUTE) * MINUTE).toISOString()
    : null;
}

const LOW_DAYS = 5;

export const isLow = (food: PetFoodSupply, now: Date = new Date()): boolean =>
  daysLeft(food, now) <= LOW_DAYS;
