import { type DayKey, dayKey, lastDays } from '#/core/days';
import { clamp, round } from '#/core/read';
import { remember } from '#/core/remember';
import { median, rankCorrelation } from '#/core/stats';
import { moodOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { Limits } from '#/rules/profile/safety';
import { measured } from './day';
import type { BodyRecords } from './lastNight';
import { sleepDebt } from './night';
import type { HealthDays, SleepNight } from './record';
import { madScaled } from './statistics';

type Nights = Pick<BodyRecords, 'healthDaily' | 'sleep'> & { today?: DayKey };

const LONGEST_NIGHT = 960;
const minutesOf = (value: number | undefined): number =>
  measured(value) >= 1 ? Math.min(LONGEST_NIGHT, measured(value)) : 0;

const writtenFirst = remember(
  (healthDaily: Nights['healthDaily'], sleep: Nights['sleep']): ReadonlyMap<DayKey, number> => {
    const days = new Map<DayKey, number>();
    const note = (day: DayKey, minutes: number) => {
      if (minutes) days.set(day, minutes);
    };
    for (const [day, record] of Object.entries(healthDaily ?? {})) note(day, minutesOf(record.sleepMin));
    for (const { dateISO, hours } of sleep ?? []) note(dateISO, minutesOf(hours * 60));
    return days;
  },
);

/**
 * The minutes of each night, as the user says where they said so: the statistics tell them of their own nights. The
 * scores believe the device (`mergedSleepDays`).
 */
export const sleepAsWritten = ({ healthDaily, sleep }: Nights): ReadonlyMap<DayKey, number> =>
  writtenFirst(healthDaily, sleep);

/** The days of the watch with the nights that the user wrote down: whatever looks for what goes with them knows both. */
export const withWrittenNights = remember(
  (healthDaily: HealthDays, sleep: readonly SleepNight[]): HealthDays => ({
    ...healthDaily,
    ...Object.fromEntries(
      sleep
        .filter(({ hours }) => hours > 0)
        .map(({ dateISO, hours }) => [dateISO, { ...healthDaily[dateISO], sleepMin: minutesOf(hours * 60) }]),
    ),
  }),
);

/** The known nights of the last `days` days, oldest first. */
function nightsOfLast(days: number, nights: Nights): { dateISO: DayKey; min: number }[] {
  const known = sleepAsWritten(nights);
  return lastDays(nights.today ?? dayKey(), days).flatMap((dateISO) => {
    const min = known.get(dateISO);
    return min ? [{ dateISO, min }] : [];
  });
}

const POOR = 2;

/**
 * Whether three nights of this week were poor. Whoever lies awake isn't helped by going to bed earlier: that only makes
 * them lie awake for longer. It isn't said of who nurses: a baby wakes them, and they get up when they can.
 */
export function liesAwake(
  sleep: readonly SleepNight[],
  { isBreastfeeding }: Pick<Limits, 'isBreastfeeding'>,
  today: DayKey = dayKey(),
): boolean {
  if (isBreastfeeding) return false;
  const week = lastDays(today, 7);
  const poor = sleep.filter(
    ({ dateISO, quality }) => quality > 0 && quality <= POOR && week.includes(dateISO),
  );
  return new Set(poor.map(({ dateISO }) => dateISO)).size >= 3;
}

export type SleepLabel = 'solid' | 'shortNights' | 'irregular' | 'building' | 'empty';

export type SleepStats = {
  /** Medians, in minutes: one odd night changes nothing. */
  avg7: number;
  avg30: number;
  /** What the nights of the last week fell short of the ideal, in minutes. */
  debtMin: number;
  /** 100 for nights that are all alike. */
  consistency: number;
  label: SleepLabel;
  count7: number;
  count30: number;
  avg7h: number;
  avg30h: number;
  /** What somebody usually sleeps: the month's figure, as one bad week isn't usual. 0 until three nights are known. */
  usualH: number;
  debtH: number;
  idealMin: number;
  /** The usual distance from the usual night. */
  sdMin: number;
};

export const SLEEP_TIP_KEY: { readonly [Label in SleepLabel]: Label } = {
  solid: 'solid',
  shortNights: 'shortNights',
  irregular: 'irregular',
  building: 'building',
  empty: 'empty',
};

/** So many hours may be missing in a week of good sleep. */
const HARDLY_SHORT = 2;

/** Whether the week lacked too much sleep for "keep it up", however alike its nights are. */
export const lacksSleep = ({ debtH }: Pick<SleepStats, 'debtH'>): boolean => debtH > HARDLY_SHORT;

/** From fewer nights nobody can tell what is usual, nor what a week has lacked. */
export const FEW_NIGHTS = 3;

const hoursOf = (minutes: number): number => round(minutes / 60, 1);
/** Nights that differ by this much have nothing in common. */
const NO_RHYTHM = 120;

export function sleepStats({ idealMin = 450, ...nights }: Nights & { idealMin?: number }): SleepStats {
  const [week, month] = [7, 30].map((days) => nightsOfLast(days, nights).map(({ min }) => min)) as [
    number[],
    number[],
  ];
  const [usual, usualOfMonth] = [median(week), median(month)];
  const spread = month.length < FEW_NIGHTS ? null : madScaled(month);
  const consistency = spread === null ? 0 : clamp(round(100 - (spread / NO_RHYTHM) * 100), 0, 100);
  const [avg7, avg30] = [round(usual ?? 0), round(usualOfMonth ?? 0)];
  const debtH = sleepDebt(week.map(hoursOf), idealMin / 60);

  const labelOf = (): SleepLabel => {
    if (!sleepAsWritten(nights).size) return 'empty';
    if (week.length < FEW_NIGHTS || usual === null) return 'building';
    if (usual < idealMin - 45) return 'shortNights';
    return month.length >= 5 && consistency < 55 ? 'irregular' : 'solid';
  };
  return {
    avg7,
    avg30,
    debtMin: round(debtH * 60),
    consistency,
    label: labelOf(),
    idealMin,
    sdMin: round(spread ?? 0),
    count7: week.length,
    count30: month.length,
    avg7h: hoursOf(avg7),
    avg30h: hoursOf(avg30),
    usualH: month.length < FEW_NIGHTS ? 0 : hoursOf(avg30),
    debtH,
  };
}

export type OneNight = { dateISO: DayKey; min: number; hours: number };

/** The longest and the shortest night of some weeks; the earlier one where two are alike. */
export function bestWorstNight(nights: Nights): {
  available: boolean;
  count: number;
  best: OneNight | null;
  worst: OneNight | null;
  spreadMin: number;
} {
  const known = nightsOfLast(30, nights);
  if (known.length < 2)
    return { available: false, count: known.length, best: null, worst: null, spreadMin: 0 };
  const best = known.reduce((top, night) => (night.min > top.min ? night : top));
  const worst = known.reduce((low, night) => (night.min < low.min ? night : low));
  const told = (night: (typeof known)[number]) => ({ ...night, hours: hoursOf(night.min) });
  return {
    available: true,
    count: known.length,
    best: told(best),
    worst: told(worst),
    spreadMin: round(best.min - worst.min),
  };
}

/** So many days with both make a pattern, and a correlation below this is none. */
const [LEAST_PAIRS, LEAST_STRENGTH] = [14, 0.3];

export type SleepEnergyLink = {
  available: boolean;
  n: number;
  rho: number;
  strength: number;
  dir: 'up' | 'down' | 'flat';
};

/** Whether this person feels better on the day after a long night, or worse. */
export function sleepEnergyLink({
  mood,
  ...nights
}: Nights & { mood: readonly MoodEntry[] }): SleepEnergyLink {
  const pairs = nightsOfLast(60, nights).flatMap(({ dateISO, min }) => {
    const felt = moodOn(mood, dateISO, 'best')?.score;
    return felt === undefined ? [] : [[min, felt] as const];
  });
  const rho = pairs.length < LEAST_PAIRS ? null : rankCorrelation(pairs);
  const strength = round(Math.abs(rho ?? 0), 2);
  const dir = rho === null || strength < LEAST_STRENGTH ? 'flat' : rho >= 0 ? 'up' : 'down';
  return { available: dir !== 'flat', n: pairs.length, rho: round(rho ?? 0, 2), strength, dir };
}
