import { LinearGradient } from 'expo-linear-gradient';
import { type GestureResponderEvent, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { gradientStops, radius, spacing } from '#/theme/tokens';
import { Icon, isEmoji } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { ScalePressable } from './ScalePressable';

type Props = {
  /** The name of an icon, or an emoji. */
  icon?: string;
  label?: string;
  gradient?: readonly string[] | { colors?: readonly string[] };
  onPress?: (event: GestureResponderEvent) => void;
  tintIcon?: string;
  iconSize?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

const BRAND = ['#0F766E', '#0E7490'];

/** A shortcut in a row of equal tiles. */
export function QuickAction({
  icon = '',
  label,
  gradient,
  onPress,
  tintIcon = '#FFFFFF',
  iconSize = 48,
  style,
  accessibilityLabel = label,
}: Props) {
  const colors = useColors();
  const stops = gradientStops(gradient, 2, BRAND);
  const shadow = {
    shadowColor: stops[0],
    shadowOpacity: 0.35,
    shadowRadius: 10,
    shadowOffset: { width: 0, height: 4 },
    elevation: 4,
  };
  return (
    <ScalePressable
      aria-label={accessibilityLabel}
      ripple={colors.divider}
      dim={0.94}
      onPress={onPress}
      style={[styles.tile, { backgroundColor: colors.surface, borderColor: colors.border }, style]}
    >
      <LinearGradient
        colors={stops}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[styles.square, shadow, { width: iconSize, height: iconSize }]}
      >
        {isEmoji(icon) ? (
          <Text allowFontScaling={false} style={[styles.emoji, { fontSize: Math.round(0.46 * iconSize) }]}>
            {icon}
          </Text>
        ) : (
          <Icon name={icon} size={Math.round(0.5 * iconSize)} color={tintIcon} />
        )}
      </LinearGradient>
      {label ? (
        <Words as="caption" center lines={1} style={styles.label}>
          {label}
        </Words>
      ) : null}
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    alignItems: 'center',
    minHeight: 100,
    paddingVertical: 14,
    paddingHorizontal: spacing.xs,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  square: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  emoji: { color: '#FFFFFF' },
  label: { marginTop: 10, letterSpacing: -0.1 },
});
