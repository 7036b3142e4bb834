import type { DayKey } from '#/core/days';
import type { Dose } from '#/rules/today/doses';

/** The four parts of a day, and when each begins in minutes after midnight. The night lasts until the morning. */
export const DAY_PARTS = ['morning', 'noon', 'evening', 'night'] as const;
export type DayPart = (typeof DAY_PARTS)[number];
const BEGINS = [5 * 60, 12 * 60, 15 * 60, 20 * 60];

export const partOf = (minutes: number): DayPart =>
  DAY_PARTS[BEGINS.findLastIndex((begin) => minutes >= begin)] ?? 'night';

/** A dose counts as late after so many minutes. */
const GRACE = 30;

/** On its first day a medication may have been added after the hour of a dose: nobody has missed that one. */
export const isLate = ({ done, sortKey, medication }: Dose, now: number, today: DayKey): boolean =>
  !done && now - sortKey > GRACE && medication.startDate !== today;

export type NextDoses = {
  /** All that are due at the same time. */
  doses: Dose[];
  /** Minutes after midnight. */
  at: number;
  isLate: boolean;
};

/**
 * What to take now. That is the open dose nearest to the hour: one that was missed in the morning doesn't hide the
 * one that is due in the evening.
 */
export function nextDoses(doses: readonly Dose[], now: number, today: DayKey): NextDoses | null {
  const open = doses.filter(
    (dose) => !dose.done && (now - dose.sortKey <= GRACE || isLate(dose, now, today)),
  );
  const [nearest] = [...open].sort((a, b) => Math.abs(a.sortKey - now) - Math.abs(b.sortKey - now));
  if (!nearest) return null;
  const at = nearest.sortKey;
  return { doses: open.filter(({ sortKey }) => sortKey === at), at, isLate: isLate(nearest, now, today) };
}
