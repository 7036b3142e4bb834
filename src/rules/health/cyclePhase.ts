import { dayKey, daysBetween, readDate } from '#/core/days';
import { readCycle } from './cycle';

export type CyclePhase = 'menstrual' | 'follicular' | 'ovulation' | 'luteal';

/** The phase of the cycle on a day, counted from the last period that had begun by then. */
export function cyclePhase(cycle: unknown, when: unknown = new Date()): CyclePhase | null {
  const { periods, avgCycle, avgPeriod } = readCycle(cycle);
  const today = dayKey(readDate(when) ?? new Date());
  const anchor = periods.find(({ startISO }) => startISO <= today) ?? periods.at(-1);
  if (!anchor) return null;
  const day = ((daysBetween(anchor.startISO, today) % avgCycle) + avgCycle) % avgCycle;
  const ovulation = Math.max(0, avgCycle - 14);
  if (day < avgPeriod) return 'menstrual';
  if (day >= ovulation - 1 && day <= ovulation + 1) return 'ovulation';
  return day < ovulation ? 'follicular' : 'luteal';
}
