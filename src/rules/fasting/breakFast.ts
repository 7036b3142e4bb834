import { BREAK_FOODS, type BreakFood, type FastTier } from '#/data/fasting/breakFoods';
import type { DietStyleKey } from '#/data/food/dietStyles';
import { foodWords } from '#/rules/meals/foodWords';
import type { PantryItem } from '#/rules/meals/record';

export type BreakSuggestion = Omit<BreakFood, 'match' | 'tiers' | 'notIn'> & {
  inPantry: boolean;
  /** The name under which the pantry holds it, "" when it doesn't. */
  pantryName: string;
  tier: FastTier;
};

export const breakTier = (hours: number): FastTier =>
  hours >= 24 ? 'long' : hours >= 16 ? 'medium' : 'short';

type PantryName = { name: string; words: readonly string[] };

/** The first item that holds every word of one of the food's names, whatever their order. */
function findInPantry(match: readonly string[], pantry: readonly PantryName[]): string {
  for (const wanted of match.map(foodWords)) {
    const item = pantry.find(({ words }) => wanted.every((word) => words.includes(word)));
    if (item) return item.name;
  }
  return '';
}

/**
 * What to end a fast of this length with, as far as somebody's diet has it: first what is at home, then the rest, each the
 * gentlest first.
 */
export function breakSuggestions(
  hours: number,
  pantry: readonly Pick<PantryItem, 'name'>[],
  diet: DietStyleKey | null = null,
): BreakSuggestion[] {
  const tier = breakTier(hours);
  const names = pantry.map(({ name }) => ({ name, words: foodWords(name) }));
  const fitting = BREAK_FOODS.filter(
    ({ tiers, notIn = [] }) => tiers.includes(tier) && !(diet && notIn.includes(diet)),
  );
  const foods = fitting.map(({ match, tiers, notIn, ...food }) => {
    const pantryName = findInPantry(match, names);
    return { ...food, inPantry: pantryName !== '', pantryName, tier };
  });
  return [...foods.filter(({ inPantry }) => inPantry), ...foods.filter(({ inPantry }) => !inPantry)];
}

export const countInPantry = (suggestions: readonly BreakSuggestion[]): number =>
  suggestions.filter(({ inPantry }) => inPantry).length;
