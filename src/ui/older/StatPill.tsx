import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { hexAlpha } from '#/theme/colour';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import type { IconName } from '#/ui/text/Icon';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

/** One value with its name and sign, for a row of a few. */
export function StatPill({
  icon,
  label,
  value,
  color,
  bg,
  tone = 'card',
  accessibilityLabel,
  style,
}: {
  icon?: IconName | (string & {});
  label?: string;
  value?: string | number;
  color?: string;
  bg?: string;
  tone?: 'card' | (string & {});
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}) {
  const { colors, shadows } = useTheme();
  const { ink, accent } = useAccentColours(color);
  const own = color ?? accent;
  return (
    <View
      accessible
      accessibilityRole="text"
      accessibilityLabel={accessibilityLabel ?? `${value} ${label}`}
      style={[styles.pill, tone === 'card' && { backgroundColor: colors.surface, ...shadows.sm }, style]}
    >
      {icon && <IconBadge name={icon} size="sm" color={own} bg={bg ?? hexAlpha(own, 0.14)} />}
      <View style={styles.words}>
        <Words as="label" lines={1}>
          {label}
        </Words>
        <Words as="numeric" lines={1} color={ink}>
          {value}
        </Words>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
    borderRadius: radius.lg,
  },
  words: { flexShrink: 1 },
});
