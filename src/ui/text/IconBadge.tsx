import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { accentColoursOf } from '#/theme/accents';
import { hexAlpha } from '#/theme/colour';
import { gradientStops, radius, type Theme } from '#/theme/tokens';
import { usePlaceTint } from '#/ui/accent';
import { FILL } from '#/ui/screen/layout';
import { useTheme } from '#/ui/theme';
import { Icon, type IconName } from './Icon';

const SIZES: Record<string, { icon: number; box: number }> = {
  sm: { icon: 14, box: 28 },
  md: { icon: 18, box: 36 },
  lg: { icon: 22, box: 44 },
  xl: { icon: 28, box: 56 },
  '2xl': { icon: 36, box: 72 },
};

export type BadgeSize = 'sm' | 'md' | 'lg' | 'xl' | '2xl' | number;

export const resolveSize = (size: BadgeSize = 'md') =>
  typeof size === 'number' ? { icon: size, box: size + 18 } : (SIZES[size] ?? { icon: 18, box: 36 });

export type BadgeTone = 'default' | 'glow' | 'glass' | 'vivid' | 'dark' | 'gradient';

export type IconBadgeProps = {
  name?: IconName | (string & {});
  emoji?: string;
  color?: string;
  bg?: string | readonly string[];
  gradient?: readonly string[];
  tone?: BadgeTone;
  size?: BadgeSize;
  rounded?: boolean;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  /** Ignored. Some older callers still pass it. */
  glow?: string;
};

const GRADIENT = ['#0F766E', '#0E7490'];

function faceOf(theme: Theme, { tone, color = theme.colors.primary, bg }: IconBadgeProps) {
  const { colors, shadows } = theme;
  // The icon has the colour of text, to be visible on the pale background.
  const { ink, soft } = accentColoursOf(color, theme);
  switch (tone) {
    case 'dark':
    case 'vivid':
      return { ink: '#FFFFFF', face: { backgroundColor: accentColoursOf(color, theme).fill } };
    case 'glass':
      return {
        ink,
        face: {
          backgroundColor: colors.glassStrong,
          borderWidth: StyleSheet.hairlineWidth,
          borderColor: colors.border,
          ...shadows.crisp,
        },
      };
    case 'glow':
      return { ink, face: { backgroundColor: hexAlpha(color, 0.18) } };
    default:
      return {
        ink,
        face: {
          backgroundColor:
            typeof bg === 'string' ? bg : (bg?.[0] ?? (color === colors.primary ? colors.primarySoft : soft)),
        },
      };
  }
}

/** An icon or emoji in a circle, for a category. An icon that only accompanies text doesn't need one. */
export const IconBadge = memo(function IconBadge(props: IconBadgeProps) {
  const { name = 'sparkles', emoji, bg, gradient, tone, rounded = true, accessibilityLabel, style } = props;
  const theme = useTheme();
  const { icon, box } = resolveSize(props.size);
  const borderRadius = rounded ? box / 2 : radius.md;
  const stops =
    Array.isArray(gradient) || tone === 'gradient'
      ? gradientStops(gradient ?? (Array.isArray(bg) ? bg : null), 2, GRADIENT)
      : null;
  const place = usePlaceTint();
  const color = props.color ?? place;
  const { ink, face } = stops ? { ink: '#FFFFFF', face: null } : faceOf(theme, { ...props, color });
  const spoken = accessibilityLabel
    ? ({ accessible: true, role: 'img', 'aria-label': accessibilityLabel } as const)
    : ({ 'aria-hidden': true, importantForAccessibility: 'no-hide-descendants' } as const);

  return (
    <View {...spoken} style={[styles.box, { width: box, height: box, borderRadius }, face, style]}>
      {stops && (
        <LinearGradient
          colors={stops}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[styles.gradient, { borderRadius }]}
        />
      )}
      {emoji ? (
        <Text allowFontScaling={false} style={{ fontSize: icon, lineHeight: icon + 2 }}>
          {emoji}
        </Text>
      ) : (
        <Icon name={name} size={icon} color={ink} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  gradient: { ...FILL, pointerEvents: 'none' },
});
