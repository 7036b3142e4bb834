import { listOr, own, readAmount, readNumber, readText, recordOr } from '#/core/read';
import {
  DIET_STYLE_ALIASES,
  DIET_STYLE_GUIDE,
  DIET_STYLE_TEXT,
  type DietStyleKey,
} from '#/data/food/dietStyles';
import type { RestrictionKey } from '#/data/food/restrictions';
import type { UserProfile } from '#/rules/profile/record';
import { isRestriction, type Language, restrictionLabel, sideOf } from './restrictions';
import { isNamed } from './words';

/** What the user has told of their eating when the food section asked. */
export type FoodIntake = {
  mealsPerDay: number | null;
  dietStyle: DietStyleKey | null;
  restrictions: RestrictionKey[];
  weeklyBudget: number | null;
};

const isStyle = (key: unknown): key is DietStyleKey =>
  typeof key === 'string' && Object.hasOwn(DIET_STYLE_TEXT, key);

type Style = string | null | undefined;

export const dietStyleText = (key: Style, lang: Language = 'es'): string =>
  isStyle(key) ? sideOf(DIET_STYLE_TEXT[key], lang) : '';

export function dietStyleGuide(key: Style, lang: Language = 'es'): string {
  const guide = isStyle(key) ? DIET_STYLE_GUIDE[key] : null;
  return guide ? sideOf(guide, lang) : '';
}

/** The style that a word means. A balanced diet asks for nothing, so it is none. */
export function dietStyleKeyOf(word: Style): DietStyleKey | null {
  const written = readText(word) ?? '';
  const lower = written.toLowerCase();
  const alias = own(DIET_STYLE_ALIASES, lower);
  const key = [written, alias, lower].find(isStyle);
  return key && key !== 'balanced' ? key : null;
}

const mealCount = (value: unknown): number | null => {
  const count = readNumber(value);
  return count !== null && [1, 2, 3, 4, 5].includes(count) ? count : null;
};

/** The answers of the food section as they are stored. */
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
function styleOfProfile(profile: UserProfile): DietStyleKey | null {
  const avoided = (profile.restrictions ?? []).map(dietStyleKeyOf);
  const plantBased = (['vegan', 'vegetarian'] as const).find((style) => avoided.includes(style));
  return dietStyleKeyOf(profile.dietStyle) ?? plantBased ?? null;
}

export function foodIntakeOf(profile: UserProfile | null): FoodIntake {
  const intake = normalizeFoodIntake(profile?.sectionIntake?.food);
  return {
    ...intake,
    mealsPerDay: intake.mealsPerDay ?? mealCount(profile?.mealsPerDay),
    dietStyle: intake.dietStyle ?? (profile && styleOfProfile(profile)),
  };
}

/** What the user avoids by the answers they chose; `avoidedBy` knows what they have told in their own words too. */
export const userFoodRestrictions = (profile: UserProfile | null): RestrictionKey[] => [
  ...new Set([...(profile?.restrictions ?? []).filter(isRestriction), ...foodIntakeOf(profile).restrictions]),
];

export type PlanArgs = { diet: string | null; restrictions: string | null; mealsPerDay: number | null };

/** What the user asks of a meal plan now, with all that they have told before. */
export function mergeFoodIntakeIntoPlanArgs({
  diet,
  restrictions,
  mealsPerDay,
  profile = null,
  lang,
}: {
  diet?: string | null;
  restrictions?: string | null;
  mealsPerDay?: number | string | null;
  profile?: UserProfile | null;
  lang?: Language;
}): PlanArgs {
  const intake = foodIntakeOf(profile);
  const avoided = readText(restrictions) ?? '';
  const more = intake.restrictions
    .map((key) => restrictionLabel(key, lang))
    .filter((label) => !isNamed(avoided, label));
  return {
    diet: withStyle(readText(diet), intake.dietStyle, lang),
    restrictions: [avoided, ...more].filter(Boolean).join(', ') || null,
    mealsPerDay: mealCount(mealsPerDay) ?? intake.mealsPerDay,
  };
}

function withStyle(diet: string | null, style: DietStyleKey | null, lang: Language): string | null {
  const name = style && style !== 'balanced' ? dietStyleText(style, lang) : '';
  if (!name || (diet && isNamed(diet, name))) return diet;
  const isStrict = style === 'vegan' || style === 'vegetarian';
  const phrase = isStrict ? `${lang === 'en' ? 'strictly' : 'estrictamente'} ${name}` : name;
  return diet ? `${diet} (${phrase})` : phrase;
}
