import { isRecord, readNumber, recordOr, round, textList } from '#/core/read';
import { mean } from '#/core/stats';
import { clampPeriod, readCycle } from './cycle';
import { type CyclePhase, placeInCycle } from './cyclePhase';
import { learnedCycleLength } from './prediction';

export type SymptomCount = { key: string; count: number };
export type PhaseSummary = { days: number; avgMood: number | null; topSymptoms: SymptomCount[] };
export type PhasesSummary = {
  byPhase: Partial<Record<CyclePhase, PhaseSummary>>;
  cycleLength: number;
  daysLogged: number;
};

/** Days of the log, looked at together. */
function tally(logs: readonly Record<string, unknown>[], most: number): PhaseSummary {
  const counts = new Map<string, number>();
  for (const { symptoms } of logs)
    for (const key of textList(symptoms)) counts.set(key, (counts.get(key) ?? 0) + 1);
  const moods = logs.map(({ mood }) => readNumber(mood) ?? 0).filter((mood) => mood >= 1 && mood <= 5);
  const average = mean(moods);
  return {
    days: logs.length,
    avgMood: average === null ? null : round(average, 1),
    topSymptoms: [...counts]
      .map(([key, count]) => ({ key, count }))
      .sort((a, b) => b.count - a.count)
      .slice(0, most),
  };
}

const logged = (logs: unknown) =>
  Object.entries(recordOr(logs)).filter((entry): entry is [string, Record<string, unknown>] =>
    isRecord(entry[1]),
  );

/** How the user feels in each phase, by what they wrote down. */
export function summarizeByPhase(
  logs: unknown,
  periods: unknown,
  settings: { avgCycle?: unknown; avgPeriod?: unknown } = {},
): PhasesSummary {
  const starts = readCycle({ periods }).periods.map(({ startISO }) => startISO);
  const { learned: cycleLength } = learnedCycleLength(periods, settings.avgCycle);
  const days = logged(logs);
  const phases = new Map<CyclePhase, Record<string, unknown>[]>();
  for (const [day, log] of days) {
    const place = placeInCycle(day, starts, cycleLength, clampPeriod(settings.avgPeriod));
    if (place) phases.set(place.phase, [...(phases.get(place.phase) ?? []), log]);
  }
  return {
    byPhase: Object.fromEntries([...phases].map(([phase, its]) => [phase, tally(its, 4)])),
    cycleLength,
    daysLogged: days.length,
  };
}

/** The same of all days together. */
export function summarizeSymptoms(logs: unknown): Omit<PhaseSummary, 'days'> & { daysLogged: number } {
  const { days: daysLogged, ...summary } = tally(
    logged(logs).map(([, log]) => log),
    6,
  );
  return { ...summary, daysLogged };
}
