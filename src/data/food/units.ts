/** The units of a portion. A millilitre counts as a gram, since the density isn't known. */
export const UNITS = [
  { id: 'g', labelKey: 'food.unit.g', kind: 'mass' },
  { id: 'oz', labelKey: 'food.unit.oz', kind: 'mass' },
  { id: 'lb', labelKey: 'food.unit.lb', kind: 'mass' },
  { id: 'ml', labelKey: 'food.unit.ml', kind: 'volume' },
  { id: 'cup', labelKey: 'food.unit.cup', kind: 'volume' },
  { id: 'tbsp', labelKey: 'food.unit.tbsp', kind: 'volume' },
  { id: 'tsp', labelKey: 'food.unit.tsp', kind: 'volume' },
  { id: 'serving', labelKey: 'food.unit.serving', kind: 'serving' },
] as const;

export type FoodUnitId = (typeof UNITS)[number]['id'];
