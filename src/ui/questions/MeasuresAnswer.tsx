/*
 * Draws a choice of units and, below it, rows for age, height, weight and, on request, the target
 * weight. The component holds no measurements itself: each row shows a value from `measures` in
 * the chosen units, and each entry is converted back and handed to `onChange` within a complete
 * new object. A change of units replaces only `units`, so the stored numbers stay as they are and
 * are just shown differently.
 */
import { StyleSheet, View } from 'react-native';
import { readFigure, typedForm } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { cmToTotalIn, heightToCm, totalInToCm, weightDisplay, weightToKg, weightUnit } from '#/i18n/units';
import type { Measures } from '#/rules/profile/bodyQuestions';
import { spacing } from '#/theme/tokens';
import { Segments } from '#/ui/choices/Segments';
import { HeightLine, NumberLine } from '#/ui/fields/FieldLine';
import { useTypedText } from '#/ui/fields/useTypedText';
import { Panel } from '#/ui/surfaces/Panel';

function NumberRow({
  label,
  unit,
  value,
  onChange,
  accent,
}: {
  label: string;
  unit: string;
  value: number | null | undefined;
  onChange: (value: number | undefined) => void;
  accent?: string;
}) {
  // A value of 0 shows an empty field, like a missing one.
  const { text, type, leave } = useTypedText(value, value ? typedForm(value) : '');
  return (
    <NumberLine
      label={label}
      unit={unit}
      text={text}
      onType={(typed) => {
        type(typed);
        // `||` also turns 0 into undefined, so that a zero is never passed on as a measurement.
        onChange(readFigure(typed, { thousands: false }) || undefined);
      }}
      onLeave={leave}
      accent={accent}
    />
  );
}

/** Asks for the measurements from which daily targets are computed. They are stored in metric units. */
export function MeasuresAnswer({
  measures,
  withGoal,
  onChange,
  accent,
}: {
  measures: Measures;
  /** Whether to ask for the target weight too. */
  withGoal: boolean;
  onChange: (measures: Measures) => void;
  accent?: string;
}) {
  const { units } = measures;
  // Builds on the `measures` of the current render. The caller has to pass the new object back in,
  // or the next entry would undo this one.
  const keep = (change: Partial<Measures>) => onChange({ ...measures, ...change });
  const weight = (field: 'weightKg' | 'goalWeightKg', label: string) => (
    <NumberRow
      label={label}
      unit={weightUnit(units)}
      value={weightDisplay(measures[field], units)}
      onChange={(typed) => keep({ [field]: weightToKg(typed, units) ?? undefined })}
      accent={accent}
    />
  );
  // The panel has the units as its key, so a change of units mounts the rows anew and they begin
  // with the converted values, not with text typed in the old unit.
  return (
    <View style={styles.stack}>
      <Segments
        value={units}
        segments={(['metric', 'imperial'] as const).map((key) => ({
          key,
          label: t(`profile.opt.units.${key}`),
        }))}
        onChange={(next) => keep({ units: next })}
        accent={accent}
      />
      <Panel key={units}>
        <NumberRow
          label={t('profile.field.age')}
          unit={t('profile.unit.yr')}
          value={measures.age}
          onChange={(age) => keep({ age })}
          accent={accent}
        />
        {units === 'imperial' ? (
          <HeightLine
            inches={cmToTotalIn(measures.heightCm)}
            onChange={(inches) => keep({ heightCm: totalInToCm(inches) ?? undefined })}
            accent={accent}
          />
        ) : (
          <NumberRow
            label={t('profile.field.height')}
            unit={t('profile.unit.cm')}
            value={measures.heightCm}
            onChange={(cm) => keep({ heightCm: heightToCm(cm) ?? undefined })}
            accent={accent}
          />
        )}
        {weight('weightKg', t('profile.field.weight'))}
        {withGoal ? weight('goalWeightKg', t('profile.field.goalWeight')) : null}
      </Panel>
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { gap: spacing.md },
});
