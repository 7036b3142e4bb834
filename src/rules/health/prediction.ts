import { addDays, type DayKey, dayKey, daysBetween } from '#/core/days';
import { clamp, round } from '#/core/read';
import { mean } from '#/core/stats';
import { CYCLE_DAYS, clampPeriod, PERIOD_DAYS } from './cycle';
import type { CyclePeriod } from './record';

/** The latest cycles say more than those of years ago. */
const LEARNED_FROM = 6;
const [SHORTEST, LONGEST] = [15, 60];
const NEARLY_TWICE = 1.7;

export type LearnedCycle = { learned: number; basedOnCount: number; min: number; max: number; stdev: number };

/** How long the user's cycle is, by the periods that followed each other; the usual length where none did. */
export function learnedCycleLength(periods: readonly CyclePeriod[], usual = CYCLE_DAYS): LearnedCycle {
  const latest = periods
    .slice(1)
    .map((older, at) => daysBetween(older.startISO, periods[at]!.startISO))
    .filter((gap) => gap >= SHORTEST && gap <= LONGEST)
    .slice(0, LEARNED_FROM);
  const middle = [usual, ...latest].sort((a, b) => a - b)[latest.length >> 1]!;
  // In a gap of two cycles lies a period that nobody wrote down.
  const gaps = latest.filter((gap) => gap < NEARLY_TWICE * middle);

  if (!gaps.length) return { learned: usual, basedOnCount: 0, min: usual, max: usual, stdev: 0 };
  const average = mean(gaps)!;
  return {
    learned: round(average),
    basedOnCount: gaps.length,
    min: Math.min(...gaps),
    max: Math.max(...gaps),
    stdev: round(Math.sqrt(mean(gaps.map((gap) => (gap - average) ** 2))!), 1),
  };
}

/** So many periods whose end was noted say how long they usually last. */
const KNOWN_ENDS = 2;

/** How many days the user's periods last: as they have set it, until enough of them were noted with their end. */
export function learnedPeriodLength(
  periods: readonly CyclePeriod[],
  usual = PERIOD_DAYS,
): Pick<LearnedCycle, 'learned' | 'basedOnCount'> {
  const latest = periods
    .flatMap(({ startISO, endISO }) => (endISO ? [daysBetween(startISO, endISO) + 1] : []))
    .slice(0, LEARNED_FROM);
  return latest.length < KNOWN_ENDS
    ? { learned: usual, basedOnCount: 0 }
    : { learned: clampPeriod(round(mean(latest)!)), basedOnCount: latest.length };
}

/** Days from ovulation to the next period. */
export const lutealLengthFor = (cycleLength: number): number => clamp(round(cycleLength * 0.46), 11, 16);

export type CyclePrediction = {
  hasData: boolean;
  dayInCycle: number | null;
  cycleLength: number;
  basedOnCount: number;
  nextPeriodISO: DayKey | null;
  daysToNext: number | null;
  ovulationISO: DayKey | null;
  fertileStartISO: DayKey | null;
  fertileEndISO: DayKey | null;
  isFertileToday: boolean;
  isLate: boolean;
  daysLate: number;
  lutealLen?: number;
  nextPeriodRangeStartISO?: DayKey;
  nextPeriodRangeEndISO?: DayKey;
  rangeDays?: number;
  confidence?: 'high' | 'medium' | 'low';
  stdev?: number;
};

function confidenceOf({ basedOnCount, stdev }: LearnedCycle) {
  if (basedOnCount >= 4 && stdev <= 2) return 'high';
  return basedOnCount >= 2 && stdev <= 5 ? 'medium' : 'low';
}

/** When the next period begins, and what lies before it. A period that was missed moves it on by a whole cycle. */
export function predictCycle(
  periods: readonly CyclePeriod[],
  { avgCycle }: { avgCycle?: number } = {},
  today: DayKey = dayKey(),
): CyclePrediction {
  const cycle = learnedCycleLength(periods, avgCycle);
  const { learned: cycleLength, basedOnCount, stdev } = cycle;
  const last = periods[0]?.startISO;
  const past = last ? daysBetween(last, today) : Number.NaN;
  const unknown: CyclePrediction = {
    hasData: past < 0,
    dayInCycle: null,
    cycleLength,
    basedOnCount,
    nextPeriodISO: null,
    daysToNext: null,
    ovulationISO: null,
    fertileStartISO: null,
    fertileEndISO: null,
    isFertileToday: false,
    isLate: false,
    daysLate: 0,
  };
  if (!last || !(past >= 0)) return unknown;

  const nextPeriodISO = addDays(last, (Math.floor(past / cycleLength) + 1) * cycleLength);
  const lutealLen = lutealLengthFor(cycleLength);
  const ovulationISO = addDays(nextPeriodISO, -lutealLen);
  const wider = Math.min(4, round(stdev / 2));
  const [fertileStartISO, fertileEndISO] = [
    addDays(ovulationISO, -5 - wider),
    addDays(ovulationISO, 1 + wider),
  ];
  const rangeDays = clamp(round(stdev), 0, 7);
  const daysLate = Math.max(0, past - cycleLength);
  return {
    ...unknown,
    hasData: true,
    dayInCycle: (past % cycleLength) + 1,
    nextPeriodISO,
    daysToNext: daysBetween(today, nextPeriodISO),
    ovulationISO,
    fertileStartISO,
    fertileEndISO,
    isFertileToday: today >= fertileStartISO && today <= fertileEndISO,
    isLate: daysLate > 0,
    daysLate,
    lutealLen,
    nextPeriodRangeStartISO: addDays(nextPeriodISO, -rangeDays),
    nextPeriodRangeEndISO: addDays(nextPeriodISO, rangeDays),
    rangeDays,
    confidence: confidenceOf(cycle),
    stdev,
  };
}
