import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { hexAlpha, mix } from '#/theme/colour';
import { gradientStops, radius, spacing, type Theme } from '#/theme/tokens';
import { useSectionGlow } from '#/ui/accent';
import { type ScalePressableProps, Tappable } from '#/ui/buttons/ScalePressable';
import { FILL } from '#/ui/screen/layout';
import { HillContext } from '#/ui/surfaces/hillContext';
import { useTheme } from '#/ui/theme';

export type Footprint = '1x1' | '2x1' | '1x2' | '2x2';
export type BentoTone = 'default' | 'elevated' | 'glass' | 'outlined' | 'vivid' | 'gradient';

/** The place of a tile in a grid of two columns that wraps. */
export function sizeFor(width: string, height?: number): ViewStyle {
  const half: ViewStyle = { flexBasis: '49%', flexGrow: 0, flexShrink: 0 };
  const row: ViewStyle = { flexBasis: '100%', flexGrow: 0, flexShrink: 0 };
  switch (width) {
    case '2x1':
      return { ...row, minHeight: height ?? 140 };
    case '1x2':
      return { ...half, minHeight: height ?? 280 };
    case '2x2':
      return { ...row, minHeight: height ?? 280 };
    default:
      return height === undefined ? { ...half, aspectRatio: 1 } : { ...half, height };
  }
}

/** Tiles lie on the ground like everything else, so none of the tones has a shadow. */
export function tonePalette(tone: string, accent: string, { colors }: Theme): ViewStyle {
  const { dark, inkDeep } = colors;
  switch (tone) {
    case 'elevated':
      return { backgroundColor: dark.surfaceElevated };
    case 'glass':
      return {
        backgroundColor: dark.glassStrong,
        borderWidth: StyleSheet.hairlineWidth,
        borderColor: dark.borderStrong,
      };
    case 'outlined':
      return { backgroundColor: dark.surface, borderWidth: 1, borderColor: dark.borderStrong };
    case 'vivid':
      return {
        // Laid on night, so that white words read on a light page too.
        backgroundColor: mix(dark.surface, accent, 0.16),
        borderWidth: 1,
        borderColor: hexAlpha(accent, 0.32),
      };
    case 'gradient':
      return { backgroundColor: inkDeep };
    default:
      return { backgroundColor: dark.surface };
  }
}

export const BentoGradient = ({ gradient }: { gradient: unknown }) => (
  <LinearGradient
    colors={gradientStops(gradient, 4, ['#06060B', '#15151E'])}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 1 }}
    style={styles.behind}
  />
);

export type BentoTileProps = Omit<ViewProps, 'style' | 'children'> &
  Pick<ScalePressableProps, 'onPress' | 'onLongPress'> & {
    width?: Footprint;
    height?: number;
    tone?: BentoTone;
    accent?: string;
    gradient?: { colors: readonly string[] };
    style?: StyleProp<ViewStyle>;
    children?: ReactNode;
  };

/** A tile of a grid that is night in both modes; its words are white. */
export function BentoTile({
  width = '1x1',
  height,
  tone = 'default',
  accent,
  gradient,
  style,
  children,
  ...rest
}: BentoTileProps) {
  const theme = useTheme();
  const glow = useSectionGlow();
  const look = [
    styles.tile,
    sizeFor(width, height),
    tonePalette(tone, accent ?? theme.colors.primaryVivid, theme),
    glow,
    style,
  ];
  return (
    <Tappable {...rest} ripple={theme.colors.dark.hover} style={look}>
      <HillContext.Provider value={true}>
        {tone === 'gradient' && <BentoGradient gradient={gradient ?? theme.gradients.hero} />}
        <View style={styles.content}>{children}</View>
      </HillContext.Provider>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: radius.xxxl, overflow: 'hidden' },
  behind: { ...FILL, pointerEvents: 'none' },
  content: { flexGrow: 1, padding: spacing.cardInner },
});
