import type { WeeklyMealPlan } from '#/rules/meals/record';
import { purchaseHistory } from '#/services/meals/purchases';
import { buyWeek } from '#/state/actions/kitchen';
import { useAppNow } from '#/state/app';
import { useStored } from '#/storage/stored';
import { useOnce } from '../secondTap';

/** Puts on the shopping list what a week of dishes needs, once however often it is tapped, and tells the user. */
export function useBuyWeek(): (week: WeeklyMealPlan, toneColor?: string) => void {
  const app = useAppNow();
  const { once } = useOnce();
  // What was bought before isn't asked for again; by the time of the tap it has been read.
  useStored(purchaseHistory);
  return (week, toneColor) => once(() => buyWeek(app, week, toneColor));
}
