import { beginsWithWater } from '#/rules/home/dayInWords';
import { FIRST_DAYS, recentMoods } from '#/rules/mood/day';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import { useAppLater, useLoaded } from '#/state/app';
import { useToday } from '#/ui/useToday';

export type Beginning = {
  /** How many days have a mood. */
  days: number;
  /** Whether the app has never been used before today. */
  isFirstDay: boolean;
  /** Whether the day has nothing on it but its first glass of water. */
  isThirsty: boolean;
};

/** The first days of somebody who has planned nothing yet; null for everybody else. */
export function useBeginning(): Beginning | null {
  const app = useAppLater();
  const today = useToday();
  const isRead = useLoaded('mood', 'activeDays', 'water', 'habits', 'agenda', 'meds', 'meals');
  // Whoever has been here for longer is sorted out first: their day need not be worked out for this.
  if (!isRead || app.activeDays.length > FIRST_DAYS) return null;
  const days = recentMoods(app.mood).count;
  const items = filterChecklistByInterest(app.todayItems, app.profile);
  if (days >= FIRST_DAYS || items.totals.total > 1) return null;
  return {
    days,
    isFirstDay: !app.activeDays.some((day) => day < today),
    isThirsty: beginsWithWater(items),
  };
}
