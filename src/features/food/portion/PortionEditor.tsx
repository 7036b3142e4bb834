/*
 * Holds the form for a portion while it is being edited, and hands it over when the user is done.
 * Each change passes through `edit`, which updates the state and reports the new form to `onEdit`.
 * The figures on the screen are derived from the form at every render. Adding the portion and
 * keeping the food both go through `checked` first, which may ask about implausible figures and
 * stop the step.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readAmount } from '#/core/read';
import { facts } from '#/core/text';
import { foodSource } from '#/data/food/diary';
import { t } from '#/i18n/t';
import { kcalOfKj } from '#/rules/food/plausible';
import {
  type Figure,
  type PortionForm,
  per100Of,
  portionFigures,
  setFigure,
  setSlot,
} from '#/rules/food/portionForm';
import type { Per100Food } from '#/rules/food/record';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { DecimalField } from '#/ui/fields/DecimalField';
import { TextField } from '#/ui/fields/TextField';
import { MACROS } from '#/ui/food/MacroGrams';
import { useOnce } from '#/ui/secondTap';
import { Words } from '#/ui/text/Words';
import { askAboutFigures } from '../askAboutFigures';
import { SlotChoice } from '../SlotChoice';
import { AmountChoice, conversion } from './AmountChoice';

/** Edits food, meal and amount. Energy and macronutrients are calculated, but can be overwritten. */
export function PortionEditor({
  open,
  onEdit,
  onDone,
  onSaveProduct,
}: {
  /**
   * Called as the initialiser of the state, so it supplies the form when the editor mounts. A
   * different `open` later on doesn't reset the form; that takes a new mount.
   */
  open: () => PortionForm;
  onEdit?: (form: PortionForm) => void;
  onDone: (form: PortionForm) => void;
  onSaveProduct?: (food: Per100Food) => void;
}) {
  const [form, setForm] = useState(open);
  // The newest form, ahead of the state until the next render. Two changes in quick succession
  // thus build on each other; with `form` from the closure, the second would undo the first.
  const latest = useRef(form);
  const edit = (change: (last: PortionForm) => PortionForm) => {
    latest.current = change(latest.current);
    setForm(latest.current);
    onEdit?.(latest.current);
  };
  const { once } = useOnce();
  const figures = portionFigures(form);
  const note = conversion(form);
  const { food, entry } = form;
  // True for a whole menu that is being added, not for one that is already in the diary. Its name
  // is asked for, and the button stays disabled until energy other than 0 has been typed.
  const isTold = food.isWhole === true && entry === null;
  // Makes the props that the energy field and the macro fields share. Typing goes into the form
  // through `setFigure`; the calculated figure is only what the field displays.
  const known = (figure: Figure) => ({
    // What nobody has told yet is empty, not 0.
    value: isTold && !form.known[figure] ? null : figures[figure],
    onChange: (value: number | null) => edit((last) => setFigure(last, figure, value)),
    selectTextOnFocus: true,
  });
  const source = foodSource(food.source);
  /** Returns the form if its values are plausible, or null if the user wants to correct them. */
  const checked = async (): Promise<PortionForm | null> => {
    // A whole menu may have more than 100 g of anything.
    const typed = !food.isWhole && Object.keys(form.known).length > 0;
    // Only typed figures are questioned, and they are compared per 100 units of `food.basis`,
    // whatever the size of the portion. Without any typed figure, the answer is 'fine' at once.
    const figures = typed ? await askAboutFigures(per100Of(form), food.basis) : 'fine';
    if (figures === 'wrong') return null;
    const kcal = portionFigures(form).kcal;
    // The number typed as kcal was meant as kilojoules: 837 becomes about 200. Just the energy is
    // converted, as grams are the same on either label.
    return figures === 'kilojoules' ? setFigure(form, 'kcal', kcalOfKj(kcal)) : form;
  };
  const finish = async () => {
    const sure = await checked();
    // After a null the editor stays as it is, with the typed values still there to be corrected.
    if (sure) onDone(sure);
  };
  const keep = async () => {
    const sure = await checked();
    // Saves the food and not the portion: the name and the figures per 100 come from the checked
    // form, the rest from the food. `onDone` isn't called, so the portion can still be added
    // afterwards.
    if (sure) onSaveProduct?.({ ...food, name: sure.name, per100: per100Of(sure) });
  };

  return (
    <View style={styles.sheet}>
      <TextField
        value={form.name}
        onChangeText={(name) => edit((last) => ({ ...last, name }))}
        label={isTold ? t('food.portion.name') : facts(t(source.labelKey), food.brand)}
        accessibilityLabel={t('food.portion.name')}
        icon={source.icon}
        maxLength={120}
      />
      <SlotChoice value={form.slot} onChange={(slot) => edit((last) => setSlot(last, slot))} />
      <AmountChoice form={form} onChange={(next) => edit(() => next)} />
      <View style={styles.group}>
        <DecimalField
          {...known('kcal')}
          thousands
          accessibilityLabel={t('food.portion.energy')}
          suffix="kcal"
          icon="flame-outline"
        />
        <View style={styles.macros}>
          {MACROS.map(({ field, name }) => (
            <DecimalField
              key={field}
              {...known(field)}
              label={t(name)}
              suffix="g"
              large={false}
              style={styles.wide}
            />
          ))}
        </View>
        {note ? (
          <Words as="bodySmall" tone="secondary" center>
            {note}
          </Words>
        ) : null}
      </View>
      <View style={styles.buttons}>
        <PrimaryButton
          title={t(entry ? 'food.portion.save' : 'food.portion.add')}
          leadingIcon="checkmark"
          size="lg"
          disabled={!readAmount(form.amount) || (isTold && !form.known.kcal)}
          onPress={() => once(finish)}
          style={styles.wide}
        />
        {onSaveProduct ? (
          <PrimaryButton
            accessibilityLabel={t('food.portion.keep')}
            leadingIcon="bookmark-outline"
            variant="outline"
            size="lg"
            onPress={() => once(keep)}
          />
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: 14 },
  group: { gap: spacing.sm },
  wide: { flex: 1 },
  macros: { flexDirection: 'row', gap: spacing.sm },
  buttons: { flexDirection: 'row', gap: spacing.sm },
});
