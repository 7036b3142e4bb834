import { DAY, MINUTE, readDate } from '#/core/days';
import { hasAnyWord, hasWord } from '#/core/text';
import type { Pet, PetFoodSupply } from './record';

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
/** Who hasn't opened a new bag here by then has bought one all the same: no animal waits for weeks. */
const STILL_ASKED_DAYS = 14;

export const isLow = (food: PetFoodSupply, now: Date = new Date()): boolean =>
  daysLeft(food, now) <= LOW_DAYS;

/** Whether its owner has to be told that the food runs out. */
export function isRunningOut(food: PetFoodSupply, now: Date = new Date()): boolean {
  const opened = readDate(food.openedISO);
  const lasts = food.gramsPerDay > 0 ? food.bagGrams / food.gramsPerDay : Number.POSITIVE_INFINITY;
  return isLow(food, now) && (!opened || (now.getTime() - opened.getTime()) / DAY < lasts + STILL_ASKED_DAYS);
}

const FOOD_WORDS = ['pienso', 'comida', 'croquetas', 'food', 'kibble'];

/** The pet whose next bag this is: "Pienso de Luna" where hers is nearly empty. */
export const petFedBy = (
  { name, source = '' }: { name: string; source?: string },
  pets: readonly Pet[],
  now: Date = new Date(),
): Pet | null =>
  pets.find(({ id }) => source === `pet:${id}`) ??
  pets.find(
    (pet) => pet.food && isLow(pet.food, now) && hasWord(name, pet.name) && hasAnyWord(name, FOOD_WORDS),
  ) ??
  null;
