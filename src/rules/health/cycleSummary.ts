/*
 * Sorts the logged days into the phases of the cycle and sums up each group by its size, average
 * mood and most frequent symptoms. One learned length of cycle and period goes for all days, old
 * ones too, so a newly noted period can move past days to another phase.
 */
import { round } from '#/core/read';
import { mean } from '#/core/stats';
import { type CyclePhase, placeInCycle } from './cyclePhase';
import { learnedCycleLength, learnedPeriodLength } from './prediction';
import type { CycleDayLog, CycleState } from './record';

export type SymptomCount = { key: string; count: number };
export type PhaseSummary = { days: number; avgMood: number | null; topSymptoms: SymptomCount[] };
export type PhasesSummary = {
  byPhase: Partial<Record<CyclePhase, PhaseSummary>>;
  cycleLength: number;
  /**
   * Counts days before the first period too, though they belong to no phase, so it can exceed the
   * sum over the phases.
   */
  daysLogged: number;
};

const MOST_SYMPTOMS = 4;

/** Days of the log, looked at together. */
function tally(logs: readonly CycleDayLog[]): PhaseSummary {
  const counts = new Map<string, number>();
  for (const key of logs.flatMap(({ symptoms }) => symptoms)) counts.set(key, (counts.get(key) ?? 0) + 1);
  // Days without a mood don't pull the average down: 4, null and 5 give 4.5, while `days` is 3.
  const average = mean(logs.map(({ mood }) => mood).filter((mood) => mood !== null));
  return {
    days: logs.length,
    avgMood: average === null ? null : round(average, 1),
    topSymptoms: [...counts]
      .map(([key, count]) => ({ key, count }))
      .sort((a, b) => b.count - a.count)
      .slice(0, MOST_SYMPTOMS),
  };
}

/** How the user feels in each phase, by what they wrote down. */
export function summarizeByPhase({ logs, periods, avgCycle, avgPeriod }: CycleState): PhasesSummary {
  // `placeInCycle` takes the first start that isn't after the day, so these must stay newest
  // first.
  const starts = periods.map(({ startISO }) => startISO);
  const { learned: cycleLength } = learnedCycleLength(periods, avgCycle);
  const { learned: periodLength } = learnedPeriodLength(periods, avgPeriod);
  const days = Object.entries(logs);
  const phases = new Map<CyclePhase, CycleDayLog[]>();
  for (const [day, log] of days) {
    const place = placeInCycle(day, starts, cycleLength, periodLength);
    if (place) phases.set(place.phase, [...(phases.get(place.phase) ?? []), log]);
  }
  return {
    byPhase: Object.fromEntries([...phases].map(([phase, its]) => [phase, tally(its)])),
    cycleLength,
    daysLogged: days.length,
  };
}
