import { useState } from 'react';

const isOpen = (open: unknown): boolean => open !== false && open !== null && open !== undefined;

/** Calls `start` during rendering whenever a sheet opens, so that it begins with current data. */
export function useOnOpen(open: unknown, start: () => void): void {
  const [last, setLast] = useState(open);
  if (open === last) return;
  setLast(open);
  if (isOpen(open)) start();
}

/**
 * How often a sheet was opened. As the `key` of its content it gives each opening a new form, while the last one stays
 * visible until the sheet has closed.
 */
export function useOpenings(open: unknown): number {
  const [count, setCount] = useState(0);
  useOnOpen(open, () => setCount(count + 1));
  return count;
}
