import { useEffect, useState } from 'react';

/** A ticked row keeps its place for so long: a second tap takes the tick back, and never falls on the next row. */
const STAY_MS = 1500;

/**
 * The rows in the order in which they stood before the latest ticks, also those that leave once they are ticked. Where
 * a row may leave for another reason, `isTicked` tells.
 */
export function useCalmRows<Row extends { id: string; done: boolean }>(
  next: readonly Row[],
  isTicked: (row: Row) => boolean = () => true,
): Row[] {
  const [standing, setStanding] = useState(next);
  const order = next.map(({ id }) => id).join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the rows stand anew when their order is another
  useEffect(() => {
    const timer = setTimeout(() => setStanding(next), STAY_MS);
    return () => clearTimeout(timer);
  }, [order]);
  const now = new Map(next.map((row) => [row.id, row]));
  const known = new Set(standing.map(({ id }) => id));
  return [
    ...standing.flatMap((row) => now.get(row.id) ?? (isTicked(row) ? { ...row, done: true } : [])),
    ...next.filter(({ id }) => !known.has(id)),
  ];
}
