import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { darker, lighter } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { type Part, Ring } from '#/ui/charts/Progress';
import {
  along,
  inOutSine,
  type Moving,
  thereAndBack,
  useLoop,
  useReducedMotion,
  useSpin,
  useSweep,
} from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

// The elements of the scenes. Only opacity and transforms are animated, so a growing bar doesn't change its height but
// moves up from behind its base line.

/** All scenes are drawn at this size, centred. */
export const STAGE = { width: 320, height: 200 };

/** The colours of the subjects, the same in every scene. */
export const TINTS = {
  money: '#34D399',
  water: '#0891B2',
  food: '#EA580C',
  energy: '#F59E0B',
  night: '#6366F1',
  road: '#3B82F6',
  heart: '#EF4444',
  joy: '#8B5CF6',
};

type Styled = { children?: ReactNode; style?: StyleProp<ViewStyle> };

// ---------- timing ----------

/** 0 until the driver reaches `start`, then rising to 1 at `end`. */
export const seg = (driver: Moving, start: number, end: number) =>
  along(driver, [
    [start, 0],
    [end, 1],
  ]);

/**
 * From 0 to 1 in `up` milliseconds and back in `down`. With reduced motion it stays at 1, where the picture is
 * complete.
 */
export const useSwing = (up: number, down = up) =>
  useLoop(
    0,
    [
      { to: 1, ms: up, easing: inOutSine },
      { to: 0, ms: down, easing: inOutSine },
    ],
    { still: 1 },
  );

/** Moves from `from` to `to` while the driver goes from 0 to 1. */
export const reach = <Out extends string | number>(driver: Moving, from: Out, to: Out) =>
  along(driver, [
    [0, from],
    [1, to],
  ]);

/** For the element number `at` of `of`: rises to 1 and back during its part of the animation, otherwise 0. */
export const turn = (sweep: Moving, at: number, of: number) =>
  along(sweep, [
    [at / of, 0],
    [(at + 0.5) / of, 1],
    [(at + 1) / of, 0],
  ]);

// ---------- animated elements ----------

/** Appears when its part of the animation begins, and stays until the next round. */
export function Appear({
  sweep,
  start,
  end,
  from = 0.6,
  children,
  style,
}: Styled & { sweep: Moving; start: number; end: number; from?: number }) {
  const here = seg(sweep, start, end);
  return (
    <Animated.View style={[{ opacity: here, transform: [{ scale: reach(here, from, 1) }] }, style]}>
      {children}
    </Animated.View>
  );
}

/** An element that lights up when it is its turn. With reduced motion all of them are lit. */
export function Lit({
  sweep,
  at,
  of,
  rest,
  grow,
  children,
  style,
}: Styled & { sweep: Moving; at: number; of: number; rest: number; grow: number }) {
  const lit = turn(sweep, at, of);
  const moving = { opacity: reach(lit, rest, 1), transform: [{ scale: reach(lit, 1, grow) }] };
  return <Animated.View style={[useReducedMotion() ? null : moving, style]}>{children}</Animated.View>;
}

/** A column that moves up from behind its base line, or down. */
export function Column({
  driver,
  from = 6,
  to,
  width = 18,
  color,
}: {
  driver: Moving;
  from?: number;
  to: number;
  width?: number;
  color: string;
}) {
  const height = Math.max(from, to);
  const translateY = reach(driver, height - from, height - to);
  return (
    <View style={{ width, height, overflow: 'hidden' }}>
      <Animated.View
        style={[
          styles.column,
          { height: height + width, borderRadius: width / 3, backgroundColor: color },
          { transform: [{ translateY }] },
        ]}
      />
    </View>
  );
}

/** A bar that fills up to its share. */
export function Flow({
  driver,
  from = 0.06,
  to,
  width,
  height = 8,
  color,
}: {
  driver: Moving;
  from?: number;
  to: number;
  width: number;
  height?: number;
  color?: string;
}) {
  const { accent, track } = useAccentColours(color);
  const translateX = reach(driver, (from - 1) * width, (to - 1) * width);
  const box = { width, height, borderRadius: height / 2 };
  return (
    <View style={[box, styles.clip, { backgroundColor: track }]}>
      <Animated.View style={[box, { backgroundColor: accent, transform: [{ translateX }] }]} />
    </View>
  );
}

// ---------- static elements ----------

/** Places its children by their centre, relative to the middle of the scene. */
export const At = ({ x = 0, y = 0, children }: { x?: number; y?: number; children?: ReactNode }) => (
  <View style={[FILL, styles.middle, { transform: [{ translateX: x }, { translateY: y }] }]}>{children}</View>
);

export const Row = ({ gap = 8, children, style }: Styled & { gap?: number }) => (
  <View style={[styles.row, { gap }, style]}>{children}</View>
);

/** A card. Important ones have an outline in the colour of the tour. */
export function Paper({ quiet = false, children, style }: Styled & { quiet?: boolean }) {
  const { rim } = useAccentColours();
  const { surface, border } = useColors();
  return (
    <View style={[styles.paper, { backgroundColor: surface, borderColor: quiet ? border : rim }, style]}>
      {children}
    </View>
  );
}

/** A line that stands for text. */
export function Line({
  width,
  height = 7,
  color,
}: {
  width: number | `${number}%`;
  height?: number;
  color?: string;
}) {
  const { borderStrong } = useColors();
  return <View style={{ width, height, borderRadius: height / 2, backgroundColor: color ?? borderStrong }} />;
}

/** A letter that is part of the drawing, so it doesn't grow with the device's text size. */
export const Letter = ({ children, color }: { children: string; color?: string }) => (
  <Words as="label" allowFontScaling={false} color={color}>
    {children}
  </Words>
);

/** An icon on a coloured circle or square. */
export function Sign({
  icon,
  color,
  size = 28,
  radius = size / 2,
  iconSize = size / 2,
}: {
  icon: string;
  color?: string;
  size?: number;
  radius?: number;
  iconSize?: number;
}) {
  const { ink, soft } = useAccentColours(color);
  return (
    <View style={[styles.middle, { width: size, height: size, borderRadius: radius, backgroundColor: soft }]}>
      <Icon name={icon} size={iconSize} color={ink} />
    </View>
  );
}

/** A check mark. */
export function Check({ size = 20 }: { size?: number }) {
  const { accent } = useAccentColours();
  return <Icon name="checkmark-circle" size={size} color={accent} />;
}

/** A wave of light behind the main element. */
export function Halo({ size = 110, color }: { size?: number; color?: string }) {
  const { accent } = useAccentColours(color);
  const wave = useLoop(0, thereAndBack(1600, inOutSine), { still: 0.5 });
  const moving = { opacity: reach(wave, 0.32, 0.05), transform: [{ scale: reach(wave, 0.7, 1.5) }] };
  const disc = { width: size, height: size, borderRadius: size / 2, backgroundColor: accent };
  return (
    <View style={[FILL, styles.middle]}>
      <Animated.View style={[disc, moving]} />
    </View>
  );
}

const ORBIT = { size: 148, thickness: 12 };

/** A ring with marked parts, and a dot that moves around it. */
export function Orbit({ icon, parts, ms }: { icon: string; parts: readonly Part[]; ms: number }) {
  const { accent } = useAccentColours();
  const { surface } = useColors();
  const rotate = useSpin(ms);
  return (
    <>
      <Halo size={120} />
      <Ring {...ORBIT} parts={parts}>
        <Icon name={icon} size={40} color={accent} />
      </Ring>
      <At>
        <Animated.View style={[styles.orbit, { transform: [{ rotate }] }]}>
          <View style={[styles.dot, { backgroundColor: surface, borderColor: accent }]} />
        </Animated.View>
      </At>
    </>
  );
}

const SPARKLES = [
  { x: -112, y: -72, size: 16 },
  { x: 118, y: -52, size: 12 },
  { x: -98, y: 68, size: 16 },
  { x: 106, y: 62, size: 12 },
];

/** Four sparkles that light up one after the other. */
export function Sparkles() {
  const { accent } = useAccentColours();
  const sweep = useSweep(2600);
  return SPARKLES.map(({ x, y, size }, at) => (
    <At key={at} x={x} y={y}>
      <Appear sweep={sweep} start={0.2 * at} end={0.2 * at + 0.22} from={0.5}>
        <Icon name="sparkles" size={size} color={accent} />
      </Appear>
    </At>
  ));
}

/** A glossy shape in the colour of the tour, like the button in the middle of the tab bar. */
export function Disc({
  icon,
  size = 92,
  radius = size * 0.32,
  iconSize = size * 0.46,
}: {
  icon: string;
  size?: number;
  radius?: number;
  iconSize?: number;
}) {
  const { fill } = useAccentColours();
  const gloss = { top: size * 0.05, left: size * 0.12, right: size * 0.12, height: size * 0.32 };
  return (
    <View style={[styles.middle, styles.clip, { width: size, height: size, borderRadius: radius }]}>
      <LinearGradient
        colors={[lighter(fill, 0.18), fill, darker(fill, 0.2)]}
        start={{ x: 0.2, y: 0 }}
        end={{ x: 0.85, y: 1 }}
        style={FILL}
      />
      <View style={[styles.gloss, gloss, { borderRadius: radius * 0.7 }]} />
      <Icon name={icon} size={iconSize} color="#FFFFFF" />
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  clip: { overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center' },
  column: { position: 'absolute', left: 0, right: 0, top: 0 },
  orbit: { width: ORBIT.size, height: ORBIT.size, alignItems: 'center' },
  dot: { width: 20, height: 20, marginTop: ORBIT.thickness / 2 - 10, borderRadius: 10, borderWidth: 5 },
  paper: { borderWidth: 1, borderRadius: 18, padding: 14 },
  gloss: { position: 'absolute', backgroundColor: 'rgba(255,255,255,0.2)' },
});
