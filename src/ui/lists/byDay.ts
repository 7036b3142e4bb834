import type { DayKey } from '#/core/days';

export type DayCell<Item> =
  | { kind: 'day'; day: DayKey; items: readonly Item[] }
  | {
      kind: 'row';
      item: Item;
      day: DayKey;
      /** Whether the row is the first or the last one on its card. */
      isFirst: boolean;
      isLast: boolean;
      /** There are no headings, so the row itself has to show its day. */
      saysDay: boolean;
    };

type Group<Item> = {
  day: DayKey;
  items: Item[];
  /** The position of its heading in the list. */
  start: number;
};

/** The rows grouped by day, the newest day first. */
function groupsOf<Item>(items: readonly Item[], dayOf: (item: Item) => DayKey): Group<Item>[] {
  const groups = new Map<DayKey, Group<Item>>();
  let last: Group<Item> | undefined;
  for (const item of items) {
    const day = dayOf(item);
    // Consecutive rows are usually of the same day, which saves a lookup.
    if (last?.day !== day) {
      last = groups.get(day) ?? { day, items: [], start: 0 };
      groups.set(day, last);
    }
    last.items.push(item);
  }
  return [...groups.values()].sort((one, other) => (one.day < other.day ? 1 : -1));
}

/**
 * The cells of a list by day: a heading for each day, followed by its rows. If every day has only one row, there are no
 * headings, and each row shows its day. Even with ten years of rows this is fast, because only the groups are computed
 * in advance and each cell when it is drawn.
 */
export function byDay<Item>(items: readonly Item[], dayOf: (item: Item) => DayKey) {
  const groups = groupsOf(items, dayOf);
  const saysDay = groups.length > 1 && groups.length === items.length;
  const length = saysDay ? items.length : items.length + groups.length;
  let start = 0;
  for (const group of groups) {
    group.start = start;
    start += group.items.length + (saysDay ? 0 : 1);
  }

  function groupAt(index: number): Group<Item> {
    let [low, high] = [0, groups.length - 1];
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (groups[middle]!.start <= index) low = middle;
      else high = middle - 1;
    }
    return groups[low]!;
  }

  function at(index: number): DayCell<Item> {
    const group = groupAt(index);
    const { day, items: rows } = group;
    const row = index - group.start - (saysDay ? 0 : 1);
    if (row < 0) return { kind: 'day', day, items: rows };
    return {
      kind: 'row',
      item: rows[row]!,
      day,
      isFirst: saysDay ? index === 0 : row === 0,
      isLast: saysDay ? index === length - 1 : row === rows.length - 1,
      saysDay,
    };
  }

  /** The position of a row in the list, or -1. */
  function find(isWanted: (item: Item) => boolean): number {
    for (const group of groups) {
      const row = group.items.findIndex(isWanted);
      if (row >= 0) return group.start + row + (saysDay ? 0 : 1);
    }
    return -1;
  }

  return { length, at, find };
}
