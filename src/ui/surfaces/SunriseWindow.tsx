import { memo, type ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  ClipPath,
  Defs,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';
import { useAccentColours } from '#/ui/accent';
import { useFollowing } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';

/** The size including the ring of days. */
const SIDE = 282;
const MIDDLE = SIDE / 2;
const R = 116;
const RING = 133;

const STARS = [
  [73, 43, 1.6],
  [101, 23, 1.2],
  [169, 19, 1.7],
  [136, 52, 1.2],
  [202, 60, 1.2],
  [88, 80, 1.2],
  [151, 80, 1.2],
  [221, 86, 1.7],
] as const;

const FAR = 'M0 150C40 142 80 158 116 153S176 120 232 121V232H0Z';
const NEAR = 'M0 175C30 168 66 156 104 157S170 176 232 178V232H0Z';

/** The colours of the sky before and after sunrise. */
const BEFORE = { light: ['#8EA0C8', '#C5B0BE', '#F3CFC0'], dark: ['#141B36', '#2A2440', '#5A3440'] };
const AFTER = { light: ['#82BEDD', '#B5D2C2', '#FADFAE'], dark: ['#17325A', '#33465C', '#6E4A3C'] };

const Sky = memo(function Sky({ stops, isLit }: { stops: readonly string[]; isLit: boolean }) {
  const name = useSvgId();
  return (
    <Svg width={2 * R} height={2 * R} aria-hidden>
      <Defs>
        <LinearGradient id={`${name}s`} x1={0} y1={0} x2={0} y2={150} gradientUnits="userSpaceOnUse">
          {stops.map((colour, at) => (
            <Stop key={colour} offset={at / 2} stopColor={colour} />
          ))}
        </LinearGradient>
        <RadialGradient id={`${name}g`} cx={153} cy={126} r={92} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFB98E" stopOpacity={0.95} />
          <Stop offset={1} stopColor="#FFB98E" stopOpacity={0} />
        </RadialGradient>
        <ClipPath id={`${name}c`}>
          <Circle cx={R} cy={R} r={R} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${name}c)`}>
        <Rect width={2 * R} height={2 * R} fill={`url(#${name}s)`} />
        <Rect width={2 * R} height={2 * R} fill={`url(#${name}g)`} />
        {!isLit &&
          STARS.map(([x, y, r]) => <Circle key={x} cx={x - 25} cy={y} r={r} fill="#FFFFFF" opacity={0.9} />)}
      </G>
    </Svg>
  );
});

/** A day on the ring. It only has a colour if something was logged. */
export type Bead = { colour?: string; isToday?: boolean };

function Ring({ beads }: { beads: readonly Bead[] }) {
  const { accent, rim } = useAccentColours();
  const { surface } = useColors();
  return (
    <Svg width={SIDE} height={SIDE} aria-hidden style={styles.over}>
      {beads.map(({ colour, isToday }, at) => {
        const turn = (at / beads.length) * 2 * Math.PI;
        const place = { cx: MIDDLE + RING * Math.sin(turn), cy: MIDDLE - RING * Math.cos(turn) };
        return isToday && !colour ? (
          <Circle key={at} {...place} r={6.4} fill={surface} stroke={accent} strokeWidth={2.6} />
        ) : (
          <Circle
            key={at}
            {...place}
            r={isToday ? 6.6 : 4.4}
            fill={colour ?? rim}
            opacity={colour ? 1 : 0.7}
          />
        );
      })}
    </Svg>
  );
}

/**
 * A round picture of a landscape before sunrise. With `isLit` the sun rises and the stars fade. The ring around it
 * shows the last days, today's at the top.
 */
export function SunriseWindow({
  icon,
  isLit = false,
  beads = [],
  size = 2 * R,
}: {
  icon?: string;
  isLit?: boolean;
  beads?: readonly Bead[];
  /** The diameter without the ring. */
  size?: number;
}): ReactNode {
  const { isDark } = useColors();
  const { nearHill, farHill, hill, hillFoot, rim } = useAccentColours();
  const name = useSvgId();
  const day = useFollowing(isLit ? 1 : 0);
  const mode = isDark ? 'dark' : 'light';
  const rise = day.interpolate({ inputRange: [0, 1], outputRange: [64, 0] });

  const scale = size / (2 * R);
  // The drawing has a fixed size and is scaled.
  const room = (beads.length > 0 ? SIDE : 2 * R) * scale;

  return (
    <View style={[styles.room, { width: room, height: room }]}>
      <View style={[styles.frame, { transform: [{ scale }] }]}>
        <View style={styles.window}>
          <Sky stops={BEFORE[mode]} isLit={false} />
          <Animated.View style={[styles.over, { opacity: day }]}>
            <Sky stops={AFTER[mode]} isLit />
          </Animated.View>
          <Animated.View style={[styles.sun, { opacity: day, transform: [{ translateY: rise }] }]} />
          <Svg width={2 * R} height={2 * R} aria-hidden style={styles.over}>
            <Defs>
              <LinearGradient id={name} x1={0} y1={0} x2={0} y2={1}>
                <Stop offset={0} stopColor={hill} />
                <Stop offset={1} stopColor={hillFoot} />
              </LinearGradient>
            </Defs>
            <Path d={FAR} fill={isDark ? farHill : nearHill} />
            <Path d={FAR} fill={rim} opacity={0.35} />
            <Path d={NEAR} fill={`url(#${name})`} />
          </Svg>
          {icon ? <Icon name={icon} size={36} color="#FFFFFF" style={styles.sign} /> : null}
        </View>
        {beads.length > 0 && <Ring beads={beads} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', justifyContent: 'center', alignSelf: 'center' },
  frame: { width: SIDE, height: SIDE, alignItems: 'center', justifyContent: 'center' },
  window: { width: 2 * R, height: 2 * R, borderRadius: R, overflow: 'hidden', alignItems: 'center' },
  over: { position: 'absolute', top: 0, left: 0 },
  sun: {
    position: 'absolute',
    left: 131,
    top: 85,
    width: 44,
    height: 44,
    borderRadius: 22,
    backgroundColor: '#FF9F3D',
  },
  sign: { position: 'absolute', bottom: 24 },
});
