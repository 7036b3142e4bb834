import type { DayKey } from '#/core/days';
import { isRecord, listOr, recordOr } from '#/core/read';
import { storedDay } from './moment';

type Raw = Record<string, unknown>;

/** Makes a complete record of a stored one, or null where it can't be one. `position` is its place in a list. */
export type Reader<T> = (raw: Raw, position?: number) => T | null;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Whether two values would be the same text as JSON, whatever the order of their fields. */
function same(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, at) => same(item, b[at]));
  }
  if (!isObject(a) || !isObject(b) || Array.isArray(a) || Array.isArray(b)) return false;
  // Loops, as this compares every field of ten years of records at each start.
  let more = 0;
  for (const _ in b) more++;
  for (const key in a) {
    if (!Object.hasOwn(b, key) || !same(a[key as keyof typeof a], b[key as keyof typeof b])) return false;
    more--;
  }
  return more === 0;
}

/**
 * A normaliser that remembers what it answered for each record. Where there is nothing to mend, it answers the very same
 * object: reading ten years of records again after one has changed then costs as much as reading that one, and only
 * that one is saved. For records that come by the thousand, `isWhole` can tell quickly that nothing needs mending. While
 * developing, such records are read all the same: a new field that `read` forgets must be missing at the first try.
 */
export function readOnce<T extends object | null>(
  read: (raw: Raw) => T,
  isWhole?: (raw: Raw) => boolean,
): (raw: Raw) => T {
  const known = new WeakMap<object, T>();
  return (raw) => {
    if (isWhole?.(raw) && !(__DEV__ && !same(read(raw), raw))) return raw as T;
    const hit = known.get(raw);
    if (hit !== undefined) return hit;
    const made = read(raw);
    const whole = same(made, raw) ? (raw as T) : made;
    known.set(raw, whole);
    if (whole) known.set(whole, whole);
    return whole;
  };
}

/**
 * The record with these fields corrected. If they were right already, the same object is returned: caches that are
 * keyed by it stay valid.
 */
export function corrected<T extends object>(record: object, fields: T): T {
  for (const name in fields)
    if (!Object.is((record as T)[name], fields[name])) return { ...record, ...fields };
  return record as T;
}

/** The records of a list without what is none; the list itself when there was nothing to mend. */
export function readRecords<T extends object>(value: unknown, read: Reader<T>): T[] {
  const list = listOr(value);
  const records: T[] = [];
  let isWhole = Array.isArray(value);
  for (const [position, item] of list.entries()) {
    const record = isRecord(item) ? read(item, position) : null;
    if (record) records.push(record);
    if (!record || record !== item) isWhole = false;
  }
  return isWhole ? (list as T[]) : records;
}

/**
 * The records, each with an id of its own: of two with the same, as old imports made them, nobody could change or delete
 * only one. The last keeps it, for lists grow at their front.
 */
export function withOwnIds<T extends object>(records: T[]): T[] {
  const idOf = (record: T) => (record as { id?: unknown }).id;
  const taken = new Set<unknown>();
  let count = 0;
  for (const record of records) {
    const id = idOf(record);
    if (!id) continue;
    taken.add(id);
    count++;
  }
  if (taken.size === count) return records;
  const seen = new Set<unknown>();
  const own = [...records].reverse().map((record) => {
    const id = idOf(record);
    if (!id || !seen.has(id)) {
      seen.add(id);
      return record;
    }
    let copy = 2;
    while (taken.has(`${id}_${copy}`)) copy++;
    taken.add(`${id}_${copy}`);
    return { ...record, id: `${id}_${copy}` };
  });
  return own.reverse();
}

/** The same for records kept by their day; what stands under no day is left out. */
export function readDays<T extends object>(value: unknown, read: (raw: Raw) => T | null): Record<DayKey, T> {
  const days: [DayKey, T][] = [];
  let isWhole = isRecord(value);
  for (const [day, entry] of Object.entries(recordOr(value))) {
    const record = isRecord(entry) && storedDay(day) === day ? read(entry) : null;
    if (record) days.push([day, record]);
    if (!record || record !== entry) isWhole = false;
  }
  return isWhole ? (value as Record<DayKey, T>) : Object.fromEntries(days);
}
