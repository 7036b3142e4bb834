import { useCallback, useMemo } from 'react';
import type { Cell } from '#/core/cell';
import { t } from '#/i18n/t';
import { toldFood } from '#/rules/food/portion';
import type { FoodLogEntry } from '#/rules/food/record';
import type { DiaryItem } from '#/rules/meals/diary';
import type { MealSlot } from '#/rules/meals/record';
import { removeFoodEntry, toggleMeal, updateFoodEntry } from '#/state/actions/food';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { useCell } from '#/ui/useCell';
import { useToday } from '#/ui/useToday';
import { logFood } from '../logFood';
import { FoodResultSheet } from '../portion/FoodResultSheet';
import { usePortionLeft } from '../portion/usePortionLeft';
import { LogSheet } from './LogSheet';
import { MacrosHistorySheet } from './MacrosHistorySheet';
import { NutritionDetailSheet } from './NutritionDetailSheet';

/** Which sheet is open over the diary, if any. */
export type DiarySheet = {
  log?: MealSlot;
  /** The meal for which the energy of something is typed. */
  typed?: MealSlot;
  item?: DiaryItem;
  edited?: FoodLogEntry;
  history?: true;
};

export function DiarySheets({ open, targetKcal }: { open: Cell<DiarySheet>; targetKcal: number }) {
  const sheet = useCell(open);
  const app = useApp();
  const today = useToday();
  const close = useCallback(() => open.set({}), [open]);
  const type = useCallback((typed: MealSlot) => open.set({ typed }), [open]);
  const food = useMemo(() => (sheet.typed ? toldFood('') : null), [sheet.typed]);
  const opened = useDayOpened(sheet.typed);
  const left = usePortionLeft('food-typed', opened);
  const day = left.day ?? opened;

  function remove(item: DiaryItem) {
    close();
    if (item.kind === 'entry')
      withUndo(app, t('food.diary.removed', { name: item.entry.name }), () =>
        removeFoodEntry(app, item.entry.id),
      );
    // A dish of the plan isn't deleted, it is only marked as not eaten.
    else toggleMeal(app, item.mealType, today);
  }

  return (
    <>
      <LogSheet slot={sheet.log ?? null} onType={type} onClose={close} />
      <MacrosHistorySheet visible={!!sheet.history} onClose={close} />
      <NutritionDetailSheet
        item={sheet.item ?? null}
        targetKcal={targetKcal}
        onClose={close}
        onEdit={(item) => item.kind === 'entry' && open.set({ edited: item.entry })}
        onDelete={remove}
      />
      <FoodResultSheet
        visible={!!sheet.edited}
        initialEntry={sheet.edited}
        onUpdate={(id, patch) => updateFoodEntry(app, id, patch)}
        onClose={close}
      />
      <FoodResultSheet
        visible={food !== null}
        food={food}
        slot={sheet.typed}
        left={left}
        onLog={(slot, entry) => logFood(app, [entry], { slot, day })}
        onClose={close}
      />
    </>
  );
}
