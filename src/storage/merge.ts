import { isRecord } from '#/core/read';

/** What makes two records the same one: their id, else all they hold. */
const nameOf = (record: unknown): string =>
  isRecord(record) && (typeof record.id === 'string' || typeof record.id === 'number')
    ? `id:${record.id}`
    : JSON.stringify(record);

/** Whether two values hold the same. What is the very same record is not looked into: a log may be ten years long. */
function same(a: unknown, b: unknown): boolean {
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

function mergeLists(before: unknown[], after: unknown[], latest: unknown[]) {
  const [old, current] = [before, latest].map((list) => new Map(list.map((item) => [nameOf(item), item])));
  const mine = new Set(after.map(nameOf));
  const merged: unknown[] = [];
  for (const item of after) {
    const name = nameOf(item);
    if (current!.has(name)) merged.push(merge(old!.get(name), item, current!.get(name)));
    else if (!old!.has(name) || !same(old!.get(name), item)) merged.push(item);
  }
  const others = latest.filter((item) => !mine.has(nameOf(item)) && !old!.has(nameOf(item)));
  // New records of others go to the end they came from: lists are kept newest first or newest last.
  const first = latest[0];
  return others.includes(first) ? [...others, ...merged] : [...merged, ...others];
}
