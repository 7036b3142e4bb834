import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { Words } from '#/ui/text/Words';
import { HeightField } from './HeightField';
import { TextField } from './TextField';
import { numberTyped } from './useTypedText';

/** A label with its field. */
const FieldLine = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.row}>
    <Words as="h4" style={styles.label}>
      {label}
    </Words>
    {children}
  </View>
);

type NumberLineProps = {
  label: string;
  unit: string;
  /** The text in the field, as typed. */
  text: string;
  onType: (text: string) => void;
  onLeave: () => void;
  accent?: string;
};

export const NumberLine = ({ label, unit, text, onType, onLeave, accent }: NumberLineProps) => (
  <FieldLine label={label}>
    <TextField
      inRow
      selectTextOnFocus
      inputMode="decimal"
      accessibilityLabel={`${label}, ${unit}`}
      placeholder="—"
      suffix={unit}
      accent={accent}
      value={text}
      onChangeText={(typed) => onType(numberTyped(typed))}
      onBlur={onLeave}
      style={styles.number}
    />
  </FieldLine>
);

type HeightLineProps = {
  inches: number | null;
  onChange: (inches: number | null) => void;
  onLeave?: () => void;
  accent?: string;
};

/** A height in feet and inches. */
export const HeightLine = ({ inches, onChange, onLeave, accent }: HeightLineProps) => (
  <FieldLine label={t('profile.field.height')}>
    <View style={styles.height}>
      <HeightField inRow inches={inches} onChange={onChange} onBlur={onLeave} accent={accent} />
    </View>
  </FieldLine>
);

const styles = StyleSheet.create({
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
