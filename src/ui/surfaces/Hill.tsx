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

/** One line of the land, stretched over its parent; `shown` flattens it. */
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
 * What this place has to say today: one number or one sentence, a small chart, at most two buttons. One a screen.
 * It spans the window, and everything on it is white. `rising` lets it stand at the foot of the window, for what
 * takes over for a moment. `rise` is how high its crest reaches: less where things stand on it. A hill that is itself
 * the drawing (a mountain, a line of weights) brings its own `crest`, as wide as the window and ending in `hill`.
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
  /** Within a widget or a sheet there is no window to span: it is a card of the same colours. */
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
      {/* What scrolls behind a rising hill shows above its crest. */}
      <View style={rising ? { marginTop: -rise } : [styles.spanning, { marginHorizontal: -gutter }]}>
        {ownCrest ?? <Edge path={crest(land ?? section)} color={hill} height={CREST} shown={rise} />}
        <LinearGradient
          colors={[hill, hillFoot]}
          style={[
            styles.body,
            words,
            // A high crest leaves air above the words by itself.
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
            {/* What follows stands on plain ground, also where the land of the sky has not run out yet. */}
            <View style={[styles.after, { backgroundColor: background }]} />
          </>
        )}
      </View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  /** Crest and foot leave enough air of their own. What stands behind the crest can still be touched. */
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
