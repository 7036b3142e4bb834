import { readText, round } from '#/core/read';
import type { FoodBasis, UserFood } from './record';

/** A food as its label is copied. Null is a field that was left empty: the label may not say it. */
export type FoodForm = {
  name: string;
  brand: string;
  /** American labels give the figures of one serving, others those of 100 g or ml. */
  isPerServing: boolean;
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
  isPerServing: false,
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
  const isPerServing = previous.isPerServing && food.servingGrams !== null;
  const { kcal, carbs_g, protein_g, fat_g, sugar_g = null, sodium_mg = null } = food.per100;
  const shown = (figure: number | null, decimals = 1) =>
    isPerServing && figure !== null ? round((figure * food.servingGrams!) / 100, decimals) : figure;
  return {
    name: food.name ?? previous.name,
    brand: food.brand ?? previous.brand,
    servingLabel: food.servingLabel ?? previous.servingLabel,
    isPerServing,
    basis: food.basis,
    kcal: shown(kcal, 0),
    carbs_g: shown(carbs_g),
    protein_g: shown(protein_g),
    fat_g: shown(fat_g),
    sugar_g: shown(sugar_g),
    sodium_mg: shown(sodium_mg, 0),
    servingGrams: food.servingGrams,
  };
}

/** Without its weight, the figures of a serving say nothing of 100 g. */
export const lacksServing = ({ isPerServing, servingGrams }: FoodForm): boolean =>
  isPerServing && !servingGrams;

export function buildFoodFromForm(
  form: FoodForm,
  photoUri: string | null = null,
  barcode: string | null = null,
): UserFood {
  const per100 = (figure: number | null): number | null => {
    if (!form.isPerServing || figure === null) return figure;
    return form.servingGrams ? round((figure * 100) / form.servingGrams, 2) : null;
  };
  return {
    id: null,
    name: readText(form.name),
    brand: readText(form.brand),
    photoUri: readText(photoUri),
    basis: form.basis,
    per100: {
      kcal: per100(form.kcal),
      carbs_g: per100(form.carbs_g),
      protein_g: per100(form.protein_g),
      fat_g: per100(form.fat_g),
      sugar_g: per100(form.sugar_g),
      sodium_mg: per100(form.sodium_mg),
    },
    servingGrams: form.servingGrams || null,
    servingLabel: readText(form.servingLabel),
    barcode: readText(barcode),
    source: 'user',
    createdAt: Date.now(),
  };
}
