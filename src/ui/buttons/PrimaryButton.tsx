import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { accentColoursOf } from '#/theme/accents';
import { hexAlpha } from '#/theme/colour';
import { fontFamilyForWeight } from '#/theme/fonts';
import { dimensions, gradientStops, radius, spacing, type Theme } from '#/theme/tokens';
import { usePlaceTint } from '#/ui/accent';
import { FILL } from '#/ui/screen/layout';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { ScalePressable, type ScalePressableProps } from './ScalePressable';

/** "resting" is for a button that can't be used before the question is answered. It has no colour. */
export type ButtonVariant = 'primary' | 'secondary' | 'outline' | 'ghost' | 'danger' | 'resting';
export type ButtonTone = 'default' | 'white' | 'gradient' | 'hero';
export type ButtonSize = 'sm' | 'md' | 'lg';

const SIZES = {
  sm: { minHeight: 44, padY: 8, padX: spacing.md, font: 13, weight: 700, icon: 16 },
  md: { minHeight: 48, padY: 13, padX: spacing.lg, font: 15, weight: 700, icon: 18 },
  lg: { minHeight: 56, padY: 18, padX: spacing.lg, font: 17, weight: 800, icon: 20 },
};

type Palette = { bg: string; fg: string; border: string; borderWidth: number; ripple: string };

const face = (bg: string, fg: string, ripple: string, border = 'transparent'): Palette => ({
  bg,
  fg,
  border,
  borderWidth: border === 'transparent' ? 0 : 1.5,
  ripple,
});

/** The colours of a button. `tint` may be any colour: a readable background or text colour is derived from it. */
export function getPalette(
  variant: string,
  tint: string | undefined,
  tone: string,
  theme: Theme,
  white = false,
): Palette {
  const { colors } = theme;
  const colours = accentColoursOf(tint ?? colors.primary, theme);
  const ink = white ? '#FFFFFF' : tint ? colours.ink : colors.primaryDark;

  if (tone === 'white' && variant === 'primary') return face('#FFFFFF', colours.hillFoot, colors.divider);
  if (tone === 'gradient' && variant === 'primary') {
    return face(colors.primary, colors.textInverse, 'rgba(255,255,255,0.20)');
  }
  switch (variant) {
    case 'secondary': {
      const soft = white ? 'rgba(255, 255, 255, 0.16)' : tint ? hexAlpha(tint, 0.16) : colors.primarySoft;
      return face(soft, ink, colors.primaryLight);
    }
    case 'outline':
      return face('transparent', ink, colors.primaryLight, white ? '#FFFFFF' : (tint ?? colors.primary));
    case 'ghost':
      return face('transparent', white || tint ? ink : colors.text, colors.surfaceMuted);
    case 'resting':
      return face(colors.isDark ? '#24312F' : '#E3E8E2', colors.textSecondary, 'transparent');
    case 'danger':
      return face(colors.danger, colors.textInverse, 'rgba(255,255,255,0.18)');
    default:
      return face(tint ? colours.fill : colors.primary, colors.textInverse, 'rgba(255,255,255,0.20)');
  }
}

function shadowOf(variant: string, tone: string, tint: string | undefined, { colors, shadows }: Theme) {
  if (tone === 'white') return shadows.crisp;
  if (variant !== 'primary') return null;
  if (tone === 'hero') return { ...shadows.glow, shadowColor: tint ?? colors.primary };
  return tone === 'gradient' ? { ...shadows.glow, shadowColor: colors.primary } : null;
}

export type PrimaryButtonProps = Omit<ScalePressableProps, 'children' | 'haptic' | 'onPress' | 'disabled'> & {
  title?: string;
  onPress?: (event: GestureResponderEvent) => void;
  variant?: ButtonVariant;
  size?: ButtonSize;
  /** "white" for a button on a hill, or a gradient or glow. */
  tone?: ButtonTone;
  loading?: boolean;
  disabled?: boolean;
  leadingIcon?: IconName | (string & {});
  trailingIcon?: IconName | (string & {});
  tint?: string;
  fullWidth?: boolean;
  haptic?: boolean;
  overlay?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/**
 * The app's standard button. Only one filled button should be visible at a time; use quieter variants for the others.
 */
export const PrimaryButton = memo(function PrimaryButton({
  title,
  variant = 'primary',
  size = 'md',
  tone = 'default',
  loading = false,
  disabled = false,
  leadingIcon,
  trailingIcon,
  tint,
  fullWidth = false,
  haptic = true,
  overlay,
  accessibilityLabel,
  style,
  ...rest
}: PrimaryButtonProps) {
  const theme = useTheme();
  const place = usePlaceTint();
  // A ghost button has the colour of text.
  const hue = tint ?? (variant === 'ghost' ? undefined : place);
  const palette = getPalette(variant, hue, tone, theme, useOnHill());
  const metrics = SIZES[tone === 'hero' || tone === 'gradient' ? 'lg' : size] ?? SIZES.md;
  const off = disabled || loading;
  const icon = (name?: string) => name && <Icon name={name} size={metrics.icon} color={palette.fg} />;

  return (
    <ScalePressable
      hitSlop={dimensions.hitSlop}
      dim={0.95}
      ripple={palette.ripple}
      {...rest}
      haptic={haptic ? 10 : 0}
      disabled={off}
      aria-busy={loading}
      accessibilityLabel={accessibilityLabel ?? title}
      style={[
        styles.face,
        {
          minHeight: metrics.minHeight,
          paddingVertical: metrics.padY,
          paddingHorizontal: metrics.padX,
          backgroundColor: palette.bg,
          borderColor: palette.border,
          borderWidth: palette.borderWidth,
        },
        shadowOf(variant, tone, hue, theme),
        off && variant !== 'resting' && styles.off,
        fullWidth && styles.stretched,
        style,
      ]}
    >
      {tone === 'gradient' && variant === 'primary' && (
        <LinearGradient
          colors={gradientStops(theme.gradients.brand2, 2)}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.gradient}
        />
      )}
      {!off && overlay}
      {loading ? (
        <ActivityIndicator size="small" color={palette.fg} />
      ) : (
        <View style={styles.content}>
          {icon(leadingIcon)}
          {title ? (
            <Words
              lines={2}
              center
              color={palette.fg}
              style={{
                flexShrink: 1,
                fontSize: metrics.font,
                fontFamily: fontFamilyForWeight(metrics.weight),
                lineHeight: metrics.font + 5,
                letterSpacing: 0,
              }}
            >
              {title}
            </Words>
          ) : null}
          {icon(trailingIcon)}
        </View>
      )}
    </ScalePressable>
  );
});

const styles = StyleSheet.create({
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    overflow: 'hidden',
    maxWidth: '100%',
  },
  stretched: { alignSelf: 'stretch' },
  off: { opacity: 0.45 },
  content: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  gradient: { ...FILL, pointerEvents: 'none' },
});
