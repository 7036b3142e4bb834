import { useMemo, useSyncExternalStore } from 'react';
import { dayOf, daysBetween, weekdayKey } from '#/core/days';
import { readText } from '#/core/read';
import { hasMealPlan } from '#/rules/meals/eaten';
import { buildDayClose, closeStreak } from '#/rules/plan/dayClose';
import { explainPlan } from '#/rules/plan/explain';
import { buildPlanInputs, type PlanGoal } from '#/rules/plan/inputs';
import { planTodayMeals, planWeekMeals } from '#/rules/plan/meals';
import { buildPlanPath, buildWeeklyCheckin } from '#/rules/plan/path';
import { planTodayExercise } from '#/rules/plan/progress';
import { planMade, planMaking } from '#/state/actions/plan';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

const GOAL_OF_PROFILE: Record<string, PlanGoal> = {
  loseFat: 'lose',
  gainMuscle: 'gain',
  maintain: 'maintain',
  recomp: 'recomp',
};

/** Everything that My Plan shows, each part worked out again only when something it reads has changed. */
export function useMyPlan() {
  const app = useApp();
  const { miplanIntake, profile, dailyTargets, meals, exercise, habits, fasting, journal, shopping } = app;
  const today = useToday();
  const diet = readText(profile?.dietStyle);
  const making = useSyncExternalStore(planMaking.subscribe, planMaking.peek, planMaking.peek);
  const { problem } = useStored(planMade);

  const plan = useMemo(
    () => miplanIntake && buildPlanInputs(miplanIntake, dailyTargets),
    [miplanIntake, dailyTargets],
  );
  const whys = useMemo(
    () => (miplanIntake && plan ? explainPlan(miplanIntake, plan) : null),
    [miplanIntake, plan],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: today's dishes are others tomorrow
  const todayMeals = useMemo(() => planTodayMeals(meals, undefined, diet), [meals, diet, today]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the week moves on at midnight
  const path = useMemo(
    () => buildPlanPath({ meals, exercise, habits, fasting }),
    [meals, exercise, habits, fasting, today],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the week moves on at midnight
  const checkin = useMemo(
    () => buildWeeklyCheckin({ meals, exercise, habits, fasting }),
    [meals, exercise, habits, fasting, today],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the day that is closed is today
  const day = useMemo(() => buildDayClose({ meals, exercise }), [meals, exercise, today]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: tomorrow has another workout
  const workout = useMemo(() => planTodayExercise(exercise), [exercise, today]);
  const streak = useMemo(() => closeStreak(journal, today), [journal, today]);
  const isClosed = useMemo(
    () => journal.some((entry) => entry?.dateISO === today && entry.closedAt),
    [journal, today],
  );

  const begun = dayOf(miplanIntake?.completedAt);
  return {
    weekday: weekdayKey(today),
    hasMeals: hasMealPlan(meals),
    hasAnswers: miplanIntake !== null,
    /** What the plan pursues; without one, what the profile says. */
    goal: plan?.nutrition.goal ?? GOAL_OF_PROFILE[profile?.primaryGoal ?? ''] ?? null,
    /** Since the questions were answered, that day being the first. */
    dayNumber: begun ? daysBetween(begun, today) + 1 : null,
    plan,
    whys,
    making,
    problem,
    diet,
    todayMeals,
    workout,
    path,
    checkin,
    dayClose: { day, streak, isClosed },
    toBuy: shopping.filter(({ done }) => !done).length,
    groceries: shopping.length,
    week: () => planWeekMeals(meals, undefined, diet),
  };
}

export type MyPlan = ReturnType<typeof useMyPlan>;
