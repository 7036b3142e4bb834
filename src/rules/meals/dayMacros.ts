import { readDate } from '#/core/days';
import { clamp, isRecord, listOr, readNumber, recordOr, round } from '#/core/read';
import { fold } from '#/core/text';
import type { MealSlot } from './record';
import { isMealSlot } from './slots';

export type DiarySlot = 'breakfast' | 'snack' | 'lunch' | 'snack2' | 'dinner' | 'other';
export type Nutrients = { kcal: number; proteinG: number; carbG: number; fatG: number };

export type MacroProgress = {
  consumed: number;
  target: number;
  remaining: number;
  /** 0 to 1, not rounded. */
  pct: number;
  over: boolean;
};

export type DayMacros = {
  kcal: MacroProgress;
  protein: MacroProgress;
  carb: MacroProgress;
  fat: MacroProgress;
  hasTarget: boolean;
  consumedKcal: number;
  targetKcal: number;
  earnedKcal: number;
  /** Some of what was eaten is a guess. */
  isGuess: boolean;
};

/** What these rules read of an entry of the food log. */
export type LoggedFood = { name?: unknown; slot?: unknown; createdAt?: unknown };
/** What these rules read of a planned meal; `planTodayMeals` gives them. */
export type PlannedMeal = {
  mealType?: unknown;
  name?: unknown;
  done?: unknown;
  kcal?: unknown;
  macros?: unknown;
  /** What it holds is a guess. */
  estimated?: unknown;
  image?: unknown;
  eatenAt?: unknown;
  isLogged?: unknown;
};

const number = (value: unknown) => readNumber(value) ?? 0;

const bucketOf = (slot: unknown): DiarySlot => (isMealSlot(slot) ? slot : 'other');

/** What is usually eaten at an hour. */
export const slotAtHour = (hour: number): MealSlot =>
  hour < 11 ? 'breakfast' : hour < 16 ? 'lunch' : hour < 21 ? 'dinner' : 'snack';

/** From which hour on a planned meal that wasn't eaten was missed. */
const OVER_AT: Record<MealSlot, number> = { breakfast: 11, snack: 13, lunch: 16, snack2: 20, dinner: 23 };

/** Whether the time of a planned meal has passed. Before that it is still ahead, and nobody has missed it. */
export const isMealOver = (slot: string, when: Date): boolean =>
  !isMealSlot(slot) || when.getHours() >= OVER_AT[slot];

/** The part of the day that an entry belongs to: the one it was given, else the one its hour suggests. */
export function slotOfEntry(entry: LoggedFood | null | undefined): DiarySlot {
  const { slot, createdAt } = recordOr(entry);
  if (slot === 'other' || isMealSlot(slot)) return slot;
  const hour = typeof createdAt === 'string' ? readDate(createdAt)?.getHours() : undefined;
  return hour === undefined ? 'other' : slotAtHour(hour);
}

/** The meal that people mean by a part of the day: nobody counts their snacks. */
export const mealOf = (slot: DiarySlot): DiarySlot => (slot === 'snack2' ? 'snack' : slot);

/** Names shorter than this are part of too many others. */
const TELLING_LENGTH = 4;

function looksSame(one: unknown, other: unknown): boolean {
  const [a, b] = [fold(one), fold(other)];
  return Math.min(a.length, b.length) >= TELLING_LENGTH && (a.includes(b) || b.includes(a));
}

/** Whether a planned meal was logged as well, so that it must not count twice. */
export function planMealHasRealDup(meal: unknown, entries: unknown): boolean {
  const { mealType, name } = recordOr(meal);
  if (!mealType || !name) return false;
  return listOr(entries).some(
    (entry) => isRecord(entry) && slotOfEntry(entry) === bucketOf(mealType) && looksSame(entry.name, name),
  );
}

/** What the eaten meals of the plan add to what was logged. */
export function planEatenTotals(planMeals: unknown, entries: unknown): Nutrients {
  const total = { kcal: 0, proteinG: 0, carbG: 0, fatG: 0 };
  for (const meal of listOr(planMeals)) {
    if (!isRecord(meal) || !meal.done || planMealHasRealDup(meal, entries)) continue;
    const macros = isRecord(meal.macros) ? meal.macros : meal;
    total.kcal += number(meal.kcal ?? meal.calories);
    total.proteinG += number(macros.proteinG ?? macros.protein_g);
    total.carbG += number(macros.carbG ?? macros.carbs_g);
    total.fatG += number(macros.fatG ?? macros.fat_g);
  }
  return total;
}

function progress(eaten: number, wanted: number): MacroProgress {
  const [consumed, target] = [Math.max(0, eaten), Math.max(0, wanted)];
  return {
    consumed: round(consumed),
    target: round(target),
    remaining: round(Math.max(0, target - consumed)),
    pct: target > 0 ? Math.min(1, consumed / target) : 0,
    over: target > 0 && consumed > target,
  };
}

type DayInputs = {
  targets?: Partial<Nutrients> | null;
  foodTotals?: Partial<Nutrients> | null;
  planMeals?: readonly PlannedMeal[] | null;
  entries?: readonly LoggedFood[] | null;
  earnedKcal?: number | null;
};

/** What was eaten on a day, logged or ticked in the plan, against what the day allows. */
export function buildDayMacros(inputs: DayInputs = {}): DayMacros {
  const [targets, logged] = [recordOr(inputs.targets), recordOr(inputs.foodTotals)];
  const planned = planEatenTotals(inputs.planMeals, inputs.entries);
  const eaten = (field: keyof Nutrients) => number(logged[field]) + planned[field];
  const base = number(targets.kcal);
  const earned = base > 0 ? Math.max(0, number(inputs.earnedKcal)) : 0;
  return {
    kcal: progress(eaten('kcal'), base + earned),
    protein: progress(eaten('proteinG'), number(targets.proteinG)),
    carb: progress(eaten('carbG'), number(targets.carbG)),
    fat: progress(eaten('fatG'), number(targets.fatG)),
    hasTarget: base > 0,
    consumedKcal: round(eaten('kcal')),
    targetKcal: round(base + earned),
    earnedKcal: round(earned),
    isGuess: listOr<PlannedMeal>(inputs.planMeals).some(
      (meal) => meal.done && meal.estimated && !planMealHasRealDup(meal, inputs.entries),
    ),
  };
}

export type ExerciseBudget = {
  baseKcal: number;
  planTargetKcal: number;
  effectiveKcal: number;
  /** What exercise beyond the plan adds to the day. */
  earnedExtra: number;
  /** What all exercise of the day adds. */
  credit: number;
};

type TargetsFor<P> = (
  profile: P,
  options: { exerciseKcalToday: number },
) => { kcal?: number | null } | null | undefined;

/** How the day's energy grows with planned and real exercise; `targetsFor` computes the targets of a day. */
export function exerciseBudget<P>(
  { profile, planKcal, realKcal }: { profile: P; planKcal?: unknown; realKcal?: unknown },
  targetsFor: TargetsFor<P>,
): ExerciseBudget | null {
  const planned = Math.max(0, number(planKcal));
  const effective = Math.max(planned, number(realKcal));
  const kcalWith = (exercise: number) => number(targetsFor(profile, { exerciseKcalToday: exercise })?.kcal);
  const baseKcal = kcalWith(0);
  if (baseKcal <= 0) return null;
  const planTargetKcal = (planned > 0 && kcalWith(planned)) || baseKcal;
  const effectiveKcal = (effective > planned && kcalWith(effective)) || planTargetKcal;
  return {
    baseKcal,
    planTargetKcal,
    effectiveKcal,
    earnedExtra: Math.max(0, effectiveKcal - planTargetKcal),
    credit: Math.max(0, effectiveKcal - baseKcal),
  };
}

/** A part of a whole, 0 to 1. */
export const shareOf = (part: number, total: number): number => (total > 0 ? clamp(part / total, 0, 1) : 0);
