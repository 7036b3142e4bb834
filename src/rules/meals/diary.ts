import { readDate } from '#/core/days';
import { round } from '#/core/read';
import { sum } from '#/core/stats';
import { figure } from '#/i18n/figure';
import { tx } from '#/i18n/t';
import type { FoodLogEntry } from '#/rules/food/record';
import {
  bucketOf,
  type DiarySlot,
  type PlannedMeal,
  planMealHasRealDup,
  shareOf,
  slotOfEntry,
} from './dayMacros';
import { KCAL_PER_G } from './macros';
import { MEAL_SLOT_ORDER } from './slots';

const BUCKETS: readonly DiarySlot[] = [...MEAL_SLOT_ORDER, 'other'];

type Macros = { proteinG: number; carbG: number; fatG: number };

type Dish = Pick<PlannedMeal, 'mealType' | 'name' | 'kcal' | 'macros' | 'estimated' | 'image'>;

export type DiaryEntryItem = Macros & {
  kind: 'entry';
  id: string;
  name: string;
  qty: string;
  kcal: number;
  source: string;
  time: number | null;
  entry: FoodLogEntry;
};
/** A planned meal that was eaten; `possibleDup` when the log seems to hold it too. */
export type DiaryPlanItem = Dish & { kind: 'plan'; time: number | null; possibleDup: boolean };
/** A planned meal that was not. */
export type DiaryGhost = Dish & { kind: 'ghost' };

export type DiaryItem = DiaryEntryItem | DiaryPlanItem;

export type DiarySlotGroup = { slot: DiarySlot; items: DiaryItem[]; ghosts: DiaryGhost[]; kcal: number };
export type FoodDiaryTimeline = { slots: DiarySlotGroup[]; count: number };

const instant = (moment: string | null) => readDate(moment)?.getTime() ?? null;

function entryItem(entry: FoodLogEntry): DiaryEntryItem {
  const { id, name, qty, kcal, proteinG, carbG, fatG, source, createdAt } = entry;
  return {
    kind: 'entry',
    id,
    name,
    qty,
    kcal,
    proteinG,
    carbG,
    fatG,
    source,
    time: instant(createdAt),
    entry,
  };
}

const dishOf = ({ mealType, name, kcal, macros, estimated, image }: PlannedMeal): Dish => ({
  mealType,
  name,
  kcal,
  macros,
  estimated,
  image,
});

/** Earliest first; what has no time comes after, as it stood. */
const byTime = (a: { time: number | null }, b: { time: number | null }) =>
  (a.time ?? Number.MAX_VALUE) - (b.time ?? Number.MAX_VALUE);

/** A day's food by the part of the day: what was logged, what was eaten of the plan, and what was left. */
export function buildFoodDiaryTimeline({
  entries,
  planMeals,
}: {
  entries: readonly FoodLogEntry[];
  planMeals: readonly PlannedMeal[];
}): FoodDiaryTimeline {
  const slots = BUCKETS.map((slot): DiarySlotGroup => {
    const meals = planMeals.filter(({ mealType }) => bucketOf(mealType) === slot);
    const items = [
      ...entries.filter((entry) => slotOfEntry(entry) === slot).map(entryItem),
      ...meals
        .filter(({ done, isLogged }) => done && !isLogged)
        .map(
          (meal): DiaryPlanItem => ({
            kind: 'plan',
            ...dishOf(meal),
            time: instant(meal.eatenAt),
            possibleDup: planMealHasRealDup(meal, entries),
          }),
        ),
    ].sort(byTime);
    return {
      slot,
      items,
      ghosts: meals.filter(({ done }) => !done).map((meal) => ({ kind: 'ghost', ...dishOf(meal) })),
      kcal: round(sum(items.map(({ kcal }) => kcal))),
    };
  });
  return { slots: slots.filter(({ items, ghosts }) => items.length || ghosts.length), count: entries.length };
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

/** What the diary shows, reduced to what it feeds. Of a dish of the plan nobody knows the fibre, the sugar and the salt. */
export function itemNutrition(item: DiaryItem): ItemNutrition {
  const { name, kcal, time } = item;
  const rest = { fiberG: 0, sugarG: 0, sodiumMg: 0 };
  if (item.kind === 'plan') {
    const macros = item.macros ?? { proteinG: 0, carbG: 0, fatG: 0 };
    return { ...rest, name, kcal, time, kind: 'plan', source: 'plan', qty: '', image: item.image, ...macros };
  }
  const { source, qty, proteinG, carbG, fatG, fiberG, sugarG = 0, sodiumMg = 0 } = item.entry;
  const macros = { proteinG, carbG, fatG, fiberG, sugarG, sodiumMg };
  return { name, kcal, time, kind: 'entry', source, qty, image: null, ...macros };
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
export function contributionOf(food: Macros & { kcal: number }, day: number): MacroContribution {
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
export function qtyDisplayOf(
  { qtyN, unitId, qty }: Pick<FoodLogEntry, 'qtyN' | 'unitId' | 'qty'>,
  units: readonly { id: string; labelKey?: string }[],
): string {
  const labelKey = units.find(({ id }) => id === unitId)?.labelKey;
  return (qtyN && labelKey && amountInWords(qtyN, labelKey)) || qty;
}
