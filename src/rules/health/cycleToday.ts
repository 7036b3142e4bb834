import { addDays, type DayKey, daysBetween } from '#/core/days';

import { type CyclePhase, cyclePhase } from './cyclePhase';
import { type CyclePrediction, predictCycle } from './prediction';
import type { CycleState } from './record';

/** Who is later than this has most likely had a period that nobody wrote down. */
const LOST_AFTER = 21;

/** So many days after its first one, bleeding still belongs to the same period. */
export const SAME_PERIOD = 10;

export type CycleToday = {
  prediction: CyclePrediction;
  /**
   * How the next period stands: not foreseen without one to go by, still `coming`, due any day (`soon`), `late`, or so
   * late that the last one was probably not written down (`lost`).
   */
  state: 'none' | 'coming' | 'soon' | 'late' | 'lost';
  /** Days since the last period began, from 1 on. They go on counting until the next one begins. */
  day: number | null;
  /** Nothing is claimed while a period is late. */
  phase: CyclePhase | null;
  start: DayKey | null;
  /** When the next one should begin, with the days on which it may as well. */
  expected: DayKey | null;
  from: DayKey | null;
  to: DayKey | null;
};

/** Where the user stands in their cycle. */
export function cycleToday(cycle: CycleState, today: DayKey): CycleToday {
  const prediction = predictCycle(cycle.periods, cycle, today);
  const start = prediction.dayInCycle === null ? null : cycle.periods[0]!.startISO;
  if (!start) {
    const nothing = { day: null, phase: null, start, expected: null, from: null, to: null };
    return { prediction, state: 'none', ...nothing };
  }
  const { cycleLength, rangeDays = 0, daysLate } = prediction;
  const expected = addDays(start, cycleLength);
  const [from, to] = [addDays(expected, -rangeDays), addDays(expected, rangeDays)];
  const state = today < from ? 'coming' : today <= to ? 'soon' : daysLate > LOST_AFTER ? 'lost' : 'late';
  return {
    prediction,
    state,
    start,
    expected,
    from,
    to,
    day: daysBetween(start, today) + 1,
    phase: cyclePhase(cycle, today),
  };
}

export type RingBead = {
  day: DayKey;
  kind: 'period' | 'fertile' | 'ovulation' | 'plain' | 'next';
  isToday: boolean;
  /** Only likely so far. */
  isAhead: boolean;
  /** Of a day on which the next period may begin: 1 for the likeliest, less towards the margins. */
  weight: number;
};

const within = (day: DayKey, from: DayKey | null, to: DayKey | null) =>
  from !== null && to !== null && day >= from && day <= to;

/** The days of this cycle, from its first one to the last on which the next period may begin. */
export function cycleRing(
  { periods, avgPeriod }: CycleState,
  current: CycleToday,
  today: DayKey,
): RingBead[] {
  const { start, expected, from, to, prediction, state } = current;
  if (!start || !expected || !from || !to || state === 'lost') return [];
  const end = periods[0]!.endISO ?? addDays(start, avgPeriod - 1);
  // Once a period is due, the prediction speaks of the cycle after it.
  const shift = daysBetween(prediction.nextPeriodISO!, expected);
  const [ovulation, fertileFrom, fertileTo] = [
    prediction.ovulationISO!,
    prediction.fertileStartISO!,
    prediction.fertileEndISO!,
  ].map((day) => addDays(day, shift)) as [DayKey, DayKey, DayKey];
  const last = today > to ? today : to;
  const margin = daysBetween(expected, to) + 1;

  const kindOf = (day: DayKey): RingBead['kind'] => {
    if (within(day, start, end)) return 'period';
    if (day >= from) return 'next';
    if (day === ovulation) return 'ovulation';
    return within(day, fertileFrom, fertileTo) ? 'fertile' : 'plain';
  };
  return Array.from({ length: daysBetween(start, last) + 1 }, (_, at) => {
    const day = addDays(start, at);
    const off = Math.abs(daysBetween(expected, day));
    return {
      day,
      kind: kindOf(day),
      isToday: day === today,
      isAhead: day > today,
      weight: Math.max(0, 1 - off / margin),
    };
  });
}
