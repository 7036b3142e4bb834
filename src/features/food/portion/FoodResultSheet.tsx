import { useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { isImperial } from '#/i18n/units';
import { editPortion, newPortion, type PortionForm, portionEntry } from '#/rules/food/portionForm';
import type { FoodLogEntry, Per100Food, ScannedFood } from '#/rules/food/record';
import { normalizeScannedFood } from '#/rules/food/scanned';
import { useApp } from '#/state/app';
import { askToLeave } from '#/ui/forms/askToLeave';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useKept } from '#/ui/useKept';
import { AvoidedNote } from '../AvoidedNote';
import { PortionEditor } from './PortionEditor';
import type { PortionLeft } from './usePortionLeft';

type Portion = Partial<FoodLogEntry>;

/**
 * The form that turns a food into a diary entry, or edits an entry. It doesn't save anything itself: `onLog` and
 * `onUpdate` get the result.
 */
export function FoodResultSheet({
  visible,
  food,
  initialEntry,
  slot,
  left,
  onLog,
  onUpdate,
  onClose,
  onSaveProduct,
}: {
  visible: boolean;
  food?: ScannedFood | Per100Food | null;
  /** The entry to edit. */
  initialEntry?: FoodLogEntry | null;
  /** The meal that the user has chosen; otherwise it depends on the time of day. */
  slot?: string | null;
  /** Corrections that outlast a closed app. The sheet is open as long as there are some. */
  left?: PortionLeft;
  onLog?: (slot: string, entry: Portion) => void;
  onUpdate?: (id: string, patch: Portion) => void;
  onClose: () => void;
  /** If given, a button offers to save the food among the user's own. */
  onSaveProduct?: (food: Per100Food) => void;
}) {
  const { profile } = useApp();
  const { height } = useWindowDimensions();
  const begun = visible ? null : left?.form;
  const asked = visible && (initialEntry ?? food) ? { entry: initialEntry, food, begun: null } : null;
  const shown = useKept(begun ? { entry: null, food: begun.food, begun } : asked);

  /** What somebody has changed since the sheet was opened, and how it was then. */
  const edited = useRef<{ from: PortionForm; form: PortionForm } | null>(null);

  function fresh(): PortionForm {
    if (shown?.begun) return shown.begun;
    if (shown?.entry) return editPortion(shown.entry);
    return newPortion(normalizeScannedFood(shown!.food!), { slot, imperial: isImperial(profile?.units) });
  }
  function open(): PortionForm {
    const from = fresh();
    edited.current = { from, form: from };
    return from;
  }
  function edit(form: PortionForm) {
    if (edited.current) edited.current.form = form;
    left?.keep(form);
  }

  function finish(form: PortionForm) {
    const portion = portionEntry(form);
    if (!portion) return;
    if (form.entry) onUpdate?.(form.entry.id, portion);
    else onLog?.(portion.slot, portion);
    close();
  }

  function close() {
    left?.clear();
    onClose();
  }
  /** An amount is soon tapped again. A name and figures from a label aren't typed twice. */
  async function leave() {
    const { from, form } = edited.current ?? {};
    const isTyped = form?.name !== from?.name || form?.known !== from?.known;
    if ((begun || isTyped) && !(await askToLeave())) return;
    close();
  }

  return (
    <BottomSheet visible={visible || !!begun} onClose={() => void leave()} snapPoints={[height * 0.88]}>
      {shown ? (
        <View style={styles.sheet}>
          {shown.food && 'labelsTags' in shown.food ? <AvoidedNote food={shown.food} /> : null}
          <PortionEditor open={open} onEdit={edit} onDone={finish} onSaveProduct={onSaveProduct} />
        </View>
      ) : null}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ sheet: { gap: 14 } });
