import { useMemo } from 'react';
import { readText } from '#/core/read';
import { avoidedIn } from '#/rules/food/avoided';
import { entriesForDay, sumLog } from '#/rules/food/log';
import { buildDayMacros } from '#/rules/meals/dayMacros';
import { buildFoodDiaryTimeline } from '#/rules/meals/diary';
import { splitItems } from '#/rules/meals/macros';
import { planTodayMeals } from '#/rules/plan/meals';
import type { AppState } from '#/state/app';
import { useToday } from '#/ui/useToday';

/** What was eaten and planned today, by meal, with the totals and what is left of the targets. */
export function useFoodDay(app: AppState) {
  const { foodLog, meals, profile, dailyTargets, avoidedFood, earnedKcalToday: earnedKcal } = app;
  const today = useToday();
  const entries = entriesForDay(foodLog, today);
  const diet = readText(profile?.dietStyle);
  const planMeals = useMemo(() => planTodayMeals(meals, { diet, today }), [meals, diet, today]);
  return useMemo(
    () => ({
      planMeals,
      /** For each meal, the ingredients of its planned dish that the user avoids. */
      warnings: Object.fromEntries(
        planMeals.map(({ mealType, name, ingredients }) => [
          mealType,
          avoidedIn(avoidedFood, name, splitItems(ingredients)),
        ]),
      ),
      timeline: buildFoodDiaryTimeline({ entries, planMeals }),
      macros: buildDayMacros({
        targets: dailyTargets,
        foodTotals: sumLog(entries),
        planMeals,
        entries,
        earnedKcal,
      }),
    }),
    [entries, planMeals, dailyTargets, earnedKcal, avoidedFood],
  );
}
