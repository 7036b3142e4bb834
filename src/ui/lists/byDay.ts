import type { DayKey } from '#/core/days';

export type DayCell<Item> =
  | { kind: 'day'; day: DayKey; items: readonly Item[] }
  | {
      kind: 'row';
      item: Item;
      day: DayKey;
      /** Whether it begins or ends the sheet it lies on. */
      isFirst: boolean;
      isLast: boolean;
      /** There is no heading above that says it. */
      saysDay: boolean;
    };

/**
 * What a list by days draws, the newest day first: a heading for each day, then its rows in their order. Where every
 * day has one row only, headings would be half of the list: all rows share a sheet then, and each says its day.
 */
export function byDay<Item>(items: readonly Item[], dayOf: (item: Item) => DayKey): DayCell<Item>[] {
  const days = new Map<DayKey, Item[]>();
  for (const item of items) {
    const day = dayOf(item);
    const same = days.get(day);
    if (same) same.push(item);
    else days.set(day, [item]);
  }
  const newest = [...days].sort(([one], [other]) => (one < other ? 1 : -1));
  const saysDay = newest.length > 1 && newest.length === items.length;
  const cells: DayCell<Item>[] = [];
  for (const [at, [day, rows]] of newest.entries()) {
    if (!saysDay) cells.push({ kind: 'day', day, items: rows });
    for (const [row, item] of rows.entries()) {
      const isFirst = saysDay ? at === 0 : row === 0;
      const isLast = saysDay ? at === newest.length - 1 : row === rows.length - 1;
      cells.push({ kind: 'row', item, day, isFirst, isLast, saysDay });
    }
  }
  return cells;
}
