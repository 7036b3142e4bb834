/*
 * Logs foods as one undoable step and words the message from the entries that were really written.
 */
import { t } from '#/i18n/t';
import type { FoodLogEntry } from '#/rules/food/record';
import { type LogFoodOptions, logFoodEntries } from '#/state/actions/food';
import type { AppState } from '#/state/app';
import { withUndo } from '#/state/undo';

/** Writes food into the diary, and says so. */
export function logFood(
  app: AppState,
  foods: readonly Partial<FoodLogEntry>[],
  options: LogFoodOptions,
): void {
  if (!foods.length) return;
  let logged: readonly FoodLogEntry[] = [];
  withUndo(
    app,
    () => ({
      tone: 'success',
      message:
        logged.length > 1
          ? t('food.diary.loggedMany', { count: logged.length })
          : t('food.diary.logged', { name: logged[0]!.name }),
    }),
    () => {
      // The message reads `logged`, so it must be worked out after this assignment: before it the
      // list is empty and `logged[0]` is undefined.
      logged = logFoodEntries(app, foods, options);
    },
  );
}
