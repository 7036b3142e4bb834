import type { DistanceUnit, Odometer } from './record';

const highest = (readings: readonly (number | null)[]): number | null =>
  readings.reduce((most, reading) => (reading !== null && reading > (most ?? -1) ? reading : most), null);

/**
 * The odometer after a fill or a service was added, changed or removed. A higher reading moves it on. The entry that has
 * moved it on takes it back as well: one digit too many would otherwise leave everything overdue.
 */
export function odometerAfter(
  odometer: Odometer | null,
  change: {
    /** The reading that the entry had before and has now. */
    was: number | null;
    is: number | null;
    /** Those of all other entries. */
    others: readonly (number | null)[];
  },
  unit: DistanceUnit,
): Odometer | null {
  const { was, is, others } = change;
  const value = odometer?.value ?? null;
  const typed = odometer?.typed === undefined ? value : odometer.typed;
  const before = others.filter((reading) => reading !== null && was !== null && reading <= was);
  const base = was !== null && was === value ? highest([typed, ...before]) : value;
  const next = highest([base, is]);
  if (next === value) return odometer;
  return next === null
    ? null
    : { value: next, unit: odometer?.unit ?? unit, updatedAt: new Date().toISOString(), typed };
}
