import { dayNumber } from '#/core/days';
import { parseDateLike } from './pantry';
import type { PantryItem } from './record';
import { estimateExpiry } from './shelfLife';

/** What spoils first comes first; where no date is written, the food's own shelf life counts. */
export function expiringFirst(items: readonly PantryItem[]): PantryItem[] {
  const lastDay = ({ name, category, expiresISO, ...item }: PantryItem): number => {
    const day =
      expiresISO ??
      estimateExpiry(name, { category, since: parseDateLike(item.addedAt ?? item.createdAt) })?.expiresISO;
    return day ? dayNumber(day) : Number.POSITIVE_INFINITY;
  };
  return items
    .map((item) => ({ item, day: lastDay(item) }))
    .sort((a, b) => (a.day === b.day ? 0 : a.day - b.day))
    .map(({ item }) => item);
}
