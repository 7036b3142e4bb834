import { readText, textList } from '#/core/read';
import { fold } from '#/core/text';
import type { RestrictionKey } from '#/data/food/restrictions';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import {
  dietStyleKeyOf,
  dietStyleText,
  foodIntakeOf,
  restrictionsMeant,
  userFoodRestrictions,
} from '#/rules/food/diet';
import { restrictionLabel } from '#/rules/food/restrictions';
import { splitItems } from '#/rules/meals/macros';
import { type MiPlanIntake, readMiPlanIntake } from '#/rules/plan/record';
import { readProfile, type UserProfile } from '#/rules/profile/record';
import { STORAGE_KEYS } from '#/storage/keys';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';
import { fact } from './facts';
import type { Say } from './jsonPrompt';

// What the app state keeps. An allergy must not depend on whether a screen remembers to pass it on.
const profile = createStored<UserProfile | null>({
  key: keyOf(STORAGE_KEYS.PROFILE),
  initial: null,
  read: (stored) => readProfile(stored) ?? undefined,
});
const planAnswers = createStored<MiPlanIntake | null>({
  key: keyOf(STORAGE_KEYS.MIPLAN_INTAKE),
  initial: null,
  read: (stored) => readMiPlanIntake(stored) ?? undefined,
});

/** Said in one place, it doesn't take back what was told in another. */
const NOTHING = ['none', 'no', 'nothing', 'ninguna', 'ninguno', 'nada'];

/** The things in a list, or in a sentence that lists them. */
const things = (value: unknown): string[] =>
  (Array.isArray(value) ? textList(value) : splitItems(readText(value) ?? '')).filter(
    (thing) => !NOTHING.includes(fold(thing)),
  );

export type AvoidedFood = {
  /** For a prompt; empty where the user eats everything. */
  text: string;
  /** Those that can be recognised in a dish by what it is made of. */
  keys: RestrictionKey[];
  /** Foods that the user is allergic to, to be recognised by their names. */
  foods: string[];
};

/** "Dieta vegana": on its own, "vegana" among what is avoided would say the opposite. */
function inWords(thing: string): string {
  const style = dietStyleKeyOf(thing);
  if (!style) return restrictionLabel(thing, getLang());
  return pick(`dieta ${dietStyleText(style, 'es')}`, `${dietStyleText(style, 'en')} diet`);
}

/** What must not be on the plate: what was said now, and all that the user has told before. */
export async function avoidedFood(said?: unknown): Promise<AvoidedFood> {
  const [person, answers] = [await profile.get(), await planAnswers.get()];
  const allergies = [person?.allergies, answers?.allergies].flatMap(things);
  const told = [...[said, person?.restrictions].flatMap(things), ...allergies];
  const keys = [...new Set([...told.flatMap(restrictionsMeant), ...userFoodRestrictions(person)])];
  const { dietStyle } = foodIntakeOf(person);
  const strict = dietStyle === 'vegan' || dietStyle === 'vegetarian' ? [dietStyle] : [];
  const names = [...told, ...keys, ...strict].map(inWords);
  return {
    text: [...new Map(names.map((name) => [fold(name), name])).values()].join(', '),
    keys,
    foods: allergies.filter((thing) => !restrictionsMeant(thing).length),
  };
}

/** The same as a fact for a prompt that speaks of food among other things; null where the user eats everything. */
export const avoidedFact = async (said?: unknown, say: Say = pick): Promise<string | null> =>
  fact(say('Alergias y restricciones', 'Allergies and restrictions'), (await avoidedFood(said)).text);

/** The rule that goes with it. */
export const onlySafeFood = (say: Say = pick): string =>
  say(
    'Las alergias y restricciones mandan siempre: lo que excluyen no aparece en ninguna comida que propongas, ni como traza ni como guarnición.',
    'The allergies and restrictions always come first: what they rule out appears in no food you suggest, not even as traces or sides.',
  );
