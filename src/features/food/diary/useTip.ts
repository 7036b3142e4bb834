import { useMemo } from 'react';
import { pickText } from '#/i18n/pick';
import { liaTipFallback } from '#/rules/food/tip';
import type { DayMacros } from '#/rules/meals/dayMacros';
import { planFlags } from '#/rules/plan/flags';
import type { PlanMealView } from '#/rules/plan/meals';
import { useApp } from '#/state/app';

/** What the nutrition coach has to say about the day. */
export function useTip(macros: DayMacros, planMeals: readonly PlanMealView[]): string | null {
  const { meals, exercise, fasting, dailyTargets, profile, body } = useApp();
  const flags = useMemo(
    () => planFlags({ meals, exercise, fasting, dailyTargets, profile, body }),
    [meals, exercise, fasting, dailyTargets, profile, body],
  );
  const next = planMeals.find(({ done }) => !done);
  const nextMeal = next ? { name: next.name, proteinG: next.macros?.proteinG } : null;
  const tip = macros.hasTarget ? liaTipFallback({ flags, macros, nextMeal }) : null;
  return tip && pickText(tip);
}
