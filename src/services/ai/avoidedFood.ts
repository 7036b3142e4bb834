import { fold } from '#/core/text';
import { getLang } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { type Avoided, avoidedBy, thingsIn, toldAllergies } from '#/rules/food/avoided';
import { dietStyleGuide, dietStyleKeyOf, dietStyleText, foodIntakeOf } from '#/rules/food/diet';
import { avoidedLabel } from '#/rules/food/restrictions';
import { fact } from './facts';
import type { Say } from './jsonPrompt';
import { storedPlanAnswers, storedProfile } from './person';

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

/** All that the user must not eat: what is said now, and what they have told before. */
export async function avoidedFood(said?: unknown): Promise<AvoidedFood> {
  const [person, answers] = [await storedProfile.get(), await storedPlanAnswers.get()];
  const now = thingsIn(said);
  const avoided = avoidedBy(person, answers, now);
  const told = [...now, ...thingsIn(person?.restrictions), ...toldAllergies(person, answers)];
  const { dietStyle } = foodIntakeOf(person);
  const strict = dietStyle === 'vegan' || dietStyle === 'vegetarian' ? [dietStyle] : [];
  const names = [...told, ...avoided.keys, ...strict].map(inWords);
  return {
    ...avoided,
    text: [...new Map(names.map((name) => [fold(name), name])).values()].join(', '),
  };
}

/** The same as a fact for a prompt that speaks of food among other things; null where the user eats everything. */
export const avoidedFact = async (said?: unknown, say: Say = pick): Promise<string | null> =>
  fact(say('Alergias y restricciones', 'Allergies and restrictions'), (await avoidedFood(said)).text);

/** "Diet: keto: avoid grains, sugars and starches." Null where the user follows none. */
export async function dietFact(): Promise<string | null> {
  const style = dietStyleKeyOf(foodIntakeOf(await storedProfile.get()).dietStyle);
  const told = [dietStyleText(style, getLang()), dietStyleGuide(style, getLang())];
  return fact(pick('Dieta', 'Diet'), told.filter(Boolean).join(': '));
}

/** The rule that goes with what is avoided. */
export const onlySafeFood = (say: Say = pick): string =>
  say(
    'Las alergias y restricciones mandan siempre: lo que excluyen no aparece en ninguna comida que propongas, ni como traza ni como guarnición.',
    'The allergies and restrictions always come first: what they rule out appears in no food you suggest, not even as traces or sides.',
  );
