/*
 * Supplies the icons and label keys for the food diary, both for the parts of the day and for the
 * origin of an entry. foodSource accepts either a key of FOOD_SOURCES or a service name that
 * RECOGNISED translates into one.
 */
import { own } from '#/core/read';
import type { TextKey } from '#/i18n/t';

type Shown = { icon: string; labelKey: TextKey };

/** How the parts of a day are shown, in their order. */
export const DIARY_SLOTS = {
  breakfast: { icon: 'sunny-outline', labelKey: 'meals.mealType.breakfast' },
  snack: { icon: 'nutrition-outline', labelKey: 'food.snack' },
  lunch: { icon: 'partly-sunny-outline', labelKey: 'meals.mealType.lunch' },
  snack2: { icon: 'nutrition-outline', labelKey: 'food.snack2' },
  dinner: { icon: 'moon-outline', labelKey: 'meals.mealType.dinner' },
  other: { icon: 'ellipsis-horizontal-circle-outline', labelKey: 'food.otherTime' },
} as const satisfies Record<string, Shown>;

/** Where an entry of the log came from. */
const FOOD_SOURCES = {
  scan: { icon: 'barcode-outline', labelKey: 'food.source.scan' },
  photo: { icon: 'camera-outline', labelKey: 'food.source.photo' },
  phrase: { icon: 'chatbubble-ellipses-outline', labelKey: 'food.source.phrase' },
  manual: { icon: 'create-outline', labelKey: 'food.source.manual' },
  copy: { icon: 'copy-outline', labelKey: 'food.source.copy' },
  frequent: { icon: 'star-outline', labelKey: 'food.source.frequent' },
  plan: { icon: 'restaurant-outline', labelKey: 'food.source.plan' },
} as const satisfies Record<string, Shown>;

/** Foods carry the name of the service that recognised them. */
const RECOGNISED: Record<string, keyof typeof FOOD_SOURCES> = {
  openfoodfacts: 'scan',
  usda: 'scan',
  cache: 'scan',
  vision: 'photo',
  estimate: 'phrase',
  coach: 'phrase',
  user: 'manual',
};

export function foodSource(source: string): Shown {
  // Checks own keys only, so a source called "toString" does not match an inherited member. This
  // check also makes the cast valid.
  if (Object.hasOwn(FOOD_SOURCES, source)) return FOOD_SOURCES[source as keyof typeof FOOD_SOURCES];
  // For "usda", RECOGNISED gives "scan" and thus the barcode icon. A source without a match there
  // falls back to "phrase", so the result is never undefined.
  return FOOD_SOURCES[own(RECOGNISED, source) ?? 'phrase'];
}
