import { readDate } from '#/core/days';
import { readAmount, readText, round } from '#/core/read';
import { type FoodUnitId, UNITS } from '#/data/food/units';
import { t } from '#/i18n/t';
import { slotAtHour } from '#/rules/meals/dayMacros';
import { amountInWords } from '#/rules/meals/diary';
import type { MealSlot } from '#/rules/meals/record';
import { isMealSlot } from '#/rules/meals/slots';
import { entryToFood } from './portion';
import type { FoodLogEntry, Per100Food } from './record';
import { scaleMacros } from './userFood';

/** What a portion can be moved to. The second snack is only ever planned; what is eaten in its place is filed there. */
export const PORTION_SLOTS = ['breakfast', 'lunch', 'dinner', 'snack'] as const satisfies MealSlot[];

export type Figure = 'kcal' | 'proteinG' | 'carbG' | 'fatG';
type Figures = Record<Figure, number>;

/** A food on its way into the log, or an entry of the log that is being changed. */
export type PortionForm = {
  food: Per100Food;
  entry: FoodLogEntry | null;
  name: string;
  slot: MealSlot;
  /** Null while nothing is typed that is a number. */
  amount: number | null;
  unitId: FoodUnitId;
  /** Figures that the user knows better. They hold for the amount at which they were given. */
  known: (Partial<Figures> & { amount: number | null; unitId: FoodUnitId }) | null;
  /** What the user has changed by their own hand: the rest stays as it was logged. */
  touched: { slot?: true; amount?: true };
};

const slotOf = (slot: unknown, when: Date): MealSlot =>
  isMealSlot(slot) ? slot : slotAtHour(when.getHours());

type Amount = Pick<PortionForm, 'amount' | 'unitId'>;

/** One serving where the food has one, else what a person of this measure would weigh out. */
function usualAmount({ servingGrams, basis }: Per100Food, imperial: boolean): Amount {
  if (servingGrams) return { amount: 1, unitId: 'serving' };
  if (!imperial) return { amount: 100, unitId: basis };
  return basis === 'ml' ? { amount: 0.4, unitId: 'cup' } : { amount: 3.5, unitId: 'oz' };
}

/** In what a food can be counted; what it is counted in first comes first. */
export function portionUnits({ servingGrams, basis }: Per100Food) {
  const first: FoodUnitId[] = servingGrams ? ['serving', basis] : [basis];
  const others = UNITS.filter(({ id }) => id !== 'serving' && !first.includes(id));
  return [...first.map((unit) => UNITS.find(({ id }) => id === unit)!), ...others];
}

function loggedAmount({ per100, qtyN, unitId }: FoodLogEntry, food: Per100Food): Amount {
  const unit = portionUnits(food).find(({ id }) => id === unitId);
  return per100 && qtyN && unit ? { amount: qtyN, unitId: unit.id } : usualAmount(food, false);
}

type Opening = { now?: Date; imperial?: boolean; slot?: string | null };

export function newPortion(food: Per100Food, { now = new Date(), imperial = false, slot }: Opening = {}) {
  const form: PortionForm = {
    food,
    entry: null,
    name: food.name ?? '',
    slot: slotOf(slot, now),
    ...usualAmount(food, imperial),
    known: null,
    touched: {},
  };
  return form;
}

/** Figures closer than this to the scaled ones were scaled themselves. */
const SAME_KCAL = 1;
const SAME_GRAMS = 0.25;

/** An entry as it was logged. Figures that don't follow from its amount were given by the user, and stay. */
export function editPortion(entry: FoodLogEntry, { now = new Date() }: Opening = {}): PortionForm {
  const food = entryToFood(entry);
  const at = loggedAmount(entry, food);
  const form: PortionForm = {
    food,
    entry,
    name: entry.name,
    slot: slotOf(entry.slot, readDate(entry.createdAt) ?? now),
    ...at,
    known: null,
    touched: {},
  };
  const scaled = portionFigures(form);
  const { kcal, proteinG, carbG, fatG } = entry;
  const isScaled =
    Math.abs(kcal - scaled.kcal) <= SAME_KCAL &&
    Math.abs(proteinG - scaled.proteinG) <= SAME_GRAMS &&
    Math.abs(carbG - scaled.carbG) <= SAME_GRAMS &&
    Math.abs(fatG - scaled.fatG) <= SAME_GRAMS;
  return isScaled ? form : { ...form, known: { kcal, proteinG, carbG, fatG, ...at } };
}

export const setAmount = (form: PortionForm, change: Partial<Amount>): PortionForm => ({
  ...form,
  ...change,
  touched: { ...form.touched, amount: true },
});

/** What is taken of each unit when nobody has said how much. */
const FIRST_AMOUNT: Record<FoodUnitId, number> = {
  g: 100,
  oz: 3.5,
  lb: 0.25,
  ml: 100,
  cup: 1,
  tbsp: 1,
  tsp: 1,
  serving: 1,
};

export const setUnit = (form: PortionForm, unitId: FoodUnitId): PortionForm =>
  unitId === form.unitId ? form : setAmount(form, { unitId, amount: FIRST_AMOUNT[unitId] });

/** One step more or less: ten grams, half a cup. It never ends at nothing. */
export function stepAmount(form: PortionForm, direction: 1 | -1): PortionForm {
  const step = FIRST_AMOUNT[form.unitId] >= 100 ? 10 : 0.5;
  const next = round((form.amount ?? 0) + direction * step, 2);
  return next > 0 ? setAmount(form, { amount: next }) : form;
}

export const setSlot = (form: PortionForm, slot: MealSlot): PortionForm => ({
  ...form,
  slot,
  touched: { ...form.touched, slot: true },
});

const knownHere = ({ known, amount, unitId }: PortionForm): Partial<Figures> =>
  known && known.amount === amount && known.unitId === unitId ? known : {};

export function setFigure(form: PortionForm, figure: Figure, value: number | null): PortionForm {
  const { amount, unitId } = form;
  return { ...form, known: { ...knownHere(form), [figure]: value ?? undefined, amount, unitId } };
}

export type PortionFigures = Figures & { sugarG: number; sodiumMg: number; fiberG?: number };

/** What the portion holds: scaled from 100 g, unless the user knows better. */
export function portionFigures(form: PortionForm): PortionFigures {
  const scaled = scaleMacros(form.food, form.amount ?? 0, form.unitId);
  const { kcal, proteinG, carbG, fatG } = knownHere(form);
  return {
    kcal: kcal ?? scaled.kcal,
    proteinG: proteinG ?? scaled.protein_g,
    carbG: carbG ?? scaled.carbs_g,
    fatG: fatG ?? scaled.fat_g,
    sugarG: scaled.sugar_g,
    sodiumMg: scaled.sodium_mg,
    ...(scaled.fiber_g !== undefined && { fiberG: scaled.fiber_g }),
  };
}

/** The portion as the log takes it; null for an amount of nothing. */
export function portionEntry(form: PortionForm): (Partial<FoodLogEntry> & { slot: string }) | null {
  const { food, entry, amount, unitId, touched } = form;
  if (!readAmount(amount)) return null;
  // An entry that was only ever told in words ("1 tazón") keeps them until its amount is changed.
  const keepsWords = entry !== null && !entry.per100 && !touched.amount;
  const unit = UNITS.find(({ id }) => id === unitId)!;
  return {
    name: readText(form.name) ?? readText(food.name) ?? t('foodIntel.fallbackName'),
    slot: (!touched.slot && entry?.slot) || form.slot,
    ...portionFigures(form),
    ...(food.source && { source: food.source }),
    ...(keepsWords
      ? { qty: entry.qty }
      : {
          qty: amountInWords(amount!, unit.labelKey),
          qtyN: amount!,
          unitId,
          per100: food.per100,
          basis: food.basis,
          ...(food.servingGrams && { servingGrams: food.servingGrams }),
        }),
  };
}
