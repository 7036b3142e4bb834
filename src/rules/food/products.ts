import { isRecord, listOr, readAmount, readText, recordOr, round, textList } from '#/core/read';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import type { Confidence, ScannedFood } from './record';
import { nutrimentsOr, scannedFood, sodiumPer100 } from './scanned';
import { nutriscoreOf } from './score';
import { readServing } from './serving';

const KCAL_PER_KJ = 1 / 4.184;

type Raw = Record<string, unknown>;

/** Of the service's two addresses, one answers with a list where the other answers with a text. */
const joined = (value: unknown) => readText(value) ?? (textList(value).join(', ') || null);

const first = (record: Raw, ...fields: string[]) =>
  fields.map((field) => readText(record[field])).find((text) => text !== null) ?? null;

/** What is in it, in words that the app knows; of a label in another language its tags, which are in English. */
const ingredientsOf = (product: Raw, ...languages: string[]) =>
  first(product, ...languages.map((language) => `ingredients_text${language}`)) ??
  (textList([product.ingredients_text, ...listOr(product.ingredients_tags)]).join(', ') || null);

const CONFIDENCE: readonly Confidence[] = ['low', 'low', 'medium', 'high'];

/** A product of Open Food Facts. */
export function mapOFFProduct(product: unknown): ScannedFood | null {
  if (!isRecord(product)) return null;
  const [here, there] = isEN() ? ['_en', '_es'] : ['_es', '_en'];
  const name = first(
    product,
    `product_name${here}`,
    'product_name',
    `generic_name${here}`,
    'generic_name',
    `product_name${there}`,
  );
  const figures = recordOr(product.nutriments);
  // Some labels speak of a serving only.
  const serving = readServing(readText(product.serving_size))?.amount;
  const per100 = (field: string) => {
    const ofServing = serving ? readAmount(figures[`${field}_serving`]) : null;
    return readAmount(figures[`${field}_100g`]) ?? (ofServing === null ? null : (ofServing * 100) / serving!);
  };
  const energy = (per: string) => {
    const kj = readAmount(figures[`energy-kj_${per}`]) ?? readAmount(figures[`energy_${per}`]);
    return readAmount(figures[`energy-kcal_${per}`]) ?? (kj === null ? null : round(kj * KCAL_PER_KJ));
  };
  const kcalPer100g = energy('100g');
  const polyols = per100('polyols');
  const nutriments = nutrimentsOr({
    protein100g: per100('proteins'),
    carbs100g: per100('carbohydrates'),
    fat100g: per100('fat'),
    sugar100g: per100('sugars'),
    fiber100g: per100('fiber'),
    sodium100g: sodiumPer100({ grams: per100('sodium'), salt: per100('salt') }),
  });
  const points = [name, kcalPer100g, nutriments].filter((known) => known !== null).length;
  return scannedFood({
    source: 'openfoodfacts',
    code: first(product, 'code', '_id'),
    name: name ?? t('food.recognition.unnamedProduct'),
    brand: joined(product.brands),
    category: joined(product.categories),
    image: first(product, 'image_front_small_url', 'image_small_url', 'image_url'),
    servingSize: readText(product.serving_size),
    kcalPer100g,
    kcalPerServing: energy('serving'),
    nutriments: nutriments && polyols ? { ...nutriments, polyols100g: polyols } : nutriments,
    nutriscore: nutriscoreOf(readText(product.nutriscore_grade)),
    novaGroup: readAmount(product.nova_group),
    additivesTags: textList(product.additives_tags),
    labelsTags: textList(product.labels_tags),
    ingredientsText: ingredientsOf(product, here, there),
    allergensTags: textList(product.allergens_tags),
    tracesTags: textList(product.traces_tags),
    confidence: CONFIDENCE[points]!,
  });
}

/** A food of FoodData Central, whose figures stand under the numbers of their nutrients. */
function mapUsdaFood(food: unknown): ScannedFood | null {
  if (!isRecord(food)) return null;
  const name = readText(food.description);
  const nutrients = recordOr(food.nutrients);
  const amount = (id: number) => readAmount(nutrients[id]);
  // 1008 is the energy in kcal, 1062 in kJ. 2047 and 2048 are reckoned from the macros.
  const kj = amount(1062);
  const energy = amount(1008) ?? (kj === null ? null : kj * KCAL_PER_KJ) ?? amount(2047) ?? amount(2048);
  const [protein100g, carbs100g, fat100g] = [amount(1003), amount(1005), amount(1004)];
  const hasMacros = [protein100g, carbs100g, fat100g].some((grams) => grams !== null);
  if (!name || (energy === null && !hasMacros)) return null;
  const [size, unit] = [readText(food.servingSize), readText(food.servingSizeUnit)];
  return scannedFood({
    source: 'usda',
    code: readText(food.gtinUpc),
    name,
    brand: readText(food.brandOwner) ?? readText(food.brandName),
    category: readText(food.foodCategory),
    servingSize: size && unit && `${size} ${unit}`,
    kcalPer100g: energy === null ? null : round(energy),
    nutriments: hasMacros
      ? {
          protein100g,
          carbs100g,
          fat100g,
          sugar100g: amount(2000) ?? amount(1063),
          fiber100g: amount(1079),
          sodium100g: sodiumPer100({ milligrams: amount(1093) }),
        }
      : null,
    ingredientsText: readText(food.ingredients),
    confidence: energy !== null && hasMacros ? 'high' : 'medium',
    dataType: readText(food.dataType),
    fdcId: readAmount(food.fdcId),
  });
}

export const mapUsdaFoods = (foods: unknown): ScannedFood[] =>
  listOr(foods)
    .map(mapUsdaFood)
    .filter((food) => food !== null);
