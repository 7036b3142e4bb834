import { isDayKey } from '#/core/days';
import { isRecord, round } from '#/core/read';

/**
 * Two records are the same one when they have the same id, or without ids the same key, as a budget's categories have.
 * Without either it is their content that counts.
 */
function nameOf(record: unknown): string {
  const { id, key } = isRecord(record) ? record : {};
  if (typeof id === 'string' || typeof id === 'number') return `id:${id}`;
  return typeof key === 'string' && id === undefined ? `key:${key}` : JSON.stringify(record);
}

/** Whether two values have the same content. Identical objects aren't compared further: a log may be ten years long. */
export function same(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((item, at) => same(item, b[at]));
  if (!isRecord(a) || !isRecord(b)) return false;
  return Object.keys({ ...a, ...b }).every((name) => same(a[name], b[name]));
}

type Way = {
  /** What becomes of a value that was changed on both sides; `undefined` removes it. */
  settle(before: unknown, after: unknown, latest: unknown, field: string): unknown;
  /** By what a record is known in its list. */
  nameOf(record: unknown): string;
};

/** Between two windows the change that is brought counts. */
const BRINGING: Way = { settle: (_, after) => after, nameOf };

/**
 * Brings a change from `before` to `after` onto a value that has moved on meanwhile: another window added a record,
 * or the stored value was still being read. What the change didn't touch stays as it is in `latest`.
 */
export const merge = (before: unknown, after: unknown, latest: unknown): unknown =>
  merged(before, after, latest, BRINGING);

function merged(before: unknown, after: unknown, latest: unknown, way: Way, field = ''): unknown {
  if (same(before, latest)) return after;
  if (latest === undefined || latest === null) return way.settle(before, after, latest, field);
  if (Array.isArray(after) && Array.isArray(latest))
    return mergeLists(Array.isArray(before) ? before : [], after, latest, way);
  if (isRecord(after) && isRecord(latest))
    return mergeRecords(isRecord(before) ? before : {}, after, latest, way);
  return way.settle(before, after, latest, field);
}

/** What the change has removed, and others may have changed. */
const removed = (before: unknown, latest: unknown, { settle }: Way, field: string): unknown =>
  same(before, latest) ? undefined : settle(before, undefined, latest, field);

function mergeRecords(
  before: Record<string, unknown>,
  after: Record<string, unknown>,
  latest: Record<string, unknown>,
  way: Way,
) {
  const result = { ...latest };
  const put = (name: string, value: unknown) => {
    if (value === undefined) delete result[name];
    else result[name] = value;
  };
  for (const name of Object.keys(before))
    if (!(name in after) && name in latest) put(name, removed(before[name], latest[name], way, name));
  for (const [name, value] of Object.entries(after))
    if (!same(before[name], value)) put(name, merged(before[name], value, latest[name], way, name));
  return result;
}

// ---------- taking a change back ----------

/** What counts something: only that part is taken back which the change has added. */
const COUNTS: readonly string[] = ['balance', 'saved', 'spent', 'qty'];

/** A number under its day is a count, too: the glasses of water. */
const isCount = (field: string) => COUNTS.includes(field) || isDayKey(field);

const DAY = 'day:';

/** A day has one page in the journal, one night and one mood, whoever writes them: these have no ids. */
function withDayOf(record: unknown): string {
  const { id, dateISO, date = dateISO } = isRecord(record) ? record : {};
  return id === undefined && isDayKey(date) ? DAY + date : nameOf(record);
}

/** What others have put into something since it was made: counted on, or records and ticked days added to its lists. */
function addedSince(made: unknown, latest: unknown, field: string): unknown {
  if (typeof made === 'number' && typeof latest === 'number')
    return isCount(field) && latest > made ? round(latest - made, 3) : undefined;
  if (Array.isArray(made) && Array.isArray(latest)) {
    const rest = mergeLists(made, [], latest, TAKING_BACK).filter((one) => isRecord(one) || isDayKey(one));
    return rest.length ? rest : undefined;
  }
  if (!isRecord(made) || !isRecord(latest)) return undefined;
  const added = Object.keys(latest)
    .map((name) => [name, addedSince(made[name], latest[name], name)] as const)
    .filter(([, value]) => value !== undefined);
  return added.length ? { ...latest, ...Object.fromEntries(added) } : undefined;
}

const TAKING_BACK: Way = {
  nameOf: withDayOf,
  settle(done, before, latest, field) {
    if (field.startsWith(DAY)) return latest;
    if (before === undefined) return addedSince(done, latest, field);
    const counted = [latest, before, done].map((value) => value ?? 0);
    if (!isCount(field) || !counted.every((value) => typeof value === 'number')) return latest;
    const [now, once, then] = counted as [number, number, number];
    // A line of the shopping list without an amount has none again.
    return round(Math.max(0, now + once - then), 3) || (before === null ? null : 0);
  },
};

/**
 * Takes a change from `before` to `after` back. Whatever was changed since then stays: of 3 glasses of water that were
 * added to the one of the change, 3 are left.
 */
export const withoutChange = (before: unknown, after: unknown, latest: unknown): unknown =>
  merged(after, before, latest, TAKING_BACK);

// ---------- lists ----------

/** Records by their names, in their order. A second one of the same name is another record. */
function byName(list: readonly unknown[], nameOf: Way['nameOf']): Map<string, unknown> {
  const named = new Map<string, unknown>();
  const seen = new Map<string, number>();
  for (const item of list) {
    const name = nameOf(item);
    const before = seen.get(name) ?? 0;
    seen.set(name, before + 1);
    named.set(before ? `${name}#${before}` : name, item);
  }
  return named;
}

/**
 * `latest` gives the places, and the records that only others have touched stay in them. Those of `after` fill their
 * own places there in the order of `after`; new ones follow the neighbour that they have in `after`.
 */
function mergeLists(before: unknown[], after: unknown[], latest: unknown[], way: Way): unknown[] {
  const [old, mine, there] = [before, after, latest].map((list) => byName(list, way.nameOf)) as [
    Map<string, unknown>,
    Map<string, unknown>,
    Map<string, unknown>,
  ];
  const stay: string[] = [];
  const first: unknown[] = [];
  const behind = new Map<string, unknown[]>();
  for (const [name, item] of mine) {
    const neighbour = stay.at(-1);
    if (there.has(name)) stay.push(name);
    // A record that others have removed comes back only where `after` has changed it.
    else if (old.has(name) && (way === TAKING_BACK || same(old.get(name), item))) continue;
    else if (neighbour === undefined) first.push(item);
    else behind.set(neighbour, [...(behind.get(neighbour) ?? []), item]);
  }

  const result: unknown[] = [];
  const places = stay.values();
  for (const [taken, item] of there) {
    const name = mine.has(taken) ? places.next().value : undefined;
    if (name !== undefined) {
      const own = merged(old.get(name), mine.get(name), there.get(name), way, name);
      result.push(...first.splice(0), own, ...(behind.get(name) ?? []));
    } else {
      const left = old.has(taken) ? removed(old.get(taken), item, way, taken) : item;
      if (left !== undefined) result.push(left);
    }
  }
  return [...result, ...first];
}

export type Change = { before: unknown; after: unknown };

/** So many records beside a change are kept to find its place in a list, in case another window removes some. */
const NEIGHBOURS = 3;

/**
 * The part of a change that `merge` needs to make it again: of a food log of ten years and many megabytes only the meal
 * that was added.
 */
export function excerpt(before: unknown, after: unknown): Change {
  if (isRecord(before) && isRecord(after)) {
    const changes = Object.keys({ ...before, ...after })
      .filter((name) => before[name] !== after[name])
      .map((name) => [name, excerpt(before[name], after[name])] as const);
    const side = (which: keyof Change, whole: Record<string, unknown>) =>
      Object.fromEntries(changes.flatMap(([name, part]) => (name in whole ? [[name, part[which]]] : [])));
    return { before: side('before', before), after: side('after', after) };
  }
  const isList = (value: unknown): value is unknown[] =>
    Array.isArray(value) && value.every((item) => nameOf(item).startsWith('id:'));
  if (!isList(before) || !isList(after)) return { before, after };
  const most = Math.min(before.length, after.length);
  let head = 0;
  while (head < most && before[head] === after[head]) head++;
  let tail = 0;
  while (tail < most - head && before.at(-1 - tail) === after.at(-1 - tail)) tail++;
  const part = (list: unknown[]) =>
    list.slice(Math.max(0, head - NEIGHBOURS), Math.max(head, list.length - tail) + NEIGHBOURS);
  return { before: part(before), after: part(after) };
}
