import { t } from '#/i18n/t';
import type { FoodLogEntry } from '#/rules/food/record';
import { showToast } from '#/services/toast';
import { type LogFoodOptions, logFoodEntries } from '#/state/actions/food';
import type { AppState } from '#/state/app';

/** Writes food into the diary, and says so. */
export function logFood(
  app: AppState,
  foods: readonly Partial<FoodLogEntry>[],
  options: LogFoodOptions,
): void {
  const logged = logFoodEntries(app, foods, options);
  const [first] = logged;
  if (!first) return;
  showToast({
    tone: 'success',
    message:
      logged.length > 1
        ? t('food.diary.loggedMany', { count: logged.length })
        : t('food.diary.logged', { name: first.name }),
  });
}
