import { addDays, type DayKey, daysBetween } from '#/core/days';
import type { Limits } from '#/rules/profile/safety';

import { type CyclePhase, cyclePhase, lastDayOf } from './cyclePhase';
import { type CyclePrediction, predictCycle } from './prediction';
import type { CycleState } from './record';

/** Who is later than this has most likely had a period that nobody wrote down. */
const LOST_AFTER = 21;

/** With fewer cycles to go by, the length of a cycle is a guess, and so many days more or less are no delay. */
const KNOWN_CYCLES = 2;
const GUESS_DAYS = 3;

/** Who hasn't opened the app since the period could begin may have had it: nobody tells them that they are late. */
const wasAwaySince = (from: DayKey, activeDays: readonly DayKey[], today: DayKey): boolean =>
  activeDays.some((day) => day < from) && !activeDays.some((day) => day >= from && day < today);

export type CycleLimits = Pick<Limits, 'isPregnant' | 'takesContraceptive'>;

export type CycleToday = {
  /** Once it is `lost`, nothing is foreseen. */
  prediction: CyclePrediction;
  /**
   * How the next period stands: not foreseen without one to go by, still `coming`, due any day (`soon`), `late`, or
   * probably over without being written down (`lost`). During a pregnancy none is waited for either.
   */
  state: 'none' | 'coming' | 'soon' | 'late' | 'lost';
  /** Days since the last period began, from 1 on. They go on counting until the next one begins. */
  day: number | null;
  /** Nothing is claimed while a period is late, nor with a contraceptive, but the period itself. */
  phase: CyclePhase | null;
  start: DayKey | null;
  /** When the next one should begin, with the days on which it may as well. */
  expected: DayKey | null;
  from: DayKey | null;
  to: DayKey | null;
};

const NO_FERTILE_DAYS = {
  ovulationISO: null,
  fertileStartISO: null,
  fertileEndISO: null,
  isFertileToday: false,
} satisfies Partial<CyclePrediction>;

const NOTHING_FORESEEN = {
  ...NO_FERTILE_DAYS,
  nextPeriodISO: null,
  nextPeriodRangeStartISO: undefined,
  nextPeriodRangeEndISO: undefined,
  daysToNext: null,
} satisfies Partial<CyclePrediction>;

/**
 * Where the user stands in their cycle. `activeDays` tells whether a period could have been noted. A pregnancy counts from
 * the day on which the next period could begin: it may be over by then, and periods are noted again, while My Plan still
 * knows of it.
 */
export function cycleToday(
  cycle: CycleState,
  today: DayKey,
  { isPregnant, takesContraceptive }: CycleLimits,
  activeDays: readonly DayKey[] = [],
): CycleToday {
  const prediction = predictCycle(cycle.periods, cycle, today);
  const start = prediction.dayInCycle === null ? null : cycle.periods[0]!.startISO;
  if (!start) {
    const nothing = { day: null, phase: null, start, expected: null, from: null, to: null };
    return { prediction, state: 'none', ...nothing };
  }
  const { cycleLength, rangeDays = 0, daysLate } = prediction;
  const expected = addDays(start, cycleLength);
  const [from, to] = [addDays(expected, -rangeDays), addDays(expected, rangeDays)];
  const patience = prediction.basedOnCount < KNOWN_CYCLES ? GUESS_DAYS : 0;
  const stateNow = (): CycleToday['state'] => {
    if (today < from) return 'coming';
    if (isPregnant || daysLate > LOST_AFTER) return 'lost';
    if (today <= addDays(to, patience)) return 'soon';
    return wasAwaySince(from, activeDays, today) ? 'lost' : 'late';
  };
  const state = stateNow();
  const phase = state === 'lost' ? null : cyclePhase(cycle, today);
  return {
    prediction: {
      ...prediction,
      ...(takesContraceptive && NO_FERTILE_DAYS),
      ...(state === 'lost' && NOTHING_FORESEEN),
      ...(state !== 'late' && { isLate: false, daysLate: 0 }),
    },
    state,
    start,
    expected,
    from,
    to,
    day: daysBetween(start, today) + 1,
    phase: takesContraceptive && phase !== 'menstrual' ? null : phase,
  };
}

/** What a calendar may show: while a period is late, nobody knows the fertile days that would follow from it. */
export const shownAhead = ({ state, prediction }: CycleToday): CyclePrediction =>
  state === 'late' ? { ...prediction, ...NO_FERTILE_DAYS } : prediction;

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
export function cycleRing(cycle: CycleState, current: CycleToday, today: DayKey): RingBead[] {
  const { start, expected, from, to, prediction, state } = current;
  if (!start || !expected || !from || !to || state === 'lost') return [];
  const end = lastDayOf(cycle.periods[0]!, cycle);
  // Once a period is due, the prediction speaks of the cycle after it.
  const shift = daysBetween(prediction.nextPeriodISO!, expected);
  const [ovulation = null, fertileFrom = null, fertileTo = null] = [
    prediction.ovulationISO,
    prediction.fertileStartISO,
    prediction.fertileEndISO,
  ].map((day) => day && addDays(day, shift));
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
