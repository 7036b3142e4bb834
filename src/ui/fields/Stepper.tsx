import { StyleSheet, View } from 'react-native';
import { clamp, round } from '#/core/read';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Words } from '#/ui/text/Words';

/** A small number with a minus and a plus button: portions, glasses, sets. */
export function Stepper({
  value,
  onChange,
  label,
  step = 1,
  least = 0,
  most = Number.POSITIVE_INFINITY,
  text = String(value),
}: {
  value: number;
  onChange: (value: number) => void;
  /** The name of the number, for screen readers. */
  label: string;
  /** How much a tap changes, or how much it does from a value on upwards. */
  step?: number | ((value: number) => number);
  least?: number;
  most?: number;
  /** The text shown instead of the number ("2 vasos"). */
  text?: string;
}) {
  const stepFrom = (from: number) => (typeof step === 'number' ? step : step(from));
  const change = (by: number) => {
    const next = clamp(round(value + by, 4), least, most);
    if (next !== value) onChange(next);
  };
  return (
    <View style={styles.row}>
      <RoundButton
        icon="remove"
        label={t('lists.less', { label })}
        disabled={value <= least}
        // The way down has the same stops as the way up.
        onPress={() => change(-stepFrom(value - 1))}
      />
      <Words as="numeric" center aria-live="polite" aria-label={`${label}: ${text}`} style={styles.value}>
        {text}
      </Words>
      <RoundButton
        icon="add"
        label={t('lists.more', { label })}
        disabled={value >= most}
        onPress={() => change(stepFrom(value))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  value: { minWidth: 32 },
});
