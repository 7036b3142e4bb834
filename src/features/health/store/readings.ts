/*
 * Turns the records of the health store into the app's own readings: today's values, the workouts
 * of the last day and the history by day. Each function fixes its time span first, reads
 * independent kinds in parallel, and leaves the merging of nights, workouts and days to the health
 * rules. readToday reads in two steps, since the span of the second depends on the sleep found in
 * the first. In today's reading 0 means not measured, except for the sleep, which is null then.
 */
import type { RecordResult } from 'react-native-health-connect';
import { addDays, DAY, type DayKey, dayKey, dayOf, lastDays, MINUTE, parseDay, readDate } from '#/core/days';
import { instead } from '#/core/failure';
import { clamp, numberOr, round } from '#/core/read';
import { mean } from '#/core/stats';
import type { HealthClient } from '#/platform/healthStore';
import { measured } from '#/rules/health/day';
import { resolveHCSessions } from '#/rules/health/imports';
import { daysOfStore, type Sleep, sleepOf } from '#/rules/health/nights';
import type { HCExerciseSession, HealthDays, HealthReading } from '#/rules/health/record';
import { amountIn, between, percentageIn, type StoreReader } from './reader';

/**
 * Gives the local midnight in milliseconds. The day must be a valid key, as parseDay's result is
 * used unchecked.
 */
const midnightOf = (day: DayKey): number => parseDay(day)!.setHours(0, 0, 0, 0);

const beats = (record: RecordResult<'HeartRate'>) =>
  record.samples.map(({ time, beatsPerMinute }) => ({
    at: readDate(time)?.getTime() ?? 0,
    rate: measured(beatsPerMinute),
  }));

/** The resting pulse if no device reports one: the 10th percentile of the pulse during sleep. */
async function pulseAsleep(reader: StoreReader, { windows }: Sleep): Promise<number> {
  // Without windows, Math.min and Math.max would return Infinity and -Infinity, which are no dates
  // to ask the store for.
  if (!windows.length) return 0;
  const span = {
    from: Math.min(...windows.map(({ from }) => from)),
    to: Math.max(...windows.map(({ to }) => to)),
  };
  // One request covers everything from the first window to the last, so pulses from waking hours
  // in between have to be filtered out afterwards. The comparison in sort is needed because the
  // default would order numbers as text, with 100 before 60.
  const rates = (await reader.records('HeartRate', span))
    .flatMap(beats)
    .filter(({ at, rate }) => rate && windows.some(({ from, to }) => at >= from && at <= to))
    .map(({ rate }) => rate)
    .sort((a, b) => a - b);
  // With 21 rates the index is round(0.1 × 20) = 2, the third lowest, so one or two outliers don't
  // decide. Without rates the result is 0.
  return round(rates[round(0.1 * (rates.length - 1))] ?? 0);
}

export async function readToday(reader: StoreReader): Promise<HealthReading> {
  const now = Date.now();
  const midnight = midnightOf(dayKey(now));
  const today = { from: midnight, to: now };
  const [steps, activeKcal, metres, sessions, weighed] = await Promise.all([
    reader.total('Steps', today),
    reader.total('ActiveCaloriesBurned', today),
    reader.total('Distance', today),
    reader.records('SleepSession', { from: midnight - DAY, to: now }),
    reader.newest('Weight', { from: now - 30 * DAY, to: now }),
  ]);
  // Last night is the sleep that ended today, even if it began yesterday.
  const night = sleepOf(sessions.filter(({ endTime }) => dayOf(endTime) === dayKey(now)));
  // Someone in bed at 23:30 gets a span from 23:30 yesterday, and someone in bed at 1:00 one from
  // midnight. Without any sleep it starts at midnight as well.
  const sinceBed = { from: Math.min(midnight, ...night.windows.map(({ from }) => from)), to: now };
  const [lastBeats, resting, variability, oxygen] = await Promise.all([
    reader.newest('HeartRate', sinceBed),
    reader.newest('RestingHeartRate', sinceBed),
    reader.records('HeartRateVariabilityRmssd', sinceBed),
    reader.records('OxygenSaturation', sinceBed),
  ]);
  // Zeros stand for missing values and must not pull the mean down: 40, 0 and 60 give 50, not 33.
  const meanOf = (values: number[]) => mean(values.filter(Boolean)) ?? 0;
  // The pulse during sleep is only read if the reported resting pulse is 0, because || skips the
  // call otherwise.
  return {
    steps: round(steps),
    activeKcal: round(activeKcal),
    distanceKm: round(metres / 1000, 1),
    heartRate: round((lastBeats && beats(lastBeats).at(-1)?.rate) ?? 0),
    restHR: round(measured(resting?.beatsPerMinute)) || (await pulseAsleep(reader, night)),
    hrv: round(meanOf(variability.map((record) => measured(record.heartRateVariabilityMillis)))),
    spo2: round(meanOf(oxygen.map(({ percentage }) => percentageIn(percentage))), 1),
    sleepMin: night.minutes || null,
    sleepStages: night.stages,
    weightKg: round(measured(weighed?.weight.inKilograms), 1),
    weightAt: readDate(weighed?.time)?.getTime() ?? 0,
    at: Date.now(),
  };
}

export async function readSessions(reader: StoreReader): Promise<HCExerciseSession[]> {
  const lastDay = { from: Date.now() - DAY, to: Date.now() };
  const sessions = await reader.records('ExerciseSession', lastDay);
  if (!sessions.length) return [];
  // NaN marks an unreadable time. Every comparison with it is false, which the check of the
  // sessions below relies on.
  const spanOf = (record: { startTime: string; endTime: string }) => ({
    startMs: readDate(record.startTime)?.getTime() ?? Number.NaN,
    endMs: readDate(record.endTime)?.getTime() ?? Number.NaN,
  });
  const burned = (await reader.records('ActiveCaloriesBurned', lastDay)).map((record) => ({
    ...spanOf(record),
    kcal: amountIn(record) ?? 0,
  }));
  const known = sessions.flatMap((record): HCExerciseSession[] => {
    const { startMs, endMs } = spanOf(record);
    const { id, dataOrigin } = record.metadata ?? {};
    // Written as a negation so that NaN is rejected too; endMs <= startMs would let it through. A
    // session without an id is also left out.
    if (!id || !(endMs > startMs)) return [];
    return [
      {
        id,
        startMs,
        endMs,
        kcal: 0,
        source: dataOrigin ?? '',
        title: record.title ?? '',
        exerciseType: numberOr(record.exerciseType, 0),
        durationMin: round((endMs - startMs) / MINUTE),
      },
    ];
  });
  // The sessions start with 0 kilocalories; the energy records are passed along so that they can
  // be matched by time.
  return resolveHCSessions(known, burned).sessions;
}

/** The store only shares this many days from before it was connected. */
const MOST_DAYS = 30;

export async function readHistory(
  client: HealthClient,
  reader: StoreReader,
  days = MOST_DAYS - 1,
): Promise<HealthDays> {
  const now = Date.now();
  const today = dayKey(now);
  // Today counts as one of the days: on 12 May, 5 days start at 1 − 5 = −4, so on 8 May. The list
  // of days below must use the same limits, or the totals and the span would not match.
  const span = { from: midnightOf(addDays(today, 1 - clamp(days, 1, MOST_DAYS))), to: now };
  const all = lastDays(today, clamp(days, 1, MOST_DAYS));

  const totalsOf = async (recordType: 'Steps' | 'ActiveCaloriesBurned'): Promise<Map<DayKey, number>> => {
    const timeRangeSlicer = { period: 'DAYS' as const, length: 1 };
    const request = { recordType, timeRangeFilter: between(span), timeRangeSlicer };
    // Only a failure gives null and leads to the slower way, day by day. An empty list is a valid
    // answer and stays as it is.
    const slices = await client.aggregateGroupByPeriod(request).catch(instead(null));
    if (slices) return new Map(slices.map((one) => [dayOf(one.startTime) ?? '', amountIn(one.result) ?? 0]));
    const oneByOne = all.map(async (day) => {
      // Today ends now, not at the coming midnight, so no span reaches into the future.
      const until = Math.min(now, midnightOf(addDays(day, 1)));
      return [day, await reader.total(recordType, { from: midnightOf(day), to: until })] as const;
    });
    return new Map(await Promise.all(oneByOne));
  };

  const [steps, activeKcal, restingHeartRates, variabilities, sleepSessions] = await Promise.all([
    totalsOf('Steps'),
    totalsOf('ActiveCaloriesBurned'),
    reader.records('RestingHeartRate', span),
    reader.records('HeartRateVariabilityRmssd', span),
    // The first night may have begun on the evening before.
    reader.records('SleepSession', { ...span, from: span.from - DAY / 2 }),
  ]);
  // After a grouped answer, a day without a slice gets undefined rather than 0, so "no data" stays
  // distinct from "no steps".
  const totals = Object.fromEntries(
    all.map((day) => [day, { steps: steps.get(day), activeKcal: activeKcal.get(day) }]),
  );
  return daysOfStore({ totals, restingHeartRates, variabilities, sleepSessions });
}
