import { useMemo } from 'react';
import { spendableToday } from '#/rules/home/glance';
import { getNutritionRing, getWeightRing } from '#/rules/today/rings';
import { useAppLater } from '#/state/app';
import { useToday } from '#/ui/useToday';

/** How much money can be spent today, and its currency. */
export function useAllowance(): { allowance: number | null; currency: string } {
  const { budget, payments, financeGoals } = useAppLater();
  const today = useToday();
  return {
    allowance: spendableToday(budget, payments, financeGoals, today),
    currency: budget.currency,
  };
}

/** How much of today's energy was eaten. */
export function useNutrition() {
  const { dailyTargets, meals, foodLog, todayFoodTotals } = useAppLater();
  const today = useToday();
  return useMemo(
    () => getNutritionRing(dailyTargets, meals, foodLog, todayFoodTotals, today),
    [dailyTargets, meals, foodLog, todayFoodTotals, today],
  );
}

export function useWeight() {
  const { profile, body, adaptiveSuggestion } = useAppLater();
  const today = useToday();
  return useMemo(
    () => getWeightRing(profile, body, adaptiveSuggestion(), today),
    [profile, body, adaptiveSuggestion, today],
  );
}
