import { type DayKey, dayKey } from '#/core/days';
import type { PortionForm } from '#/rules/food/portionForm';
import { useDraft } from '#/ui/forms/useDraft';
import { FORGOTTEN_MS } from '#/ui/sheets/useOpenings';

const NOTHING = { form: null as PortionForm | null, day: null as DayKey | null };

/**
 * A food that somebody has corrected or typed, and not added yet. Nobody takes its photo again after a call: the sheet then
 * opens by itself with what was in it, for the `day` that was meant, unless the meal is long over.
 */
export function usePortionLeft(name: string, day?: DayKey) {
  const { draft, change, clear } = useDraft(NOTHING, name, { keptFor: FORGOTTEN_MS });
  return {
    ...draft,
    keep: (form: PortionForm) => change({ form, day: draft.day ?? day ?? dayKey() }),
    clear,
  };
}

export type PortionLeft = ReturnType<typeof usePortionLeft>;
