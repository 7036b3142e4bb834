import { isRecord, oneOf, readAmount, readText, recordOr, round, textList } from '#/core/read';
import { t } from '#/i18n/t';
import type { Nutriments, Per100, Per100Food, ScannedFood, UserFood } from './record';
import { readServing, servingGramsFromFood } from './serving';
import { normalizeUserFood, productFacts } from './userFood';

/** A food with everything that is not known of it left empty. */
export const scannedFood = (known: Partial<ScannedFood> & { source: string; name: string }): ScannedFood => ({
  code: null,
  brand: null,
  category: null,
  image: null,
  servingSize: null,
  kcalPer100g: null,
  kcalPerServing: null,
  nutriments: null,
  nutriscore: null,
  novaGroup: null,
  additivesTags: [],
  labelsTags: [],
  ingredientsText: null,
  allergensTags: [],
  confidence: 'medium',
  notes: null,
  timestamp: Date.now(),
  ...known,
});

/** Pure salt holds 39 g of sodium: whoever says more than that speaks of milligrams. */
const MOST_SODIUM_G = 40;

/** The one place where the sodium of any source becomes grams in 100 g. */
export function sodiumPer100({
  grams,
  milligrams,
  salt,
}: {
  grams?: number | null;
  milligrams?: number | null;
  salt?: number | null;
}): number | null {
  const sodium =
    grams ?? (milligrams == null ? null : milligrams / 1000) ?? (salt == null ? null : salt / 2.5);
  return sodium !== null && sodium > MOST_SODIUM_G ? sodium / 1000 : sodium;
}

/** The figures of 100 g, or nothing where not one of them is known. */
export const nutrimentsOr = (nutriments: Nutriments): Nutriments | null =>
  Object.values(nutriments).some((value) => value !== null) ? nutriments : null;

const MACROS = ['protein100g', 'carbs100g', 'fat100g'] as const;

const figuresOf = (food: unknown): (number | null)[] => {
  const { kcalPer100g, nutriments } = recordOr(food);
  return [kcalPer100g, ...MACROS.map((field) => recordOr(nutriments)[field])].map(readAmount);
};

/** Whether a food says what it holds, be it nothing, as water does. */
export const hasFigures = (food: unknown): boolean => figuresOf(food).some((value) => value !== null);

/** Whether it holds anything. A guess that says it doesn't is no answer. */
export const feeds = (food: unknown): boolean => figuresOf(food).some((value) => !!value);

/** An AI's numbers are numbers; a text in their place is a remark. */
const stated = (value: unknown) => (typeof value === 'number' ? readAmount(value) : null);

/** A whole plate, as an AI sees it without scales. */
const PLATE_G = 300;

/** The figures of a plate told as a whole, for 100 g of it. */
function plateOf(food: Record<string, unknown>): Per100 {
  const part = (value: unknown) => (readAmount(value) ?? 0) / (PLATE_G / 100);
  return {
    kcal: part(food.calories ?? food.kcal),
    protein_g: part(food.protein_g),
    carbs_g: part(food.carbs_g),
    fat_g: part(food.fat_g),
  };
}

function plateFigures(reply: Record<string, unknown>): Partial<ScannedFood> {
  const { kcal, protein_g, carbs_g, fat_g } = plateOf(reply);
  if (!kcal && !protein_g && !carbs_g && !fat_g) return {};
  return {
    kcalPer100g: kcal || null,
    kcalPerServing: kcal ? round((kcal * PLATE_G) / 100) : null,
    servingSize: `${PLATE_G} g`,
    nutriments: {
      protein100g: protein_g,
      carbs100g: carbs_g,
      fat100g: fat_g,
      sugar100g: null,
      fiber100g: null,
      sodium100g: null,
    },
  };
}

/** What a server answers about a food, whichever of its figures it gives; null when it is no record. */
export function coerceScannedFood(
  reply: unknown,
  {
    fallbackSource = 'estimate',
    fallbackName = 'Comida',
  }: { fallbackSource?: string; fallbackName?: string } = {},
): ScannedFood | null {
  if (!isRecord(reply)) return null;
  const figures = isRecord(reply.nutriments) ? reply.nutriments : reply;
  const food = scannedFood({
    source: readText(reply.source) ?? (fallbackSource || 'estimate'),
    code: readText(reply.code),
    name: readText(reply.name) ?? fallbackName,
    brand: readText(reply.brand),
    category: readText(reply.category),
    image: readText(reply.image),
    servingSize: readText(reply.servingSize),
    kcalPer100g: stated(reply.kcalPer100g),
    kcalPerServing: stated(reply.kcalPerServing),
    nutriments: nutrimentsOr({
      protein100g: stated(figures.protein100g),
      carbs100g: stated(figures.carbs100g),
      fat100g: stated(figures.fat100g),
      sugar100g: stated(figures.sugar100g),
      fiber100g: stated(figures.fiber100g),
      sodium100g: sodiumPer100({ grams: stated(figures.sodium100g) }),
    }),
    nutriscore: readText(reply.nutriscore),
    ingredientsText: readText(reply.ingredientsText ?? reply.ingredients) ?? listed(reply.ingredients),
    allergensTags: textList(reply.allergensTags ?? reply.allergens),
    confidence: oneOf(reply.confidence, ['high', 'low'] as const, 'medium'),
    notes: readText(reply.notes),
    timestamp: stated(reply.timestamp) ?? Date.now(),
  });
  return feeds(food) ? food : { ...food, ...plateFigures(reply) };
}

const listed = (value: unknown) => textList(value).join(', ') || null;

/** A food of the user's own as the scanner shows foods. */
export function userFoodToScannerFood(value: unknown): ScannedFood | null {
  const food = normalizeUserFood(value);
  if (!food) return null;
  const { per100, servingGrams, basis } = food;
  return scannedFood({
    source: 'user',
    code: food.barcode,
    name: food.name ?? t('foodIntel.fallbackName'),
    brand: food.brand,
    image: food.photoUri,
    servingSize: food.servingLabel ?? (servingGrams ? `${servingGrams} ${basis}` : null),
    kcalPer100g: per100.kcal,
    kcalPerServing: per100.kcal !== null && servingGrams ? round((per100.kcal * servingGrams) / 100) : null,
    nutriments: nutrimentsOr({
      protein100g: per100.protein_g,
      carbs100g: per100.carbs_g,
      fat100g: per100.fat_g,
      sugar100g: per100.sugar_g ?? null,
      fiber100g: per100.fiber_g ?? null,
      sodium100g: sodiumPer100({ milligrams: per100.sodium_mg }),
    }),
    ...food.product,
    confidence: 'high',
    timestamp: food.createdAt,
    id: food.id,
    per100,
    basis,
    servingGrams,
  });
}

/** Any food as the portion sheet takes it. A plate that was only told as a whole is one serving. */
export function normalizeScannedFood(
  value: unknown,
  { fallbackName = 'Comida' }: { fallbackName?: string } = {},
): Per100Food | null {
  if (!isRecord(value)) return null;
  if (isRecord(value.per100)) return value as Per100Food;
  const name = readText(value.name) ?? fallbackName;
  if (!hasFigures(value)) {
    return { name, brand: null, per100: plateOf(value), basis: 'g', servingGrams: PLATE_G, source: 'photo' };
  }
  const nutriments = recordOr(value.nutriments);
  const amount = (field: keyof Nutriments) => readAmount(nutriments[field]);
  const [fiber, sodium] = [amount('fiber100g'), amount('sodium100g')];
  return {
    name,
    brand: readText(value.brand),
    per100: {
      kcal: readAmount(value.kcalPer100g),
      protein_g: amount('protein100g'),
      carbs_g: amount('carbs100g'),
      fat_g: amount('fat100g'),
      sugar_g: amount('sugar100g'),
      sodium_mg: sodium === null ? null : round(sodium * 1000, 1),
      ...(fiber !== null && { fiber_g: fiber }),
    },
    basis: readServing(value.servingSize)?.basis ?? 'g',
    servingGrams: servingGramsFromFood(value),
    source: readText(value.source) ?? 'scan',
  };
}

/** A food as the user would keep it: with its code, and with all that its package says. */
export const ownFoodOf = (food: ScannedFood): UserFood =>
  normalizeUserFood({
    ...normalizeScannedFood(food),
    id: food.id,
    barcode: food.code,
    photoUri: food.image,
    servingLabel: food.servingSize,
    product: productFacts(food),
  })!;
