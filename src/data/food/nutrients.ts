import type { TextPair } from '#/i18n/pick';

export type Nutrient = {
  id: string;
  field: 'sugar100g' | 'sodium100g' | 'fat100g' | 'fiber100g' | 'protein100g';
  factor?: number;
  label: TextPair;
  detail: TextPair;
  evidence: TextPair;
};

/** Better little of these; the limits are grams in 100 g. */
export const TO_LIMIT: (Nutrient & { moderate: number; high: number })[] = [
  {
    id: 'sugar',
    field: 'sugar100g',
    moderate: 5,
    high: 22.5,
    label: { es: 'Azúcar', en: 'Sugar' },
    detail: {
      es: 'El exceso de azúcar libre favorece sobrepeso, caries y resistencia a la insulina.',
      en: 'Too much free sugar drives weight gain, tooth decay and insulin resistance.',
    },
    evidence: {
      es: 'OMS: menos del 10% (idealmente 5%) de la energía diaria como azúcares libres.',
      en: 'WHO: under 10% (ideally 5%) of daily energy from free sugars.',
    },
  },
  {
    id: 'salt',
    field: 'sodium100g',
    factor: 2.5,
    moderate: 0.3,
    high: 1.5,
    label: { es: 'Sal', en: 'Salt' },
    detail: {
      es: 'El exceso de sal sube la presión arterial y el riesgo cardiovascular.',
      en: 'Too much salt raises blood pressure and cardiovascular risk.',
    },
    evidence: {
      es: 'OMS: menos de 5 g de sal al día (≈2 g de sodio).',
      en: 'WHO: under 5 g of salt per day (≈2 g sodium).',
    },
  },
  {
    id: 'fat',
    field: 'fat100g',
    moderate: 3,
    high: 17.5,
    label: { es: 'Grasas', en: 'Fat' },
    detail: {
      es: 'Una densidad de grasa alta (sobre todo saturada) eleva el colesterol LDL.',
      en: 'High fat density (especially saturated) raises LDL cholesterol.',
    },
    evidence: {
      es: 'OMS: grasas saturadas por debajo del 10% de la energía diaria.',
      en: 'WHO: saturated fat below 10% of daily energy.',
    },
  },
];

/** These are good in a food, from so many grams in 100 g on. */
export const IN_FAVOUR: (Nutrient & { from: number })[] = [
  {
    id: 'fiber',
    field: 'fiber100g',
    from: 3,
    label: { es: 'Fibra', en: 'Fiber' },
    detail: {
      es: 'La fibra mejora la digestión, la saciedad y el control de la glucosa.',
      en: 'Fiber improves digestion, satiety and blood-sugar control.',
    },
    evidence: {
      es: 'EFSA: 25 g de fibra al día en adultos.',
      en: 'EFSA: 25 g of fiber per day for adults.',
    },
  },
  {
    id: 'protein',
    field: 'protein100g',
    from: 8,
    label: { es: 'Proteína', en: 'Protein' },
    detail: {
      es: 'La proteína sacia, conserva músculo y ayuda a regular el apetito.',
      en: 'Protein satiates, preserves muscle and helps regulate appetite.',
    },
    evidence: {
      es: 'OMS: ≈0,8 g por kg de peso al día como mínimo.',
      en: 'WHO: ≈0.8 g per kg of body weight per day minimum.',
    },
  },
];
