import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { DRAWN_WIDTH, FOOT, GROUND_HEIGHT, skyPicture } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { touchedAt } from '#/ui/body/Body';
import { useFrame } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { HillContext } from '#/ui/surfaces/hillContext';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { footprints, WAY_HEIGHT } from './way';

const FRONT = 'M-7.4 -3C-10.5 -13 -8 -24.5 0.6 -24.5C9 -24.5 10.6 -13.5 7.4 -3C6 1 -6 1 -7.4 -3Z';
const HEEL = 'M-5.6 6.4C-5 4 5 4 5.6 6.4C7.4 13.5 5.4 20.5 0 20.5C-5.4 20.5 -7.4 13.5 -5.6 6.4Z';
const TREAD = 'M-9.7 -16.6L9.7 -15M-9.5 -9.8L9.5 -8.2M-6.7 13H6.7';

/** The position and size of the sun, half hidden behind the hill. */
export const SUN = { x: 304, y: 36, r: 36 };
const CREST = 'M0 60C70 70 130 72 200 56S330 30 412 52V74H0Z';
const CREST_HEIGHT = 74;
const FOOT_HEIGHT = 29;
/** A tap counts for a footprint up to this distance from it. */
const REACH = 36;
const NEXT = '#FFD489';

type Props = {
  /** Whether each step is done. */
  steps: readonly boolean[];
  /** The index of the selected step. */
  shown: number;
  onShow: (at: number) => void;
};

function Prints({ steps, shown, onShow }: Props) {
  const { hill, hillFoot } = useAccentColours();
  const next = steps.indexOf(false);
  const tread = mix(hill, hillFoot, 0.7);
  const fit = Math.min(1, useWindowDimensions().width / DRAWN_WIDTH);
  const prints = footprints(steps.length, next < 0 ? steps.length : next);
  /** Selects the step whose footprint is nearest. Screen readers use the list below the hill. */
  const press = (event: GestureResponderEvent) => {
    const [left, top] = touchedAt(event);
    const far = prints.map(({ x, y }) => Math.hypot(x * fit - left, y * fit - top));
    const nearest = Math.min(...far);
    if (nearest < REACH) onShow(far.indexOf(nearest));
  };
  return (
    <Pressable onPress={press} focusable={false} tabIndex={-1} accessible={false} style={styles.way}>
      <Svg
        width={DRAWN_WIDTH * fit}
        height={WAY_HEIGHT * fit}
        viewBox={`0 0 ${DRAWN_WIDTH} ${WAY_HEIGHT}`}
        style={styles.picture}
        aria-hidden
      >
        {prints.map((print, at) => {
          const { x, y, angle, isDot } = print;
          const isDone = steps[at];
          const isNext = at === (steps[shown] === false ? shown : next);
          const size = print.size * (isNext ? 1.12 : 1);
          const fill = isDone ? '#FFFFFF' : isNext ? NEXT : 'none';
          const stroke = fill === 'none' ? 'rgba(255,255,255,0.62)' : 'none';
          if (isDot) {
            return (
              <Circle key={at} cx={x} cy={y} r={3.4 * size} fill={fill} stroke={stroke} strokeWidth={1.2} />
            );
          }
          return (
            <G
              key={at}
              transform={`translate(${x} ${y}) scale(${size} ${size * 0.86}) rotate(${angle})`}
              fill={fill}
              stroke={stroke}
              strokeWidth={1.7 / size}
            >
              <Path d={FRONT} />
              <Path d={HEEL} />
              {fill !== 'none' && <Path d={TREAD} stroke={tread} strokeWidth={1.8} />}
            </G>
          );
        })}
      </Svg>
    </Pressable>
  );
}

/** The hill of a plan, with a footprint for each step on the way to the sun. */
export function PlanWay({ way, title, children }: { way?: Props; title: ReactNode; children?: ReactNode }) {
  const { width } = useWindowDimensions();
  const { gutter } = useFrame();
  const { background, isDark } = useColors();
  const { hill, hillFoot } = useAccentColours();
  const sky = skyPicture(useHour(), isDark, width);
  const words = { paddingHorizontal: gutter + spacing.cardPad };
  return (
    <HillContext.Provider value={true}>
      <View style={{ marginHorizontal: -gutter, marginBottom: -spacing.sm }}>
        <Svg
          width={width}
          height={CREST_HEIGHT}
          viewBox={`0 0 ${DRAWN_WIDTH} ${CREST_HEIGHT}`}
          preserveAspectRatio="none"
          aria-hidden
        >
          <G transform={`translate(${SUN.x} 0) scale(${DRAWN_WIDTH / width} 1)`}>
            <Circle cy={SUN.y} r={SUN.r} fill={sky.sun} />
          </G>
          <Path d={CREST} fill={hill} />
        </Svg>
        <LinearGradient colors={[hill, hillFoot]} style={[styles.body, words]}>
          {way ? (
            <View style={styles.scene}>
              <Prints {...way} />
              <View style={styles.title}>{title}</View>
            </View>
          ) : (
            title
          )}
          {children}
        </LinearGradient>
        <View style={styles.foot}>
          <Svg
            width={width}
            height={FOOT_HEIGHT}
            viewBox={`0 0 ${DRAWN_WIDTH} ${FOOT_HEIGHT}`}
            preserveAspectRatio="none"
            aria-hidden
          >
            <Path d={FOOT} fill={background} />
          </Svg>
        </View>
        <View style={[styles.after, { backgroundColor: background }]} />
      </View>
    </HillContext.Provider>
  );
}

const styles = StyleSheet.create({
  body: { marginTop: -1, paddingTop: 28, paddingBottom: 44, gap: spacing.sm },
  scene: { minHeight: WAY_HEIGHT - 28 },
  /** Aligned at the bottom of the hill, whatever the height of the title. */
  way: { position: 'absolute', right: -28, bottom: 0 },
  /** So that the position of a tap is relative to the whole drawing. */
  picture: { pointerEvents: 'none' },
  title: { width: '66%', gap: spacing.xxs },
  /** Gives the following content a plain background, in case the hill of the sky reaches that far. */
  after: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    height: GROUND_HEIGHT,
    pointerEvents: 'none',
  },
  foot: { ...FILL, top: undefined, bottom: -1, height: FOOT_HEIGHT },
});
