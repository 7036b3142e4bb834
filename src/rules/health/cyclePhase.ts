import { addDays, type DayKey, dayKey, daysBetween, lastDays } from '#/core/days';
import { isBleeding, SAME_PERIOD } from './cycle';
import { learnedCycleLength, learnedPeriodLength, lutealLengthFor } from './prediction';
import type { CyclePeriod, CycleState } from './record';

export const CYCLE_PHASES = ['menstrual', 'follicular', 'ovulation', 'luteal'] as const;
export type CyclePhase = (typeof CYCLE_PHASES)[number];

/** The last day of a period: as noted, else as long as they usually are, or for as long as bleeding was logged. */
export function lastDayOf(
  { startISO, endISO }: CyclePeriod,
  { periods, avgPeriod, logs }: CycleState,
): DayKey {
  if (endISO) return endISO;
  const usual = addDays(startISO, learnedPeriodLength(periods, avgPeriod).learned - 1);
  const bled = lastDays(addDays(startISO, SAME_PERIOD - 1), SAME_PERIOD).findLast(
    (day) => logs[day] && isBleeding(logs[day]),
  );
  return bled && bled > usual ? bled : usual;
}

/**
 * The phase of the cycle on a day, counted from the last period that had begun by then. Nothing is claimed once the next
 * one is due: it may be late.
 */
export function cyclePhase(cycle: CycleState, today: DayKey = dayKey()): CyclePhase | null {
  const { periods, avgCycle, avgPeriod } = cycle;
  const anchor = periods.find(({ startISO }) => startISO <= today) ?? periods.at(-1);
  if (!anchor) return null;
  const { learned: length } = learnedCycleLength(periods, avgCycle);
  const since = daysBetween(anchor.startISO, today);
  if (since >= length) return null;
  const day = ((since % length) + length) % length;
  const isPeriod =
    since < 0 ? day < learnedPeriodLength(periods, avgPeriod).learned : today <= lastDayOf(anchor, cycle);
  if (isPeriod) return 'menstrual';
  // The day on which it is foreseen, and the two before it.
  const ovulation = length - lutealLengthFor(length);
  if (day > ovulation) return 'luteal';
  return day < ovulation - 2 ? 'follicular' : 'ovulation';
}

/** Where a logged day falls in cycles that repeat from the last period before it; null before the first one. */
export function placeInCycle(
  day: DayKey,
  starts: readonly DayKey[],
  length: number,
  periodDays: number,
): { dayInCycle: number; phase: CyclePhase } | null {
  const start = starts.find((known) => known <= day);
  if (!start) return null;
  const dayInCycle = (daysBetween(start, day) % length) + 1;
  return { dayInCycle, phase: phaseForDay(dayInCycle, length, periodDays) };
}

/**
 * The phase by which logged days are told apart. It looks for what repeats, so it needs phases of the same length in
 * every cycle; what today is, and when ovulation is foreseen, says `cyclePhase`.
 */
export function phaseForDay(dayInCycle: number, length: number, periodDays: number): CyclePhase {
  const ovulation = Math.max(12, length - 14);
  if (dayInCycle <= periodDays) return 'menstrual';
  if (Math.abs(dayInCycle - ovulation) <= 1) return 'ovulation';
  return dayInCycle < ovulation ? 'follicular' : 'luteal';
}
