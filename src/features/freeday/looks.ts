import type { FreeDayTheme } from '#/data/freeday/themes';
import { planQueryFor } from '#/rules/freeday/theme';

/** The colour of free time, in every section. */
export const AMBER = '#D97706';

const ICONS: Record<FreeDayTheme, string> = {
  spa: 'flower-outline',
  water: 'boat-outline',
  nature: 'leaf-outline',
  food: 'restaurant-outline',
  culture: 'color-palette-outline',
  active: 'barbell-outline',
  shopping: 'cart-outline',
  music: 'musical-notes-outline',
  generic: 'sunny-outline',
};

export const iconOfIdea = (idea: string): string => ICONS[planQueryFor(idea).theme];
