import { memo, useMemo, useState } from 'react';
import { Animated, type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  G,
  LinearGradient,
  Mask,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { clamp } from '#/core/read';
import { type BodyPart, bodyOutline, type Gender, partAt, type Side, standOf } from '#/data/body/figure';
import { mix } from '#/theme/colour';
import { touchedAt } from '#/ui/body/Body';
import { inOutSine, thereAndBack, useLoop } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { useSvgId } from '#/ui/useSvgId';
import { heatColor } from './heat';

/** The visible part of the drawing: one figure with some space around it. */
const WIDTH = 460;
const MARGIN = { top: 18, all: 35 };
const WARM = '#FFC857';
/** A tap counts for a muscle up to this distance from it. */
const REACH = 16;

const boxOf = (gender: Gender) => {
  const { axis, top, height } = standOf(gender);
  return { x: axis - WIDTH / 2, y: top - MARGIN.top, width: WIDTH, height: height + MARGIN.all };
};

/** The size of the figure. The male and the female one have the same height at the same `scale`. */
export function bodySize(gender: Gender, scale: number) {
  const box = boxOf(gender);
  const unit = (scale * (standOf('female').height + MARGIN.all)) / box.height;
  return { width: box.width * unit, height: box.height * unit, unit };
}

/** The position of a muscle in the figure, for lines and text beside it. */
export function placeIn(gender: Gender, side: Side, scale: number, slug: string) {
  const { unit } = bodySize(gender, scale);
  const box = boxOf(gender);
  const spots = bodyOutline(gender, side).parts.find((part) => part.slug === slug)?.spots;
  const spot = spots?.[0];
  if (!spot) return null;
  return { x: (spot.cx - box.x) * unit, y: (spot.cy - box.y) * unit };
}

type Glow = { key: string; cx: number; cy: number; r: number; color: string };

function glowsOf(parts: readonly BodyPart[], lit: Readonly<Record<string, number>>): Glow[] {
  return parts.flatMap(({ slug, spots }) => {
    const severity = lit[slug];
    if (severity === undefined) return [];
    return spots.map(({ cx, cy, w, h }, at) => ({
      key: `${slug}${at}`,
      cx,
      cy,
      r: clamp(Math.max(w, h) * 0.6 * (0.82 + 0.03 * severity), 42, 150),
      color: heatColor(severity),
    }));
  });
}

/** A pulsating light on each painful muscle. The more it hurts, the faster the pulse. */
const Glows = memo(function Glows({
  glows,
  worst,
  view,
}: {
  glows: readonly Glow[];
  worst: number;
  view: string;
}) {
  const name = useSvgId();
  const breath = useLoop(0, thereAndBack(Math.max(3000, 4300 - 110 * worst), inOutSine), { still: 0.6 });
  const beat = Math.max(560, 1050 - 42 * worst);
  const pulse = useLoop(1, [
    { to: 1.12, ms: beat * 0.18 },
    { to: 0.96, ms: beat * 0.22 },
    { to: 1, ms: beat * 0.6, easing: inOutSine },
  ]);
  const opacity = Animated.multiply(
    breath.interpolate({ inputRange: [0, 1], outputRange: [0.52, 0.9] }),
    pulse.interpolate({ inputRange: [0.96, 1.12], outputRange: [0.92, 1] }),
  );
  return (
    <Animated.View
      style={[
        FILL,
        styles.untouched,
        {
          opacity,
          transform: [{ scale: breath.interpolate({ inputRange: [0, 1], outputRange: [1, 1.045] }) }],
        },
      ]}
    >
      <Svg width="100%" height="100%" viewBox={view}>
        <Defs>
          {glows.map(({ key, cx, cy, r, color }) => {
            const warm = mix(color, WARM, 0.5);
            return (
              <RadialGradient key={key} id={name + key} cx={cx} cy={cy} r={r} gradientUnits="userSpaceOnUse">
                <Stop offset={0} stopColor={mix(color, '#FFF1C9', 0.55)} stopOpacity={0.95} />
                <Stop offset={0.3} stopColor={color} stopOpacity={0.7} />
                <Stop offset={0.6} stopColor={warm} stopOpacity={0.26} />
                <Stop offset={1} stopColor={warm} stopOpacity={0} />
              </RadialGradient>
            );
          })}
        </Defs>
        {glows.map(({ key, cx, cy, r }) => (
          <Circle key={key} cx={cx} cy={cy} r={r} fill={`url(#${name}${key})`} />
        ))}
      </Svg>
    </Animated.View>
  );
});

type Props = {
  side: Side;
  gender: Gender;
  /** For each marked muscle, how much it hurts. */
  lit: Readonly<Record<string, number>>;
  scale: number;
  /** The colours of the body from head to feet, and of the gaps between muscles. */
  tones: { top: string; foot: string; gap: string };
  onMuscle?: (slug: string) => void;
  /** A description for screen readers. */
  label: string;
  /** Whether the pain extends down the leg, which is drawn as a line. */
  runsDown?: boolean;
  /** Whether the figure fades out below the hips. */
  fading?: boolean;
};

/** A line from the lower back to the foot, in the units of the figure. */
const DOWN_THE_LEG =
  'M318 620C292 690 262 720 258 790C254 880 262 940 264 1010C266 1100 254 1180 258 1270C260 1330 262 1370 254 1412';
/**
 * Several lines on top of each other, from wide and faint to narrow and bright. This looks the same on every phone,
 * unlike a blur.
 */
const LIGHT = [
  [128, 0.05],
  [112, 0.06],
  [96, 0.07],
  [80, 0.09],
  [66, 0.11],
  [52, 0.14],
  [40, 0.2],
  [28, 0.4],
  [18, 0.8],
] as const;

/** A human figure that glows where it hurts. */
export function BodyLight({
  side,
  gender,
  lit,
  scale,
  tones,
  onMuscle,
  label,
  runsDown = false,
  fading = false,
}: Props) {
  const name = useSvgId();
  const figure = bodyOutline(gender, side);
  const box = boxOf(gender);
  const { unit, ...size } = bodySize(gender, scale);
  const view = `${box.x} ${box.y} ${box.width} ${box.height}`;
  const [pressed, setPressed] = useState(false);
  const glows = useMemo(() => glowsOf(figure.parts, lit), [figure, lit]);
  const worst = Math.max(0, ...Object.values(lit));
  const press = (event: GestureResponderEvent) => {
    const [x, y] = touchedAt(event);
    const slug = partAt(figure, box.x + x / unit, box.y + y / unit, REACH);
    if (slug) onMuscle?.(slug);
  };
  const body = (
    <>
      <Svg {...size} viewBox={view} style={styles.untouched}>
        <Defs>
          <LinearGradient
            id={`${name}b`}
            x1={0}
            y1={box.y}
            x2={0}
            y2={box.y + box.height}
            gradientUnits="userSpaceOnUse"
          >
            <Stop offset={0} stopColor={tones.top} />
            <Stop offset={1} stopColor={tones.foot} />
          </LinearGradient>
          {fading ? (
            <>
              <LinearGradient
                id={`${name}f`}
                x1={0}
                y1={box.y + box.height * 0.48}
                x2={0}
                y2={box.y + box.height * 0.72}
                gradientUnits="userSpaceOnUse"
              >
                <Stop offset={0} stopColor="#FFFFFF" />
                <Stop offset={1} stopColor="#000000" />
              </LinearGradient>
              <Mask id={`${name}m`} maskUnits="userSpaceOnUse" {...box}>
                <Rect {...box} fill={`url(#${name}f)`} />
              </Mask>
            </>
          ) : null}
        </Defs>
        <G mask={fading ? `url(#${name}m)` : undefined}>
          <Path d={figure.edge} fill={tones.gap} stroke={tones.gap} strokeWidth={5} strokeLinejoin="round" />
          {figure.parts.map(({ slug, paths }) => (
            <G
              key={slug}
              fill={lit[slug] === undefined ? `url(#${name}b)` : heatColor(lit[slug])}
              stroke={tones.gap}
              strokeWidth={4.5}
            >
              {paths.map((path) => (
                <Path key={path} d={path} />
              ))}
            </G>
          ))}
        </G>
        {runsDown ? (
          <G fill="none" strokeLinecap="round" strokeLinejoin="round">
            {LIGHT.map(([width, opacity]) => (
              <Path
                key={width}
                d={DOWN_THE_LEG}
                stroke="#FF7A3D"
                strokeWidth={width}
                strokeOpacity={opacity}
              />
            ))}
            <Path d={DOWN_THE_LEG} stroke="#FFF1C9" strokeWidth={7} strokeOpacity={0.95} />
          </G>
        ) : null}
      </Svg>
      {glows.length ? <Glows glows={glows} worst={worst} view={view} /> : null}
    </>
  );
  if (!onMuscle) {
    return (
      <View style={size} role="img" aria-label={label}>
        {body}
      </View>
    );
  }
  return (
    <Pressable
      onPress={press}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      role="button"
      aria-label={label}
      style={[size, pressed && styles.pressed]}
    >
      {body}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  pressed: { opacity: 0.92 },
});
