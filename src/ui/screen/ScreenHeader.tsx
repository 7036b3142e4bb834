import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useMemo } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import { t } from '#/i18n/t';
import { channelsOf, hexAlpha, opaque } from '#/theme/colour';
import { type HeaderReach, quietInSky } from '#/theme/ground';
import { dimensions, spacing, type Theme } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { BackButton, useWayBack } from '#/ui/buttons/BackButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useEnter, useLoop, useRise } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { longestWord, useTextWidth } from '#/ui/text/textWidth';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useFrame } from './frame';
import { FILL } from './layout';
import { usePageHeading } from './pageHeading';

export type HeaderGradient = boolean | { colors?: readonly string[] };
type Stops = [string, string, ...string[]];

/** Reads "#0F766E", "#abc", "rgb(…)" and "rgba(…)". */
export function toRGB(colour: unknown): readonly number[] | null {
  if (typeof colour !== 'string') return null;
  const parts = /rgba?\(([^)]*)\)/
    .exec(colour)?.[1]
    ?.split(',')
    .slice(0, 3)
    .map((part) => Number.parseInt(part, 10));
  return parts?.length === 3 && parts.every(Number.isFinite) ? parts : channelsOf(opaque(colour));
}

export function resolveGradient(
  gradient: HeaderGradient | undefined,
  accent: string | undefined,
  { colors }: Pick<Theme, 'colors'>,
): Stops | null {
  if (!gradient) return null;
  const own = typeof gradient === 'object' ? gradient.colors : undefined;
  if (own && own.length >= 2) return own as unknown as Stops;
  const base = accent || colors.primary;
  return [hexAlpha(base, 0.12), hexAlpha(base, 0.05), colors.background];
}

/** A gradient of one colour that gets more transparent. If it can't be read, `resolved` is used. */
export function heroGradientStops(accent: string | undefined, resolved: Stops): Stops {
  const channels = toRGB(accent || resolved[0]);
  const thinned = (opacity: number) => `rgba(${channels?.join(', ')}, ${opacity})`;
  return channels ? [thinned(0.22), thinned(0.13), thinned(0.06)] : resolved;
}

export function heroBase(accent: string | undefined, resolved: Stops): string | undefined {
  const channels = toRGB(accent || resolved[0]);
  return channels ? `rgb(${channels.join(', ')})` : undefined;
}

/** A coloured background for a header without a sky, with an occasional gleam. */
function Backdrop({ accent, resolved }: { accent?: string; resolved: Stops }) {
  const { width } = useWindowDimensions();
  const sweep = useLoop(0, [
    { to: 1, ms: 2100, easing: Easing.inOut(Easing.cubic) },
    { to: 0, ms: 0, wait: 1700 },
  ]);
  const gleam = {
    opacity: sweep.interpolate({ inputRange: [0, 0.15, 0.85, 1], outputRange: [0, 1, 1, 0] }),
    transform: [
      { translateX: sweep.interpolate({ inputRange: [0, 1], outputRange: [-140, width + 60] }) },
      { rotate: '18deg' },
    ],
  };
  return (
    <View style={[styles.backdrop, styles.lifted, { shadowColor: heroBase(accent, resolved) }]}>
      <LinearGradient
        colors={heroGradientStops(accent, resolved)}
        start={{ x: 0.1, y: 0 }}
        end={{ x: 0.9, y: 1 }}
        style={[styles.backdrop, styles.clipped]}
      >
        <Animated.View style={[styles.gleam, gleam]}>
          <LinearGradient
            colors={['rgba(255,255,255,0)', 'rgba(255,255,255,0.22)', 'rgba(255,255,255,0)']}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={FILL}
          />
        </Animated.View>
      </LinearGradient>
    </View>
  );
}

export type ScreenHeaderProps = {
  title?: string;
  subtitle?: string;
  /** Called when the subtitle is tapped, for example to choose another person. */
  onSubtitle?: () => void;
  back?: boolean;
  /** Replaces going back one screen. */
  onBack?: () => void;
  right?: ReactNode;
  accent?: string;
  color?: string;
  compact?: boolean;
  /** A coloured background for a header outside of a `Screen`. */
  gradient?: HeaderGradient;
};

const BUTTON = 40;

type Look = Pick<ScreenHeaderProps, 'title' | 'back' | 'right' | 'compact'>;

/** The space for the title, and the largest size in which none of its words is wrapped. */
function useTitleRoom({ title = '', back, right, compact }: Look, gutter: number) {
  const { width } = useWindowDimensions();
  const widthOf = useTextWidth();
  const begin = gutter + (back ? BUTTON + spacing.md : spacing.cardPad);
  const free = width - gutter - (right ? BUTTON + spacing.sm : 0);
  const isSmall = compact || begin + widthOf(longestWord(title), 'h1') > free;
  return { begin, free, size: isSmall ? ('h2' as const) : ('h1' as const) };
}

/** The estimated width of the header's text and buttons, needed before they are drawn. */
export function useHeaderReach(
  { title = '', subtitle = '', back = true, right, compact }: ScreenHeaderProps,
  gutter: number,
): HeaderReach {
  const widthOf = useTextWidth();
  const { begin, free, size } = useTitleRoom({ title, back, right, compact }, gutter);
  const titleEnd = begin + widthOf(title, size);
  const subtitleEnd = begin + widthOf(subtitle, 'bodySmall');
  return useMemo(() => ({ title: titleEnd, subtitle: subtitleEnd, free }), [titleEnd, subtitleEnd, free]);
}

/** The title of a screen, with the back button and the screen's own buttons. */
export function ScreenHeader({
  title,
  subtitle,
  onSubtitle,
  back = false,
  onBack,
  right,
  accent,
  color,
  compact = false,
  gradient,
}: ScreenHeaderProps) {
  const theme = useTheme();
  const { onGround, gutter } = useFrame();
  const { size } = useTitleRoom({ title, back, right, compact }, gutter);
  const { ink } = useAccentColours(accent);
  const wayBack = useWayBack();
  const heading = usePageHeading();
  const leave = back ? (onBack ?? wayBack) : undefined;
  const rise = useRise(useEnter(0, null, { duration: 520, easing: Easing.out(Easing.cubic) }), 14);
  const resolved = onGround ? null : resolveGradient(gradient, accent, theme);
  const room = onGround ? styles.inSky : resolved ? styles.tall : compact ? styles.compact : styles.plain;

  return (
    <Animated.View style={[styles.header, room, onGround && !title && styles.bare, rise]}>
      {resolved && <Backdrop accent={accent} resolved={resolved} />}
      {leave && <BackButton color={accent || onGround ? ink : undefined} onPress={leave} />}
      <View style={[styles.words, onGround && !leave && styles.inColumn]}>
        {title ? (
          <Words
            ref={heading}
            as={size}
            role="heading"
            aria-level={1}
            aria-live="polite"
            lines={2}
            color={color}
          >
            {title}
          </Words>
        ) : null}
        {subtitle && onSubtitle ? (
          <ScalePressable
            accessibilityLabel={`${subtitle}. ${t('kit.choose')}`}
            hitSlop={dimensions.hitSlopLarge}
            dim={0.6}
            onPress={onSubtitle}
            style={styles.choice}
          >
            <Words as="bodySmall" color={onGround ? quietInSky(theme.colors) : undefined} lines={1}>
              {subtitle}
            </Words>
            <Icon name="chevron-down" size={14} color={theme.colors.text} />
          </ScalePressable>
        ) : subtitle ? (
          <Words
            as="bodySmall"
            tone="secondary"
            color={onGround ? quietInSky(theme.colors) : undefined}
            lines={2}
          >
            {subtitle}
          </Words>
        ) : null}
      </View>
      {right ? <View style={styles.right}>{right}</View> : null}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  choice: { flexDirection: 'row', alignItems: 'center', gap: 5, alignSelf: 'flex-start' },
  /**
   * Above elements of the page that extend into the header, such as the drawing on a hill. Otherwise they would get its
   * taps.
   */
  header: {
    zIndex: 1,
    pointerEvents: 'box-none',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
  },
  inSky: { minHeight: 48, marginBottom: -4 },
  /** For a header without a title, as on the home. */
  bare: { minHeight: 40, marginTop: -2, marginBottom: 0, marginRight: spacing.sm },
  plain: { paddingHorizontal: spacing.screenPad, paddingTop: spacing.lg, paddingBottom: spacing.md },
  compact: { paddingHorizontal: spacing.screenPad, paddingTop: spacing.sm, paddingBottom: spacing.xs },
  tall: {
    paddingHorizontal: spacing.screenPad,
    paddingTop: spacing.lg,
    paddingBottom: spacing.md,
    minHeight: 108,
  },
  words: { flex: 1 },
  inColumn: { paddingLeft: spacing.cardPad },
  right: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  backdrop: { ...FILL, borderBottomLeftRadius: 26, borderBottomRightRadius: 26, pointerEvents: 'none' },
  lifted: { shadowOffset: { width: 0, height: 6 }, shadowOpacity: 0.16, shadowRadius: 12, elevation: 3 },
  clipped: { overflow: 'hidden' },
  gleam: { position: 'absolute', top: -30, bottom: -30, left: 0, width: 90 },
});
