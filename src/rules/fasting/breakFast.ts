import { listOr, readNumber, recordOr } from '#/core/read';
import { BREAK_FOODS, type BreakFood, type FastTier } from '#/data/fasting/breakFoods';
import { foodWords } from '#/rules/meals/foodWords';

export type BreakSuggestion = Omit<BreakFood, 'match' | 'tiers'> & {
  inPantry: boolean;
  /** The name under which the pantry holds it, "" when it doesn't. */
  pantryName: string;
  tier: FastTier;
};

export function breakTier(hours: unknown): FastTier {
  const length = readNumber(hours) ?? 0;
  return length >= 24 ? 'long' : length >= 16 ? 'medium' : 'short';
}

type PantryName = { name: string; words: readonly string[] };

const namesOf = (pantry: unknown): PantryName[] =>
  listOr(pantry)
    .map((item) => (typeof item === 'string' ? item : recordOr(item).name))
    .filter((name) => typeof name === 'string')
    .map((name) => ({ name: name.trim(), words: foodWords(name) }))
    .filter(({ words }) => words.length);

/** The first item that holds every word of one of the food's names, whatever their order. */
function findInPantry(match: readonly string[], pantry: readonly PantryName[]): string {
  for (const wanted of match.map(foodWords)) {
    const item = pantry.find(({ words }) => wanted.every((word) => words.includes(word)));
    if (item) return item.name;
  }
  return '';
}

/** What to end a fast of this length with: first what is at home, then the rest, each the gentlest first. */
export function breakSuggestions(hours: unknown, pantry?: unknown): BreakSuggestion[] {
  const tier = breakTier(hours);
  const names = namesOf(pantry);
  const foods = BREAK_FOODS.filter(({ tiers }) => tiers.includes(tier)).map(({ match, tiers, ...food }) => {
    const pantryName = findInPantry(match, names);
    return { ...food, inPantry: pantryName !== '', pantryName, tier };
  });
  return [...foods.filter(({ inPantry }) => inPantry), ...foods.filter(({ inPantry }) => !inPantry)];
}

export const countInPantry = (suggestions: readonly BreakSuggestion[]): number =>
  listOr<BreakSuggestion>(suggestions).filter(({ inPantry }) => inPantry).length;
