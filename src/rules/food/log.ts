import { addDays, type DayKey, dayKey } from '#/core/days';
import { round } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { sum } from '#/core/stats';
import { fold } from '#/core/text';
import { type DiarySlot, mealOf, slotOfEntry } from '#/rules/meals/dayMacros';
import { normalizeFoodItem } from './entry';
import type { DailyTargets, FoodLog, FoodLogEntry, FoodRing, FoodRings, FoodTotals, Per100 } from './record';

export const prevDayKey = (day: DayKey = dayKey()): DayKey => addDays(day, -1);

const NONE: FoodLogEntry[] = [];

export const entriesForDay = (log: FoodLog, day: DayKey = dayKey()): FoodLogEntry[] => log[day] ?? NONE;

type Filing = {
  /** The day that the food counts for. */
  day?: DayKey;
  /** The instant of filing. */
  now?: Date;
  /** Makes an id of the entry's place in its day. */
  idFn?: (position: number) => string;
};

/** Food as a day files it, behind what is there already. */
export function newEntries(
  log: FoodLog,
  items: readonly Partial<FoodLogEntry>[],
  { day = dayKey(), now = new Date(), idFn }: Filing = {},
): FoodLogEntry[] {
  const createdAt = now.toISOString();
  const known = entriesForDay(log, day).length;
  const makeId = idFn ?? ((at: number) => `fl_${day}_${at}_${createdAt.replace(/\D/g, '').slice(-8)}`);
  return items.map((item, at): FoodLogEntry => {
    const entry = normalizeFoodItem(item, { source: item.source ?? 'phrase', createdAt });
    return { ...entry, id: item.id || makeId(known + at) };
  });
}

/** The same, and the diary with it. */
export function addEntries(
  log: FoodLog,
  items: readonly Partial<FoodLogEntry>[],
  filing: Filing = {},
): { next: FoodLog; added: FoodLogEntry[] } {
  const { day = dayKey() } = filing;
  const added = newEntries(log, items, filing);
  return { next: { ...log, [day]: [...entriesForDay(log, day), ...added] }, added };
}

/** The latest day with this entry: it is nearly always one of the last. */
export const dayWith = (log: FoodLog, id: string): DayKey | undefined =>
  Object.keys(log).findLast((day) => log[day]!.some((entry) => entry.id === id));

/** Lays fields over an entry, which keeps its id, its place and the moment it was filed. */
export function updateEntry(log: FoodLog, id: string, patch: Partial<FoodLogEntry>): FoodLog {
  const day = dayWith(log, id);
  if (!day) return log;
  const change = (entry: FoodLogEntry): FoodLogEntry => {
    const merged = { ...entry, ...patch };
    return { ...normalizeFoodItem(merged, { source: merged.source, createdAt: entry.createdAt }), id };
  };
  return { ...log, [day]: log[day]!.map((entry) => (entry.id === id ? change(entry) : entry)) };
}

export function removeEntry(log: FoodLog, id: string): FoodLog {
  const day = dayWith(log, id);
  return day ? { ...log, [day]: log[day]!.filter((entry) => entry.id !== id) } : log;
}

/** What sums need to know of something eaten: a dish of the plan says nothing of its fibre. */
type Eaten = Pick<FoodLogEntry, 'kcal' | 'proteinG' | 'carbG' | 'fatG'> & { fiberG?: number };

export const sumLog = rememberFor((entries: readonly Eaten[]): FoodTotals => {
  const all = (field: keyof Eaten) => sum(entries.map((entry) => entry[field] ?? 0));
  const [carbG, fiberG] = [all('carbG'), all('fiberG')];
  return {
    kcal: round(round(all('kcal'), 1)),
    proteinG: round(all('proteinG'), 1),
    carbG: round(carbG, 1),
    fatG: round(all('fatG'), 1),
    fiberG: round(fiberG, 1),
    netCarbG: round(Math.max(0, carbG - fiberG), 1),
    count: entries.length,
  };
});

export const totalsForDay = (log: FoodLog, day?: DayKey): FoodTotals => sumLog(entriesForDay(log, day));

const ring = (consumed: number, target: number): FoodRing => ({
  consumed: round(consumed, 1),
  target: round(target, 1),
  remaining: round(target - consumed, 1),
  frac: target > 0 ? Math.min(1, consumed / target) : 0,
  over: target > 0 && consumed > target,
});

/** What was eaten against what the day should hold; null without targets. */
export const ringsFor = (eaten: FoodTotals, targets: DailyTargets | null): FoodRings | null =>
  targets && {
    kcal: ring(eaten.kcal, targets.kcal),
    protein: ring(eaten.proteinG, targets.proteinG),
    carb: ring(eaten.carbG, targets.carbG),
    fat: ring(eaten.fatG, targets.fatG),
  };

/** Food to be filed again: a new entry gets an id and a moment of its own. */
export type FoodItem = Omit<FoodLogEntry, 'id' | 'createdAt' | 'raw'>;

const again = ({ id: _, createdAt: __, raw: ___, ...item }: FoodLogEntry, source: string): FoodItem => ({
  ...item,
  source,
});

/** The food of the day before, or of one of its meals, to be eaten again. */
export const yesterdayEntries = (log: FoodLog, day?: DayKey, slot?: DiarySlot): FoodItem[] =>
  entriesForDay(log, prevDayKey(day))
    .filter((entry) => !slot || mealOf(slotOfEntry(entry)) === mealOf(slot))
    // Last night's dinner is dinner again, though it is copied in the morning.
    .map((entry) => ({ ...again(entry, 'copy'), slot: slotOfEntry(entry) }));

export type FrequentFood = FoodItem & { key: string; count: number };

/**
 * Every food of these days with its entries: what was eaten most at this meal first, then what was eaten most at all, of
 * equals what was eaten last.
 */
function rankedFoods(
  days: readonly FoodLogEntry[][],
  meal: DiarySlot | null,
): [key: string, entries: FoodLogEntry[]][] {
  const foods = new Map<string, { entries: FoodLogEntry[]; last: number; atMeal: number }>();
  for (const [position, entry] of days.flat().entries()) {
    const key = fold(entry.name);
    if (!key) continue;
    const food = foods.get(key) ?? { entries: [], last: 0, atMeal: 0 };
    food.entries.push(entry);
    if (meal && mealOf(slotOfEntry(entry)) === meal) food.atMeal++;
    food.last = position;
    foods.set(key, food);
  }
  return [...foods]
    .sort(([, a], [, b]) => b.atMeal - a.atMeal || b.entries.length - a.entries.length || b.last - a.last)
    .map(([key, { entries }]) => [key, entries]);
}

/** Whether two labels say the same. Energy that is typed for a portion is rounded: it gives other 100 g each time. */
const saysTheSame = (one: Per100, other: Per100): boolean =>
  (['kcal', 'protein_g', 'carbs_g', 'fat_g'] as const).every((figure) => {
    const [a, b] = [one[figure] ?? 0, other[figure] ?? 0];
    return Math.abs(a - b) <= Math.max(1, a / 20);
  });

/**
 * A food as it is usually eaten: of all its portions the one in the middle, whole, so that its amount, its energy and
 * its figures for 100 g belong together. Once these were put right, the portions before don't count.
 */
function frequentFood([key, entries]: [string, FoodLogEntry[]]): FrequentFood {
  const latest = entries.findLast(({ per100 }) => per100)?.per100;
  const bySize = entries
    .filter(({ per100 }) => !latest || !per100 || saysTheSame(latest, per100))
    .sort((a, b) => a.kcal - b.kcal);
  const usual = bySize[Math.floor(bySize.length / 2)]!;
  return { ...again(usual, 'frequent'), name: entries.at(-1)!.name, slot: null, key, count: entries.length };
}

/** Days are never changed in place: while they are the same ones, so is the answer. */
const frequent = remember((most: number, meal: DiarySlot | null, ...days: FoodLogEntry[][]) =>
  rankedFoods(days, meal).slice(0, most).map(frequentFood),
);

/** Tastes change: what was eaten in the last year counts, however long the log is. */
const DAYS_THAT_COUNT = 365;

/** What this person eats most often, at a meal where one is given; callers leave out today, which is on the screen already. */
export function frequentItems(
  log: FoodLog,
  { limit = 6, excludeDayKey, slot }: { limit?: number; excludeDayKey?: DayKey; slot?: DiarySlot } = {},
): FrequentFood[] {
  const days = Object.keys(log).filter((day) => day !== excludeDayKey);
  return frequent(limit, slot ? mealOf(slot) : null, ...days.slice(-DAYS_THAT_COUNT).map((day) => log[day]!));
}
