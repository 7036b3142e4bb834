import { addDays, DAY, type DayKey, dayKey, WEEKDAYS } from '#/core/days';
import { amountOr0, readAbove0, readText, recordOr, textOr } from '#/core/read';
import { rank } from '#/core/stats';
import { splitItems } from './macros';
import { parseQty } from './quantity';
import type { ShoppingItem, WeeklyMealPlan } from './record';
import { aggKey, groceryName, normalize } from './shopping';
import { MEAL_SLOT_ORDER } from './slots';

export type PurchaseRecord = {
  name: string;
  count: number;
  /** 0 where nobody noted when. */
  lastMs: number;
  qty: number | null;
  unit: string | null;
  category: string;
};

/** What was bought so far, by `aggKey`. */
export type PurchaseHistory = Record<string, PurchaseRecord>;

function readPurchase(value: unknown): PurchaseRecord | null {
  const record = recordOr(value);
  const name = readText(record.name);
  return name
    ? {
        name,
        count: amountOr0(record.count),
        lastMs: amountOr0(record.lastMs),
        qty: readAbove0(record.qty),
        unit: readText(record.unit),
        category: textOr(record.category, 'otros'),
      }
    : null;
}

/** A stored history. What was bought under two names of one product, "tomato" and "tomatoes", counts together. */
export function readPurchases(stored: Record<string, unknown>): PurchaseHistory {
  const history: PurchaseHistory = {};
  for (const value of Object.values(stored)) {
    const record = readPurchase(value);
    const key = record && aggKey(record.name);
    if (!record || !key) continue;
    const known = Object.hasOwn(history, key) ? history[key]! : null;
    const latest = known && known.lastMs > record.lastMs ? known : record;
    history[key] = { ...latest, count: record.count + (known?.count ?? 0) };
  }
  return history;
}

export type Bought = Pick<ShoppingItem, 'name'> & Partial<Pick<ShoppingItem, 'qty' | 'unit' | 'category'>>;

export type FrequentSuggestion = Pick<PurchaseRecord, 'name' | 'qty' | 'unit' | 'category' | 'count'>;

/** What was bought within the last three days isn't suggested again. */
const RECENT_BUY_MS = 3 * DAY;
const FREQUENT_MIN_COUNT = 2;

export function recordPurchase(
  history: PurchaseHistory,
  item: Bought,
  now: Date = new Date(),
): PurchaseHistory {
  const name = item.name.trim();
  const key = aggKey(name);
  if (!key) return history;
  const before = Object.hasOwn(history, key) ? history[key] : undefined;
  const qty = item.qty ?? null;
  return {
    ...history,
    [key]: {
      name,
      count: (before?.count ?? 0) + 1,
      lastMs: now.getTime(),
      qty: qty ?? before?.qty ?? null,
      unit: qty === null ? (before?.unit ?? null) : (item.unit ?? 'u'),
      category: item.category ?? before?.category ?? 'otros',
    },
  };
}

/** What is bought again and again, and stands neither on the list nor, by now, at home. */
export function frequentSuggestions({
  history,
  list,
  now = new Date(),
  limit = 6,
}: {
  history: PurchaseHistory;
  list: readonly Pick<ShoppingItem, 'name'>[];
  now?: Date;
  limit?: number;
}): FrequentSuggestion[] {
  const onList = new Set(list.map(({ name }) => aggKey(name)));
  const wanted = Object.entries(history).filter(
    ([key, record]) =>
      !onList.has(key) &&
      record.count >= FREQUENT_MIN_COUNT &&
      now.getTime() - record.lastMs >= RECENT_BUY_MS,
  );
  const latestFirst = wanted.sort(([, a], [, b]) => b.lastMs - a.lastMs);
  return rank(latestFirst, ([, { count }]) => count, { most: Math.max(0, limit) }).map(
    ([, { name, qty, unit, category, count }]) => ({
      name,
      qty,
      unit: qty === null ? null : (unit ?? 'u'),
      category: textOr(category, 'otros'),
      count,
    }),
  );
}

/** Many shop on a Saturday or Sunday for the week that begins then. */
export const WEEKEND = 2;

/**
 * What was bought for the week that begins on `monday`, from the Saturday before on, and no longer stands on the list. It
 * counts like a line in the cart.
 */
export function boughtFor(
  monday: DayKey,
  history: PurchaseHistory,
  list: readonly ShoppingItem[],
): ShoppingItem[] {
  const saturday = addDays(monday, -WEEKEND);
  const counted = new Set(
    list.filter(({ done, weekOf }) => !done || weekOf === monday).map(({ name }) => aggKey(name)),
  );
  return Object.entries(history).flatMap(([id, { name, qty, unit, category, lastMs }]) =>
    counted.has(id) || !lastMs || dayKey(lastMs) < saturday
      ? []
      : [{ id, name, qty, unit, category, done: true, weekOf: monday }],
  );
}

// ---------- what one dish of the week needs ----------

export type PlanDish = { name: string; ingredientKeys: ReadonlySet<string> };

const keyOf = (name: string) => normalize(groceryName(name));

/** The dishes of the week in their order, each with what it is made of. */
export function dishesFromPlan(week: WeeklyMealPlan): PlanDish[] {
  const dishes = new Map<string, Set<string>>();
  for (const day of WEEKDAYS) {
    for (const slot of MEAL_SLOT_ORDER) {
      const cell = week[day]?.[slot];
      if (!cell) continue;
      const { name, ingredients } = cell;
      const keys = dishes.get(name) ?? new Set();
      dishes.set(name, keys);
      for (const piece of splitItems(ingredients)) {
        const key = keyOf(parseQty(piece).name);
        if (key) keys.add(key);
      }
    }
  }
  return [...dishes].map(([name, ingredientKeys]) => ({ name, ingredientKeys }));
}

/** The dishes of the week that need a product. */
export const dishesWith = (week: WeeklyMealPlan, product: string): string[] =>
  dishesFromPlan(week)
    .filter(({ ingredientKeys }) => ingredientKeys.has(keyOf(product)))
    .map(({ name }) => name);

/** A dish that nobody knows the ingredients of narrows nothing. */
export const filterShoppingByDish = (
  list: readonly ShoppingItem[],
  dish?: PlanDish | null,
): ShoppingItem[] =>
  dish?.ingredientKeys.size ? list.filter(({ name }) => dish.ingredientKeys.has(keyOf(name))) : [...list];
