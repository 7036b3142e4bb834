import { readDate } from '#/core/days';
import { amountOr0, isRecord, listOr, readText, recordOr, recordsOf, round, textOr } from '#/core/read';
import { figure } from '#/i18n/figure';
import { tx } from '#/i18n/t';
import {
  type DiarySlot,
  type LoggedFood,
  type PlannedMeal,
  planMealHasRealDup,
  shareOf,
  slotOfEntry,
} from './dayMacros';
import { KCAL_PER_G } from './macros';
import { isMealSlot, MEAL_SLOT_ORDER } from './slots';

const BUCKETS: readonly DiarySlot[] = [...MEAL_SLOT_ORDER, 'other'];

type Macros = { proteinG: number; carbG: number; fatG: number };

type Dish = {
  mealType: string;
  name: string;
  kcal: number;
  macros: Macros | null;
  /** What it holds is a guess. */
  estimated: boolean;
  image: string | null;
};

export type DiaryEntryItem<E = LoggedFood> = Macros & {
  kind: 'entry';
  id: string | null;
  name: string;
  qty: string;
  kcal: number;
  source: string;
  time: number | null;
  entry: E;
};
/** A planned meal that was eaten; `possibleDup` when the log seems to hold it too. */
export type DiaryPlanItem = Dish & { kind: 'plan'; time: number | null; possibleDup: boolean };
/** A planned meal that was not. */
export type DiaryGhost = Dish & { kind: 'ghost' };

export type DiarySlotGroup<E = LoggedFood> = {
  slot: DiarySlot;
  items: (DiaryEntryItem<E> | DiaryPlanItem)[];
  ghosts: DiaryGhost[];
  kcal: number;
};
export type FoodDiaryTimeline<E = LoggedFood> = { slots: DiarySlotGroup<E>[]; count: number };

const instant = (value: unknown) => (typeof value === 'string' ? (readDate(value)?.getTime() ?? null) : null);

function entryItem<E extends LoggedFood>(entry: E): DiaryEntryItem<E> {
  const food = recordOr(entry);
  return {
    kind: 'entry',
    id: readText(food.id),
    name: textOr(food.name),
    qty: textOr(food.qty),
    kcal: amountOr0(food.kcal),
    proteinG: amountOr0(food.proteinG),
    carbG: amountOr0(food.carbG),
    fatG: amountOr0(food.fatG),
    source: textOr(food.source, 'phrase'),
    time: instant(food.createdAt),
    entry,
  };
}

const dishOf = (meal: Record<string, unknown>): Dish => ({
  mealType: textOr(meal.mealType),
  name: textOr(meal.name),
  kcal: amountOr0(meal.kcal),
  macros: isRecord(meal.macros) ? (meal.macros as Macros) : null,
  estimated: meal.estimated === true,
  image: readText(meal.image),
});

/** Earliest first; what has no time comes after, as it stood. */
const byTime = (a: { time: number | null }, b: { time: number | null }) =>
  (a.time ?? Number.MAX_VALUE) - (b.time ?? Number.MAX_VALUE);

/** A day's food by the part of the day: what was logged, what was eaten of the plan, and what was left. */
export function buildFoodDiaryTimeline<E extends LoggedFood>({
  entries,
  planMeals,
}: {
  entries?: readonly E[] | null;
  planMeals?: readonly PlannedMeal[] | null;
} = {}): FoodDiaryTimeline<E> {
  const logged = recordsOf<E>(entries);
  const planned = listOr(planMeals).filter((meal) => isRecord(meal) && !!meal.mealType) as Record<
    string,
    unknown
  >[];
  const slots = BUCKETS.map((slot): DiarySlotGroup<E> => {
    const meals = planned.filter(({ mealType }) => (isMealSlot(mealType) ? mealType : 'other') === slot);
    const items = [
      ...logged.filter((entry) => slotOfEntry(entry) === slot).map(entryItem),
      ...meals
        .filter(({ done, isLogged }) => done && !isLogged)
        .map(
          (meal): DiaryPlanItem => ({
            kind: 'plan',
            ...dishOf(meal),
            time: instant(meal.eatenAt),
            possibleDup: planMealHasRealDup(meal, logged),
          }),
        ),
    ].sort(byTime);
    return {
      slot,
      items,
      ghosts: meals.filter(({ done }) => !done).map((meal) => ({ kind: 'ghost', ...dishOf(meal) })),
      kcal: round(items.reduce((total, { kcal }) => total + kcal, 0)),
    };
  });
  return { slots: slots.filter(({ items, ghosts }) => items.length || ghosts.length), count: logged.length };
}

export type ItemNutrition = Macros & {
  name: string;
  kind: string;
  source: string;
  time: number | null;
  qty: string;
  image: string | null;
  kcal: number;
  fiberG: number;
  sugarG: number;
  sodiumMg: number;
};

/** Anything that the diary shows, reduced to what it feeds. */
export function itemNutrition(item: unknown): ItemNutrition {
  const food = recordOr(item);
  const macros = recordOr(food.macros);
  const amount = (field: string) => amountOr0(food[field]) || amountOr0(macros[field]);
  return {
    name: textOr(food.name),
    kind: textOr(food.kind, food.mealType ? 'plan' : 'entry'),
    source: textOr(food.source, food.mealType ? 'plan' : 'phrase'),
    time: typeof food.time === 'number' && Number.isFinite(food.time) ? food.time : instant(food.createdAt),
    qty: textOr(food.qty),
    image: readText(food.image),
    kcal: amount('kcal'),
    proteinG: amount('proteinG'),
    carbG: amount('carbG'),
    fatG: amount('fatG'),
    fiberG: amount('fiberG'),
    sugarG: amount('sugarG'),
    sodiumMg: amount('sodiumMg'),
  };
}

export type MacroContribution = {
  proteinKcal: number;
  carbKcal: number;
  fatKcal: number;
  kcal: number;
  proteinFrac: number;
  carbFrac: number;
  fatFrac: number;
  kcalFrac: number;
};

/** Where an item's energy comes from, and its share of the day's. */
export function contributionOf(item: unknown, dayKcal: unknown): MacroContribution {
  const food = itemNutrition(item);
  const day = amountOr0(dayKcal);
  const protein = food.proteinG * KCAL_PER_G.protein;
  const carb = food.carbG * KCAL_PER_G.carbs;
  const fat = food.fatG * KCAL_PER_G.fat;
  const energy = food.kcal || protein + carb + fat;
  return {
    proteinKcal: round(protein),
    carbKcal: round(carb),
    fatKcal: round(fat),
    kcal: food.kcal || round(energy),
    proteinFrac: shareOf(protein, day),
    carbFrac: shareOf(carb, day),
    fatFrac: shareOf(fat, day),
    kcalFrac: shareOf(energy, day),
  };
}

/** "1.5 tazas", "1 taza"; "" for a unit without a name. */
export function amountInWords(amount: number, labelKey: string): string {
  const unit = tx(labelKey, { count: amount, defaultValue: '' });
  return unit && `${figure(amount)} ${unit}`;
}

/** The quantity in one of these units where the entry counts in it, else as it was written. */
export function qtyDisplayOf(entry: unknown, units: readonly { id: string; labelKey?: string }[]): string {
  const { qtyN, unitId, qty } = recordOr(entry);
  const labelKey = units.find(({ id }) => id === unitId)?.labelKey;
  const amount = amountOr0(qtyN);
  return (amount && labelKey && amountInWords(amount, labelKey)) || textOr(qty);
}
