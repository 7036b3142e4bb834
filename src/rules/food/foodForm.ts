import { readText } from '#/core/read';
import type { FoodBasis, UserFood } from './record';

/** A food as its label is copied. Null is a field that was left empty: the label may not say it. */
export type FoodForm = {
  name: string;
  brand: string;
  basis: FoodBasis;
  kcal: number | null;
  carbs_g: number | null;
  protein_g: number | null;
  fat_g: number | null;
  sugar_g: number | null;
  sodium_mg: number | null;
  servingGrams: number | null;
  servingLabel: string;
};

export const emptyForm = (name?: string | null): FoodForm => ({
  name: readText(name) ?? '',
  brand: '',
  basis: 'g',
  kcal: null,
  carbs_g: null,
  protein_g: null,
  fat_g: null,
  sugar_g: null,
  sodium_mg: null,
  servingGrams: null,
  servingLabel: '',
});

/** What a label says takes the place of the figures; words that it doesn't say stay as they were typed. */
export function formFromFood(food: UserFood, previous: FoodForm): FoodForm {
  const { kcal, carbs_g, protein_g, fat_g, sugar_g = null, sodium_mg = null } = food.per100;
  return {
    name: food.name ?? previous.name,
    brand: food.brand ?? previous.brand,
    servingLabel: food.servingLabel ?? previous.servingLabel,
    basis: food.basis,
    kcal,
    carbs_g,
    protein_g,
    fat_g,
    sugar_g,
    sodium_mg,
    servingGrams: food.servingGrams,
  };
}

export function buildFoodFromForm(
  form: FoodForm,
  photoUri: string | null = null,
  barcode: string | null = null,
): UserFood {
  const { kcal, carbs_g, protein_g, fat_g, sugar_g, sodium_mg } = form;
  return {
    id: null,
    name: readText(form.name),
    brand: readText(form.brand),
    photoUri: readText(photoUri),
    basis: form.basis,
    per100: { kcal, carbs_g, protein_g, fat_g, sugar_g, sodium_mg },
    servingGrams: form.servingGrams || null,
    servingLabel: readText(form.servingLabel),
    barcode: readText(barcode),
    source: 'user',
    createdAt: Date.now(),
  };
}
