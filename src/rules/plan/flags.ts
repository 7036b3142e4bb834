import { type DayKey, dayKey, dayOf, daysBetween, lastDays } from '#/core/days';
import { round } from '#/core/read';
import type { Body, WeightEntry } from '#/rules/body/record';
import { localDayOf } from '#/rules/body/weight';
import type { FastingState } from '#/rules/fasting/record';
import type { DailyTargets } from '#/rules/food/record';
import { eatenDays } from '#/rules/meals/eaten';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import type { UserProfile } from '#/rules/profile/record';
import type { WeeklyExercisePlan } from '#/rules/training/record';
import { tripOn } from '#/rules/travel/away';
import type { Trip } from '#/rules/travel/record';
import { mealsAdherence } from './meals';
import { exerciseWeekStats, planDayProgress } from './progress';
import type { MiPlanIntake } from './record';

export type PlanFlag = 'deficitExcesivo' | 'plateau' | 'abandonoRiesgo' | 'diaRedondo' | 'onTrack';
export type WeightTrend = 'baja' | 'sube' | 'estable' | 'unknown';

export type PlanFlags = {
  flag: PlanFlag;
  adherenceMeals7: number;
  adherenceMeals7HasData: boolean;
  adherenceMeals14: number;
  adherenceMeals14HasData: boolean;
  adherenceWorkout7: number;
  trainingDays: number;
  completedWorkouts: number;
  kcalTarget: number | null;
  kcalSafeMin: number;
  maintenanceKcal: number | null;
  deficitKcal: number | null;
  proteinPerKg: number | null;
  fiberG: number | null;
  hydrationMl: number | null;
  weightTrend: WeightTrend;
  /** Kilos a week, above 0 while losing: as it is, and as it was wished for. */
  rateRealKgWk: number | null;
  rateTargetKgWk: number;
  weeksStable: number;
  diet: string | null;
  fastingProtocol: string;
  dayProgressPct: number;
};

/** A trend looks back three weeks, and needs two: before that, the weight changes more by water than by fat. */
const [TREND_DAYS, LEAST_DAYS] = [21, 14];
const STABLE_KG_A_WEEK = 0.1;

/**
 * How the weight has moved: from the last weighing back to the latest one that lies three weeks before it. Where it stood
 * still, all the time counts for which it has done so.
 */
export function weightTrend(weights: readonly WeightEntry[]): {
  trend: WeightTrend;
  rate: number | null;
  weeksStable: number;
} {
  const [first, last] = [weights[0], weights.at(-1)];
  const daysTo = (dateISO: string) => daysBetween(localDayOf(dateISO), localDayOf(last!.dateISO));
  if (!first || daysTo(first.dateISO) < LEAST_DAYS) return { trend: 'unknown', rate: null, weeksStable: 0 };
  const rateSince = ({ dateISO, kg }: WeightEntry) =>
    round(((kg - last!.kg) / Math.max(1, daysTo(dateISO))) * 7, 2);
  const isSteady = (entry: WeightEntry) => Math.abs(rateSince(entry)) < STABLE_KG_A_WEEK;
  const at = Math.max(
    0,
    weights.findLastIndex(({ dateISO }) => daysTo(dateISO) >= TREND_DAYS),
  );
  const rate = rateSince(weights[at]!);
  if (!isSteady(weights[at]!)) return { trend: rate > 0 ? 'baja' : 'sube', rate, weeksStable: 0 };
  // One further back than the last that moved; all of them where none did.
  const since = weights[weights.findLastIndex((entry, position) => position < at && !isSteady(entry)) + 1]!;
  const span = daysTo(since.dateISO);
  return { trend: 'estable', rate, weeksStable: span >= TREND_DAYS ? Math.floor(span / 7) : 0 };
}

const above0 = (amount = 0) => (amount > 0 ? round(amount) : null);

/** The least energy a day that is safe without a doctor. For who must not lose weight it is the day's target. */
const safeMinimum = (sex: UserProfile['sex'], { leastKcal, kcal = 0 }: Partial<DailyTargets>) =>
  Math.max(sex === 'm' ? 1500 : 1200, leastKcal === kcal ? round(kcal) : 0);

function wishedRate({ primaryGoal, goalRateKgPerWeek }: UserProfile): number {
  const rate = goalRateKgPerWeek || 0.5;
  if (primaryGoal === 'gainMuscle') return -rate;
  return primaryGoal === 'loseFat' ? rate : 0;
}

const NO_WEIGHTS: readonly WeightEntry[] = [];

export type PlanFlagInputs = {
  meals?: WeeklyMealPlan;
  exercise?: WeeklyExercisePlan;
  fasting?: FastingState;
  dailyTargets?: Partial<DailyTargets> | null;
  profile?: UserProfile | null;
  body?: Pick<Body, 'weightLog'>;
  /** The answers that the plan was made from: they say how old it is. */
  miplanIntake?: Pick<MiPlanIntake, 'completedAt'> | null;
  trips?: readonly Trip[];
};

/** Nobody on a trip eats what was planned at home, so that week says nothing of the plan. */
const wasAway = (trips: PlanFlagInputs['trips'], today: DayKey): boolean =>
  lastDays(today, 7).some((day) => tripOn(trips, day));

/** A plan that was made this week has not been given up, however little of it was done. */
function isOlderThanAWeek(
  intake: PlanFlagInputs['miplanIntake'],
  meals: WeeklyMealPlan,
  today: DayKey,
): boolean {
  // Typed dishes have no date: their week begins with the first one that was ticked.
  const made = dayOf(intake?.completedAt) ?? [...eatenDays(meals)].sort()[0];
  return made !== undefined && daysBetween(made, today) >= 7;
}

/** The single signal about the plan, the most urgent first, with the figures behind it. */
export function planFlags(state: PlanFlagInputs, now: Date = new Date()): PlanFlags {
  const { meals = {}, exercise = {}, fasting, body } = state;
  const [targets, profile] = [state.dailyTargets ?? {}, state.profile ?? {}];
  const today = dayKey(now);
  const week = mealsAdherence(meals, 7, now);
  const fortnight = mealsAdherence(meals, 14, now);
  const training = exerciseWeekStats(exercise, today);
  const ofToday = planDayProgress({ meals, exercise, today });
  const weights = body?.weightLog ?? NO_WEIGHTS;
  const lastDay = weights.length > 0 && localDayOf(weights.at(-1)!.dateISO);
  // Who hasn't weighed themselves for weeks may weigh something else by now.
  const isKnown = lastDay && daysBetween(lastDay, today) <= TREND_DAYS;
  const { trend, rate, weeksStable } = weightTrend(isKnown ? weights : NO_WEIGHTS);
  const kcalTarget = above0(targets.kcal);
  const kcalSafeMin = safeMinimum(profile.sex, targets);
  const { weightKg = 0 } = profile;

  const signals: [PlanFlag, boolean][] = [
    ['deficitExcesivo', kcalTarget !== null && kcalTarget < kcalSafeMin],
    ['deficitExcesivo', weightKg > 0 && rate !== null && rate > weightKg * 0.01],
    // Who wants to keep their weight has reached what they want.
    [
      'plateau',
      (targets.deficitKcal ?? 0) > 0 &&
        weeksStable >= 4 &&
        fortnight.hasData &&
        fortnight.pct >= 70 &&
        week.pct >= 70,
    ],
    [
      'abandonoRiesgo',
      week.hasData &&
        week.pct < 40 &&
        // The advice is to eat one of the planned meals today.
        mealsAdherence(meals, 1, now).eaten === 0 &&
        isOlderThanAWeek(state.miplanIntake, meals, today) &&
        !wasAway(state.trips, today),
    ],
    // A workout alone says nothing of what is still to be eaten.
    ['diaRedondo', planDayProgress({ meals, today }).total > 0 && ofToday.pct >= 100],
  ];

  return {
    flag: signals.find(([, holds]) => holds)?.[0] ?? 'onTrack',
    adherenceMeals7: week.pct,
    adherenceMeals7HasData: week.hasData,
    adherenceMeals14: fortnight.pct,
    adherenceMeals14HasData: fortnight.hasData,
    adherenceWorkout7: training.pct,
    trainingDays: training.trainingDays,
    completedWorkouts: training.completedDays,
    kcalTarget,
    kcalSafeMin,
    maintenanceKcal: above0(targets.maintenanceKcal),
    deficitKcal: targets.deficitKcal === undefined ? null : round(targets.deficitKcal),
    proteinPerKg: targets.proteinPerKg ?? null,
    fiberG: above0(targets.fiberG),
    hydrationMl: above0(targets.hydrationMl),
    weightTrend: trend,
    rateRealKgWk: rate,
    rateTargetKgWk: wishedRate(profile),
    weeksStable,
    diet: profile.dietStyle ?? null,
    fastingProtocol: (fasting?.enabled && fasting.protocol) || 'none',
    dayProgressPct: ofToday.pct,
  };
}
