import { weekdayKey } from '#/core/days';
import { recordId } from '#/core/ids';
import { vibrate } from '#/platform/haptics';
import type { FoodLogEntry, ScannedFood } from '#/rules/food/record';
import { categorize, mergeIntoList } from '#/rules/meals/shopping';
import { showTransferToast } from '#/services/transferToast';
import { logFoodEntries, planFood } from '#/state/actions/food';
import { useApp } from '#/state/app';
import { useOnce } from '#/ui/secondTap';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

/**
 * Adds a scanned food to the diary, the meal plan or the shopping list. Each time a message offers to open that place.
 */
export function useFoodTransfers() {
  const app = useApp();
  const { shopping, setShopping } = app;
  const { modules } = useColors();
  const today = useToday();
  const { once } = useOnce();

  return {
    toDay(entry: Partial<FoodLogEntry>) {
      logFoodEntries(app, [entry], { source: 'scan', day: today });
      showTransferToast({ added: 1, targetRoute: 'FoodDiary', messageKey: 'food.scanner.addedToDay' });
    },

    toPlan: (food: ScannedFood) =>
      once(() => {
        planFood(app, food, 'lunch', today);
        vibrate(15);
        showTransferToast({
          added: 1,
          targetRoute: 'ComidasTab',
          highlight: [`${weekdayKey(today)}:lunch`],
          messageKey: 'transfer.addedToMeals',
        });
      }),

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
