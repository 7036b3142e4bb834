import { listOr, recordOr } from '#/core/read';
import { fold, hasWord } from '#/core/text';
import { PET_FOOD, type PetFoodEntry, SAFETY_LEVELS, type SafetyLevel } from '#/data/pets/petFood';

export type PetFoodMatch = { level: SafetyLevel; note: PetFoodEntry['note']; alt?: PetFoodEntry['alt'] };

/** Shorter names ("té") occur in too many texts: they only match a text that says nothing else. */
const SHORTEST_IN_TEXT = 3;

/** What two people mean by the same food: case, accents and blanks don't matter. */
export const normalizePetText = fold;

/** The first row that has a name keeps it. */
const BY_NAME = new Map(
  PET_FOOD.flatMap((entry) => entry.names.map((name) => [normalizePetText(name), entry] as const)).reverse(),
);

/**
 * Finds the names in a text as whole words, at each place the longest: "sweet potato" is no potato. A food that
 * comes after "without" isn't in there; in Spanish nor is what comes after "ni".
 */
const NAMES_IN_TEXT = new RegExp(
  `(?<![\\p{L}\\p{N}])(?<!(?:^|[^\\p{L}\\p{N}])(?:sin|ni|without) )(?:${[...BY_NAME.keys()]
    .filter((name) => name.length >= SHORTEST_IN_TEXT)
    .sort((a, b) => b.length - a.length)
    .map((name) => name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'))
    .join('|')})(?![\\p{L}\\p{N}])`,
  'gu',
);

const danger = (level: SafetyLevel): number => SAFETY_LEVELS.indexOf(level);

/** For a pet that is neither a dog nor a cat, the worse of the two. */
function levelForSpecies({ dog, cat }: PetFoodEntry, species: string): SafetyLevel {
  if (species === 'dog') return dog;
  return species === 'cat' || danger(cat) >= danger(dog) ? cat : dog;
}

/** How safe a food is for a pet. Of several foods in a text the most dangerous decides; null when none is known. */
export function lookupPetFood(text: unknown, species = 'dog'): PetFoodMatch | null {
  const folded = normalizePetText(text);
  const whole = BY_NAME.get(folded);
  const found = whole ? [folded] : [...new Set(folded.match(NAMES_IN_TEXT))];
  const [worst] = found
    .map((name) => ({ name, entry: BY_NAME.get(name)! }))
    .map((match) => ({ ...match, level: levelForSpecies(match.entry, species) }))
    .sort((a, b) => danger(b.level) - danger(a.level) || b.name.length - a.name.length);
  if (!worst) return null;
  const { note, alt } = worst.entry;
  return { level: worst.level, note, ...(alt && { alt }) };
}

/** The allergies of a pet that a food text names, as its owner wrote them. */
export function checkAllergens(text: unknown, pet: unknown): { hits: string[] } {
  const tested = new Set<string>();
  const isNew = (name: string) => !!name && !tested.has(name) && !!tested.add(name);
  const allergies = listOr<string>(recordOr(pet).allergies).filter((allergy) => typeof allergy === 'string');
  return { hits: allergies.filter((allergy) => isNew(normalizePetText(allergy)) && hasWord(text, allergy)) };
}
