/*
 * Lets the user set how much of a food was eaten, by steps, by typing or by switching the unit.
 * The component is controlled: it draws the `form` it gets, and every change goes to `onChange` as
 * a whole new form made by the functions of the portion rules. The caller has to store that form
 * and pass it back, or nothing changes on the screen.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { UNITS } from '#/data/food/units';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { type PortionForm, portionUnits, setAmount, setUnit, stepAmount } from '#/rules/food/portionForm';
import { toBaseAmount } from '#/rules/food/userFood';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ChoiceChip } from '#/ui/choices/choices';
import { DecimalField } from '#/ui/fields/DecimalField';

/** "1 ración son 30 g", for units other than g and ml. */
export function conversion({ food, amount: count, unitId }: PortionForm): string | null {
  // An empty amount counts as 0. A base amount of 0 gives no text, and neither does a whole menu,
  // for which grams would say nothing useful. The result is rounded to whole units of
  // `food.basis`, so 29.6 reads as 30.
  const base = toBaseAmount(count ?? 0, unitId, food);
  if (!base || food.isWhole || unitId === 'g' || unitId === 'ml') return null;
  return t('food.portion.conversion', { amount: figure(base, 0), unit: food.basis });
}

/** The amount, changed in steps or typed, and its unit. */
export function AmountChoice({
  form,
  onChange,
}: {
  form: PortionForm;
  /**
   * Receives the complete form, not just the changed field, so it can replace the old one
   * directly.
   */
  onChange: (form: PortionForm) => void;
}) {
  const { accent } = useAccent();
  // `form.unitId` must be one of `UNITS`, because the suffix of the field is looked up there
  // without a fallback. While the field is empty, the suffix takes the form for a count of 1. The
  // unit of an edited entry is also handed to `portionUnits` when the chips are chosen.
  return (
    <View style={styles.group}>
      <View style={styles.amount}>
        <RoundButton
          icon="remove"
          label={t('food.portion.less')}
          onPress={() => onChange(stepAmount(form, -1))}
        />
        <DecimalField
          value={form.amount}
          onChange={(value) => onChange(setAmount(form, { amount: value }))}
          accessibilityLabel={t('food.portion.amount')}
          suffix={t(UNITS.find(({ id }) => id === form.unitId)!.labelKey, { count: form.amount ?? 1 })}
          selectTextOnFocus
          style={styles.wide}
        />
        <RoundButton
          icon="add"
          label={t('food.portion.more')}
          onPress={() => onChange(stepAmount(form, 1))}
        />
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.units}
        contentContainerStyle={styles.unitRow}
      >
        {portionUnits(form.food, form.entry?.unitId).map(({ id, labelKey }) => (
          <ChoiceChip
            key={id}
            // "Serving · 1 cup": whoever has eaten two of them can say so.
            label={facts(t(labelKey), id === 'serving' && form.food.servingLabel)}
            selected={id === form.unitId}
            accent={accent}
            onPress={() => onChange(setUnit(form, id))}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.sm },
  amount: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  wide: { flex: 1 },
  // The row scrolls up to the edges of the sheet.
  units: { marginHorizontal: -spacing.xl, flexGrow: 0 },
  unitRow: { gap: spacing.sm, paddingHorizontal: spacing.xl },
});
