import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Pill } from '#/ui/choices/Pill';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type Trend = { direction?: 'up' | 'down' | 'flat'; delta?: string | number; label?: string };
export type TrendTone = 'auto' | 'success' | 'danger' | 'neutral';

const SIZES = { giga: 'numericGiga', xl: 'numericHuge', lg: 'numericLarge' } as const;
const ARROWS = { up: 'arrow-up', down: 'arrow-down', flat: 'remove' };
const MEANINGS = { up: 'success', down: 'danger', flat: 'default' } as const;

/** Green for up and red for down, unless `tone` says otherwise: a lower weight may be good. */
export function TrendChip({ trend, tone = 'auto' }: { trend: Trend; tone?: TrendTone }) {
  const { direction = 'flat', delta, label } = trend;
  return (
    <Pill
      size="sm"
      icon={ARROWS[direction]}
      tone={tone === 'auto' ? MEANINGS[direction] : tone === 'neutral' ? 'default' : tone}
      label={[delta, label].filter((part) => part !== undefined && part !== '').join('  ')}
    />
  );
}

/** A `BigNumber` with its name below it and its change. */
export function DisplayStat({
  value = '–',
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
}: {
  value?: string | number;
  label?: string;
  unit?: string;
  icon?: string;
  color?: string;
  labelColor?: string;
  size?: keyof typeof SIZES;
  trend?: Trend | null;
  trendTone?: TrendTone;
  subtle?: boolean;
  align?: 'left' | 'center';
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const { textSecondary } = useColors();
  const ink = subtle ? textSecondary : color;
  return (
    <View
      accessible
      aria-label={accessibilityLabel ?? [value, unit, label].filter((part) => part != null).join(' ')}
      style={[align === 'center' && styles.centred, style]}
    >
      <View style={styles.row}>
        {icon ? <Icon name={icon} size={size === 'giga' ? 34 : 24} color={ink} /> : null}
        <BigNumber size={SIZES[size]} unit={unit} color={ink}>
          {value}
        </BigNumber>
      </View>
      {label ? (
        <Words as="bodySmall" tone="secondary" color={labelColor}>
          {label}
        </Words>
      ) : null}
      {trend ? <TrendChip trend={trend} tone={trendTone} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
