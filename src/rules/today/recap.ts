import {
  addDays,
  addMonths,
  type DayKey,
  dayKey,
  dayOf,
  daysBetween,
  firstOfMonth,
  lastDays,
} from '#/core/days';
import { round } from '#/core/read';
import { mean, rank, sum } from '#/core/stats';
import { computeEpisodes } from '#/rules/fasting/log';
import type { FastingState } from '#/rules/fasting/record';
import type { WaterLog } from '#/rules/food/record';
import { isPutAside } from '#/rules/money/category';
import { spendingOf } from '#/rules/money/month';
import type { Expense } from '#/rules/money/record';
import { changeWithin, scoresOn, unlessOver, weekTrendShown } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import { trainedDays } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';
import { ACTIVITY_LOG_MAX } from './activity';
import { dailyMomentum } from './day';
import { type ActivityEvent, eventDay, isThingDone, withFrozen } from './feed';
import type { ActivityLogEntry } from './record';

export const RECAP_PERIODS = ['week', 'month', 'year'] as const;
export type RecapPeriod = (typeof RECAP_PERIODS)[number];

const WEEKS = 4;
const MONTHS = 12;

/** The first and last day of each column: a day, a week or a month, up to today. */
function spansOf(period: RecapPeriod, today: DayKey): [DayKey, DayKey][] {
  if (period === 'week') return lastDays(today, 7).map((day) => [day, day]);
  if (period === 'month')
    return Array.from({ length: WEEKS }, (_, at) => addDays(today, 7 * (at + 1 - WEEKS))).map((until) => [
      addDays(until, -6),
      until,
    ]);
  return Array.from({ length: MONTHS }, (_, at) => addMonths(firstOfMonth(today), at + 1 - MONTHS)).map(
    (from) => [from, addDays(addMonths(from, 1), -1)],
  );
}

/** One figure for each area that was used enough to have one: glasses, days with training, money, fasts. */
export type RecapExtras = Partial<Record<'water' | 'workouts' | 'spend' | 'fasts', number>>;

export type LifeRecap = {
  /** Whether there is anything to look back on. */
  ok: boolean;
  period: RecapPeriod;
  from: DayKey;
  until: DayKey;
  /**
   * Whether the log reaches back to the start of the period. It keeps the newest 500 entries: of a year, a busy user's
   * log may hold the last month only. The active days are known all the same.
   */
  isWhole: boolean;
  /** The first day whose things are counted: where the log is too short, all areas are compared since it begins. */
  countedFrom: DayKey;
  totalActions: number;
  activeDays: number;
  streak: number;
  moduleCount: number;
  topModules: { module: string; count: number }[];
  /** Null where several days share the highest count, or there is only one. */
  busiestDay: DayKey | null;
  busiestCount: number;
  moodAvg: number | null;
  moodCheckins: number;
  moodTrend: 'up' | 'down' | 'flat' | null;
  reflections: number;
  extras: RecapExtras;
};

type RecapState = {
  /** What `thingsDone` answers, for at least the days looked back on. */
  done: readonly ActivityEvent[];
  activityLog: readonly ActivityLogEntry[];
  mood: readonly MoodEntry[];
  /** What `daysDone` answers: it reaches back further than the log. */
  doneDays?: readonly DayKey[];
  /** Their freezes keep a streak. */
  habits?: Parameters<typeof withFrozen>[1];
  extras?: RecapExtras;
  reflectionsCount?: number;
};

/** From fewer moods nobody can tell a direction. */
const TREND_FROM = 4;
const TREND_STEP = 0.2;
const MOST_MODULES = 5;

const countBy = <T, K>(items: readonly T[], keyOf: (item: T) => K): Map<K, number> => {
  const counts = new Map<K, number>();
  for (const item of items) counts.set(keyOf(item), (counts.get(keyOf(item)) ?? 0) + 1);
  return counts;
};

/** The newer half of the moods against the older one; a week is too short for that, and compared with the one before. */
function trendOf(scores: readonly number[]): LifeRecap['moodTrend'] {
  const change = changeWithin(scores);
  const trend = change > TREND_STEP ? 'up' : change < -TREND_STEP ? 'down' : 'flat';
  return unlessOver(trend, scores.slice(0, Math.floor(scores.length / 2)), scores.at(-1));
}

const isBetween = (first: DayKey, last: DayKey) => (when: unknown) => {
  const day = dayOf(when);
  return day !== null && day >= first && day <= last;
};

/** What the user did over the last week, month or year: on the days of its columns. */
export function lifeRecap(
  { done: all, activityLog, mood, doneDays = [], habits = [], extras = {}, reflectionsCount = 0 }: RecapState,
  { today = dayKey(), period = 'week' }: { today?: DayKey; period?: RecapPeriod } = {},
): LifeRecap {
  const [from] = spansOf(period, today)[0]!;
  const isWithin = isBetween(from, today);
  const oldest = dayOf(activityLog.at(-1)?.createdAt);
  const isWhole = activityLog.length < ACTIVITY_LOG_MAX || !isWithin(oldest);
  const countedFrom = isWhole ? from : oldest!;
  const done = all.filter((event) => eventDay(event) >= countedFrom && eventDay(event) <= today);
  const byDay = countBy(done, eventDay);
  const modules = [...countBy(done, ({ module }) => module)].map(([module, count]) => ({ module, count }));
  const [busiest, next] = rank([...countBy(done.filter(isThingDone), eventDay)], ([, count]) => count, {
    most: 2,
  });
  // The best of one day says nothing.
  const isAlone = next !== undefined && busiest?.[1] !== next[1];
  const scores = scoresOn(mood, lastDays(today, daysBetween(from, today) + 1));
  const counted = Object.fromEntries(Object.entries(extras).filter(([, value]) => value > 0));
  return {
    ok: Boolean(done.length || scores.length || reflectionsCount || Object.keys(counted).length),
    period,
    from,
    until: today,
    isWhole,
    countedFrom,
    totalActions: done.length,
    activeDays: new Set([...byDay.keys(), ...doneDays.filter(isWithin)]).size,
    streak: dailyMomentum(withFrozen(doneDays, habits), today).streak,
    moduleCount: modules.length,
    topModules: rank(modules, ({ count }) => count, { most: MOST_MODULES }),
    busiestDay: isAlone ? (busiest?.[0] ?? null) : null,
    busiestCount: isAlone ? (busiest?.[1] ?? 0) : 0,
    moodAvg: scores.length ? round(mean(scores)!, 1) : null,
    moodCheckins: scores.length,
    moodTrend:
      scores.length < TREND_FROM
        ? null
        : (period === 'week' && weekTrendShown(mood, today)) || trendOf(scores),
    reflections: reflectionsCount,
    extras: counted,
  };
}

type ExtrasState = {
  water: WaterLog;
  workoutLog: readonly WorkoutSession[];
  exercise: WeeklyExercisePlan;
  budget: { expenses?: readonly Expense[] };
  fasting: FastingState;
};

/** Shorter fasts aren't counted: nearly everybody eats nothing at night. */
const FAST_HOURS = 8;

/** Water, training, spending and fasts of the days looked back on. */
export function recapExtras(
  { water, workoutLog, exercise, budget, fasting }: ExtrasState,
  { from, until }: Pick<LifeRecap, 'from' | 'until'>,
): RecapExtras {
  const isWithin = isBetween(from, until);
  const glasses = Object.entries(water).filter(([day]) => isWithin(day));
  const spent = spendingOf(budget.expenses ?? []).filter((one) => isWithin(one.date) && !isPutAside(one));
  const fasts = computeEpisodes(fasting.log).filter(
    ({ endISO, hours }) => endISO && hours >= FAST_HOURS && isWithin(endISO),
  );
  return {
    water: round(sum(glasses.map(([, count = 0]) => count))),
    workouts: trainedDays(workoutLog, exercise).filter(isWithin).length,
    spend: sum(spent.map(({ amount }) => Math.max(0, amount))),
    fasts: fasts.length,
  };
}

export type RecapColumn = { from: DayKey; until: DayKey; count: number };

/**
 * The period in a few columns up to today: a day, a week or a month each. `days` holds the day of everything that is
 * counted: of each thing done, or each active day once.
 */
export function recapColumns(
  days: readonly DayKey[],
  period: RecapPeriod,
  today: DayKey = dayKey(),
): RecapColumn[] {
  const counts = countBy(days, (day) => day);
  return spansOf(period, today).map(([from, until]) => ({
    from,
    until,
    count: sum([...counts].filter(([day]) => day >= from && day <= until).map(([, count]) => count)),
  }));
}
