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

const CREST = 57;
const FOOT_HEIGHT = 29;

function Edge({ path, color, height }: { path: string; color: string; height: number }) {
  return (
    <Svg
      width="100%"
      height={height}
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
 * takes over for a moment.
 */
export function Hill({
  accent,
  land,
  rising = false,
  embedded = false,
  children,
}: {
  accent?: string;
  land?: string;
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
      <View style={rising ? styles.rising : [styles.spanning, { marginHorizontal: -gutter }]}>
        <Edge path={crest(land ?? section)} color={hill} height={CREST} />
        <LinearGradient
          colors={[hill, hillFoot]}
          style={[styles.body, words, rising && { paddingBottom: bottom + spacing.lg }]}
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
  /** What scrolls behind it shows above the crest. */
  rising: { marginTop: -CREST },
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
