import { StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { TextField, type TextFieldProps } from './TextField';
import { useTypedText } from './useTypedText';

type Props = {
  /** The height in inches. */
  inches?: number | null;
  /** Called with null if both fields are empty. */
  onChange: (inches: number | null) => void;
  accent?: string;
  inRow?: boolean;
  onBlur?: () => void;
  onSubmit?: () => void;
};

const digits = (text: string) => Number(text.replace(/\D/g, ''));

/** A height in feet and inches. */
export function HeightField({ inches, onChange, accent, inRow = false, onBlur, onSubmit }: Props) {
  // Rounded before it is divided: 71.8 inches are 6 feet, not 5 feet and 12 inches.
  const known = inches && inches > 0 ? Math.round(inches) : null;
  const feet = useTypedText(known, known ? String(Math.floor(known / 12)) : '');
  const rest = useTypedText(known, known ? String(known % 12) : '');
  const change = (ft: string, inch: string) => onChange(digits(ft) * 12 + clamp(digits(inch), 0, 11) || null);

  const field = (part: typeof feet, more: Partial<TextFieldProps>, report: (text: string) => void) => (
    <TextField
      {...more}
      large={!inRow}
      inRow={inRow}
      selectTextOnFocus
      inputMode="numeric"
      accent={accent}
      value={part.text}
      onChangeText={(typed) => {
        const kept = typed.replace(/\D/g, '');
        part.type(kept);
        report(kept);
      }}
      onBlur={() => {
        part.leave();
        onBlur?.();
      }}
      style={styles.half}
    />
  );

  return (
    <View style={styles.row}>
      {field(
        feet,
        {
          accessibilityLabel: t('kit.feet'),
          placeholder: inRow ? '—' : '5',
          suffix: t('profile.unit.ft'),
          maxLength: 1,
        },
        (typed) => change(typed, rest.text),
      )}
      {field(
        rest,
        {
          accessibilityLabel: t('kit.inches'),
          placeholder: inRow ? '—' : '9',
          suffix: t('profile.unit.in'),
          maxLength: 2,
          onSubmitEditing: onSubmit,
        },
        (typed) => change(feet.text, typed),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  half: { flex: 1 },
});
