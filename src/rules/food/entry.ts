/*
 * Turns loosely shaped descriptions of food into log entries, and reads a stored log back into the
 * same shape. Both ways go through normalizeFoodItem, which settles names, amounts and energy. For
 * stored data it runs inside readOnce, which also gets isWhole as the test for entries that
 * already have the final shape. The log reader then works day by day and fills in missing ids, so
 * isWhole and normalizeFoodItem have to agree on what a finished entry looks like.
 */
import { amountOr0, isRecord, readAmount, readText, recordOr, round, textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { KCAL_PER_G } from '#/rules/meals/macros';
import { momentText } from '#/rules/moment';
import { readOnce, readRecords, withOwnIds } from '#/rules/readOnce';
import { eatenGrams, eatenKcal, MOST_EATEN_G, MOST_EATEN_KCAL } from './plausible';
import type { FoodBasis, FoodLog, FoodLogEntry, Per100 } from './record';

export type NewFoodEntry = Omit<FoodLogEntry, 'id'>;

const PER_100 = ['kcal', 'protein_g', 'carbs_g', 'fat_g'] as const;
/**
 * A name added here or to PER_100 needs its own line in isPer100 too, which spells the fields out
 * one by one.
 */
const FURTHER = ['fiber_g', 'sugar_g', 'sodium_mg'] as const;

/**
 * The four main values must be there, if only as null: undefined fails. The three further ones may
 * be missing or null.
 */
const isPer100 = (value: unknown): boolean =>
  isRecord(value) &&
  (value.kcal === null || isAmount(value.kcal)) &&
  (value.protein_g === null || isAmount(value.protein_g)) &&
  (value.carbs_g === null || isAmount(value.carbs_g)) &&
  (value.fat_g === null || isAmount(value.fat_g)) &&
  (value.fiber_g == null || isAmount(value.fiber_g)) &&
  (value.sugar_g == null || isAmount(value.sugar_g)) &&
  (value.sodium_mg == null || isAmount(value.sodium_mg));

/** What a hundred grams hold: null where nobody knows. */
export function readPer100(value: unknown): Per100 | null {
  if (!isRecord(value)) return null;
  // This hands back the object it was given, not a copy, so whoever changes the result changes the
  // source as well.
  if (isPer100(value)) return value as Per100;
  // Further values that can't be read are left out of the rebuilt record, while the four main ones
  // stay in it as null.
  const further = FURTHER.map((name) => [name, readAmount(value[name])] as const).filter(
    ([, g]) => g !== null,
  );
  return {
    ...(Object.fromEntries(PER_100.map((name) => [name, readAmount(value[name])])) as Per100),
    ...Object.fromEntries(further),
  };
}

/**
 * Drops whatever is falsy, so 0, '' and null leave no key behind: a sugarG of 0 is simply absent
 * from the entry. isAbsentOr relies on this.
 */
const known = <T extends object>(fields: T): { [Field in keyof T]?: NonNullable<T[Field]> } =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value)) as never;

/**
 * Whatever describes something eaten (an AI's answer, a scanned product, a form, yesterday's entry) as an entry
 * of the log. Where only the macros are known, the energy follows from them.
 */
export function normalizeFoodItem(
  value: unknown,
  { source = 'phrase', createdAt = null }: { source?: string; createdAt?: string | null } = {},
): NewFoodEntry {
  const item = recordOr(value);
  const macros = isRecord(item.macros) ? item.macros : item;
  const name = [item.name, item.title, item.label].find((text) => text != null && text !== '');
  // The log's own field names win over those of the macros. As ?? passes over only null and
  // undefined, a proteinG of 0 is kept even where protein_g says 12.
  const proteinG = eatenGrams(amountOr0(item.proteinG ?? macros.protein_g));
  const carbG = eatenGrams(amountOr0(item.carbG ?? macros.carbs_g ?? macros.carb_g));
  const fatG = eatenGrams(amountOr0(item.fatG ?? macros.fat_g));
  // Reckoned from the grams after eatenGrams has seen them, so the energy fits the macros that are
  // stored beside it.
  const energy = proteinG * KCAL_PER_G.protein + carbG * KCAL_PER_G.carbs + fatG * KCAL_PER_G.fat;
  return {
    name: textOr(name, t('food.unnamed')),
    qty: textOr(item.qty),
    slot: readText(item.slot),
    // Water has 0 kcal, and says so. The "calories" of others are often 0 where nobody knew them.
    kcal: eatenKcal(readAmount(item.kcal)) ?? (eatenKcal(readAmount(item.calories)) || round(energy)),
    proteinG,
    carbG,
    fatG,
    fiberG: amountOr0(item.fiberG ?? macros.fiber_g),
    source,
    createdAt,
    ...known({
      raw: readText(item.raw),
      sugarG: amountOr0(item.sugarG ?? macros.sugar_g),
      sodiumMg: amountOr0(item.sodiumMg ?? macros.sodium_mg),
      qtyN: round(amountOr0(item.qtyN), 2),
      unitId: readText(item.unitId),
      servingGrams: amountOr0(item.servingGrams),
      per100: readPer100(item.per100),
      basis: item.basis === 'g' || item.basis === 'ml' ? (item.basis as FoodBasis) : null,
    }),
  };
}

const isText = (value: unknown) => typeof value === 'string';
const isFilled = (value: unknown) => typeof value === 'string' && value !== '';
/**
 * The limit itself is already too much, and NaN and Infinity fail the comparisons.
 */
const isAmount = (value: unknown, most = 1e9) => typeof value === 'number' && value >= 0 && value < most;
const isGrams = (value: unknown) => isAmount(value, MOST_EATEN_G);
/**
 * A 0 fails here because known would have left it out. The check is handed the value alone, so
 * isAmount keeps its default limit.
 */
const isAbsentOr = (value: unknown, holds: (value: unknown) => boolean) =>
  value === undefined || (holds(value) && value !== 0);

/** Ten years of entries are read when the app starts; those that it wrote itself are told at a glance. */
const isWhole = (entry: Record<string, unknown>) =>
  isFilled(entry.id) &&
  isFilled(entry.name) &&
  isText(entry.qty) &&
  (entry.slot === null || isFilled(entry.slot)) &&
  isAmount(entry.kcal, MOST_EATEN_KCAL) &&
  isGrams(entry.proteinG) &&
  isGrams(entry.carbG) &&
  isGrams(entry.fatG) &&
  isGrams(entry.fiberG) &&
  isFilled(entry.source) &&
  (entry.createdAt === null || isFilled(entry.createdAt)) &&
  isAbsentOr(entry.raw, isFilled) &&
  isAbsentOr(entry.sugarG, isAmount) &&
  isAbsentOr(entry.sodiumMg, isAmount) &&
  isAbsentOr(entry.qtyN, isAmount) &&
  isAbsentOr(entry.unitId, isFilled) &&
  isAbsentOr(entry.servingGrams, isAmount) &&
  isAbsentOr(entry.per100, isPer100) &&
  isAbsentOr(entry.basis, (basis) => basis === 'g' || basis === 'ml');

/**
 * Source and moment are passed as options because normalizeFoodItem doesn't look for them in the
 * item; without that, each stored entry would become a "phrase" with no time.
 */
const readEntry = readOnce(
  (entry): FoodLogEntry => ({
    ...normalizeFoodItem(entry, {
      source: textOr(entry.source, 'phrase'),
      createdAt: momentText(entry.createdAt),
    }),
    id: textOr(entry.id),
  }),
  isWhole,
);

/**
 * No id is made up here: that takes the day and the place in its list, which only readLog knows.
 */
export const readFoodEntry = (value: unknown): FoodLogEntry | null =>
  isRecord(value) ? readEntry(value) : null;

/** An entry without an id could never be changed or removed. */
const withIds = (day: string, list: FoodLogEntry[]): FoodLogEntry[] =>
  list.every(({ id }) => id)
    ? list
    : list.map((entry, at) => ({ ...entry, id: entry.id || `fl_${day}_${at}` }));

/**
 * Days that hold no array are dropped. withIds goes first, so withOwnIds gets a list where each
 * entry has an id: the third of 2026-03-08, if it had none, becomes fl_2026-03-08_2. It fills ids
 * into copies and leaves the entries from readEntry as they are.
 */
const readLog = readOnce(
  (log): FoodLog =>
    Object.fromEntries(
      Object.entries(log)
        .filter(([, list]) => Array.isArray(list))
        .map(([day, list]) => [day, withOwnIds(withIds(day, readRecords(list, readEntry)))]),
    ),
);

export const readFoodLog = (value: unknown): FoodLog => (isRecord(value) ? readLog(value) : {});
