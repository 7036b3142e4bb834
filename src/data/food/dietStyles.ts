/*
 * Names the diet styles in Spanish and English, with eating guidance for some and a table of
 * alternative spellings. The keys of DIET_STYLE_TEXT define DietStyleKey, which types the other
 * two tables.
 */
import type { TextPair } from '#/i18n/pick';

export const DIET_STYLE_TEXT = {
  balanced: { es: 'equilibrada', en: 'balanced' },
  highProtein: { es: 'alta en proteína', en: 'high protein' },
  lowCarb: { es: 'baja en carbohidratos', en: 'low carb' },
  vegetarian: { es: 'vegetariana', en: 'vegetarian' },
  vegan: { es: 'vegana', en: 'vegan' },
  keto: { es: 'cetogénica (keto)', en: 'keto' },
  mediterranean: { es: 'mediterránea', en: 'Mediterranean' },
} as const;

export type DietStyleKey = keyof typeof DIET_STYLE_TEXT;

/**
 * Optional per style, and only keto has a text, so a lookup can give undefined. A key that is not
 * a style does not compile.
 */
export const DIET_STYLE_GUIDE: { [Style in DietStyleKey]?: TextPair } = {
  keto: {
    es: 'evita cereales, azúcares y almidones; prioriza grasas y proteína',
    en: 'avoid grains, sugars and starches; prioritize fats and protein',
  },
};

/** Other words under which a style is stored, without accents and in lower case. */
export const DIET_STYLE_ALIASES: Record<string, DietStyleKey> = {
  veg: 'vegetarian',
  vegetariano: 'vegetarian',
  vegetariana: 'vegetarian',
  vegano: 'vegan',
  vegana: 'vegan',
  ketogenic: 'keto',
  ketogenica: 'keto',
  cetogenica: 'keto',
  lowcarb: 'lowCarb',
  'low-carb': 'lowCarb',
  highprotein: 'highProtein',
  'high-protein': 'highProtein',
  mediterranea: 'mediterranean',
};
