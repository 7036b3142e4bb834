import { useMemo } from 'react';
import { readText } from '#/core/read';
import { avoidedIn } from '#/rules/food/avoided';
import { entriesForDay, sumLog } from '#/rules/food/log';
import { buildDayMacros } from '#/rules/meals/dayMacros';
import { buildFoodDiaryTimeline } from '#/rules/meals/diary';
import { splitItems } from '#/rules/meals/macros';
import { asTold, planTodayMeals } from '#/rules/plan/meals';
import type { AppState } from '#/state/app';
import { useToday } from '#/ui/useToday';

/** What was eaten and planned today, by meal, with the totals and what is left of the targets. */
export function useFoodDay(app: AppState) {
  const { foodLog, meals, profile, dailyTargets, avoidedFood, earnedKcalToday: earnedKcal, limits } = app;
  const today = useToday();
  const entries = entriesForDay(foodLog, today);
  const diet = readText(profile?.dietStyle);
  const planMeals = useMemo(() => planTodayMeals(meals, { diet, today }), [meals, diet, today]);
  return useMemo(() => {
    // What was eaten keeps its figures for whoever taps it.
    const shown = planMeals.map((meal) => (meal.done ? meal : asTold(meal, limits)));
    return {
      planMeals: shown,
      /** For each meal, the ingredients of its planned dish that the user avoids. */
      warnings: Object.fromEntries(
        planMeals.map(({ mealType, name, ingredients }) => [
          mealType,
          avoidedIn(avoidedFood, name, splitItems(ingredients)),
        ]),
      ),
      timeline: buildFoodDiaryTimeline({ entries, planMeals: shown }),
      macros: buildDayMacros({
        // After an eating disorder, only what was eaten is shown.
        targets: limits.hadEatingDisorder ? null : dailyTargets,
        foodTotals: sumLog(entries),
        planMeals,
        entries,
        earnedKcal,
        mayExceed: limits.mustNotLose,
      }),
    };
  }, [entries, planMeals, dailyTargets, earnedKcal, avoidedFood, limits]);
}
