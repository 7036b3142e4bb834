import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Path } from 'react-native-svg';
import { crest, DRAWN_WIDTH, FOOT, GROUND_HEIGHT } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { useColors } from '#/ui/theme';
import { Card } from './Card';
import { HillContext } from './hillContext';

export const CREST = 57;
const FOOT_HEIGHT = 29;

/** A curved edge as wide as its parent. `shown` is the height to which it is compressed. */
export function Edge({
  path,
  color,
  height,
  shown = height,
}: {
  path: string;
  color: string;
  height: number;
  shown?: number;
}) {
  return (
    <Svg
      width="100%"
      height={shown}
      viewBox={`0 0 ${DRAWN_WIDTH} ${height}`}
      preserveAspectRatio="none"
      pointerEvents="none"
      aria-hidden
    >
      <Path d={path} fill={color} />
    </Svg>
  );
}

/**
 * The coloured hill at the top of a screen, with its most important information: one number or sentence, a small chart,
 * at most two buttons. Only one per screen. It is as wide as the window, and everything on it is white. `rising` places
 * it at the bottom of the window, for something temporary. `rise` is the height of its curved edge. `crest` replaces
 * that edge by a drawing, which has to be as wide as the window and end in the colour `hill`.
 */
export function Hill({
  accent,
  land,
  crest: ownCrest,
  rise = CREST,
  rising = false,
  embedded = false,
  children,
}: {
  accent?: string;
  land?: string;
  crest?: ReactNode;
  rise?: number;
  rising?: boolean;
  /** Inside a widget or sheet it is a card in the same colours. */
  embedded?: boolean;
  children?: ReactNode;
}) {
  const { section } = useAccent();
  const { hill, hillFoot } = useAccentColours(accent);
  const { background } = useColors();
  const { gutter } = useFrame();
  const { bottom } = useSafeAreaInsets();
  const words = { paddingHorizontal: gutter + spacing.cardPad };
  if (embedded) {
    return (
      <Card tone="hero" gradient={[hill, hillFoot]}>
        <View style={styles.card}>{children}</View>
      </Card>
    );
  }

  return (
    <HillContext.Provider value={true}>
      {/* Overlaps the content above it, which is visible beside the curved edge. */}
      <View style={rising ? { marginTop: -rise } : [styles.spanning, { marginHorizontal: -gutter }]}>
        {ownCrest ?? <Edge path={crest(land ?? section)} color={hill} height={CREST} shown={rise} />}
        <LinearGradient
          colors={[hill, hillFoot]}
          style={[
            styles.body,
            words,
            // With a low edge the text needs more distance from the top.
            rise < CREST && styles.low,
            rising && { paddingBottom: bottom + spacing.lg },
          ]}
        >
          {children}
        </LinearGradient>
        {!rising && (
          <>
            <View style={styles.foot}>
              <Edge path={FOOT} color={background} height={FOOT_HEIGHT} />
            </View>
            {/* Gives the following content a plain background, in case the hill of the sky reaches that far. */}
            <View style={[styles.after, { backgroundColor: background }]} />
          </>
        )}
      </View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  /** The curved edges already keep a distance. Taps beside the upper edge go to what is behind it. */
  spanning: { marginTop: -spacing.sm, marginBottom: -spacing.sm, pointerEvents: 'box-none' },
  card: { gap: 10 },
  body: { marginTop: -1, paddingBottom: 40, gap: 10 },
  low: { paddingTop: spacing.md },
  foot: { ...FILL, top: undefined, bottom: -1, height: FOOT_HEIGHT },
  after: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    height: GROUND_HEIGHT / 2,
    pointerEvents: 'none',
  },
});
