export type RestrictionDef = {
  label: { es: string; en: string };
  /** Words that reveal it, in the singular, without accents; the plural is found as well. */
  terms: readonly string[];
  /** Phrases that only sound like it. */
  negations: readonly string[];
  /** Phrases that say that there is none in the whole product. */
  clears: readonly string[];
};

const words = (text: string): readonly string[] => text.split('|');

export const RESTRICTION_DEFS = {
  gluten: {
    label: { es: 'gluten', en: 'gluten' },
    terms: words(
      'gluten|trigo|wheat|cebada|barley|centeno|rye|espelta|spelt|malta|malt|seitan|semola|semolina|cuscus|couscous|pan|bread|pasta|galleta|cracker|cerveza|beer|bulgur',
    ),
    negations: [],
    clears: words('sin gluten|gluten free|libre de gluten|sin tacc|no gluten'),
  },
  lactose: {
    label: { es: 'lactosa', en: 'lactose' },
    terms: words(
      'lactosa|lactose|leche|milk|queso|cheese|yogur|yogurt|yoghurt|nata|crema de leche|cream|mantequilla|butter|suero lacteo|whey|caseina|casein|caseinato|caseinate|lacteo|dairy|kefir|requeson|ricotta|mozzarella|buttermilk',
    ),
    negations: words(
      'leche de almendra|leche de coco|leche de avena|leche de soja|leche de soya|leche de arroz|leche vegetal|almond milk|oat milk|soy milk|coconut milk|rice milk|plant milk|plant based milk|cocoa butter|shea butter',
    ),
    clears: words(
      'sin lactosa|lactose free|no lactose|deslactosada|deslactosado|libre de lactosa|dairy free|sin lacteo',
    ),
  },
  nuts: {
    label: { es: 'frutos secos', en: 'nuts' },
    terms: words(
      'frutos secos|nut|nuez|nueces|walnut|almendra|almond|avellana|hazelnut|pistacho|pistachio|anacardo|cashew|cacahuete|cacahuate|mani|peanut|pecana|pecan|macadamia|pinon|mazapan|marzipan|praline|turron',
    ),
    negations: [],
    clears: words('sin frutos secos|nut free|no nut|sin nueces'),
  },
  shellfish: {
    label: { es: 'mariscos', en: 'shellfish' },
    terms: words(
      'marisco|shellfish|camaron|shrimp|gamba|prawn|langosta|lobster|cangrejo|crab|mejillon|mussel|almeja|clam|ostra|oyster|calamar|squid|pulpo|octopus|vieira|scallop|langostino|krill|surimi|crustaceo|crustacean|molusco|mollusc',
    ),
    negations: [],
    clears: [],
  },
  eggs: {
    label: { es: 'huevo', en: 'eggs' },
    terms: words(
      'huevo|egg|yema|albumina|albumin|ovoalbumina|ovalbumin|mayonesa|mayonnaise|merengue|meringue',
    ),
    negations: [],
    clears: words('sin huevo|egg free|no egg'),
  },
  pork: {
    label: { es: 'cerdo', en: 'pork' },
    terms: words(
      'cerdo|pork|puerco|marrano|jamon|ham|tocino|tocineta|bacon|panceta|pancetta|chorizo|salami|pepperoni|prosciutto|mortadela|mortadella|chicharron|lardo|lard|longaniza|morcilla|salchichon',
    ),
    negations: [],
    clears: [],
  },
} as const satisfies Record<string, RestrictionDef>;

export type RestrictionKey = keyof typeof RESTRICTION_DEFS;
export const RESTRICTION_KEYS = Object.keys(RESTRICTION_DEFS) as RestrictionKey[];
