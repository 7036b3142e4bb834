import { useState } from 'react';
import { type DayKey, dayKey, HOUR } from '#/core/days';
import { useToday } from '../useToday';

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

/** A sheet that was left open for longer than this was forgotten. In the morning it is about the new day. */
export const FORGOTTEN_MS = 4 * HOUR;

/**
 * The day on which something was begun, or today if that is so long ago that it was forgotten. A time in the future was noted
 * while the phone's clock was wrong.
 */
export const dayBegun = (at: number, today: DayKey = dayKey()): DayKey => {
  const age = Date.now() - at;
  return age >= 0 && age < FORGOTTEN_MS ? dayKey(at) : today;
};

/**
 * The day for which a sheet saves: the one on which it was opened, even if midnight has passed since. A page that was
 * opened from such a sheet gets its day `given`.
 */
export function useDayOpened(open: unknown, given?: DayKey): DayKey {
  const today = useToday();
  const [at, setAt] = useState(() => new Date());
  useOnOpen(open, () => setAt(new Date()));
  return given && Date.now() - at.getTime() < FORGOTTEN_MS ? given : dayBegun(at.getTime(), today);
}
