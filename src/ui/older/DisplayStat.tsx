import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Colors } from '#/theme/tokens';
import { radius, spacing } from '#/theme/tokens';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

export type Trend = { direction?: 'up' | 'down' | 'flat'; delta?: string | number; label?: string };
export type TrendTone = 'auto' | 'success' | 'danger' | 'neutral';

type Props = {
  value?: string | number;
  label?: string;
  unit?: string;
  icon?: string;
  color?: string;
  labelColor?: string;
  size?: 'giga' | 'xl' | 'lg';
  trend?: Trend | null;
  trendTone?: TrendTone;
  subtle?: boolean;
  align?: 'left' | 'center';
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

const SIZES = {
  giga: { figure: 'numericGiga', unit: 'h2', icon: 38 },
  xl: { figure: 'numericHuge', unit: 'h4', icon: 28 },
  lg: { figure: 'numericLarge', unit: 'h4', icon: 22 },
} as const;

const ARROWS = { up: 'arrow-up', down: 'arrow-down', flat: 'remove' };

/** Up is good and down is bad, unless `tone` says otherwise: less weight may be what was wanted. */
export function trendPalette(colors: Colors, direction: Trend['direction'], tone: TrendTone = 'auto') {
  const meaning =
    tone !== 'auto' ? tone : direction === 'up' ? 'success' : direction === 'down' ? 'danger' : '';
  if (meaning === 'success') return { background: colors.successLight, words: colors.successInk };
  if (meaning === 'danger') return { background: colors.dangerLight, words: colors.dangerInk };
  return { background: colors.surfaceMuted, words: colors.textSecondary };
}

export function TrendChip({ trend, tone }: { trend: Trend; tone?: TrendTone }) {
  const { colors } = useTheme();
  const { background, words } = trendPalette(colors, trend.direction, tone);
  return (
    <View style={[styles.chip, { backgroundColor: background }]}>
      <Icon name={ARROWS[trend.direction ?? 'flat'] ?? ARROWS.flat} size={11} color={words} />
      <Words as="pill" lines={1} color={words} style={styles.chipText}>
        {[trend.delta, trend.label].filter((part) => part !== undefined && part !== '').join('  ')}
      </Words>
    </View>
  );
}

/** The number that answers the screen's question. */
export function DisplayStat({
  value,
  label,
  unit,
  icon,
  color,
  labelColor,
  size = 'xl',
  trend,
  trendTone,
  subtle = false,
  align = 'left',
  accessibilityLabel,
  style,
}: Props) {
  const { colors, typography } = useTheme();
  const look = SIZES[size] ?? SIZES.xl;
  const ink = subtle ? colors.textSecondary : color || colors.text;
  const { fontFamily, fontSize } = typography[look.unit];
  const centred = align === 'center';

  return (
    <View
      accessible
      accessibilityRole="text"
      accessibilityLabel={accessibilityLabel ?? [value, unit, label].filter((part) => part != null).join(' ')}
      style={[centred && styles.centred, style]}
    >
      <View style={styles.row}>
        {icon ? <Icon name={icon} size={look.icon} color={ink} style={styles.icon} /> : null}
        <Words
          as={look.figure}
          lines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.7}
          color={ink}
          style={styles.figure}
        >
          {value}
        </Words>
        {unit ? (
          <Words tone="secondary" style={[styles.unit, { fontFamily, fontSize }]}>
            {unit}
          </Words>
        ) : null}
      </View>
      {label ? (
        <Words as="label" lines={1} color={labelColor || colors.textSecondary} style={styles.label}>
          {label}
        </Words>
      ) : null}
      {trend ? <TrendChip trend={trend} tone={trendTone} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'baseline' },
  icon: { alignSelf: 'center', marginRight: spacing.sm },
  figure: { flexShrink: 1 },
  unit: { marginLeft: 4 },
  label: { marginTop: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    marginTop: spacing.sm,
    paddingVertical: 5,
    paddingHorizontal: 10,
    borderRadius: radius.pill,
  },
  chipText: { flexShrink: 1, fontSize: 11, letterSpacing: 0.3 },
});
