import { addDays, type DayKey, dayKey, dayOf, isStillNight, lastDays } from '#/core/days';
import { remember } from '#/core/remember';
import type { LifePart } from '#/data/companion/words';
import { isDoneOn, isDueOn } from '#/rules/agenda/routine';
import { totalsForDay } from '#/rules/food/log';
import type { DailyTargets, FoodLog, WaterLog } from '#/rules/food/record';
import type { Habit } from '#/rules/habits/record';
import { fittingHabits, type Unfitting } from '#/rules/habits/unfit';
import { measured } from '#/rules/health/day';
import { hoursAsleep, nightOn } from '#/rules/health/lastNight';
import { HARDLY_SHORT, isBadNight, sleepDebt } from '#/rules/health/night';
import type { HealthDays, HealthReading, SleepNight } from '#/rules/health/record';
import { sleepNeed } from '#/rules/health/sleepNeed';
import { duesOf, isLate } from '#/rules/money/bills/dues';
import { type MonthRecords, monthNow, overLimit } from '#/rules/money/thisMonth/now';
import { isBadMood, moodOn, scoresOn } from '#/rules/mood/day';
import type { MoodEntry } from '#/rules/mood/record';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';
import type { DayNow } from '#/rules/today/dayNow';
import { movingHabits } from '#/rules/today/moved';
import type { ActivityLogEntry } from '#/rules/today/record';
import type { NutritionRing } from '#/rules/today/rings';
import { trainedDays } from '#/rules/training/day';
import type { WeeklyExercisePlan, WorkoutSession } from '#/rules/training/record';

// Vazu praises only what somebody's records bear out: five nights of four hours are five entries, but no good rest.

type Nights = {
  sleep: readonly SleepNight[];
  healthDaily: HealthDays;
  healthLive: HealthReading | null;
  profile: UserProfile | null;
};
type Habits = { habits: readonly Habit[]; limits: Unfitting };

export type WeekRecords = Nights &
  Habits &
  MonthRecords & {
    mood: readonly MoodEntry[];
    activityLog: readonly ActivityLogEntry[];
    water: WaterLog;
    workoutLog: readonly WorkoutSession[];
    exercise: WeeklyExercisePlan;
    foodLog: FoodLog;
    dailyTargets: DailyTargets | null;
    limits: Limits;
  };

const WEEK = 7;
const FEWEST_NIGHTS = 3;

/** The hours that this week's nights fell short, as the page of the sleep says; null before the third night. */
function hoursShort(nights: Nights, today: DayKey): number | null {
  const known = lastDays(today, WEEK).flatMap((day) => hoursAsleep(nights, day) ?? []);
  return known.length < FEWEST_NIGHTS ? null : sleepDebt(known, sleepNeed(nights, today) / 60);
}

/** Whether somebody sleeps well these days: one good night after a week of bad ones isn't enough. */
export const restsWell = (nights: Nights, today: DayKey): boolean =>
  (hoursShort(nights, today) ?? Number.POSITIVE_INFINITY) <= HARDLY_SHORT &&
  !lastDays(today, WEEK).some((day) => isBadNight(nightOn(nights.sleep, day)));

/** Whether somebody could do with more rest, by the nights that are known: of the others nobody can tell. */
export const wantsRest = (nights: Nights, today: DayKey): boolean =>
  (hoursShort(nights, today) ?? 0) > HARDLY_SHORT ||
  lastDays(today, WEEK).some((day) => isBadNight(nightOn(nights.sleep, day)));

/** Whether this week lacks a night's worth of sleep. */
export const lacksSleep = (nights: Nights, today: DayKey): boolean =>
  (hoursShort(nights, today) ?? 0) >= WEEK;

/** Who has one gets up when it wakes, however well they would sleep. */
export const hasBaby = ({ profile, limits }: Pick<Nights, 'profile'> & Pick<Habits, 'limits'>): boolean =>
  limits.isBreastfeeding || (profile?.kids?.ages ?? []).includes('baby');

const trained = remember(
  (...log: Parameters<typeof trainedDays>): ReadonlySet<DayKey> => new Set(trainedDays(...log)),
);
/** So many steps are more than the way to the bus. */
const MANY_STEPS = 7000;

export const movedOn = (
  {
    workoutLog,
    exercise,
    healthDaily,
    habits,
  }: Pick<WeekRecords, 'workoutLog' | 'exercise' | 'healthDaily' | 'habits'>,
  day: DayKey,
): boolean =>
  trained(workoutLog, exercise).has(day) ||
  measured(healthDaily[day]?.steps) >= MANY_STEPS ||
  movingHabits(habits).some(({ dates }) => isDoneOn(dates, day));

const MONTH = 28;
const LEFT_FOR = 3;

/**
 * Whether somebody kept habits and then let all of them go for three days. Only they can pick one back up: not who is on a streak, nor
 * who has just written down their first.
 */
export function hasLeftHabits({ habits, limits }: Habits, today: DayKey): boolean {
  const fitting = fittingHabits(habits, limits);
  const isKept = (day: DayKey) => fitting.some(({ dates }) => isDoneOn(dates, day));
  const before = lastDays(addDays(today, -1), MONTH).filter((day) =>
    fitting.some((habit) => isDueOn(habit, day)),
  );
  return !isKept(today) && before.filter(isKept).length >= LEFT_FOR && !before.slice(-LEFT_FOR).some(isKept);
}

/** Whether somebody keeps their money in the app at all. */
export const keepsMoney = ({ budget }: Pick<MonthRecords, 'budget'>): boolean =>
  budget.setup || budget.income > 0 || budget.expenses.length > 0;

/** Whether a payment or an income of this week was noted: without any, money in order is nobody's merit. */
const hasNotedMoney = ({ budget }: Pick<MonthRecords, 'budget'>, today: DayKey): boolean => {
  const week = lastDays(today, WEEK);
  // Ten years of movements need not be read as dates. One noted near midnight may name the day before.
  const from = addDays(week[0]!, -1);
  const isOfWeek = ({ date }: { date: string }) => date >= from && week.includes(dayOf(date) ?? '');
  return budget.expenses.some(isOfWeek) || (budget.incomes ?? []).some(isOfWeek);
};

/** Whether the month's money is in order: nothing is over its limit, and no bill is late. */
export function keepsToBudget(records: MonthRecords, today: DayKey): boolean {
  const month = monthNow(records, today);
  return !month.overspending && !overLimit(month).length && !duesOf(records, today).some(isLate);
}

/** A little more than the day's energy is still balanced, and so is food with half the protein that belongs to it. */
const MOST_PCT = 115;
const PROTEIN_SHARE = 0.5;
const isBalanced = ({ kcal, protein }: NutritionRing): boolean =>
  kcal.rawPct <= MOST_PCT && protein.rawPct >= kcal.rawPct * PROTEIN_SHARE;

/** With less of the day's energy than this, in percent, somebody has eaten too little, or hasn't noted it all. */
const LEAST_PCT = 70;

/** Whether somebody ate about as much as their day needs, by what they noted of it. */
export function ateWellOn(
  { foodLog, dailyTargets }: Pick<WeekRecords, 'foodLog' | 'dailyTargets'>,
  day: DayKey,
) {
  const pct = dailyTargets ? (totalsForDay(foodLog, day).kcal / dailyTargets.kcal) * 100 : 0;
  return pct >= LEAST_PCT && pct <= MOST_PCT;
}

const GOOD_MOOD = 4;
/** Neither at night nor late in the evening is anybody asked to begin something, nor after a bad night. */
const BEGINS = 6;
const ENDS = 21;

export type ReasonsThatHold = Record<LifePart, { good: boolean; care: boolean }>;

/** Which reasons for its mood Vazu may give at this moment. */
export function reasonsThatHold(
  records: Nights &
    Habits &
    MonthRecords & { mood: readonly MoodEntry[]; dayNow: Pick<DayNow, 'isNightBad' | 'isNightDoubted'> },
  eaten: NutritionRing | null,
  now: Date,
): ReasonsThatHold {
  const today = dayKey(now);
  const yesterday = addDays(today, -1);
  const mayAsk = now.getHours() >= BEGINS && now.getHours() < ENDS && !records.dayNow.isNightBad;
  const isInOrder = keepsToBudget(records, today);
  const slept = hoursAsleep(records, today) ?? hoursAsleep(records, yesterday) ?? 0;
  // After midnight the last evening still tells how somebody feels, but not at noon.
  const felt = moodOn(records.mood, today) ?? (isStillNight(now) ? moodOn(records.mood, yesterday) : null);
  return {
    sleep: {
      good: !records.dayNow.isNightDoubted && restsWell(records, today),
      // Twelve hours aren't a good night either, but nobody is short of rest after them.
      care: slept * 60 < sleepNeed(records, today),
    },
    nutrition: { good: eaten !== null && isBalanced(eaten), care: mayAsk },
    // Who has no savings yet isn't told so each morning: only when there is something to put right.
    finance: { good: isInOrder && hasNotedMoney(records, today), care: mayAsk && !isInOrder },
    // Who lay in bed these days hasn't given anything up.
    habits: {
      good: true,
      care:
        mayAsk &&
        hasLeftHabits(records, today) &&
        !scoresOn(records.mood, lastDays(today, 4)).some(isBadMood),
    },
    mood: { good: (felt?.score ?? 0) >= GOOD_MOOD, care: true },
  };
}
