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

/** The figures with their decimals, as labels give them for a serving. */
const FIGURES = { kcal: 0, carbs_g: 1, protein_g: 1, fat_g: 1, sugar_g: 1, sodium_mg: 0 } as const;
type Figures = Record<keyof typeof FIGURES, number | null>;

const eachFigure = (of: (name: keyof Figures) => number | null): Figures => ({
  kcal: of('kcal'),
  carbs_g: of('carbs_g'),
  protein_g: of('protein_g'),
  fat_g: of('fat_g'),
  sugar_g: of('sugar_g'),
  sodium_mg: of('sodium_mg'),
});

/** What a label would say of a known food. Nobody knows the figures of a serving that was never weighed. */
const labelOf = ({ per100, servingGrams }: UserFood, isPerServing: boolean): Figures =>
  eachFigure((name) => {
    const figure = per100[name] ?? null;
    if (!isPerServing || figure === null) return figure;
    return servingGrams ? round((figure * servingGrams) / 100, FIGURES[name]) : null;
  });

/** What a label says takes the place of the figures; words that it doesn't say stay as they were typed. */
export function formFromFood(food: UserFood, previous: FoodForm): FoodForm {
  const isBlank = Object.values(food.per100).every((figure) => figure === null);
  const isPerServing = previous.isPerServing && (isBlank || food.servingGrams !== null);
  return {
    name: food.name ?? previous.name,
    brand: food.brand ?? previous.brand,
    servingLabel: food.servingLabel ?? previous.servingLabel,
    isPerServing,
    basis: food.basis,
    ...labelOf(food, isPerServing),
    servingGrams: food.servingGrams,
  };
}

/** The form for the other kind of label. What is known of the food is converted; what was typed stays as it is. */
export function withLabelKind(form: FoodForm, isPerServing: boolean, known: UserFood): FoodForm {
  const [before, after] = [labelOf(known, form.isPerServing), labelOf(known, isPerServing)];
  const figures = eachFigure((name) => (form[name] === before[name] ? after[name] : form[name]));
  return { ...form, ...figures, isPerServing };
}

/** Without its weight, the figures of a serving say nothing of 100 g. */
export const lacksServing = ({ isPerServing, servingGrams }: FoodForm): boolean =>
  isPerServing && !servingGrams;

/** `known` is the food that the form was filled from: a figure that nobody has changed stays exactly as it was. */
export function buildFoodFromForm(
  form: FoodForm,
  photoUri: string | null = null,
  barcode: string | null = null,
  known: UserFood | null = null,
): UserFood {
  const before = known && known.servingGrams === form.servingGrams && labelOf(known, form.isPerServing);
  const per100 = eachFigure((name) => {
    const figure = form[name];
    if (!form.isPerServing || figure === null) return figure;
    if (before && before[name] === figure) return known.per100[name] ?? null;
    return form.servingGrams ? round((figure * 100) / form.servingGrams, 2) : null;
  });
  return {
    id: null,
    name: readText(form.name),
    brand: readText(form.brand),
    photoUri: readText(photoUri),
    basis: form.basis,
    per100,
    servingGrams: form.servingGrams || null,
    servingLabel: readText(form.servingLabel),
    barcode: readText(barcode),
    source: 'user',
    createdAt: Date.now(),
  };
}
