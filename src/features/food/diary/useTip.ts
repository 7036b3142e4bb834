import { useEffect, useMemo, useRef, useState } from 'react';
import { pickText } from '#/i18n/pick';
import { liaTipFallback } from '#/rules/food/tip';
import { type DayMacros, isMealOver } from '#/rules/meals/dayMacros';
import { type PlanFlags, planFlags } from '#/rules/plan/flags';
import type { PlanMealView } from '#/rules/plan/meals';
import { aiPlanCoach } from '#/services/ai/prompts/plans';
import { getLiaDayTip } from '#/services/food/dayTip';
import { useApp } from '#/state/app';
import { useHour } from '#/ui/useHour';
import { useToday } from '#/ui/useToday';

/** The coach's word on a signal of the plan, once it is there. Asked once a day, and again when the signal changes. */
function useCoachTip(flags: PlanFlags | null): string | null {
  const today = useToday();
  const [told, setTold] = useState({ about: '', text: '' });
  const latest = useRef(flags);
  latest.current = flags;
  const about = flags ? `${today} ${flags.flag}` : '';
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

/** What the nutrition coach has to say about the day: in their own words, or by the rules while there are none. */
export function useTip(
  macros: DayMacros,
  planMeals: readonly PlanMealView[],
  isLoaded: boolean,
): string | null {
  const { meals, exercise, fasting, dailyTargets, profile, body, miplanIntake } = useApp();
  const hour = useHour();
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was due by now is more with every hour
  const flags = useMemo(
    () => planFlags({ meals, exercise, fasting, dailyTargets, profile, body, miplanIntake }),
    [meals, exercise, fasting, dailyTargets, profile, body, miplanIntake, hour],
  );
  const canTell = isLoaded && macros.hasTarget;
  const said = useCoachTip(canTell ? flags : null);
  if (!canTell) return null;
  // Nobody has breakfast in the evening.
  const next = planMeals.find(({ done, mealType }) => !done && !isMealOver(mealType, new Date()));
  const nextMeal = next ? { name: next.name, proteinG: next.macros?.proteinG } : null;
  const tip = liaTipFallback({ flags, macros, nextMeal });
  return said ?? (tip && pickText(tip));
}
