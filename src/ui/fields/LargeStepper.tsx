import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { clamp, round } from '#/core/read';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { useFitting } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { AmountField } from './LargeAmount';

const SIDE = 56;
/** The estimated width of a letter of the unit. */
const LETTER = 10;

/**
 * The largest size in which the amount fits between the two buttons. On a narrow phone "112,5 kg" needs a smaller one.
 */
function useAmountSize(amount: string, unit = '') {
  const { width, gutter } = useFrame();
  const { fontScale } = useWindowDimensions();
  const room = width - 2 * (gutter + spacing.cardPad + SIDE + spacing.sm);
  return useFitting()('numericGiga', amount, room - unit.length * LETTER * fontScale);
}

/**
 * The main amount of a sheet, for values that are usually close to the last one: hours of sleep, a weight. `near` are
 * suggested values.
 */
export function LargeStepper({
  value,
  onChange,
  label,
  unit,
  step = 1,
  least = 0,
  most = Number.POSITIVE_INFINITY,
  near,
  write = (amount) => figure(amount),
  onType,
}: {
  /** Null while the typed text isn't a number. */
  value: number | null;
  onChange: (value: number) => void;
  /** If given, the amount can also be typed. */
  onType?: (value: number | null) => void;
  /** The name of the amount, for screen readers. */
  label: string;
  unit?: string;
  step?: number;
  least?: number;
  most?: number;
  near?: readonly number[];
  write?: (value: number) => string;
}) {
  const amount = value ?? least;
  const size = useAmountSize(write(amount), unit);
  const change = (by: number) => {
    const next = clamp(round(amount + by, 4), least, most);
    if (next !== value) onChange(next);
  };
  return (
    <View style={styles.stepper}>
      <View style={styles.line}>
        <Side
          icon="remove"
          label={t('lists.less', { label })}
          off={amount <= least}
          onPress={() => change(-step)}
        />
        {onType ? (
          <AmountField
            thousands={false}
            size={size}
            label={label}
            unit={unit}
            value={value}
            onChange={onType}
          />
        ) : (
          <View
            accessible
            aria-live="polite"
            aria-label={[`${label}:`, write(amount), unit].filter(Boolean).join(' ')}
            style={styles.amount}
          >
            <Words as={size} lines={1} style={styles.value}>
              {write(amount)}
            </Words>
            {unit ? <Words as="h3">{unit}</Words> : null}
          </View>
        )}
        <Side
          icon="add"
          label={t('lists.more', { label })}
          off={amount >= most}
          onPress={() => change(step)}
        />
      </View>
      {near?.length ? (
        <View role="radiogroup" aria-label={label} style={styles.near}>
          {near.map((one) => (
            <Near key={one} text={write(one)} chosen={one === value} onPress={() => onChange(one)} />
          ))}
        </View>
      ) : null}
    </View>
  );
}

function Side({
  icon,
  label,
  off,
  onPress,
}: {
  icon: string;
  label: string;
  off: boolean;
  onPress: () => void;
}) {
  const colors = useColors();
  return (
    <ScalePressable
      accessibilityLabel={label}
      disabled={off}
      haptic={8}
      onPress={onPress}
      style={[styles.side, { backgroundColor: colors.surfaceMuted, borderColor: colors.border }]}
    >
      <Icon name={icon} size={24} color={off ? colors.disabledText : colors.text} />
    </ScalePressable>
  );
}

function Near({ text, chosen, onPress }: { text: string; chosen: boolean; onPress: () => void }) {
  const { soft, accent, ink } = useAccentColours();
  return (
    <ScalePressable
      role="radio"
      aria-checked={chosen}
      accessibilityLabel={text}
      haptic={8}
      onPress={onPress}
      style={[styles.one, chosen && { backgroundColor: soft, borderColor: accent }]}
    >
      <Words as="h4" lines={1} maxFontSizeMultiplier={1.1} color={chosen ? ink : undefined}>
        {text}
      </Words>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  stepper: { gap: spacing.md },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  side: {
    width: SIDE,
    height: SIDE,
    borderWidth: 1,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  value: { paddingRight: 4, marginRight: -4, paddingBottom: 6, marginBottom: -6 },
  near: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -6 },
  one: {
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 4,
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
