import { addDays, type DayKey, daysBetween } from '#/core/days';
import type { Trip, TripListItem } from './record';
import { planOf, totalDays } from './route';

/** Days until the trip begins: negative once it has, null without a date. */
export const daysUntil = ({ startISO }: Trip, today: DayKey): number | null =>
  startISO ? daysBetween(today, startISO) : null;

/** The last day of a trip. Without a return, the last one that its cities take. */
const lastDayOf = (trip: Trip): DayKey =>
  trip.endISO || addDays(trip.startISO, Math.max(1, totalDays(planOf(trip))) - 1);

const isOver = (trip: Trip, today: DayKey) =>
  trip.startISO !== '' && trip.startISO < today && lastDayOf(trip) < today;

export const isUnderway = (trip: Trip, today: DayKey): boolean =>
  Boolean(trip.startISO) && trip.startISO <= today && !isOver(trip, today);

/** The next trip first, one that is under way before it; then those without a date, and past ones from the latest on. */
export function inOrder(trips: readonly Trip[], today: DayKey): Trip[] {
  const rank = (trip: Trip) => (!trip.startISO ? 1 : isOver(trip, today) ? 2 : 0);
  return [...trips].sort(
    (a, b) =>
      rank(a) - rank(b) ||
      (rank(a) === 2 ? b.startISO.localeCompare(a.startISO) : a.startISO.localeCompare(b.startISO)),
  );
}

/** The trip that comes next, or is under way. */
export const nextTrip = (trips: readonly Trip[], today: DayKey): Trip | null =>
  inOrder(trips, today).find((trip) => trip.startISO && !isOver(trip, today)) ?? null;

export const isPast = isOver;

/** What is to be done and packed, and how far that is. From the second day on nothing is packed any more. */
export function readinessOf(
  { startISO, checklist, packing }: Trip,
  today: DayKey,
): {
  open: TripListItem[];
  done: number;
  total: number;
} {
  const all = [...checklist, ...(startISO && startISO < today ? [] : packing)];
  const open = all.filter(({ done }) => !done);
  return { open, done: all.length - open.length, total: all.length };
}
