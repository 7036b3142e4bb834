import { addDays, DAY, type DayKey, dayKey, dayOf, readDate, WEEKDAYS } from '#/core/days';
import { grouped } from '#/core/lists';
import { amountOr0, own, readAbove0, readList, readText, recordOr, textOr } from '#/core/read';
import { rank } from '#/core/stats';
import { splitItems } from './macros';
import { parseQty } from './quantity';
import type { PantryItem, ShoppingItem, WeeklyMealPlan } from './record';
import { aggKey, groceryName, normalize } from './shopping';
import { MEAL_SLOT_ORDER } from './slots';

/** A line of the list that was bought. */
export type Purchase = Pick<ShoppingItem, 'id' | 'qty' | 'unit' | 'weekOf'> & { ms: number };

export type PurchaseRecord = {
  name: string;
  count: number;
  /** 0 where nobody noted when. */
  lastMs: number;
  qty: number | null;
  unit: string | null;
  category: string;
  /** The purchases of the last days, one by one: a week of dinners may need potatoes twice. */
  lately: Purchase[];
};

/** What was bought so far, by `aggKey`. */
export type PurchaseHistory = Record<string, PurchaseRecord>;

const amountIn = (record: Record<string, unknown>) => ({
  qty: readAbove0(record.qty),
  unit: readText(record.unit),
});

function readPurchase(record: Record<string, unknown>): Purchase | null {
  const [ms, weekOf] = [amountOr0(record.ms), dayOf(record.weekOf)];
  return ms ? { id: textOr(record.id), ms, ...amountIn(record), ...(weekOf && { weekOf }) } : null;
}

function readProduct(value: unknown): PurchaseRecord | null {
  const record = recordOr(value);
  const name = readText(record.name);
  if (!name) return null;
  const lastMs = amountOr0(record.lastMs);
  return {
    name,
    count: amountOr0(record.count),
    lastMs,
    ...amountIn(record),
    category: textOr(record.category, 'otros'),
    // Formerly only the last one was known.
    lately: readList(record.lately ?? [{ ...record, ms: lastMs }], readPurchase),
  };
}

/** A stored history. What was bought under two names of one product, "tomato" and "tomatoes", counts together. */
export function readPurchases(stored: Record<string, unknown>): PurchaseHistory {
  const history: PurchaseHistory = {};
  for (const value of Object.values(stored)) {
    const record = readProduct(value);
    const key = record && aggKey(record.name);
    if (!record || !key) continue;
    const known = Object.hasOwn(history, key) ? history[key]! : null;
    const latest = known && known.lastMs > record.lastMs ? known : record;
    const lately = [...(known?.lately ?? []), ...record.lately];
    history[key] = { ...latest, count: record.count + (known?.count ?? 0), lately };
  }
  return history;
}

export type Bought = Pick<ShoppingItem, 'name'> &
  Partial<Pick<ShoppingItem, 'id' | 'qty' | 'unit' | 'category' | 'weekOf' | 'weekQty'>>;

export type FrequentSuggestion = Pick<PurchaseRecord, 'name' | 'qty' | 'unit' | 'category' | 'count'>;

/** What was bought within the last three days isn't suggested again. */
const RECENT_BUY_MS = 3 * DAY;
const FREQUENT_MIN_COUNT = 2;

/** A week, and the weekend before it on which many shop for it. */
const LATELY = 9 * DAY;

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
  const { id = '', weekOf, weekQty } = item;
  const purchase: Purchase = {
    id,
    ms: now.getTime(),
    // What its user wants as well isn't there for the week's dinners.
    ...(weekQty ?? { qty, unit: qty === null ? null : (item.unit ?? 'u') }),
    ...(weekOf && { weekOf }),
  };
  return {
    ...history,
    [key]: {
      name,
      count: (before?.count ?? 0) + 1,
      lastMs: now.getTime(),
      qty: qty ?? before?.qty ?? null,
      unit: qty === null ? (before?.unit ?? null) : (item.unit ?? 'u'),
      category: item.category ?? before?.category ?? 'otros',
      lately: [...(before?.lately ?? []).filter(({ ms }) => now.getTime() - ms < LATELY), purchase],
    },
  };
}

/** A tick that is taken back on the same day was a mistake. Later on, what was bought is wanted once more. */
export function withoutPurchase(
  history: PurchaseHistory,
  { id, name }: Pick<ShoppingItem, 'id' | 'name'>,
  now: Date = new Date(),
): PurchaseHistory {
  const key = aggKey(name);
  const known = Object.hasOwn(history, key) ? history[key]! : null;
  const lately = known?.lately.filter((one) => one.id !== id || dayKey(one.ms) !== dayKey(now)) ?? [];
  if (!known || lately.length === known.lately.length) return history;
  return { ...history, [key]: { ...known, count: known.count - 1, lately } };
}

/** Whether a line was bought on an earlier day. If it is unticked now, its user wants the same once more. */
export const wasBoughtBefore = (
  history: PurchaseHistory,
  { id, name }: Pick<ShoppingItem, 'id' | 'name'>,
  now: Date = new Date(),
): boolean =>
  own(history, aggKey(name))?.lately.some((one) => one.id === id && dayKey(one.ms) !== dayKey(now)) ?? false;

/** What was put into the pantry and deleted there isn't in its bag again. */
export function withoutStored(
  history: PurchaseHistory,
  { name, addedAt }: Pick<PantryItem, 'name' | 'addedAt'>,
): PurchaseHistory {
  const key = aggKey(name);
  const known = own(history, key);
  if (!known) return history;
  const storedAt = Number(readDate(addedAt));
  return { ...history, [key]: { ...known, lately: known.lately.filter(({ ms }) => ms > storedAt) } };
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
 * What was bought for the week that begins on `monday`, from the Saturday before on, and isn't in the pantry yet. Once it is
 * there, the pantry knows what is left of it.
 */
export function inBags(
  monday: DayKey,
  history: PurchaseHistory,
  pantry: readonly PantryItem[],
): (ShoppingItem & Pick<Purchase, 'ms'>)[] {
  const saturday = addDays(monday, -WEEKEND);
  const stored = grouped(pantry, ({ name }) => aggKey(name));
  return Object.entries(history).flatMap(([key, { name, category, lately }]) => {
    const storedAt = Math.max(0, ...(stored.get(key) ?? []).map(({ addedAt }) => Number(readDate(addedAt))));
    return lately
      .filter(({ ms }) => ms > storedAt && dayKey(ms) >= saturday)
      .map((purchase) => ({ ...purchase, name, category, done: true, weekOf: monday }));
  });
}

/** The day on which somebody first shopped for the dinners of this week; null before. */
export function firstShoppedFor(monday: DayKey, history: PurchaseHistory): DayKey | null {
  const planned = Object.values(history).flatMap(({ lately }) =>
    lately.filter(({ weekOf }) => weekOf === monday),
  );
  return planned.length ? dayKey(Math.min(...planned.map(({ ms }) => ms))) : null;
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
