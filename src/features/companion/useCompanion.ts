import { useMemo } from 'react';
import { maxIndexFromRecord, petState, recordForMaxIndex } from '#/rules/companion/state';
import { dailyMomentum } from '#/rules/today/day';
import { computeLifeScore } from '#/rules/today/lifeScore';
import { getFinanceNextStep, getNutritionRing, getSavingsRing } from '#/rules/today/rings';
import { useAppLater } from '#/state/app';
import { createStored, useStored } from '#/storage/stored';
import { useToday } from '#/ui/useToday';

/**
 * The highest stage reached. It is stored because old entries of the activity log are deleted, which must not lower the
 * stage.
 */
const highest = createStored<{ maxStageIndex: number; maxStageKey: string }>({
  key: '@velmora:companion',
  initial: recordForMaxIndex(0),
  read: (stored) => recordForMaxIndex(maxIndexFromRecord(stored)),
});

/**
 * Stores a new stage. Returns true if it should be celebrated: only for the first caller, and not if several stages
 * were reached at once, which happens when the companion is opened for the first time after months of use.
 */
export async function noteStage(index: number): Promise<boolean> {
  const { maxStageIndex: before } = await highest.get();
  if (index <= before) return false;
  void highest.set((now) => (index > now.maxStageIndex ? recordForMaxIndex(index) : now));
  return index === before + 1;
}

/** Vazu's current state, for its screen and for the home. */
export function useCompanion() {
  const app = useAppLater();
  const { activityLog, activeDays, habits, mood, sleep, debts, financeGoals, accounts } = app;
  const {
    dailyTargets,
    meals,
    foodLog,
    todayFoodTotals,
    earnedKcalToday,
    budgetNormalized,
    goalsNormalized,
  } = app;
  const today = useToday();
  const { maxStageIndex } = useStored(highest);
  // Separate memos, so that ticking a habit doesn't compute the food and money data again.
  const nutrition = useMemo(
    () => getNutritionRing(dailyTargets, meals, foodLog, todayFoodTotals, earnedKcalToday, today),
    [dailyTargets, meals, foodLog, todayFoodTotals, earnedKcalToday, today],
  );
  const savings = useMemo(
    () => getSavingsRing(financeGoals, goalsNormalized),
    [financeGoals, goalsNormalized],
  );
  const financeNextStep = useMemo(
    () => getFinanceNextStep(debts, financeGoals, budgetNormalized, undefined, accounts),
    [debts, financeGoals, budgetNormalized, accounts],
  );
  const lifeScore = useMemo(
    () =>
      computeLifeScore({ habits, mood, sleep, progress: { nutrition, savings, financeNextStep } }, { today }),
    [habits, mood, sleep, nutrition, savings, financeNextStep, today],
  );
  const state = useMemo(
    () =>
      petState(activityLog, {
        momentum: dailyMomentum(activityLog, activeDays, today),
        lifeScore,
        maxStageIndex,
      }),
    [activityLog, activeDays, today, lifeScore, maxStageIndex],
  );
  return { ...state, lifeScore, reached: Math.max(maxStageIndex, state.stageIndex) };
}
