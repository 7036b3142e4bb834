import { type DayKey, dayKey, MINUTE, readDate } from '#/core/days';
import { round } from '#/core/read';
import { mean, sum } from '#/core/stats';
import { measured, readFields } from './day';
import type { HealthDays, SleepStages } from './record';

/** The store's codes of sleep stages. Being out of bed, or unknown, isn't a stage of sleep. */
const STAGES: Readonly<Record<number, keyof SleepStages>> = {
  1: 'awake',
  2: 'light',
  4: 'light',
  5: 'deep',
  6: 'rem',
  7: 'awake',
};

type Span = { from: number; to: number };
type Stretch = Span & { stage: keyof SleepStages | 'asleep' };
type Night = Span & { stretches: Stretch[] };

export type Sleep = {
  /** Minutes asleep. */
  minutes: number;
  stages: SleepStages;
  /** From going to bed to getting up. */
  windows: Span[];
};

/** A span of time as the health store writes it. */
type StoreSpan = { startTime: string; endTime: string };
type StoreNight = StoreSpan & { stages?: readonly (StoreSpan & { stage: number })[] };

function spanOf({ startTime, endTime }: StoreSpan): Span | null {
  const [from, to] = [readDate(startTime)?.getTime(), readDate(endTime)?.getTime()];
  return from !== undefined && to !== undefined && to > from ? { from, to } : null;
}

function nightOf({ stages = [], ...session }: StoreNight): Night | null {
  const span = spanOf(session);
  if (!span) return null;
  const stretches = stages.flatMap((record): Stretch[] => {
    const [stretch, stage] = [spanOf(record), STAGES[record.stage]];
    return stretch && stage ? [{ ...stretch, stage }] : [];
  });
  return { ...span, stretches: stages.length ? stretches : [{ ...span, stage: 'asleep' }] };
}

const lengthOf = ({ from, to }: Span): number => to - from;

/** What is left of a stretch outside the spans that were counted already. */
const outside = <T extends Span>(stretch: T, counted: readonly Span[]): T[] =>
  counted.reduce<T[]>(
    (left, { from, to }) =>
      left
        .flatMap((part) => [
          { ...part, to: Math.min(part.to, from) },
          { ...part, from: Math.max(part.from, to) },
        ])
        .filter((part) => lengthOf(part) > 0),
    [stretch],
  );

const hasStages = ({ stretches }: Night): boolean => stretches.some(({ stage }) => stage !== 'asleep');

/**
 * The nights without the time that two apps both recorded. Where they do, the one that knows the stages is
 * believed, then the longer one.
 */
function countedOnce(sessions: readonly StoreNight[]): Night[] {
  const nights = sessions
    .map(nightOf)
    .filter((night) => night !== null)
    .sort((a, b) => Number(hasStages(b)) - Number(hasStages(a)) || lengthOf(b) - lengthOf(a));
  return nights.map((night, at) => {
    // Of half a year of nights, only those of the same night can have counted any of it.
    const same = nights.slice(0, at).filter(({ from, to }) => from < night.to && to > night.from);
    return { ...night, stretches: night.stretches.flatMap((stretch) => outside(stretch, same)) };
  });
}

function sleepIn(nights: readonly Night[]): Sleep {
  const stretches = nights.flatMap((night) => night.stretches);
  const minutes = (...stages: Stretch['stage'][]) =>
    round(sum(stretches.filter(({ stage }) => stages.includes(stage)).map(lengthOf)) / MINUTE);
  return {
    minutes: minutes('asleep', 'deep', 'rem', 'light'),
    stages: {
      deep: minutes('deep'),
      rem: minutes('rem'),
      light: minutes('light'),
      awake: minutes('awake'),
    },
    windows: nights.map(({ from, to }) => ({ from, to })),
  };
}

/** The sleep in the store's sessions: what a watch and a phone recorded of one night counts once. */
export const sleepOf = (sessions: readonly StoreNight[]): Sleep => sleepIn(countedOnce(sessions));

/** What the health store answers for a span of days. */
export type StoreHistory = {
  /** The store's own total of each day: the sum of all apps would count most steps twice. */
  totals?: Record<DayKey, { steps?: number; activeKcal?: number }>;
  restingHeartRates?: readonly { time: string; beatsPerMinute: number }[];
  variabilities?: readonly { time: string; heartRateVariabilityMillis: number }[];
  sleepSessions?: readonly StoreNight[];
};

function byDay<T>(records: readonly T[], timeOf: (record: T) => string | number): Map<DayKey, T[]> {
  const days = new Map<DayKey, T[]>();
  for (const record of records) {
    const moment = readDate(timeOf(record));
    if (moment) days.set(dayKey(moment), [...(days.get(dayKey(moment)) ?? []), record]);
  }
  return days;
}

/** The days of the store's history, as they are merged into the app's own. A night belongs to its morning. */
export function daysOfStore({
  totals = {},
  restingHeartRates = [],
  variabilities = [],
  sleepSessions = [],
}: StoreHistory): HealthDays {
  const rates = byDay(restingHeartRates, ({ time }) => time);
  const variability = byDay(
    variabilities.filter((record) => measured(record.heartRateVariabilityMillis)),
    ({ time }) => time,
  );
  const nights = byDay(countedOnce(sleepSessions), ({ to }) => to);
  const days = new Set([...Object.keys(totals), ...rates.keys(), ...variability.keys(), ...nights.keys()]);
  const entries = [...days].map((day) => {
    const { minutes, stages } = sleepIn(nights.get(day) ?? []);
    const fields = readFields({
      steps: round(totals[day]?.steps ?? 0),
      activeKcal: round(totals[day]?.activeKcal ?? 0),
      restHR: round(rates.get(day)?.at(-1)?.beatsPerMinute ?? 0),
      hrv: round(mean((variability.get(day) ?? []).map((record) => record.heartRateVariabilityMillis)) ?? 0),
      sleepMin: minutes,
      sleepDeep: stages.deep,
      sleepRem: stages.rem,
      sleepLight: stages.light,
    });
    return [day, { ...fields, ...(fields.restHR && { restHRSource: 'real' as const }) }] as const;
  });
  return Object.fromEntries(entries.filter(([, day]) => Object.keys(day).length));
}
