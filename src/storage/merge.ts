import { isRecord } from '#/core/read';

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

/**
 * Brings a change from `before` to `after` onto a value that has moved on meanwhile: another window added a record,
 * or the stored value was still being read. What the change didn't touch stays as it is in `latest`.
 */
export function merge(before: unknown, after: unknown, latest: unknown): unknown {
  if (same(before, latest) || latest === undefined || latest === null) return after;
  if (Array.isArray(after) && Array.isArray(latest))
    return mergeLists(Array.isArray(before) ? before : [], after, latest);
  if (isRecord(after) && isRecord(latest)) return mergeRecords(isRecord(before) ? before : {}, after, latest);
  return after;
}

function mergeRecords(
  before: Record<string, unknown>,
  after: Record<string, unknown>,
  latest: Record<string, unknown>,
) {
  const merged = { ...latest };
  for (const name of Object.keys(before)) if (!(name in after)) delete merged[name];
  for (const [name, value] of Object.entries(after))
    if (!same(before[name], value)) merged[name] = merge(before[name], value, latest[name]);
  return merged;
}

/** Records by their names, in their order. A second one of the same name is another record. */
function byName(list: readonly unknown[]): Map<string, unknown> {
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
function mergeLists(before: unknown[], after: unknown[], latest: unknown[]) {
  const [old, mine, there] = [byName(before), byName(after), byName(latest)];
  const stay: string[] = [];
  const first: unknown[] = [];
  const behind = new Map<string, unknown[]>();
  for (const [name, item] of mine) {
    const neighbour = stay.at(-1);
    if (there.has(name)) stay.push(name);
    // A record that others have removed comes back only where `after` has changed it.
    else if (old.has(name) && same(old.get(name), item)) continue;
    else if (neighbour === undefined) first.push(item);
    else behind.set(neighbour, [...(behind.get(neighbour) ?? []), item]);
  }

  const merged: unknown[] = [];
  const places = stay.values();
  for (const [taken, item] of there) {
    const name = mine.has(taken) ? places.next().value : undefined;
    if (name !== undefined) {
      const own = merge(old.get(name), mine.get(name), there.get(name));
      merged.push(...first.splice(0), own, ...(behind.get(name) ?? []));
    } else if (!old.has(taken)) merged.push(item);
  }
  return [...merged, ...first];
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
