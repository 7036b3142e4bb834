import { useRef } from 'react';
import { weekdayKey } from '#/core/days';
import { recordId } from '#/core/ids';
import { vibrate } from '#/platform/haptics';
import { withFood } from '#/rules/food/portion';
import type { FoodLogEntry, ScannedFood } from '#/rules/food/record';
import { readMealCell } from '#/rules/meals/dish';
import { setMealCell } from '#/rules/meals/eaten';
import { categorize, mergeIntoList } from '#/rules/meals/shopping';
import { showTransferToast } from '#/services/transferToast';
import { useApp } from '#/state/app';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

/** Two taps closer than this are one that slipped. */
export const SLIP_MS = 600;

/** Where a food can go from the scanner. Each way ends with a note that leads to it. */
export function useFoodTransfers() {
  const { profile, shopping, setShopping, setMeals, logFoodEntries } = useApp();
  const { modules } = useColors();
  const weekday = weekdayKey(useToday());
  const plannedAt = useRef(0);

  return {
    toDay(entry: Partial<FoodLogEntry>) {
      logFoodEntries([entry], { source: 'scan' });
      showTransferToast({ added: 1, targetRoute: 'FoodDiary', messageKey: 'foodScanner.addedToDay' });
    },

    toPlan(food: ScannedFood) {
      if (Date.now() - plannedAt.current < SLIP_MS) return;
      plannedAt.current = Date.now();
      const diet = profile?.dietStyle as string;
      setMeals((meals) =>
        setMealCell(meals, weekday, 'lunch', withFood(readMealCell(meals[weekday]?.lunch), food), { diet }),
      );
      vibrate(15);
      showTransferToast({
        added: 1,
        targetRoute: 'ComidasTab',
        highlight: [`${weekday}:lunch`],
        messageKey: 'transfer.addedToMeals',
      });
    },

    toShopping({ name }: ScannedFood) {
      const item = { name, category: categorize(name), fromMeals: true };
      const id = recordId('sh');
      const add = (list: typeof shopping) => mergeIntoList(list, [item], () => id);
      const isNew = add(shopping).added.length > 0;
      if (isNew) setShopping((list) => add(list).next);
      showTransferToast({
        added: isNew ? 1 : 0,
        targetRoute: 'Shopping',
        highlight: isNew ? [id] : [],
        messageKey: isNew ? 'transfer.addedToShopping' : 'transfer.nothingNew',
        toneColor: modules.shopping.from,
      });
    },
  };
}
