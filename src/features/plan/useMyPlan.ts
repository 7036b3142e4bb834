import { useMemo } from 'react';
import { dayOf, daysBetween, weekdayKey } from '#/core/days';
import { readText } from '#/core/read';
import { hasMealPlan } from '#/rules/meals/eaten';
import { buildDayClose, closeStreak } from '#/rules/plan/dayClose';
import { explainPlan, withLearntEnergy, withRunningWeek } from '#/rules/plan/explain';
import { buildPlanInputs, withKeptFasting } from '#/rules/plan/inputs';
import { goalOf, updatedAnswers } from '#/rules/plan/intake';
import { asTold, planTodayMeals, planWeekMeals } from '#/rules/plan/meals';
import { buildPlanPath, buildWeeklyCheckin } from '#/rules/plan/path';
import { planTodayExercise } from '#/rules/plan/progress';
import { planMade, planMaking } from '#/state/actions/plan';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useCell } from '#/ui/useCell';
import { useToday } from '#/ui/useToday';

/** The data of My Plan. Each part is only computed again when its records have changed. */
export function useMyPlan() {
  const app = useApp();
  const {
    miplanIntake,
    profile,
    safeProfile,
    body,
    limits,
    dailyTargets,
    learntTdee,
    meals,
    exercise,
    exerciseToTell,
    workoutLog,
    habits,
    fasting: kept,
    journal,
    shopping,
  } = app;
  const today = useToday();
  const diet = readText(profile?.dietStyle);
  const making = useCell(planMaking);
  const { problem, said } = useStored(planMade);

  // The training widget can store muscles without the questions having been answered, so only `completedAt` counts.
  const since = dayOf(miplanIntake?.completedAt);
  const answers = useMemo(
    () => (miplanIntake?.completedAt ? updatedAnswers(miplanIntake, profile) : null),
    [miplanIntake, profile],
  );
  // A fast that somebody must not do any more isn't missed either.
  const fasting = useMemo(
    () => (limits.mustNotFast ? { ...kept, enabled: false } : kept),
    [kept, limits.mustNotFast],
  );
  const { enabled, protocol, windowStart, windowEnd } = fasting;
  const plan = useMemo(() => {
    if (!answers) return null;
    const week = withRunningWeek(buildPlanInputs(answers, dailyTargets, body.weightLog, limits), exercise);
    return withLearntEnergy(withKeptFasting(week, { enabled, protocol, windowStart, windowEnd }), learntTdee);
  }, [answers, dailyTargets, body, exercise, enabled, protocol, windowStart, windowEnd, limits, learntTdee]);
  const whys = useMemo(
    () => (answers && plan ? explainPlan(answers, plan, limits, exercise) : null),
    [answers, plan, limits, exercise],
  );
  const todayMeals = useMemo(
    () => planTodayMeals(meals, { diet, today }).map((meal) => asTold(meal, limits)),
    [meals, diet, today, limits],
  );
  const { path, checkin } = useMemo(() => {
    const week = { meals, exercise: exerciseToTell, workoutLog, habits, fasting, since };
    const days = buildPlanPath(week, today);
    return { path: days, checkin: buildWeeklyCheckin(week, days) };
  }, [meals, exerciseToTell, workoutLog, habits, fasting, since, today]);
  const day = useMemo(
    () => buildDayClose({ meals, exercise: exerciseToTell }, today),
    [meals, exerciseToTell, today],
  );
  const workout = useMemo(() => planTodayExercise(exerciseToTell, today), [exerciseToTell, today]);
  const streak = useMemo(() => closeStreak(journal, today), [journal, today]);
  const isClosed = useMemo(
    () => journal.some((entry) => entry?.dateISO === today && entry.closedAt),
    [journal, today],
  );

  return {
    weekday: weekdayKey(today),
    hasMeals: hasMealPlan(meals),
    hasAnswers: answers !== null,
    /** The goal of the plan; without a plan, that of the profile, unless it would harm. */
    goal: plan?.nutrition.goal ?? goalOf(safeProfile) ?? null,
    /** The number of days since the questions were answered, which was day 1. */
    dayNumber: since ? daysBetween(since, today) + 1 : null,
    plan,
    whys,
    making,
    problem,
    said,
    diet,
    todayMeals,
    workout,
    path,
    checkin,
    dayClose: { day, streak, isClosed },
    toBuy: shopping.filter(({ done }) => !done).length,
    groceries: shopping.length,
    week: () => planWeekMeals(meals, { diet, today }),
  };
}

export type MyPlan = ReturnType<typeof useMyPlan>;
