import type { TextPair } from '#/i18n/pick';

export type RestrictionDef = {
  label: TextPair;
  /** Its own names: a product "sin" or "free of" one of them has none at all. Singular, without accents. */
  called: string;
};

/**
 * Everything that the app recognises by itself: the allergens that labels must name in Europe, and pork. Crustaceans
 * and molluscs are one, peanuts stand with the nuts: who can't have one of them is kept from all. The foods that have
 * them are in `foods.ts`.
 */
export const RESTRICTION_DEFS = {
  gluten: { label: { es: 'gluten', en: 'gluten' }, called: 'gluten, tacc' },
  lactose: {
    label: { es: 'lactosa', en: 'lactose' },
    called: 'lactosa, lactose',
  },
  nuts: {
    label: { es: 'frutos secos', en: 'nuts' },
    called: 'frutos secos, fruto seco, frutos de cascara, nuez, nut',
  },
  shellfish: { label: { es: 'mariscos', en: 'shellfish' }, called: 'marisco, shellfish, seafood' },
  eggs: { label: { es: 'huevo', en: 'eggs' }, called: 'huevo, egg' },
  pork: { label: { es: 'cerdo', en: 'pork' }, called: 'cerdo, pork, puerco, chancho' },
  fish: { label: { es: 'pescado', en: 'fish' }, called: 'pescado, fish' },
  milk: { label: { es: 'leche', en: 'milk' }, called: 'lacteo, lacteos, leche, dairy, milk' },
  soy: { label: { es: 'soja', en: 'soy' }, called: 'soja, soya, soy' },
  sesame: { label: { es: 'sésamo', en: 'sesame' }, called: 'sesamo, ajonjoli, sesame' },
  mustard: { label: { es: 'mostaza', en: 'mustard' }, called: 'mostaza, mustard' },
  celery: { label: { es: 'apio', en: 'celery' }, called: 'apio, celery' },
  lupin: { label: { es: 'altramuces', en: 'lupin' }, called: 'altramuz, altramuces, lupin' },
  sulphites: {
    label: { es: 'sulfitos', en: 'sulphites' },
    called: 'sulfito, sulphite, sulfite',
  },
  // Only what leaves no doubt: whether a cheese is pasteurised, its name doesn't say.
  pregnancy: {
    label: { es: 'algo que no conviene en el embarazo', en: 'something to avoid in pregnancy' },
    called: '',
  },
} as const satisfies Record<string, RestrictionDef>;

export type RestrictionKey = keyof typeof RESTRICTION_DEFS;
/** Those that somebody can choose. What a pregnancy rules out is known from elsewhere. */
export const RESTRICTION_KEYS: readonly RestrictionKey[] = (
  Object.keys(RESTRICTION_DEFS) as RestrictionKey[]
).filter((key) => key !== 'pregnancy');
