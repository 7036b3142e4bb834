import { useEffect, useMemo, useRef, useState } from 'react';
import { pickText } from '#/i18n/pick';
import { liaTipFallback } from '#/rules/food/tip';
import { type DayMacros, isMealOver, slotOfEntry } from '#/rules/meals/dayMacros';
import { type PlanFlags, planFlags } from '#/rules/plan/flags';
import type { PlanMealView } from '#/rules/plan/meals';
import { aiPlanCoach } from '#/services/ai/prompts/plans';
import { getLiaDayTip } from '#/services/food/dayTip';
import { useAppLater } from '#/state/app';
import { useMayAskUnasked } from '#/ui/useHasAI';
import { useHour } from '#/ui/useHour';
import { useToday } from '#/ui/useToday';

/**
 * The AI coach's tip about a problem of the plan, once it has arrived. Asked for once a day, and again if the problem
 * changes.
 */
function useCoachTip(flags: PlanFlags | null): string | null {
  const today = useToday();
  const [told, setTold] = useState({ about: '', text: '' });
  const mayAsk = useMayAskUnasked();
  const latest = useRef(flags);
  latest.current = flags;
  const about = mayAsk && flags ? `${today} ${flags.flag}` : '';
  useEffect(() => {
    if (!about) return;
    let isHere = true;
    void getLiaDayTip({ flags: latest.current, dateKey: today, coach: aiPlanCoach }).then((tip) => {
      if (isHere && tip) setTold({ about, text: tip.text });
    });
    return () => {
      isHere = false;
    };
  }, [about, today]);
  return told.about === about ? told.text || null : null;
}

/** The nutrition coach's tip for the day: written by the AI, or a fixed text until that arrives. */
export function useTip(
  macros: DayMacros,
  planMeals: readonly PlanMealView[],
  isLoaded: boolean,
): string | null {
  const app = useAppLater();
  const {
    meals,
    exerciseToTell: exercise,
    fasting: kept,
    dailyTargets,
    safeProfile,
    body,
    miplanIntake,
  } = app;
  const { limits, isTrainingDay, trips, foodLog } = app;
  const today = useToday();
  // Nobody is told of a fast that they must not do any more.
  const fasting = useMemo(
    () => (limits.mustNotFast ? { ...kept, enabled: false } : kept),
    [kept, limits.mustNotFast],
  );
  const hour = useHour();
  // biome-ignore lint/correctness/useExhaustiveDependencies: more of the plan is due as the hours pass
  const flags = useMemo(
    () =>
      planFlags({ meals, exercise, fasting, dailyTargets, profile: safeProfile, body, miplanIntake, trips }),
    [meals, exercise, fasting, dailyTargets, safeProfile, body, miplanIntake, trips, hour],
  );
  const canAdvise = isLoaded && macros.hasTarget;
  const said = useCoachTip(canAdvise ? flags : null);
  if (!canAdvise) return null;
  // A meal whose time has passed is no longer suggested.
  const next = planMeals.find(({ done, mealType }) => !done && !isMealOver(mealType, new Date()));
  const nextMeal = next ? { name: next.name, proteinG: next.macros?.proteinG } : null;
  const tip = liaTipFallback({
    flags,
    macros,
    nextMeal,
    hasDined: (foodLog[today] ?? []).some((entry) => slotOfEntry(entry) === 'dinner'),
    isTrainingDay,
    hasKidneyDisease: limits.hasKidneyDisease,
  });
  return said ?? (tip && pickText(tip));
}
