import { listOr, own, readAmount, readNumber, readText, recordOr } from '#/core/read';
import {
  DIET_STYLE_ALIASES,
  DIET_STYLE_GUIDE,
  DIET_STYLE_TEXT,
  type DietStyleKey,
} from '#/data/food/dietStyles';
import { RESTRICTION_DEFS, RESTRICTION_KEYS, type RestrictionKey } from '#/data/food/restrictions';
import { isRestriction, type Language, restrictionHits, restrictionLabel, sideOf } from './restrictions';
import { normalizeIngredientText, termRe } from './words';

/** What the user has told of their eating when the food section asked. */
export type FoodIntake = {
  mealsPerDay: number | null;
  dietStyle: DietStyleKey | null;
  restrictions: RestrictionKey[];
  weeklyBudget: number | null;
};

const isStyle = (key: unknown): key is DietStyleKey =>
  typeof key === 'string' && Object.hasOwn(DIET_STYLE_TEXT, key);

export const dietStyleText = (key: unknown, lang: Language = 'es'): string =>
  isStyle(key) ? sideOf(DIET_STYLE_TEXT[key], lang) : '';

export function dietStyleGuide(key: unknown, lang: Language = 'es'): string {
  const guide = isStyle(key) ? DIET_STYLE_GUIDE[key] : null;
  return guide ? sideOf(guide, lang) : '';
}

/** The style that a stored word means. A balanced diet asks for nothing, so it is none. */
export function dietStyleKeyOf(value: unknown): DietStyleKey | null {
  const written = readText(value) ?? '';
  const lower = written.toLowerCase();
  const alias = own(DIET_STYLE_ALIASES, lower);
  const key = [written, alias, lower].find(isStyle);
  return key && key !== 'balanced' ? key : null;
}

const mealCount = (value: unknown): number | null => {
  const count = readNumber(value);
  return count !== null && [1, 2, 3, 4, 5].includes(count) ? count : null;
};

export function normalizeFoodIntake(value: unknown): FoodIntake {
  const { mealsPerDay, dietStyle, restrictions, weeklyBudget } = recordOr(value);
  return {
    mealsPerDay: mealCount(mealsPerDay),
    dietStyle: isStyle(dietStyle) ? dietStyle : null,
    restrictions: [...new Set(listOr(restrictions).filter(isRestriction))],
    weeklyBudget: readAmount(weeklyBudget) || null,
  };
}

/** Where the style was never asked for, a profile tells it elsewhere: some write "vegan" among what they avoid. */
function styleOfProfile(profile: Record<string, unknown>): DietStyleKey | null {
  const avoided = listOr(profile.restrictions).map(dietStyleKeyOf);
  const plantBased = (['vegan', 'vegetarian'] as const).find((style) => avoided.includes(style));
  return dietStyleKeyOf(profile.dietStyle) ?? plantBased ?? null;
}

export function foodIntakeOf(profile: unknown): FoodIntake {
  const person = recordOr(profile);
  const intake = normalizeFoodIntake(recordOr(person.sectionIntake).food);
  return { ...intake, dietStyle: intake.dietStyle ?? styleOfProfile(person) };
}

/** Everything that the user avoids, whoever asked them. */
export const userFoodRestrictions = (profile: unknown): RestrictionKey[] => [
  ...new Set([
    ...listOr(recordOr(profile).restrictions).filter(isRestriction),
    ...foodIntakeOf(profile).restrictions,
  ]),
];

/** Whether a text names a thing, one or several of it. */
function names(text: string, thing: string): boolean {
  const phrase = normalizeIngredientText(thing).replace(/(?<=[lnr])es$|s$/, '');
  return phrase !== '' && termRe([phrase]).test(normalizeIngredientText(text));
}

const WITHOUT = /\b(?:sin|no|without) \w+|\b\w+ free\b/g;

/** Whether a dish has a food that no restriction stands for: "kiwi". A smoothie without kiwi has none. */
export const hasFood = (dish: string, food: string): boolean =>
  names(normalizeIngredientText(dish).replace(WITHOUT, ' '), food);

/** Who can't have one of these is kept from all: they go by many names, and one often comes with the others. */
const FAMILIES: readonly RestrictionKey[] = ['nuts', 'shellfish'];

/** What those who can't have it call it, or themselves. */
const ALSO_CALLED: Partial<Record<RestrictionKey, RegExp>> = {
  gluten: termRe(['celiac[oa]?', 'celiaquia', 'coeliac', 'trigo', 'wheat']),
  lactose: termRe(['leche', 'lacteo', 'milk', 'dairy']),
};

/** The restrictions that somebody means in their own words: "intolerante a la lactosa", "cacahuetes". */
export const restrictionsMeant = (said: string): RestrictionKey[] =>
  RESTRICTION_KEYS.filter(
    (key) =>
      key === said ||
      Object.values(RESTRICTION_DEFS[key].label).some((label) => names(said, label)) ||
      ALSO_CALLED[key]?.test(normalizeIngredientText(said)) ||
      (FAMILIES.includes(key) && restrictionHits([key], said).length > 0),
  );

export type PlanArgs = { diet: string | null; restrictions: string | null; mealsPerDay: number | null };

/** What the user asks of a meal plan now, with all that they have told before. */
export function mergeFoodIntakeIntoPlanArgs({
  diet,
  restrictions,
  mealsPerDay,
  profile,
  lang,
}: {
  diet?: unknown;
  restrictions?: unknown;
  mealsPerDay?: unknown;
  profile?: unknown;
  lang?: Language;
}): PlanArgs {
  const intake = foodIntakeOf(profile);
  const avoided = readText(restrictions) ?? '';
  const more = intake.restrictions
    .map((key) => restrictionLabel(key, lang))
    .filter((label) => !names(avoided, label));
  return {
    diet: withStyle(readText(diet), intake.dietStyle, lang),
    restrictions: [avoided, ...more].filter(Boolean).join(', ') || null,
    mealsPerDay: mealCount(mealsPerDay) ?? intake.mealsPerDay,
  };
}

function withStyle(diet: string | null, style: DietStyleKey | null, lang: Language): string | null {
  const name = style && style !== 'balanced' ? dietStyleText(style, lang) : '';
  if (!name || (diet && names(diet, name))) return diet;
  const isStrict = style === 'vegan' || style === 'vegetarian';
  const phrase = isStrict ? `${lang === 'en' ? 'strictly' : 'estrictamente'} ${name}` : name;
  return diet ? `${diet} (${phrase})` : phrase;
}
