import type { PortionForm } from '#/rules/food/portionForm';
import { useDraft } from '#/ui/forms/useDraft';
import { FORGOTTEN_MS } from '#/ui/sheets/useOpenings';

const NOTHING = { form: null as PortionForm | null };

/**
 * What somebody has corrected in a food that was photographed or scanned. The photo is gone once the app is closed, so the
 * sheet then opens again with the food and its corrections, unless the meal is long over.
 */
export function usePortionLeft(name: string) {
  const { draft, begunOn, change, clear } = useDraft(NOTHING, name, { keptFor: FORGOTTEN_MS });
  return { form: draft.form, begunOn, keep: (form: PortionForm) => change({ form }), clear };
}

export type PortionLeft = ReturnType<typeof usePortionLeft>;
