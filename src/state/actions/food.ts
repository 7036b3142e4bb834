import { randomDigits } from '#/core/ids';
import { isRecord, listOr } from '#/core/read';
import { addEntries, dayKeyOf, removeEntry, updateEntry } from '#/rules/food/log';
import type { FoodLogEntry, UserFood } from '#/rules/food/record';
import { saveUserFood } from '#/rules/food/userFood';
import type { Live } from '../store';
import type { Activity } from './activity';

export type LogFoodOptions = {
  /** The day that it counts for; today when nothing is said. */
  date?: unknown;
  /** For food that doesn't say when in the day it was eaten, and where it comes from. */
  slot?: string | null;
  source?: string;
};

/** What the user eats, and the foods they keep for the next time. */
export function foodActions(live: Live, logActivity: (activity: Activity) => void) {
  return {
    logFoodEntries(items: readonly unknown[], options?: LogFoodOptions | null): FoodLogEntry[] {
      const { date, slot, source } = options ?? {};
      const given = listOr(items).map((item) => {
        const food = isRecord(item) ? item : {};
        return { ...food, slot: food.slot || slot, source: food.source || source };
      });
      if (!given.length) return [];
      const nowMs = Date.now();
      const filing = { dateLike: dayKeyOf(date), now: new Date(nowMs).toISOString() };
      const idFn = (position: number) => `fl_${nowMs}_${position}_${randomDigits(5)}`;
      const { added } = addEntries(live.foodLog, given, { ...filing, idFn });
      // With their ids, so that they stay the same entries when the change is made again on top of what was stored.
      live.setFoodLog((log) => addEntries(log, added, filing).next);
      logActivity({
        module: 'meals',
        kind: 'food.log',
        title: added
          .slice(0, 3)
          .map(({ name }) => name)
          .join(', '),
        source: source === 'coach' ? 'coach' : 'user',
      });
      return added;
    },
    updateFoodEntry: (id: string, patch: Partial<FoodLogEntry>): void =>
      live.setFoodLog((log) => updateEntry(log, id, patch)),
    removeFoodEntry: (id: string): void => live.setFoodLog((log) => removeEntry(log, id)),

    /** Saved again, a food takes the place of itself. Null for a food without a name. */
    addUserFood(food: Partial<UserFood>): UserFood | null {
      const { saved } = saveUserFood(live.userFoods, food);
      if (saved) live.setUserFoods((foods) => saveUserFood(foods, saved).next);
      return saved;
    },
  };
}
