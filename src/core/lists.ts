import { dayOf } from './days';

/**
 * Changes to lists of records, each answering a new list, or the same one where nothing changes.
 * They belong inside an updater: `setHabits((habits) => withPatch(habits, id, { name }))`.
 */
type Keyed = { id?: string };

const MANY = Number.POSITIVE_INFINITY;

/** The record at the head, in place of any other with its id; the oldest drop off the end. */
export const withFirst = <T extends Keyed>(list: readonly T[], record: T, most = MANY): T[] =>
  [record, ...list.filter(({ id }) => id !== record.id)].slice(0, most);

/** The record at the end, in place of any other with its id; the oldest drop off the head. */
export const withLast = <T extends Keyed>(list: readonly T[], record: T, most = MANY): T[] =>
  [...list.filter(({ id }) => id !== record.id), record].slice(-most);

/** Fields laid over the record with this id, which keeps its place and its id. */
export function withPatch<T extends Keyed>(
  list: readonly T[],
  id: string,
  patch: Partial<T> | ((record: T) => Partial<T>),
): T[] {
  if (!list.some((record) => record.id === id)) return list as T[];
  return list.map((record) => {
    if (record.id !== id) return record;
    return { ...record, ...(typeof patch === 'function' ? patch(record) : patch), id };
  });
}

export const withoutId = <T extends Keyed>(list: readonly T[], id: string): T[] => {
  const rest = list.filter((record) => record.id !== id);
  return rest.length === list.length ? (list as T[]) : rest;
};

/** Neighbours that read alike stand together: five glasses of water are one group of five. */
export function inRuns<T>(list: readonly T[], readingOf: (item: T) => string): T[][] {
  const runs: T[][] = [];
  for (const item of list) {
    const last = runs.at(-1);
    if (last && readingOf(last[0]!) === readingOf(item)) last.push(item);
    else runs.push([item]);
  }
  return runs;
}

/** The items by whatever `keyOf` says, in the order in which each key was met first. */
export function grouped<T, K>(list: readonly T[], keyOf: (item: T) => K): Map<K, T[]> {
  const groups = new Map<K, T[]>();
  for (const item of list) {
    const key = keyOf(item);
    const known = groups.get(key);
    if (known) known.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

/** What reads alike stands together. */
export const alike = <T>(list: readonly T[], readingOf: (item: T) => string): T[][] => [
  ...grouped(list, readingOf).values(),
];

/** One entry a day, the oldest first: a second one of the same local day takes the place of the first. */
export const withDay = <T extends { dateISO?: string }>(list: readonly T[], entry: T): T[] =>
  [...list.filter(({ dateISO }) => dayOf(dateISO) !== dayOf(entry.dateISO)), entry].sort((a, b) =>
    String(a.dateISO).localeCompare(String(b.dateISO)),
  );
