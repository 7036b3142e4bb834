import { FOOD_GUIDE, type GuideEntry } from '#/data/pets/foodGuide';
import { PET_FOOD, type PetFoodEntry, type SafetyLevel } from '#/data/pets/petFood';
import { pickText } from '#/i18n/pick';
import { saferFoods } from './petFood';

export type GuideRow = GuideEntry & Pick<PetFoodEntry, 'note' | 'alt'> & { key: string };

const guideOf = ({ names }: PetFoodEntry): GuideEntry | undefined => FOOD_GUIDE[names[0]!];

/** What to watch for after a poisonous food: by the note that its row in the table has. */
export const signsOf = (note: PetFoodEntry['note'] | undefined): GuideEntry['signs'] => {
  const entry = PET_FOOD.find((food) => food.note === note);
  return entry && guideOf(entry)?.signs;
};

/** The foods of one kind for dogs or cats, the worst first. Nothing counts as fine that the pet is allergic to. */
export function foodsOf(
  species: 'dog' | 'cat',
  status: SafetyLevel,
  pet: { allergies?: readonly string[] } = {},
): GuideRow[] {
  const rows = PET_FOOD.flatMap((entry): GuideRow[] => {
    const guide = guideOf(entry);
    if (!guide || entry[species] !== status) return [];
    const { note, alt } = entry;
    return [{ ...guide, key: entry.names[0]!, note, ...(alt && { alt: saferFoods(alt, pet, pickText) }) }];
  });
  const fitting = status === 'toxic' ? rows : saferFoods(rows, pet, ({ key, name }) => `${key}, ${name.es}`);
  return fitting.sort(
    (a, b) =>
      (status === 'safe' ? 0 : b.danger - a.danger) || pickText(a.name).localeCompare(pickText(b.name)),
  );
}
