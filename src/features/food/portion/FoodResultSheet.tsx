import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { isImperial } from '#/i18n/units';
import { editPortion, newPortion, type PortionForm, portionEntry } from '#/rules/food/portionForm';
import type { FoodLogEntry, Per100Food, ScannedFood } from '#/rules/food/record';
import { normalizeScannedFood } from '#/rules/food/scanned';
import { useApp } from '#/state/app';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useKept } from '#/ui/useKept';
import { AvoidedNote } from '../AvoidedNote';
import { PortionEditor } from './PortionEditor';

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
  onLog?: (slot: string, entry: Portion) => void;
  onUpdate?: (id: string, patch: Portion) => void;
  onClose: () => void;
  /** If given, a button offers to save the food among the user's own. */
  onSaveProduct?: (food: Per100Food) => void;
}) {
  const { profile } = useApp();
  const { height } = useWindowDimensions();
  const shown = useKept(visible && (initialEntry ?? food) ? { entry: initialEntry, food } : null);

  function open(): PortionForm {
    if (shown?.entry) return editPortion(shown.entry);
    return newPortion(normalizeScannedFood(shown!.food!), { slot, imperial: isImperial(profile?.units) });
  }

  function finish(form: PortionForm) {
    const portion = portionEntry(form);
    if (!portion) return;
    if (form.entry) onUpdate?.(form.entry.id, portion);
    else onLog?.(portion.slot, portion);
    onClose();
  }

  return (
    <BottomSheet visible={visible} onClose={onClose} snapPoints={[height * 0.88]}>
      {shown ? (
        <View style={styles.sheet}>
          {shown.food && 'labelsTags' in shown.food ? <AvoidedNote food={shown.food} /> : null}
          <PortionEditor open={open} onDone={finish} onSaveProduct={onSaveProduct} />
        </View>
      ) : null}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ sheet: { gap: 14 } });
