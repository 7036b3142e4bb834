import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { readNumber, round } from '#/core/read';
import { t } from '#/i18n/t';
import { cmToTotalIn, totalInToCm, weightDisplay, weightToKg, weightUnit } from '#/i18n/units';
import type { Measures } from '#/rules/profile/bodyQuestions';
import { spacing } from '#/theme/tokens';
import { HeightField } from '#/ui/HeightField';
import { Panel } from '#/ui/Panel';
import { Segments } from '#/ui/Segments';
import { TextField } from '#/ui/TextField';
import { typedNumber } from '#/ui/typedNumber';
import { useTypedText } from '#/ui/useTypedText';
import { Words } from '#/ui/Words';

const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Words as="h4" style={styles.label}>
      {label}
    </Words>
    {children}
  </View>
);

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
  const { text, type, leave } = useTypedText(value, value ? String(value) : '');
  return (
    <Row label={label}>
      <TextField
        inRow
        selectTextOnFocus
        inputMode="decimal"
        accessibilityLabel={`${label}, ${unit}`}
        placeholder="—"
        suffix={unit}
        accent={accent}
        value={text}
        onChangeText={(typed) => {
          type(typed.replace(/[^\d.,]/g, ''));
          onChange(readNumber(typedNumber(typed)) || undefined);
        }}
        onBlur={leave}
        style={styles.number}
      />
    </Row>
  );
}

/** Nobody is three centimetres tall: "1.75" was meant in metres. */
const inCm = (typed: number | undefined) => (typed && typed < 3 ? round(typed * 100) : typed);

/** The figures that daily targets are worked out from. They are kept in metric units, whatever they are typed in. */
export function MeasuresAnswer({
  measures,
  withGoal,
  onChange,
  accent,
}: {
  measures: Measures;
  /** Asks as well for the weight to reach. */
  withGoal: boolean;
  onChange: (measures: Measures) => void;
  accent?: string;
}) {
  const { units } = measures;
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
          <Row label={t('profile.field.height')}>
            <View style={styles.height}>
              <HeightField
                inRow
                inches={cmToTotalIn(measures.heightCm)}
                onChange={(inches) => keep({ heightCm: totalInToCm(inches) ?? undefined })}
                accent={accent}
              />
            </View>
          </Row>
        ) : (
          <NumberRow
            label={t('profile.field.height')}
            unit={t('profile.unit.cm')}
            value={measures.heightCm}
            onChange={(cm) => keep({ heightCm: inCm(cm) })}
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
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 6,
  },
  label: { flex: 1 },
  number: { width: 128 },
  height: { width: 200 },
});
