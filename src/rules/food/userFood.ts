import { isRecord, readAmount, readNumber, readText, recordOr, round } from '#/core/read';
import { fold } from '#/core/text';
import { readOnce } from '#/rules/readOnce';
import type { UserFood } from './record';

const readFood = readOnce((food): UserFood => {
  const per100 = recordOr(food.per100);
  const amount = (name: string) => readAmount(per100[name]);
  const fiber = amount('fiber_g');
  return {
    id: readText(food.id),
    name: readText(food.name),
    brand: readText(food.brand),
    photoUri: readText(food.photoUri),
    basis: food.basis === 'ml' ? 'ml' : 'g',
    per100: {
      kcal: amount('kcal') ?? amount('calories') ?? 0,
      carbs_g: amount('carbs_g') ?? 0,
      protein_g: amount('protein_g') ?? 0,
      fat_g: amount('fat_g') ?? 0,
      sugar_g: amount('sugar_g'),
      sodium_mg: amount('sodium_mg'),
      ...(fiber !== null && { fiber_g: fiber }),
    },
    servingGrams: round(readAmount(food.servingGrams) ?? 0, 1) || null,
    servingLabel: readText(food.servingLabel),
    barcode: readText(food.barcode),
    source: 'user',
    createdAt: readNumber(food.createdAt) ?? Date.now(),
  };
});

export const normalizeUserFood = (value: unknown): UserFood | null =>
  isRecord(value) ? readFood(value) : null;

/** Foods of the same name and brand are the same food. */
export const userFoodKey = (food: unknown): string => {
  const { name, brand } = recordOr(food);
  return `${fold(name)}::${fold(brand)}`;
};
