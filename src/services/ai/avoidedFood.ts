import { fold } from '#/core/text';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { type Avoided, avoidedBy, thingsIn, toldAllergies } from '#/rules/food/avoided';
import { dietStyleGuide, dietStyleKeyOf, dietStyleText, foodIntakeOf } from '#/rules/food/diet';
import { avoidedLabel } from '#/rules/food/restrictions';
import { limitsOf, safeDiet } from '#/rules/profile/safety';
import { fact } from './facts';
import type { Say } from './jsonPrompt';
import { storedPlanAnswers, storedProfile, toldOfHealth } from './storedPerson';

export type AvoidedFood = Avoided & {
  /** For a prompt; empty where the user eats everything. */
  text: string;
};

/** "Dieta vegana": in a list of what is avoided, "vegana" alone would mean the opposite. */
function inWords(thing: string): string {
  const style = dietStyleKeyOf(thing);
  if (!style) return avoidedLabel(thing, getLang());
  return pick(`dieta ${dietStyleText(style, 'es')}`, `${dietStyleText(style, 'en')} diet`);
}

/** What may harm an unborn child on a plate. */
const inPregnancy = (): string[] => [
  pick(
    'carne, pescado, marisco y huevo crudos o poco hechos',
    'raw or undercooked meat, fish, seafood and eggs',
  ),
  pick('leche cruda y sus quesos', 'raw milk and cheese made of it'),
  pick('alcohol', 'alcohol'),
  pick(
    'pescados grandes (pez espada, atún rojo, tiburón, lucio)',
    'large fish (swordfish, bluefin tuna, shark, king mackerel)',
  ),
];

/** All that the user must not eat: what is said now, and what they have told before. */
export async function avoidedFood(said?: unknown): Promise<AvoidedFood> {
  const [person, answers] = [await storedProfile.get(), await storedPlanAnswers.get()];
  const now = thingsIn(said);
  const avoided = avoidedBy(person, answers, now);
  const told = [...now, ...thingsIn(person?.restrictions), ...toldAllergies(person, answers)];
  const { dietStyle } = foodIntakeOf(person);
  const strict = dietStyle === 'vegan' || dietStyle === 'vegetarian' ? [dietStyle] : [];
  const { isPregnant } = limitsOf(await toldOfHealth());
  const names = [...[...told, ...avoided.keys, ...strict].map(inWords), ...(isPregnant ? inPregnancy() : [])];
  return {
    ...avoided,
    // The answer is checked by the same list as all that the app shows.
    keys: isPregnant ? [...avoided.keys, 'pregnancy'] : avoided.keys,
    text: [...new Map(names.map((name) => [fold(name), name])).values()].join(', '),
  };
}

/** The same as a fact for a prompt that speaks of food among other things; null where the user eats everything. */
export const avoidedFact = async (said?: unknown, say: Say = pick): Promise<string | null> =>
  fact(say('Alergias y restricciones', 'Allergies and restrictions'), (await avoidedFood(said)).text);

/** "Diet: keto: avoid grains, sugars and starches." Null where the user follows none. */
export async function dietFact(): Promise<string | null> {
  const told = await toldOfHealth();
  const style = dietStyleKeyOf(safeDiet(foodIntakeOf(told.profile).dietStyle, limitsOf(told)));
  const words = [dietStyleText(style, getLang()), dietStyleGuide(style, getLang())];
  return fact(pick('Dieta', 'Diet'), words.filter(Boolean).join(': '));
}
