import { weekdayKey } from '#/core/days';
import type { FoodAsked } from '#/data/routes';
import { vibrate } from '#/platform/haptics';
import type { FoodLogEntry, ScannedFood } from '#/rules/food/record';
import { isMealOver } from '#/rules/meals/dayMacros';
import { eatenOn } from '#/rules/meals/eaten';
import type { MealSlot } from '#/rules/meals/record';
import { DAILY_MEALS } from '#/rules/meals/slots';
import { showTransferToast } from '#/services/transferToast';
import { logFoodEntries, planFood } from '#/state/actions/food';
import { addMissing } from '#/state/actions/shopping';
import { useApp } from '#/state/app';
import { useOnce } from '#/ui/secondTap';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

/**
 * Adds a scanned food to the diary, the meal plan or the shopping list. Each time a message offers to open that place.
 * `isPortioned` says whether the sheet is open that asks how much was eaten, `asked` for which meal the food is looked up.
 */
export function useFoodTransfers(isPortioned: boolean, asked?: FoodAsked) {
  const app = useApp();
  const { modules } = useColors();
  const today = useToday();
  const eatenDay = useDayOpened(asked?.day ?? isPortioned, asked?.day);
  const { once } = useOnce();
  const eaten = eatenOn(app.meals, today).map(({ slot }) => slot);
  /** The next meal of today that is neither eaten nor over; null late in the evening. */
  const nextMeal = DAILY_MEALS.find((slot) => !eaten.includes(slot) && !isMealOver(slot, new Date())) ?? null;

  return {
    toDay(entry: Partial<FoodLogEntry>) {
      logFoodEntries(app, [entry], { source: 'scan', day: eatenDay });
      showTransferToast({ added: 1, targetRoute: 'FoodDiary', messageKey: 'food.scanner.addedToDay' });
    },

    nextMeal,

    toPlan: (food: ScannedFood, slot: MealSlot) =>
      once(() => {
        planFood(app, food, slot, today);
        vibrate(15);
        showTransferToast({
          added: 1,
          targetRoute: 'ComidasTab',
          highlight: [`${weekdayKey(today)}:${slot}`],
          messageKey: 'transfer.addedToMeals',
        });
      }),

    toShopping({ name }: ScannedFood) {
      const added = addMissing(app, [{ name, fromMeals: true }]);
      showTransferToast({
        added: added.length,
        targetRoute: 'Shopping',
        highlight: added.map(({ id }) => id!),
        messageKey: added.length ? 'transfer.addedToShopping' : 'transfer.nothingNew',
        toneColor: modules.shopping.from,
      });
    },
  };
}
