import { recordId } from '#/core/ids';
import { isRecord, readAmount, readNumber, readText, recordOr, round, textList } from '#/core/read';
import { fold } from '#/core/text';
import type { FoodUnitId } from '#/data/food/units';
import { KCAL_PER_G } from '#/rules/meals/macros';
import { unitInfo } from '#/rules/meals/quantity';
import { readOnce } from '#/rules/readOnce';
import { isSameCode } from './barcode';
import { possiblePer100 } from './plausible';
import type { Per100, ProductFacts, UserFood } from './record';
import { readServing } from './serving';

/** What the package of a food says, without its figures. */
export function productFacts(food: object): ProductFacts {
  const said = recordOr(food);
  return {
    nutriscore: readText(said.nutriscore),
    novaGroup: readAmount(said.novaGroup),
    additivesTags: textList(said.additivesTags),
    labelsTags: textList(said.labelsTags),
    ingredientsText: readText(said.ingredientsText),
    allergensTags: textList(said.allergensTags),
    tracesTags: textList(said.tracesTags),
  };
}

export const normalizeUserFood = readOnce((food): UserFood => {
  const per100 = recordOr(food.per100);
  const amount = (name: string) => readAmount(per100[name]);
  const fiber = amount('fiber_g');
  return {
    id: readText(food.id),
    name: readText(food.name),
    brand: readText(food.brand),
    photoUri: readText(food.photoUri),
    basis: food.basis === 'ml' ? 'ml' : 'g',
    per100: possiblePer100({
      kcal: amount('kcal') ?? amount('calories'),
      carbs_g: amount('carbs_g'),
      protein_g: amount('protein_g'),
      fat_g: amount('fat_g'),
      sugar_g: amount('sugar_g'),
      sodium_mg: amount('sodium_mg'),
      ...(fiber !== null && { fiber_g: fiber }),
    }),
    servingGrams: round(readAmount(food.servingGrams) ?? 0, 1) || null,
    servingLabel: readText(food.servingLabel),
    barcode: readText(food.barcode),
    source: 'user',
    createdAt: readNumber(food.createdAt) ?? Date.now(),
    ...(isRecord(food.product) && { product: productFacts(food.product) }),
  };
});

/** Foods of the same name and brand are the same food. */
export const userFoodKey = ({ name, brand }: Pick<UserFood, 'name' | 'brand'>): string =>
  `${fold(name)}::${fold(brand)}`;

/** Puts a food into the user's list: in the place of the same food, else first. Without a name there is none. */
export function saveUserFood(
  foods: readonly UserFood[],
  given: Partial<UserFood>,
): { next: UserFood[]; saved: UserFood | null } {
  const food = normalizeUserFood(given);
  const list = [...foods];
  if (!food?.name) return { next: list, saved: null };
  const key = userFoodKey(food);
  // Two codes are two products, whatever they are called: whole and skimmed milk of one brand.
  const mayBeSame = ({ barcode }: UserFood) => !barcode || !food.barcode;
  const known =
    list.find(({ id }) => food.id && id === food.id) ??
    list.find(({ barcode }) => isSameCode(barcode, food.barcode)) ??
    list.find((other) => userFoodKey(other) === key && mayBeSame(other));
  const id = known?.id ?? food.id ?? recordId('uf');
  // The same food scanned or typed again keeps what the new version doesn't say. In an edited one (same id) a field
  // that the user has cleared stays empty.
  const kept = known && known.id !== food.id ? known : null;
  const said = Object.fromEntries(Object.entries(food).filter(([, value]) => value !== null));
  const saved: UserFood = { ...food, ...kept, ...said, id, createdAt: known?.createdAt || food.createdAt };
  return { next: known ? list.map((other) => (other === known ? saved : other)) : [saved, ...list], saved };
}

export function searchUserFoods(foods: readonly UserFood[], query: string): UserFood[] {
  const wanted = fold(query);
  if (!wanted) return [];
  return foods.filter(({ name, brand }) => fold(`${name ?? ''} ${brand ?? ''}`).includes(wanted));
}

export const findUserFoodByBarcode = (foods: readonly UserFood[], code: string): UserFood | null =>
  foods.find(({ barcode }) => isSameCode(barcode, code)) ?? null;

/** Only the very name counts: "té" is not "aceite". */
export function findUserFoodByName(foods: readonly UserFood[], name: string): UserFood | null {
  const wanted = fold(name);
  return (wanted && foods.find((food) => fold(food.name) === wanted)) || null;
}

/** The user's own figures for a product: by its code, or where neither has one by name and brand. */
export const ownVersionOf = (
  foods: readonly UserFood[],
  { code, name, brand }: { code?: string | null; name: string | null; brand?: string | null },
): UserFood | null =>
  code
    ? findUserFoodByBarcode(foods, code)
    : (foods.find(
        (own) => !own.barcode && userFoodKey(own) === userFoodKey({ name, brand: brand ?? null }),
      ) ?? null);

type Portionable = { per100: Per100; servingGrams?: number | null };

/** A portion in grams or millilitres; null when the food or the unit doesn't tell. */
export function toBaseAmount(
  amount: number,
  unitId: FoodUnitId,
  food: Pick<Portionable, 'servingGrams'>,
): number | null {
  const size = unitId === 'serving' ? food.servingGrams : unitInfo(unitId)?.k;
  return size ? amount * size : null;
}

export type PortionMacros = {
  kcal: number;
  carbs_g: number;
  protein_g: number;
  fat_g: number;
  sugar_g: number;
  sodium_mg: number;
  fiber_g?: number;
};

/** The energy of 100 g: as it is told, else as it follows from the macros; null where nothing is known. */
export function energyOf({ kcal, protein_g, carbs_g, fat_g }: Per100): number | null {
  if (kcal !== null || (protein_g === null && carbs_g === null && fat_g === null)) return kcal;
  const { protein, carbs, fat } = KCAL_PER_G;
  return (protein_g ?? 0) * protein + (carbs_g ?? 0) * carbs + (fat_g ?? 0) * fat;
}

/** What a portion of a food holds. */
export function scaleMacros(food: Portionable, amount: number, unitId: FoodUnitId): PortionMacros {
  const factor = (toBaseAmount(amount, unitId, food) ?? 0) / 100;
  const { per100 } = food;
  const scaled = (name: keyof Per100) => round((per100[name] ?? 0) * factor, 1);
  return {
    kcal: round((energyOf(per100) ?? 0) * factor),
    carbs_g: scaled('carbs_g'),
    protein_g: scaled('protein_g'),
    fat_g: scaled('fat_g'),
    sugar_g: scaled('sugar_g'),
    sodium_mg: round((per100.sodium_mg ?? 0) * factor),
    ...(per100.fiber_g != null && { fiber_g: scaled('fiber_g') }),
  };
}

/** A nutrition label as a food of the user's own; null when none of its figures could be read. */
export function makeUserFoodFromLabel(label: unknown): UserFood | null {
  if (!isRecord(label)) return null;
  const printed = readServing(readText(label.servingSize));
  const serving = (readAmount(label.servingGrams) ?? printed?.amount) || null;
  const per100 = (name: string, decimals = 1): number | null => {
    const stated = readAmount(label[`per100_${name}`]);
    const portion = readAmount(label[name]);
    const value = stated ?? (serving && portion !== null ? (portion * 100) / serving : null);
    return value === null ? null : round(value, decimals);
  };
  const figures = {
    kcal: per100('calories', 0),
    carbs_g: per100('carbs_g'),
    protein_g: per100('protein_g'),
    fat_g: per100('fat_g'),
    sugar_g: per100('sugar_g'),
    sodium_mg: per100('sodium_mg', 0),
  };
  if (Object.values(figures).every((value) => value === null)) return null;
  return normalizeUserFood({
    ...label,
    id: null,
    basis: label.basis === 'g' || label.basis === 'ml' ? label.basis : printed?.basis,
    per100: figures,
    servingGrams: serving,
    servingLabel: label.servingSize,
    createdAt: Date.now(),
  });
}
