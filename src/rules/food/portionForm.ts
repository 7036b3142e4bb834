import { readDate } from '#/core/days';
import { readText, round } from '#/core/read';
import { type FoodUnitId, UNITS } from '#/data/food/units';
import { t } from '#/i18n/t';
import { slotAtHour } from '#/rules/meals/dayMacros';
import { amountInWords } from '#/rules/meals/diary';
import type { MealSlot } from '#/rules/meals/record';
import { isMealSlot } from '#/rules/meals/slots';
import { entryToFood, servingsOf } from './portion';
import type { FoodLogEntry, Per100, Per100Food } from './record';
import { scaleMacros, toBaseAmount } from './userFood';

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
  /** Figures that the user knows better, each with the grams or millilitres that it was typed for. */
  known: { [figure in Figure]?: { value: number; of: number } };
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

/**
 * In what a food can be counted; what it is counted in first comes first. A cup of corn flakes weighs an eighth of a cup of
 * water, so what is counted in grams has no cups or spoons. An entry that was `logged` in one keeps it.
 */
export function portionUnits({ servingGrams, basis, isWhole }: Per100Food, logged?: string | null) {
  if (isWhole) return UNITS.filter(({ id }) => id === 'serving');
  const first: FoodUnitId[] = servingGrams ? ['serving', basis] : [basis];
  const others = UNITS.filter(
    ({ id, kind }) =>
      id !== 'serving' && !first.includes(id) && (basis === 'ml' || kind === 'mass' || id === logged),
  );
  return [...first.map((unit) => UNITS.find(({ id }) => id === unit)!), ...others];
}

function loggedAmount(entry: FoodLogEntry, food: Per100Food): Amount {
  const { per100, qtyN, unitId } = entry;
  if (food.isWhole) return { amount: servingsOf(entry), unitId: 'serving' };
  const unit = portionUnits(food, unitId).find(({ id }) => id === unitId);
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
    known: {},
    touched: {},
  };
  return form;
}

/** A logged figure that differs by less than this from the one worked out for the amount wasn't typed by the user. */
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
    known: {},
    touched: {},
  };
  const scaled = portionFigures(form);
  const { kcal, proteinG, carbG, fatG } = entry;
  const isScaled =
    Math.abs(kcal - scaled.kcal) <= SAME_KCAL &&
    Math.abs(proteinG - scaled.proteinG) <= SAME_GRAMS &&
    Math.abs(carbG - scaled.carbG) <= SAME_GRAMS &&
    Math.abs(fatG - scaled.fatG) <= SAME_GRAMS;
  if (isScaled) return form;
  const of = baseOf(form);
  const known = { kcal: { value: kcal, of }, proteinG: { value: proteinG, of } };
  return { ...form, known: { ...known, carbG: { value: carbG, of }, fatG: { value: fatG, of } } };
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

const baseOf = ({ food, amount, unitId }: PortionForm): number =>
  toBaseAmount(amount ?? 0, unitId, food) ?? 0;

/** Null takes the typed figure back: it follows from the food again. */
export function setFigure(form: PortionForm, figure: Figure, value: number | null): PortionForm {
  const { [figure]: _, ...others } = form.known;
  const of = baseOf(form);
  return { ...form, known: value === null ? others : { ...others, [figure]: { value, of } } };
}

export type PortionFigures = Figures & { sugarG: number; sodiumMg: number; fiberG?: number };

/** What the portion holds: scaled from 100 g, unless the user knows better. Their figures grow with the amount. */
export function portionFigures(form: PortionForm): PortionFigures {
  const scaled = scaleMacros(form.food, form.amount ?? 0, form.unitId);
  const base = baseOf(form);
  const own = (figure: Figure, otherwise: number) => {
    const typed = form.known[figure];
    if (!typed) return otherwise;
    return typed.of ? round((typed.value * base) / typed.of, figure === 'kcal' ? 0 : 1) : typed.value;
  };
  return {
    kcal: own('kcal', scaled.kcal),
    proteinG: own('proteinG', scaled.protein_g),
    carbG: own('carbG', scaled.carbs_g),
    fatG: own('fatG', scaled.fat_g),
    sugarG: scaled.sugar_g,
    sodiumMg: scaled.sodium_mg,
    ...(scaled.fiber_g !== undefined && { fiberG: scaled.fiber_g }),
  };
}

const PER_100: Record<Figure, 'kcal' | 'protein_g' | 'carbs_g' | 'fat_g'> = {
  kcal: 'kcal',
  proteinG: 'protein_g',
  carbG: 'carbs_g',
  fatG: 'fat_g',
};

/** What 100 g hold by what the user has typed, so that the entry can be changed later and stays true. */
export function per100Of({ food, known }: PortionForm): Per100 {
  const typed = Object.entries(known).flatMap(([figure, { value, of }]) =>
    of ? [[PER_100[figure as Figure], round((value * 100) / of, 2)]] : [],
  );
  return typed.length ? { ...food.per100, ...Object.fromEntries(typed) } : food.per100;
}

/** The portion as the log takes it; null for an amount of nothing. */
export function portionEntry(form: PortionForm): (Partial<FoodLogEntry> & { slot: string }) | null {
  const { food, entry, amount, unitId, touched } = form;
  if (!amount) return null;
  // An entry that was only ever told in words ("1 tazón") keeps them until its amount is changed.
  const keepsWords = entry !== null && !entry.per100 && !touched.amount;
  const unit = UNITS.find(({ id }) => id === unitId)!;
  return {
    name: readText(form.name) ?? readText(food.name) ?? t('food.recognition.fallbackName'),
    slot: (!touched.slot && entry?.slot) || form.slot,
    ...portionFigures(form),
    ...(food.source && { source: food.source }),
    ...(keepsWords
      ? { qty: entry.qty }
      : {
          qty: amountInWords(amount, unit.labelKey),
          qtyN: amount,
          unitId,
          ...(!food.isWhole && {
            per100: per100Of(form),
            basis: food.basis,
            ...(food.servingGrams && { servingGrams: food.servingGrams }),
          }),
        }),
  };
}
