import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewProps, type ViewStyle } from 'react-native';
import { gradientStops, radius, spacing, type Theme } from '#/theme/tokens';
import { useAccent, useSectionGlow } from '#/ui/accent';
import { type ScalePressableProps, Tappable } from '#/ui/buttons/ScalePressable';
import { useTheme, useThemedStyles } from '#/ui/theme';
import { GradientCard } from './GradientCard';
import { HillContext, useOnHill } from './hillContext';
import { CardSkeleton } from './Skeleton';

export type CardTone =
  | 'default'
  | 'elevated'
  | 'outlined'
  | 'tinted'
  | 'glass'
  | 'bento'
  | 'cream'
  | 'glassCream'
  | 'hero'
  | 'gradient';

const FLOATING = new Set<string>(['glass', 'glassCream']);
const STANDING = new Set<string>(['default', 'elevated', 'outlined', 'tinted', 'bento', 'cream']);

const makeTones = ({ colors, shadows }: Theme) =>
  StyleSheet.create({
    plain: { backgroundColor: colors.surface, borderRadius: radius.xl },
    tinted: { backgroundColor: colors.surfaceMuted, borderRadius: radius.xl },
    bento: { backgroundColor: colors.surface, borderRadius: radius.xxl },
    floating: {
      backgroundColor: colors.glassStrong,
      borderRadius: radius.xl,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      ...shadows.lg,
    },
  });

type Press = Pick<
  ScalePressableProps,
  'onPress' | 'onLongPress' | 'accessibilityLabel' | 'accessibilityHint'
>;

export type CardProps = Press &
  Omit<ViewProps, 'style' | 'children'> & {
    tone?: CardTone;
    tint?: string;
    gradient?: readonly string[] | { colors: readonly string[] };
    padding?: number;
    padded?: boolean;
    loading?: boolean;
    style?: StyleProp<ViewStyle>;
    children?: ReactNode;
  };

/**
 * A card for something that is open or can be changed, with an outline in the colour of its section. For things that
 * are done use `FlatPanel`, for several items of one subject use `Panel`.
 */
export function Card(props: CardProps) {
  return props.tone === 'hero' || props.tone === 'gradient' ? (
    <HeroCard {...props} />
  ) : (
    <FlatCard {...props} />
  );
}

function FlatCard({
  tone = 'default',
  tint,
  gradient: _gradient,
  padding,
  padded = true,
  loading = false,
  style,
  children,
  ...rest
}: CardProps) {
  const tones = useThemedStyles(makeTones);
  const { accent } = useAccent();
  const glow = useSectionGlow();
  const onHill = useOnHill();
  const { colors } = useTheme();

  // On a hill the card needs no outline.
  const rim = onHill ? null : [STANDING.has(tone) && { borderWidth: 1, borderColor: accent }, glow];
  const outline = StyleSheet.flatten<ViewStyle>(rim)?.borderWidth ?? 0;
  const inset = padding ?? (padded ? spacing.cardPad : 0);
  const look = [
    styles.clip,
    FLOATING.has(tone) ? tones.floating : tone === 'tinted' || tone === 'bento' ? tones[tone] : tones.plain,
    tone === 'tinted' && tint ? { backgroundColor: tint } : null,
    // The outline counts as part of the padding, so that text stays aligned.
    { padding: Math.max(0, inset - outline) },
    rim,
    onHill && styles.onHill,
    style,
  ];
  const content = (
    <HillContext.Provider value={false}>{loading ? <CardSkeleton /> : children}</HillContext.Provider>
  );

  return (
    <Tappable {...rest} ripple={colors.divider} style={look}>
      {content}
    </Tappable>
  );
}

function HeroCard({
  tone: _tone,
  tint: _tint,
  gradient,
  padding,
  padded = true,
  loading,
  style,
  children,
  ...rest
}: CardProps) {
  const { colors, gradients, shadows } = useTheme();
  const glow = useSectionGlow();
  return (
    <GradientCard
      gradient={gradientStops(gradient, 3, gradients.brand.colors)}
      padding={padding ?? (padded ? spacing.cardPad : 0)}
      style={[shadows.glow, { shadowColor: colors.primary }, glow, { elevation: 0 }, style]}
      {...rest}
    >
      {loading ? <CardSkeleton /> : children}
    </GradientCard>
  );
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  /** Cards on a hill extend beyond its text. */
  onHill: { marginHorizontal: -spacing.cardPad },
});
