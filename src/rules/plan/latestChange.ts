import { addDays, type DayKey, dayKey, dayOf } from '#/core/days';
import { own } from '#/core/read';
import type { ActivityLogEntry } from '#/rules/today/record';

/** What the assistant changes in the plan, each with the days for which it is news. */
const CHANGES: Record<string, number> = {
  // Its words say "only today", which is wrong tomorrow.
  'exercise.adjustDay': 1,
  'exercise.setDay': 7,
  'mealplan.addMeal': 7,
  'mealplan.modifyMeal': 7,
  'fasting.setWindow': 7,
};

/** The last change that the user has let the assistant make in their plan. The log begins with the newest. */
export const latestChange = (
  log: readonly ActivityLogEntry[],
  today: DayKey = dayKey(),
): ActivityLogEntry | undefined =>
  log.find(({ kind, createdAt }) => {
    const days = own(CHANGES, kind);
    return days !== undefined && (dayOf(createdAt) ?? '') > addDays(today, -days);
  });
