import { dayKey, dayOf, daysBetween, readDate } from '#/core/days';
import { isRecord, listOr, readNumber } from '#/core/read';

export type CyclePhase = 'menstrual' | 'follicular' | 'ovulation' | 'luteal';

const positive = (value: unknown, fallback: number) => {
  const number = readNumber(value) ?? 0;
  return number > 0 ? number : fallback;
};

/** The phase of the cycle on a day, counted from the last period that had begun by then. */
export function cyclePhase(cycle: unknown, when: unknown = new Date()): CyclePhase | null {
  const { periods, avgCycle, avgPeriod } = isRecord(cycle) ? cycle : {};
  const starts = listOr(periods)
    .map((period) => dayOf(isRecord(period) ? (period.startISO ?? period.start ?? period.dateISO) : period))
    .filter((day) => day !== null)
    .sort();
  const first = starts[0];
  if (!first) return null;
  const today = dayKey(readDate(when) ?? new Date());
  const length = positive(avgCycle, 28);
  const anchor = starts.findLast((start) => start <= today) ?? first;
  const day = ((daysBetween(anchor, today) % length) + length) % length;
  const ovulation = Math.max(0, length - 14);
  if (day < positive(avgPeriod, 5)) return 'menstrual';
  if (day >= ovulation - 1 && day <= ovulation + 1) return 'ovulation';
  return day < ovulation ? 'follicular' : 'luteal';
}
