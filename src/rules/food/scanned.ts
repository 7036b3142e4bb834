import { isRecord, oneOf, readAmount, readText, round, textList } from '#/core/read';
import { t } from '#/i18n/t';
import { possibleGrams, possibleKcal } from './plausible';
import type { Nutriments, Per100Food, ScannedFood, UserFood } from './record';
import { readServing, servingGramsFromFood } from './serving';
import { normalizeUserFood, productFacts } from './userFood';

/** The figures of 100 g that a food can hold, and its energy where only that of a serving was told. */
function possible(food: ScannedFood): ScannedFood {
  const { nutriments } = food;
  const grams = readServing(food.servingSize)?.amount;
  const kcalPer100g = possibleKcal(food.kcalPer100g);
  // If the energy of 100 g is impossible, it was given in the wrong unit. Then the energy of a serving is wrong
  // too.
  const isMistaken = food.kcalPer100g !== kcalPer100g;
  const kcalPerServing = isMistaken ? null : possibleKcal(food.kcalPerServing, grams ?? MOST_SERVED_G);
  return {
    ...food,
    kcalPer100g:
      kcalPer100g ?? (kcalPerServing !== null && grams ? round((kcalPerServing * 100) / grams) : null),
    kcalPerServing,
    nutriments:
      nutriments &&
      nutrimentsOr({
        ...nutriments,
        protein100g: possibleGrams(nutriments.protein100g),
        carbs100g: possibleGrams(nutriments.carbs100g),
        fat100g: possibleGrams(nutriments.fat100g),
        sugar100g: possibleGrams(nutriments.sugar100g),
        fiber100g: possibleGrams(nutriments.fiber100g),
      }),
  };
}

/** A kilo is more than anybody calls a serving. */
const MOST_SERVED_G = 1000;

/** Whatever any source knows of a food becomes one here: what nobody told is empty, and so is what can't be. */
export const scannedFood = (known: Partial<ScannedFood> & { source: string; name: string }): ScannedFood =>
  possible({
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
    tracesTags: [],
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

type Figures = Pick<ScannedFood, 'kcalPer100g' | 'nutriments'>;

const figuresOf = ({ kcalPer100g, nutriments }: Figures): (number | null)[] => [
  kcalPer100g,
  nutriments?.protein100g ?? null,
  nutriments?.carbs100g ?? null,
  nutriments?.fat100g ?? null,
];

/** Whether a food says what it holds, be it nothing, as water does. */
export const hasFigures = (food: Figures): boolean => figuresOf(food).some((value) => value !== null);

/** Whether it holds anything. An AI's guess that a food has nothing in it is of no use. */
export const feeds = (food: Figures): boolean => figuresOf(food).some((value) => !!value);

/** An AI's numbers are numbers; a text in their place is a remark. */
const stated = (value: unknown) => (typeof value === 'number' ? readAmount(value) : null);

/** A whole plate, as an AI sees it without scales. */
const PLATE_G = 300;

/** The figures of a plate, or of a serving that nobody has weighed, told as a whole. */
function plateOf(reply: Record<string, unknown>): Partial<ScannedFood> {
  const all = (value: unknown) => readAmount(value) || null;
  const part = (value: unknown) => {
    const whole = all(value);
    return whole && (whole * 100) / PLATE_G;
  };
  const kcal = all(reply.calories ?? reply.kcal ?? reply.kcalPerServing);
  return {
    kcalPer100g: part(kcal),
    kcalPerServing: kcal && round(kcal),
    servingSize: `${PLATE_G} g`,
    nutriments: nutrimentsOr({
      protein100g: part(reply.protein_g),
      carbs100g: part(reply.carbs_g),
      fat100g: part(reply.fat_g),
      sugar100g: null,
      fiber100g: null,
      sodium100g: null,
    }),
  };
}

/** What a server answers about a food, whichever of its figures it gives; null when it isn't a record. */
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
    tracesTags: textList(reply.tracesTags ?? reply.traces),
    confidence: oneOf(reply.confidence, ['high', 'low'] as const, 'medium'),
    notes: readText(reply.notes),
    timestamp: stated(reply.timestamp) ?? Date.now(),
  });
  const plate = plateOf(reply);
  const isPlate = !feeds(food) && (plate.kcalPer100g || plate.nutriments);
  return isPlate ? scannedFood({ ...food, ...plate }) : food;
}

const listed = (value: unknown) => textList(value).join(', ') || null;

/** A food of the user's own as the scanner shows foods. */
export function userFoodToScannerFood(food: UserFood): ScannedFood {
  const { per100, servingGrams, basis } = food;
  return scannedFood({
    source: 'user',
    code: food.barcode,
    name: food.name ?? t('food.recognition.fallbackName'),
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

/** Any food as the portion sheet takes it. What is not known of it stays unknown. */
export function normalizeScannedFood(food: ScannedFood | Per100Food): Per100Food {
  if ('per100' in food && food.per100) return food as Per100Food;
  const { name, brand, source, nutriments, kcalPer100g, servingSize } = food as ScannedFood;
  const { fiber100g = null, sodium100g = null } = nutriments ?? {};
  return {
    name,
    brand,
    per100: {
      kcal: kcalPer100g,
      protein_g: nutriments?.protein100g ?? null,
      carbs_g: nutriments?.carbs100g ?? null,
      fat_g: nutriments?.fat100g ?? null,
      sugar_g: nutriments?.sugar100g ?? null,
      sodium_mg: sodium100g === null ? null : round(sodium100g * 1000, 1),
      ...(fiber100g !== null && { fiber_g: fiber100g }),
    },
    basis: readServing(servingSize)?.basis ?? 'g',
    servingGrams: servingGramsFromFood(food as ScannedFood),
    source,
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
