import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient as Gradient, RadialGradient, Rect, Stop } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { inOutQuad, thereAndBack, useLoop } from '#/ui/motion';
import { useSvgId } from '#/ui/useSvgId';

const BARS = 13;
const WIDE = 13;
const STEP = 20;
const RADIUS = 127;
/** The maximum length of each bar, relative to the radius of the circle behind it. */
const LOUD = [0.7, 1.08, 0.78, 1.12, 0.84, 1.16, 0.9, 1.18, 0.76, 1.06, 0.82, 1.12, 0.64];
const COLOURS = ['#FFE1A6', '#FFBE5C', '#FF8F5E'] as const;
const GLOW = 250;

/** The colour at a given height of the sun, from -1 at the top to 1 at the bottom. */
const colourAt = (height: number): string =>
  height < 0
    ? mix(COLOURS[1], COLOURS[0], Math.min(1, -height))
    : mix(COLOURS[1], COLOURS[2], Math.min(1, height));

const Glow = memo(function Glow() {
  const name = useSvgId();
  return (
    <Svg width={2 * GLOW} height={2 * GLOW} style={styles.glow} aria-hidden>
      <Defs>
        <RadialGradient id={`${name}g`} cx={GLOW} cy={GLOW} r={GLOW} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFB86A" stopOpacity={0.62} />
          <Stop offset={0.5} stopColor="#FF9E6A" stopOpacity={0.2} />
          <Stop offset={1} stopColor="#FF9E6A" stopOpacity={0} />
        </RadialGradient>
        <Gradient id={`${name}s`} x1={0} y1={0} x2={0} y2={1}>
          {COLOURS.map((colour, at) => (
            <Stop key={colour} offset={at / 2} stopColor={colour} />
          ))}
        </Gradient>
      </Defs>
      <Rect width={2 * GLOW} height={2 * GLOW} fill={`url(#${name}g)`} />
      <Circle cx={GLOW} cy={GLOW} r={RADIUS} fill={`url(#${name}s)`} opacity={0.34} />
    </Svg>
  );
});

function Bar({ at, active }: { at: number; active: boolean }) {
  const x = (at - (BARS - 1) / 2) * STEP;
  const reach = Math.max(18, Math.sqrt(1 - (x / 136) ** 2) * RADIUS * LOUD[at]!);
  // Each bar has its own duration, so that they never move together.
  const height = useLoop(1, thereAndBack(420 + ((at * 53) % 380), inOutQuad, 1, 0.55), {
    running: active,
    still: active ? 1 : 0.22,
    after: at * 40,
  });
  return (
    <Animated.View style={[styles.bar, { height: 2 * reach, transform: [{ scaleY: height }] }]}>
      <LinearGradient
        colors={[colourAt(-reach / RADIUS), colourAt(0), colourAt(reach / RADIUS)]}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

/** A sun made of thirteen bars, which move while somebody speaks. */
export function VoiceSun({ active }: { active: boolean }) {
  const { width, height } = useWindowDimensions();
  // On small phones it is scaled down, so that it doesn't cover the title.
  const scale = Math.min(1, width / 400, height / 800);
  return (
    <View style={[styles.sun, { transform: [{ scale }] }]} aria-hidden>
      <Glow />
      <View style={styles.bars}>
        {LOUD.map((_, at) => (
          <Bar key={at} at={at} active={active} />
        ))}
      </View>
    </View>
  );
}

/** The bars before the recording starts: short, pale, and on a hill. */
export const RestingBars = memo(function RestingBars() {
  return (
    <View style={[styles.bars, styles.resting]} aria-hidden>
      {LOUD.map((_, at) => {
        const height = 12 + 40 * Math.sqrt(1 - ((at - 6) / 6.6) ** 2);
        return <View key={at} style={[styles.restingBar, { height }]} />;
      })}
    </View>
  );
});

const styles = StyleSheet.create({
  sun: { marginTop: 130, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  glow: { position: 'absolute' },
  bars: { flexDirection: 'row', alignItems: 'center', gap: STEP - WIDE },
  bar: { width: WIDE, borderRadius: WIDE / 2, overflow: 'hidden' },
  resting: { justifyContent: 'center', height: 62 },
  restingBar: { width: WIDE, borderRadius: WIDE / 2, backgroundColor: 'rgba(255,255,255,0.45)' },
});
