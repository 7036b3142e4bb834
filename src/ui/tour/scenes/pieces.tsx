import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { darker, lighter } from '#/theme/colour';
import { useVoices } from '#/ui/accent';
import { Icon } from '#/ui/Icon';
import { FILL } from '#/ui/layout';
import { along, inOutSine, thereAndBack, useLoop, useSweep } from '#/ui/motion';

// What the scenes are made of. Only opacity and transforms move: a bar doesn't change its height, it comes up from
// behind the line on which it stands.

/** Every scene is drawn for a stage of this size, its middle in the middle. */
export const STAGE = { width: 320, height: 200 };

type Styled = { children?: ReactNode; style?: StyleProp<ViewStyle> };
type Driver = Animated.Value | Animated.AnimatedInterpolation<number>;

/** 0 until the driver reaches `start`, 1 from `end` on, and rising between them. */
export const seg = (driver: Driver, start: number, end: number) =>
  along(driver, [
    [start, 0],
    [end, 1],
  ]);

/** Between 0 and 1, there in `up` milliseconds and back in `down`. With reduced motion it stands at 1. */
export const useSwing = (up: number, down = up, still = 1) =>
  useLoop(
    0,
    [
      { to: 1, ms: up, easing: inOutSine },
      { to: 0, ms: down, easing: inOutSine },
    ],
    { still },
  );

/** Something that is placed by its middle, seen from the middle of the stage. */
export const At = ({ x = 0, y = 0, children }: { x?: number; y?: number; children?: ReactNode }) => (
  <View style={[FILL, styles.middle, { transform: [{ translateX: x }, { translateY: y }] }]}>{children}</View>
);

/** A wave of light behind what matters. */
export function Halo({ size = 110, color }: { size?: number; color?: string }) {
  const { accent } = useVoices(color);
  const wave = useLoop(0, thereAndBack(1600, inOutSine), { still: 0.5 });
  const moving = {
    opacity: along(wave, [
      [0, 0.28],
      [1, 0.05],
    ]),
    transform: [
      {
        scale: along(wave, [
          [0, 0.7],
          [1, 1.5],
        ]),
      },
    ],
  };
  return (
    <View style={[FILL, styles.middle]}>
      <Animated.View
        style={[moving, { width: size, height: size, borderRadius: size / 2, backgroundColor: accent }]}
      />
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
  const sweep = useSweep(2600);
  return SPARKLES.map(({ x, y, size }, at) => {
    const lit = seg(sweep, 0.2 * at, 0.2 * at + 0.22);
    const scale = along(lit, [
      [0, 0.5],
      [1, 1.1],
    ]);
    return (
      <At key={at} x={x} y={y}>
        <Animated.View style={{ opacity: lit, transform: [{ scale }] }}>
          <Icon name="sparkles" size={size} color={accent} />
        </Animated.View>
      </At>
    );
  });
}

/** The app's own face: a glossy shape in the colour of the tour, made like the button in the middle of the tab bar. */
export function Disc({
  icon,
  size = 92,
  radius = size * 0.32,
  iconSize = size * 0.46,
  color,
  children,
}: {
  icon?: string;
  size?: number;
  radius?: number;
  iconSize?: number;
  color?: string;
  children?: ReactNode;
}) {
  const { fill } = useVoices(color);
  return (
    <View style={[styles.disc, { width: size, height: size, borderRadius: radius }]}>
      <LinearGradient
        colors={[lighter(fill, 0.18), fill, darker(fill, 0.2)]}
        start={{ x: 0.2, y: 0 }}
        end={{ x: 0.85, y: 1 }}
        style={FILL}
      />
      <View
        style={[
          styles.gloss,
          {
            top: size * 0.04,
            left: size * 0.12,
            right: size * 0.12,
            height: size * 0.32,
            borderRadius: size,
          },
        ]}
      />
      {icon ? <Icon name={icon} size={iconSize} color="#FFFFFF" /> : children}
    </View>
  );
}

/** Rises and falls in scale without end. */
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

export const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center' },
  disc: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  gloss: { position: 'absolute', backgroundColor: 'rgba(255,255,255,0.2)' },
});
