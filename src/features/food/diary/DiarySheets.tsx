import { t } from '#/i18n/t';
import { addEntries } from '#/rules/food/log';
import type { FoodLogEntry } from '#/rules/food/record';
import { markMealEaten } from '#/rules/meals/eaten';
import type { MealSlot } from '#/rules/meals/record';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { useToday } from '#/ui/useToday';
import { FoodResultSheet } from '../portion/FoodResultSheet';
import { LogSheet } from './LogSheet';
import { MacrosHistorySheet } from './MacrosHistorySheet';
import { NutritionDetailSheet } from './NutritionDetailSheet';
import type { DiaryItem } from './useFoodDay';

const TIME_TO_REGRET_MS = 6000;

/** What lies over the diary: one thing at a time. */
export type DiarySheet = {
  log?: MealSlot;
  item?: DiaryItem;
  edited?: FoodLogEntry;
  history?: true;
};

export function DiarySheets({
  sheet,
  onChange,
  targetKcal,
}: {
  sheet: DiarySheet;
  onChange: (sheet: DiarySheet) => void;
  targetKcal: number;
}) {
  const { setMeals, setFoodLog, updateFoodEntry, removeFoodEntry } = useApp();
  const today = useToday();
  const close = () => onChange({});

  function removeEntry(entry: FoodLogEntry) {
    removeFoodEntry(entry.id);
    const filing = { dateLike: today, now: entry.createdAt ?? undefined };
    showToast({
      message: t('foodDiary.removed', { name: entry.name }),
      durationMs: TIME_TO_REGRET_MS,
      action: {
        label: t('common.undo'),
        onPress: () => setFoodLog((log) => addEntries(log, [entry], filing).next),
      },
    });
  }

  function remove(item: DiaryItem) {
    close();
    if (item.kind === 'entry') removeEntry(item.entry);
    // A dish of the plan goes back to being planned.
    else setMeals((meals) => markMealEaten(meals, today, item.mealType, false));
  }

  return (
    <>
      <LogSheet slot={sheet.log ?? null} onClose={close} />
      <MacrosHistorySheet visible={!!sheet.history} onClose={close} />
      <NutritionDetailSheet
        item={sheet.item ?? null}
        targetKcal={targetKcal}
        onClose={close}
        onEdit={(item) => item.kind === 'entry' && onChange({ edited: item.entry })}
        onDelete={remove}
      />
      <FoodResultSheet
        visible={!!sheet.edited}
        initialEntry={sheet.edited}
        onUpdate={updateFoodEntry}
        onClose={close}
      />
    </>
  );
}
