import { dayKey, dayOf, daysBetween } from '#/core/days';
import { listOr, readAmount, readNumber, readText, recordOr, round } from '#/core/read';
import { localDayOf, validWeights } from '#/rules/body/weight';
import { eatenDays } from '#/rules/meals/eaten';
import type { WeeklyMealPlan } from '#/rules/meals/record';
import { mealsAdherence, momentOf, type Now } from './meals';
import { exerciseWeekStats, planDayProgress } from './progress';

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
  /** Above 0 while losing. */
  rateRealKgWk: number | null;
  rateTargetKgWk: number;
  weeksStable: number;
  diet: string | null;
  fastingProtocol: string;
  dayProgressPct: number;
};

/** A trend needs three weeks: within a week, the weight changes more by water than by fat. */
const TREND_DAYS = 21;
const STABLE_KG_A_WEEK = 0.1;

/** How the weight has moved: from the last weighing back to the latest one that lies three weeks before it. */
export function weightTrend(log: unknown): { trend: WeightTrend; rate: number | null; weeksStable: number } {
  const weights = validWeights(listOr(log));
  const last = weights.at(-1);
  if (!last || weights.length < 2) return { trend: 'unknown', rate: null, weeksStable: 0 };
  const daysTo = (dateISO: string) => daysBetween(localDayOf(dateISO), localDayOf(last.dateISO));
  const reference = weights.findLast(({ dateISO }) => daysTo(dateISO) >= TREND_DAYS) ?? weights[0]!;
  const span = Math.max(1, daysTo(reference.dateISO));
  const rate = round(((reference.kg - last.kg) / span) * 7, 2);
  if (Math.abs(rate) >= STABLE_KG_A_WEEK) return { trend: rate > 0 ? 'baja' : 'sube', rate, weeksStable: 0 };
  return { trend: 'estable', rate, weeksStable: span >= TREND_DAYS ? Math.floor(span / 7) : 0 };
}

const above0 = (value: unknown) => {
  const number = readAmount(value);
  return number ? round(number) : null;
};

/** The least energy a day that is safe without a doctor. */
const safeMinimum = (sex: unknown) => (sex === 'm' ? 1500 : 1200);

export type PlanFlagInputs = {
  meals?: WeeklyMealPlan;
  exercise?: unknown;
  fasting?: unknown;
  dailyTargets?: unknown;
  profile?: unknown;
  body?: unknown;
  /** The answers that the plan was made from: they say how old it is. */
  miplanIntake?: unknown;
};

/** A plan that was made this week has not been given up, however little of it was done. */
function isOlderThanAWeek(intake: unknown, meals: WeeklyMealPlan, now?: Now): boolean {
  // Typed dishes have no date: their week begins with the first one that was ticked.
  const made = dayOf(recordOr(intake).completedAt) ?? [...eatenDays(meals)].sort()[0];
  return made !== undefined && daysBetween(made, dayKey(momentOf(now))) >= 7;
}

/** The single signal about the plan, the most urgent first, with the figures behind it. */
export function planFlags(state: PlanFlagInputs, now?: Now): PlanFlags {
  const { meals = {} } = state;
  const [targets, profile] = [recordOr(state.dailyTargets), recordOr(state.profile)];
  const fasting = recordOr(state.fasting);
  const week = mealsAdherence(meals, now, 7);
  const fortnight = mealsAdherence(meals, now, 14);
  const training = exerciseWeekStats(state.exercise, now);
  const today = planDayProgress({ meals, exercise: state.exercise, now });
  const { trend, rate, weeksStable } = weightTrend(recordOr(state.body).weightLog);
  const kcalTarget = above0(targets.kcal);
  const kcalSafeMin = safeMinimum(profile.sex);
  const weightKg = readAmount(profile.weightKg) ?? 0;
  const deficit = targets.deficitKcal === null ? 0 : readAmount(targets.deficitKcal);

  const signals: [PlanFlag, boolean][] = [
    ['deficitExcesivo', kcalTarget !== null && kcalTarget < kcalSafeMin],
    ['deficitExcesivo', weightKg > 0 && rate !== null && rate > weightKg * 0.01],
    ['plateau', weeksStable >= 4 && fortnight.hasData && fortnight.pct >= 70 && week.pct >= 70],
    ['abandonoRiesgo', week.hasData && week.pct < 40 && isOlderThanAWeek(state.miplanIntake, meals, now)],
    // A workout alone says nothing of what is still to be eaten.
    ['diaRedondo', planDayProgress({ meals, now }).total > 0 && today.pct >= 100],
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
    deficitKcal: deficit === null ? null : round(deficit),
    proteinPerKg: readNumber(targets.proteinPerKg),
    fiberG: above0(targets.fiberG),
    hydrationMl: above0(targets.hydrationMl),
    weightTrend: trend,
    rateRealKgWk: rate,
    rateTargetKgWk: readAmount(profile.goalRateKgPerWeek) || 0.5,
    weeksStable,
    diet: readText(profile.dietStyle),
    fastingProtocol: (fasting.enabled ? readText(fasting.protocol) : null) ?? 'none',
    dayProgressPct: today.pct,
  };
}
