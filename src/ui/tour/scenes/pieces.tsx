import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { darker, lighter } from '#/theme/colour';
import { useVoices } from '#/ui/accent';
import { Icon } from '#/ui/Icon';
import { FILL } from '#/ui/layout';
import {
  along,
  inOutSine,
  type Moving,
  thereAndBack,
  useLoop,
  useReducedMotion,
  useSweep,
} from '#/ui/motion';
import { useColors } from '#/ui/theme';
import { Words } from '#/ui/Words';

// What the scenes are made of. Only opacity and transforms move: a bar doesn't change its height, it comes up from
// behind the line on which it stands.

/** Every scene is drawn for a stage of this size, its middle in the middle. */
export const STAGE = { width: 320, height: 200 };

/** The colours of the things that scenes tell of, wherever they come up. */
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

// ---------- time ----------

/** 0 until the driver reaches `start`, 1 from `end` on, and rising between them. */
export const seg = (driver: Moving, start: number, end: number) =>
  along(driver, [
    [start, 0],
    [end, 1],
  ]);

/** A sweep in which things come one after the other. With reduced motion it stands where all of them are there. */
export const useStory = (ms: number) => useSweep(ms, LAST);
const LAST = 0.93;

/** Comes between `start` and `end` and goes with the others, just before the story begins again. */
export const staying = (story: Moving, start: number, end: number) =>
  along(story, [
    [start, 0],
    [end, 1],
    [LAST, 1],
    [1, 0],
  ]);

/**
 * From 0 to 1 in `up` milliseconds and back in `down`. `hold` is how long it stays at 1, for whoever wants to see
 * what has come about; with reduced motion it stays there for good.
 */
export const useSwing = (up: number, down = up, hold = 0) =>
  useLoop(
    0,
    [
      { to: 1, ms: up, easing: inOutSine, wait: hold / 6 },
      { to: 0, ms: down, easing: inOutSine, wait: hold },
    ],
    { still: 1 },
  );

/** The time of charts: they grow, can be read, and sink for the next round. */
export const useRise = () => useSwing(1300, 600, 1500);

/** From `from` at 0 to `to` at 1. */
export const reach = <Out extends string | number>(driver: Moving, from: Out, to: Out) =>
  along(driver, [
    [0, from],
    [1, to],
  ]);

/** 1 while it is the turn of this one of `of` things, else 0. */
export const turn = (sweep: Moving, at: number, of: number) =>
  along(sweep, [
    [at / of, 0],
    [(at + 0.3) / of, 1],
    [(at + 0.7) / of, 1],
    [(at + 1) / of, 0],
  ]);

// ---------- things that move ----------

/** Pops up when its moment in the story has come. */
export function Appear({
  story,
  start,
  end = start + 0.14,
  from = 0.6,
  children,
  style,
}: Styled & { story: Moving; start: number; end?: number; from?: number }) {
  const here = staying(story, start, end);
  return (
    <Animated.View style={[{ opacity: here, transform: [{ scale: reach(here, from, 1) }] }, style]}>
      {children}
    </Animated.View>
  );
}

/** One of several things that light up in turn. With reduced motion all of them are lit. */
export function Lit({
  sweep,
  at,
  of,
  rest = 0.4,
  grow = 1.12,
  children,
  style,
}: Styled & { sweep: Moving; at: number; of: number; rest?: number; grow?: number }) {
  const lit = turn(sweep, at, of);
  const moving = { opacity: reach(lit, rest, 1), transform: [{ scale: reach(lit, 1, grow) }] };
  return <Animated.View style={[useReducedMotion() ? null : moving, style]}>{children}</Animated.View>;
}

/** Grows and shrinks without end. */
export function Swell({
  from = 0.96,
  to = 1.05,
  ms = 1200,
  children,
  style,
}: Styled & { from?: number; to?: number; ms?: number }) {
  const scale = useLoop(from, thereAndBack(ms, inOutSine, from, to), { still: 1 });
  return <Animated.View style={[{ transform: [{ scale }] }, style]}>{children}</Animated.View>;
}

/** A column that rises out of its line, or sinks into it. */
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
  const { accent, track } = useVoices(color);
  const translateX = reach(driver, (from - 1) * width, (to - 1) * width);
  const box = { width, height, borderRadius: height / 2 };
  return (
    <View style={[box, styles.clip, { backgroundColor: track }]}>
      <Animated.View style={[box, { backgroundColor: accent, transform: [{ translateX }] }]} />
    </View>
  );
}

/** A ring that fills clockwise as the driver goes from 0 to 1: two halves, each turned out from behind the other. */
export function FillingRing({
  driver,
  size,
  thickness,
}: {
  driver: Moving;
  size: number;
  thickness: number;
}) {
  const { accent, track } = useVoices();
  const square = { width: size, height: size };
  const ring = { ...square, borderRadius: size / 2, borderWidth: thickness };
  return (
    <View style={square}>
      <View style={[ring, { borderColor: track }]} />
      {[size / 2, 0].map((left, at) => {
        const rotate = along(driver, [
          [at / 2, '-180deg'],
          [(at + 1) / 2, '0deg'],
        ]);
        const half = [styles.half, { left, width: size / 2, height: size }];
        return (
          <View key={left} style={half}>
            <Animated.View style={[square, styles.half, { left: -left, transform: [{ rotate }] }]}>
              <View style={half}>
                <View style={[ring, styles.half, { left: -left, borderColor: accent }]} />
              </View>
            </Animated.View>
          </View>
        );
      })}
    </View>
  );
}

// ---------- things that stand ----------

/** Something that is placed by its middle, seen from the middle of the stage. */
export const At = ({ x = 0, y = 0, children }: { x?: number; y?: number; children?: ReactNode }) => (
  <View style={[FILL, styles.middle, { transform: [{ translateX: x }, { translateY: y }] }]}>{children}</View>
);

export const Row = ({ gap = 8, children, style }: Styled & { gap?: number }) => (
  <View style={[styles.row, { gap }, style]}>{children}</View>
);

/** A card as the app has them: what counts has a rim in the colour of the place. */
export function Paper({ quiet = false, children, style }: Styled & { quiet?: boolean }) {
  const { rim } = useVoices();
  const { surface, border } = useColors();
  return (
    <View style={[styles.paper, { backgroundColor: surface, borderColor: quiet ? border : rim }, style]}>
      {children}
    </View>
  );
}

/** Words that needn't be read. */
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

/** A letter in a picture is part of the drawing: it grows with the picture, not with the device's text size. */
export const Letter = ({ children, color }: { children: string; color?: string }) => (
  <Words as="label" allowFontScaling={false} color={color}>
    {children}
  </Words>
);

/** A sign on a round or square ground of its own colour. */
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
  const { ink, soft } = useVoices(color);
  return (
    <View style={[styles.middle, { width: size, height: size, borderRadius: radius, backgroundColor: soft }]}>
      <Icon name={icon} size={iconSize} color={ink} />
    </View>
  );
}

/** What is done. */
export function Check({ size = 20 }: { size?: number }) {
  const { accent } = useVoices();
  return <Icon name="checkmark-circle" size={size} color={accent} />;
}

/** A wave of light behind what matters. */
export function Halo({ size = 110, color }: { size?: number; color?: string }) {
  const { accent } = useVoices(color);
  const wave = useLoop(0, thereAndBack(1600, inOutSine), { still: 0.5 });
  const moving = { opacity: reach(wave, 0.28, 0.05), transform: [{ scale: reach(wave, 0.7, 1.5) }] };
  const disc = { width: size, height: size, borderRadius: size / 2, backgroundColor: accent };
  return (
    <View style={[FILL, styles.middle]}>
      <Animated.View style={[disc, moving]} />
    </View>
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
  const { accent } = useVoices();
  const story = useStory(2600);
  return SPARKLES.map(({ x, y, size }, at) => (
    <At key={at} x={x} y={y}>
      <Appear story={story} start={0.2 * at} end={0.2 * at + 0.22} from={0.5}>
        <Icon name="sparkles" size={size} color={accent} />
      </Appear>
    </At>
  ));
}

/** A glossy shape in the colour of the tour, made like the button in the middle of the tab bar. */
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
  const { fill } = useVoices();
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
  half: { position: 'absolute', top: 0, overflow: 'hidden' },
  paper: { borderWidth: 1, borderRadius: 18, padding: 14 },
  gloss: { position: 'absolute', backgroundColor: 'rgba(255,255,255,0.2)' },
});
