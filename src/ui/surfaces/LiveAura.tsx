import { memo } from 'react';
import { Animated, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { inOutSine, useLoop } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { useSvgId } from '#/ui/useSvgId';

function Blob({ size, color, opacity }: { size: number; color: string; opacity: number }) {
  const name = useSvgId();
  return (
    <Svg width={size} height={size}>
      <Defs>
        <RadialGradient id={name} cx="50%" cy="50%" r="50%">
          <Stop offset={0} stopColor={color} stopOpacity={opacity} />
          <Stop offset={0.55} stopColor={color} stopOpacity={0.4 * opacity} />
          <Stop offset={1} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={size / 2} cy={size / 2} r={size / 2} fill={`url(#${name})`} />
    </Svg>
  );
}

export type LiveAuraProps = {
  width: number;
  /** Ignored. Some older callers still pass it. */
  height?: number;
  /** The part that isn't covered. */
  frame?: { left: number; top: number; width: number; height: number };
  accent?: string;
  accentDeep?: string;
  cyan?: string;
  edge?: string;
};

/** Slowly moving light around a frame, such as the one where the camera looks for a code. */
export const LiveAura = memo(function LiveAura({
  width,
  frame,
  accent = '#6D4AC9',
  accentDeep = '#4B38A8',
  cyan = '#5BE0FF',
  edge = '#0A0614',
}: LiveAuraProps) {
  const W = Math.max(1, Math.round(width));
  const S = 1.15 * W;
  const window = frame ?? { left: 0, top: 0, width: W, height: 0 };
  const drift = useLoop(0, [
    { to: 1, ms: 16000, easing: inOutSine },
    { to: 0, ms: 0 },
  ]);
  const breath = useLoop(0, [
    { to: 1, ms: 4200, easing: inOutSine },
    { to: 0, ms: 0 },
  ]);
  const along = (from: number, middle: number) =>
    drift.interpolate({ inputRange: [0, 0.5, 1], outputRange: [from, middle, from] });
  const aside = along(-0.08 * W, 0.08 * W);
  const up = along(0, -12);
  const panel = { backgroundColor: edge };
  const beside = { top: window.top, height: window.height };
  const centred = (size: number, moved = 0): ViewStyle => ({ left: (W - size) / 2 + moved });

  return (
    <View style={styles.whole} aria-hidden importantForAccessibility="no-hide-descendants">
      <View style={[styles.panel, panel, { top: 0, left: 0, right: 0, height: Math.max(0, window.top) }]}>
        <Animated.View
          style={[
            styles.blob,
            centred(S),
            { top: -0.58 * S, transform: [{ translateX: aside }, { translateY: up }] },
          ]}
        >
          <Blob size={S} color={accent} opacity={0.5} />
        </Animated.View>
      </View>
      <View style={[styles.panel, panel, { top: window.top + window.height, left: 0, right: 0, bottom: 0 }]}>
        <Animated.View
          style={[
            styles.blob,
            centred(S, -0.12 * W),
            {
              bottom: -0.58 * S,
              transform: [{ translateX: along(0.09 * W, -0.09 * W) }, { translateY: up }],
            },
          ]}
        >
          <Blob size={S} color={accentDeep} opacity={0.52} />
        </Animated.View>
        <Animated.View
          style={[
            styles.blob,
            centred(0.62 * S, 0.2 * W),
            {
              bottom: -0.32 * S,
              opacity: breath.interpolate({ inputRange: [0, 1], outputRange: [0.28, 0.6] }),
              transform: [
                { translateX: aside },
                { scale: breath.interpolate({ inputRange: [0, 1], outputRange: [1, 1.14] }) },
              ],
            },
          ]}
        >
          <Blob size={0.62 * S} color={cyan} opacity={0.85} />
        </Animated.View>
      </View>
      <View style={[styles.panel, panel, beside, { left: 0, width: Math.max(0, window.left) }]} />
      <View style={[styles.panel, panel, beside, { left: window.left + window.width, right: 0 }]} />
    </View>
  );
});

const styles = StyleSheet.create({
  whole: { ...FILL, pointerEvents: 'none' },
  panel: { position: 'absolute', overflow: 'hidden' },
  blob: { position: 'absolute' },
});
