import { addDays, type DayKey, dayKey, dayOf, isDayKey } from '#/core/days';
import { amountOr0, isRecord, listOr, readNumber, readText, recordOr, round, textOr } from '#/core/read';
import { remember, rememberFor } from '#/core/remember';
import { median, sum } from '#/core/stats';
import { fold } from '#/core/text';
import { type DiarySlot, mealOf, slotOfEntry } from '#/rules/meals/dayMacros';
import { normalizeFoodItem } from './entry';
import type { FoodLog, FoodLogEntry, FoodRing, FoodRings, FoodTotals } from './record';

const logOr = (log: unknown) => recordOr(log) as FoodLog;

/** The local day of whatever stands for a moment; today where nothing does. */
export const dayKeyOf = (when?: unknown): DayKey => dayOf(when) ?? dayKey();

export const prevDayKey = (day?: unknown): DayKey => addDays(isDayKey(day) ? day : dayKey(), -1);

export const entriesForDay = (log: unknown, when?: unknown): FoodLogEntry[] =>
  listOr(logOr(log)[dayKeyOf(when)]);

type Filing = {
  /** The day that the food counts for, or a moment in it. */
  dateLike?: unknown;
  /** The instant of filing. */
  now?: string;
  /** Makes an id of the entry's place in its day. */
  idFn?: (position: number) => string;
};

/** Files food under a day, behind what is there already. */
export function addEntries(
  log: unknown,
  items: unknown,
  { dateLike, now = new Date().toISOString(), idFn }: Filing = {},
): { next: FoodLog; added: FoodLogEntry[] } {
  const day = dayKeyOf(dateLike);
  const known = entriesForDay(log, day);
  const makeId = idFn ?? ((at: number) => `fl_${day}_${at}_${now.replace(/\D/g, '').slice(-8)}`);
  const added = listOr(items).map((item, at): FoodLogEntry => {
    const { id, source } = recordOr(item);
    const entry = normalizeFoodItem(item, { source: readText(source) ?? 'phrase', createdAt: now });
    return { ...entry, id: readText(id) ?? makeId(known.length + at) };
  });
  return { next: { ...logOr(log), [day]: [...known, ...added] }, added };
}

/** The latest day with this entry: it is nearly always one of the last. */
function dayWith(log: FoodLog, id: string): DayKey | undefined {
  return Object.keys(log).findLast((day) => listOr<FoodLogEntry>(log[day]).some((entry) => entry?.id === id));
}

/** Lays fields over an entry, which keeps its id, its place and the moment it was filed. */
export function updateEntry(log: unknown, id: string, patch: unknown): FoodLog {
  const all = logOr(log);
  const day = id && isRecord(patch) ? dayWith(all, id) : undefined;
  if (!day) return all;
  const change = (entry: FoodLogEntry): FoodLogEntry => {
    const merged = { ...entry, ...recordOr(patch) };
    const source = readText(merged.source) ?? 'manual';
    return { ...normalizeFoodItem(merged, { source, createdAt: entry.createdAt ?? null }), id };
  };
  return { ...all, [day]: all[day]!.map((entry) => (entry?.id === id ? change(entry) : entry)) };
}

export function removeEntry(log: unknown, id: string): FoodLog {
  const all = logOr(log);
  const day = id ? dayWith(all, id) : undefined;
  return day ? { ...all, [day]: all[day]!.filter((entry) => entry?.id !== id) } : all;
}

const total = rememberFor((entries: readonly unknown[]): FoodTotals => {
  const eaten = entries.map(recordOr);
  const all = (field: keyof FoodLogEntry) => sum(eaten.map((entry) => amountOr0(entry[field])));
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

export const sumLog = (entries: unknown): FoodTotals => total(listOr(entries));

export const totalsForDay = (log: unknown, when?: unknown): FoodTotals => sumLog(entriesForDay(log, when));

function ring(eaten: unknown, wanted: unknown): FoodRing {
  const [consumed, target] = [amountOr0(eaten), amountOr0(wanted)];
  return {
    consumed: round(consumed, 1),
    target: round(target, 1),
    remaining: round(target - consumed, 1),
    frac: target > 0 ? Math.min(1, consumed / target) : 0,
    over: target > 0 && consumed > target,
  };
}

/** What was eaten against what the day should hold; null without targets. */
export function ringsFor(totals: unknown, targets: unknown): FoodRings | null {
  if (!isRecord(targets)) return null;
  const eaten = recordOr(totals);
  return {
    kcal: ring(eaten.kcal, targets.kcal),
    protein: ring(eaten.proteinG, targets.proteinG),
    carb: ring(eaten.carbG, targets.carbG),
    fat: ring(eaten.fatG, targets.fatG),
  };
}

/** Food to be filed again: a new entry gets an id and a moment of its own. */
export type FoodItem = Omit<FoodLogEntry, 'id' | 'createdAt' | 'raw'>;

/** The food of the day before, or of one of its meals, to be eaten again. */
export const yesterdayEntries = (log: unknown, day?: unknown, slot?: DiarySlot): FoodItem[] =>
  entriesForDay(log, prevDayKey(day))
    .filter((entry) => isRecord(entry) && (!slot || mealOf(slotOfEntry(entry)) === mealOf(slot)))
    .map((entry) => {
      const { createdAt: _, raw: __, ...item } = normalizeFoodItem(entry, { source: 'copy' });
      return item;
    });

export type FrequentFood = {
  key: string;
  name: string;
  qty: string;
  slot: null;
  kcal: number;
  proteinG: number;
  carbG: number;
  fatG: number;
  fiberG: number;
  source: 'frequent';
  count: number;
};

export const normName = fold;

/** Every food of these days with its entries, what was eaten most first, of equals what was eaten last. */
function rankedFoods(days: readonly FoodLogEntry[][]): [key: string, entries: FoodLogEntry[]][] {
  const foods = new Map<string, { entries: FoodLogEntry[]; last: number }>();
  for (const [position, entry] of days.flat().entries()) {
    const key = isRecord(entry) ? normName(entry.name) : '';
    if (!key) continue;
    const food = foods.get(key) ?? { entries: [], last: 0 };
    food.entries.push(entry);
    food.last = position;
    foods.set(key, food);
  }
  return [...foods]
    .sort(([, a], [, b]) => b.entries.length - a.entries.length || b.last - a.last)
    .map(([key, { entries }]) => [key, entries]);
}

function frequentFood([key, entries]: [string, FoodLogEntry[]]): FrequentFood {
  const usual = (field: keyof FoodLogEntry, decimals = 1) =>
    round(median(entries.map((entry) => amountOr0(entry[field]))) ?? 0, decimals);
  return {
    key,
    name: textOr(entries.at(-1)?.name),
    qty: readText(entries.findLast(({ qty }) => qty !== undefined)?.qty) ?? '',
    slot: null,
    kcal: usual('kcal', 0),
    proteinG: usual('proteinG'),
    carbG: usual('carbG'),
    fatG: usual('fatG'),
    fiberG: usual('fiberG'),
    source: 'frequent',
    count: entries.length,
  };
}

/** Days are never changed in place: while they are the same ones, so is the answer. */
const frequent = remember((most: number, ...days: FoodLogEntry[][]) =>
  rankedFoods(days).slice(0, most).map(frequentFood),
);

/** Tastes change: what was eaten in the last year counts, however long the log is. */
const DAYS_THAT_COUNT = 365;

/** What this person eats most often, as it usually is; callers leave out today, which is on the screen already. */
export function frequentItems(
  log: unknown,
  { limit, excludeDayKey }: { limit?: number; excludeDayKey?: string } = {},
): FrequentFood[] {
  const all = logOr(log);
  const days = Object.keys(all).filter((day) => day !== excludeDayKey && Array.isArray(all[day]));
  const most = Math.floor(readNumber(limit) ?? 0);
  return frequent(most > 0 ? most : 6, ...days.slice(-DAYS_THAT_COUNT).map((day) => all[day]!));
}
