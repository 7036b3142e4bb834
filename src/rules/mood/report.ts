import { addDays, type DayKey, dayKey, dayOf, lastDays, monthOf, weekdayKey } from '#/core/days';
import { clamp, own, round } from '#/core/read';
import { remember } from '#/core/remember';
import { mean, rank, sum } from '#/core/stats';
import { fold } from '#/core/text';
import { ACTION_XP, ACTIVE_DAY_XP, KIND_XP_BONUS } from '#/data/companion/experience';
import { DISCRETIONARY, OTHER_KNOWN } from '#/data/mood/spending';
import { readingOf } from '#/rules/health/lastNight';
import { readinessToday } from '#/rules/health/readiness';
import type { HealthDays, HealthReading, SleepNight } from '#/rules/health/record';
import { sleepNeed } from '#/rules/health/sleepNeed';
import { sleepStats } from '#/rules/health/sleepStats';
import { calibrationState, mergedSleepDays } from '#/rules/health/statistics';
import { isPutAside } from '#/rules/money/category';
import { monthsOf, spendingIn } from '#/rules/money/month';
import type { Budget, Expense } from '#/rules/money/record';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import type { ActivityLogEntry } from '#/rules/today/record';
import { scoresOn } from './day';
import type { MoodEntry } from './record';

// This week against the one before it. Only what enough records support is said at all.

export const METRIC_KEYS = ['sleepDebt', 'mood', 'readiness', 'impulseSpend', 'vazuXp'] as const;
export type MetricKey = (typeof METRIC_KEYS)[number];

export type WeeklyMetric = {
  key: MetricKey;
  current: number;
  previous: number | null;
  delta: number | null;
  deltaPct: number | null;
  dir: 'up' | 'down' | 'flat';
  better: boolean;
  /** All spending: too little is known of what it went on. */
  approx?: true;
};

export type WeeklyReport = {
  hasData: boolean;
  metrics: WeeklyMetric[];
  /** What would do most good next week. */
  focus: MetricKey | null;
  missing: {
    keys: MetricKey[];
    nights: number;
    moods: number;
    /** Until recovery can be told; 0 once it can. */
    calibration: number;
    hasSpending: boolean;
  };
};

export type ReportInput = {
  sleep: readonly SleepNight[];
  mood: readonly MoodEntry[];
  healthDaily: HealthDays;
  healthLive: HealthReading | null;
  budget: Budget;
  activityLog: readonly ActivityLogEntry[];
  profile: UserProfile | null;
  limits?: Pick<Limits, 'takesBetaBlockers'>;
};

const LEAST = 3;
/** Less than this is the ups and downs of ordinary weeks. */
const STEP: Record<MetricKey, number> = {
  sleepDebt: 10,
  mood: 0.1,
  readiness: 2,
  impulseSpend: 1,
  vazuXp: 5,
};
const LOWER_IS_BETTER: readonly MetricKey[] = ['sleepDebt', 'impulseSpend'];

function metricOf(key: MetricKey, current: number | null, previous: number | null): WeeklyMetric[] {
  if (current === null) return [];
  const nothing = { delta: null, deltaPct: null, dir: 'flat', better: false } as const;
  if (previous === null) return [{ key, current, previous, ...nothing }];
  const delta = round(current - previous, 2);
  const isChange = delta !== 0 && Math.abs(delta) >= STEP[key];
  return [
    {
      key,
      current,
      previous,
      delta,
      deltaPct: previous > 0 ? round((delta / previous) * 100) : null,
      dir: !isChange ? 'flat' : delta > 0 ? 'up' : 'down',
      better: isChange && delta > 0 !== LOWER_IS_BETTER.includes(key),
    },
  ];
}

type Week = readonly DayKey[];

function debtOf(week: Week, { healthDaily, sleep }: ReportInput, idealMin: number) {
  const { count7, debtMin } = sleepStats({ healthDaily, sleep, today: week.at(-1), idealMin });
  return { nights: count7, debt: count7 >= LEAST ? round(debtMin) : null };
}

function feltIn(week: Week, moods: readonly MoodEntry[]) {
  const scores = scoresOn(moods, week);
  return { count: scores.length, average: scores.length >= LEAST ? round(mean(scores)!, 1) : null };
}

/** Of this week and the one before. It looks at years of nights, so it is kept until one of them changes. */
const readyIn = remember(
  (
    healthDaily: HealthDays,
    healthLive: HealthReading | null,
    sleep: readonly SleepNight[],
    profile: UserProfile | null,
    takesBetaBlockers: boolean,
    today: DayKey,
  ): (number | null)[] => {
    const { sleepGoalHours, medsAffectingHR } = wellnessAnalysisOpts(profile);
    return [today, addDays(today, -7)].map((until) => {
      const scores = lastDays(until, 7).flatMap((day) => {
        const ready = readinessToday({
          healthDaily,
          sleep,
          profile,
          sleepGoalHours,
          medsAffectingHR,
          limits: { takesBetaBlockers },
          healthLive: day === today ? readingOf(healthLive, today) : null,
          today: day,
        });
        return ready?.score ?? [];
      });
      return scores.length >= LEAST ? round(mean(scores)!) : null;
    });
  },
);

/** "Comer fuera" is "comerfuera", however it is typed. */
const nameOf = ({ category }: Expense) => fold(category).replace(/[\s_\-/&.]/g, '');

function spentIn(week: Week, { budget }: ReportInput) {
  const all = [...new Set(week.map(monthOf))]
    .flatMap((month) => spendingIn(budget.expenses, month))
    .filter((one) => one.amount > 0 && week.includes(dayOf(one.date) ?? '') && !isPutAside(one));
  const total = (some: readonly Expense[]) => round(sum(some.map(({ amount }) => amount)), 2);
  const known = all.filter((one) => DISCRETIONARY.has(nameOf(one)) || OTHER_KNOWN.has(nameOf(one)));
  return {
    count: all.length,
    all: total(all),
    impulses: total(all.filter((one) => DISCRETIONARY.has(nameOf(one)))),
    coverage: all.length ? total(known) / total(all) : 1,
  };
}

/** So much of the money has to have gone on something that is known. */
const LEAST_COVERAGE = 0.6;

function spending(week: Week, before: Week, input: ReportInput) {
  const [current, previous] = [spentIn(week, input), spentIn(before, input)];
  const hadEnough = previous.count >= LEAST;
  // With few entries so far, the week can't be compared: probably not all of the spending is written down yet.
  const isComparable = hadEnough && current.count >= Math.max(LEAST, previous.count / 2);
  const isRough = current.coverage < LEAST_COVERAGE || (hadEnough && previous.coverage < LEAST_COVERAGE);
  const of = ({ all, impulses }: typeof current) => (isRough ? all : impulses);
  const metric = metricOf(
    'impulseSpend',
    current.count >= LEAST ? of(current) : null,
    isComparable ? of(previous) : null,
  ).map((one) => (isRough ? { ...one, approx: true as const } : one));
  return { metric, hasSpending: current.count > 0 };
}

function experienceIn(days: ReadonlyMap<DayKey, readonly ActivityLogEntry[]>, week: Week): number | null {
  const active = week.flatMap((day) => (days.has(day) ? [days.get(day)!] : []));
  const done = active.flat();
  const bonus = sum(done.map(({ kind }) => own(KIND_XP_BONUS, kind) ?? 0));
  return done.length ? ACTION_XP * done.length + bonus + ACTIVE_DAY_XP * active.length : null;
}

/** The log of two weeks by its days; it holds years, the newest first or last. */
function byDay(log: readonly ActivityLogEntry[], from: DayKey): Map<DayKey, ActivityLogEntry[]> {
  const days = new Map<DayKey, ActivityLogEntry[]>();
  const since = addDays(from, -1);
  for (const entry of log) {
    // The text of an instant sorts like its moment: only those around the two weeks are read as dates.
    const day = entry.createdAt >= since ? dayOf(entry.createdAt) : null;
    if (day) days.set(day, [...(days.get(day) ?? []), entry]);
  }
  return days;
}

/** How far from good a metric stands, 0 to 1. */
function distance({ key, current }: WeeklyMetric): number {
  if (key === 'sleepDebt') return current > 60 ? clamp(current / 420, 0, 1) : 0;
  if (key === 'mood') return clamp((3.5 - current) / 2.5, 0, 1);
  return key === 'readiness' ? clamp((45 - current) / 45, 0, 1) : 0;
}

function focusOf(all: readonly WeeklyMetric[]): MetricKey | null {
  // Of what is only roughly known, nobody can say what to change.
  const metrics = all.filter(({ key, approx }) => key !== 'vazuXp' && !approx);
  const worse = metrics.filter(({ dir, better }) => dir !== 'flat' && !better);
  if (worse.length) return rank(worse, ({ deltaPct }) => Math.abs(deltaPct ?? 100))[0]!.key;
  const [first] = rank(metrics, distance);
  return first && distance(first) > 0 ? first.key : null;
}

/** Before the end of a week there is little to tell, unless nearly every day has been written down. */
const ENOUGH_DAYS = 5;

/** Whether the week is told today: on its Sunday, or once anything is known of most of its days. */
export function isReportDue(input: ReportInput, today: DayKey = dayKey()): boolean {
  if (weekdayKey(today) === 'dom') return true;
  const { sleep, mood, healthDaily, activityLog, budget } = input;
  const week = lastDays(today, 7);
  const written = new Set([
    ...sleep.map(({ dateISO }) => dateISO),
    ...mood.map(({ date }) => date),
    ...[...new Set(week.map(monthOf))]
      .flatMap((month) => monthsOf(budget.expenses).get(month) ?? [])
      .map(({ date }) => dayOf(date)),
    ...byDay(activityLog, week[0]!).keys(),
  ]);
  return week.filter((day) => healthDaily[day] || written.has(day)).length >= ENOUGH_DAYS;
}

export function weeklyReport(input: ReportInput, today: DayKey = dayKey()): WeeklyReport {
  const { sleep, mood, healthDaily, healthLive, activityLog, profile } = input;
  const week = lastDays(today, 7);
  const before = lastDays(addDays(today, -7), 7);
  const need = sleepNeed(input, today);
  const [debt, debtBefore] = [debtOf(week, input, need), debtOf(before, input, need)];
  const [felt, feltBefore] = [feltIn(week, mood), feltIn(before, mood)];
  const log = byDay(activityLog, before[0]!);
  const [xp, xpBefore] = [experienceIn(log, week), experienceIn(log, before)];
  const gate = calibrationState(mergedSleepDays({ healthDaily, sleep }));
  const onBetaBlockers = input.limits?.takesBetaBlockers ?? false;
  const [ready, readyBefore] = gate.ready
    ? readyIn(healthDaily, healthLive, sleep, profile, onBetaBlockers, today)
    : [];
  const money = spending(week, before, input);
  const metrics = [
    ...metricOf('sleepDebt', debt.debt, debtBefore.debt),
    ...metricOf('mood', felt.average, feltBefore.average),
    ...(gate.ready ? metricOf('readiness', ready!, readyBefore!) : []),
    ...money.metric,
    ...metricOf('vazuXp', xp ?? (xpBefore === null ? null : 0), xpBefore),
  ];
  return {
    hasData: metrics.length > 0,
    metrics,
    focus: focusOf(metrics),
    missing: {
      keys: METRIC_KEYS.filter((key) => !metrics.some((metric) => metric.key === key)),
      nights: Math.max(0, LEAST - debt.nights),
      moods: Math.max(0, LEAST - felt.count),
      calibration: gate.ready ? 0 : gate.missing,
      hasSpending: money.hasSpending,
    },
  };
}
