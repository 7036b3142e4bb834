import { useEffect, useState } from 'react';

/** How long a ticked row stays in its place, so that a second tap undoes the tick instead of hitting the next row. */
const STAY_MS = 1500;

/**
 * Keeps the rows in their order for a moment after a tick, including ticked ones that have left the list. If rows can
 * also leave for other reasons, `isTicked` has to tell which ones were ticked.
 */
export function useCalmRows<Row extends { id: string; done: boolean }>(
  next: readonly Row[],
  isTicked: (row: Row) => boolean = () => true,
): Row[] {
  const [kept, setKept] = useState(next);
  const order = next.map(({ id }) => id).join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the order of the rows changes
  useEffect(() => {
    const timer = setTimeout(() => setKept(next), STAY_MS);
    return () => clearTimeout(timer);
  }, [order]);
  const now = new Map(next.map((row) => [row.id, row]));
  const known = new Set(kept.map(({ id }) => id));
  return [
    ...kept.flatMap((row) => now.get(row.id) ?? (isTicked(row) ? { ...row, done: true } : [])),
    ...next.filter(({ id }) => !known.has(id)),
  ];
}
