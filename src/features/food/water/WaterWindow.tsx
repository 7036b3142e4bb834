import { type ReactNode, useEffect } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { isMotionReduced } from '#/platform/reducedMotion';
import { watchTilt } from '#/platform/tilt';
import { Float, NATIVE_DRIVER, useAnimatedValue, useFollowing, useLoop } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { buildWavePath, WAVELENGTH } from './wave';

const SIDE = 200;
const RIM = 6;
const INSIDE = SIDE - 2 * RIM;
const CREST = 7;
const LAYER = 440;
const LAYER_LEFT = 120;

/** The water's surface stays level while the phone is tilted, up to this angle. */
const MOST_DEGREES = 12;

const BUBBLES = [
  { left: 44, bottom: 30, size: 8 },
  { left: 120, bottom: 52, size: 6 },
  { left: 150, bottom: 24, size: 10 },
];

function useTilt(): Animated.Value {
  const lean = useAnimatedValue(0);
  useEffect(() => {
    if (isMotionReduced()) return;
    return watchTilt((toValue) =>
      Animated.spring(lean, { toValue, friction: 6, useNativeDriver: NATIVE_DRIVER }).start(),
    );
  }, [lean]);
  return lean;
}

function Wave({ ms, color, phase }: { ms: number; color: string; phase: number }) {
  const slide = useLoop(0, [
    { to: -WAVELENGTH, ms },
    { to: 0, ms: 0 },
  ]);
  return (
    <Animated.View style={[styles.layer, { transform: [{ translateX: slide }] }]}>
      <Svg width={LAYER} height={LAYER} viewBox={`${-LAYER_LEFT} 0 ${LAYER} ${LAYER}`}>
        <Path d={buildWavePath(CREST, CREST, phase)} fill={color} />
      </Svg>
    </Animated.View>
  );
}

/** A round window filled up to the share of the goal that was drunk. */
export function WaterWindow({ share, children }: { share: number; children: ReactNode }) {
  const lean = useTilt();
  const level = useFollowing(share, 700, Easing.out(Easing.cubic));
  const water = {
    transform: [
      { translateY: level.interpolate({ inputRange: [0, 1], outputRange: [INSIDE + CREST, -2 * CREST] }) },
      {
        rotate: lean.interpolate({
          inputRange: [-1, 1],
          outputRange: [`${-MOST_DEGREES}deg`, `${MOST_DEGREES}deg`],
        }),
      },
    ],
  };
  return (
    <View style={styles.window}>
      <Animated.View style={[FILL, water]} aria-hidden>
        <Wave ms={5200} color="rgba(255,255,255,0.16)" phase={62} />
        <Wave ms={3600} color="rgba(255,255,255,0.26)" phase={0} />
      </Animated.View>
      {share > 0.3
        ? BUBBLES.map(({ size, ...place }) => (
            <Float
              key={place.left}
              distance={14}
              style={[styles.bubble, place, { width: size, height: size }]}
            />
          ))
        : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  window: {
    width: SIDE,
    height: SIDE,
    borderRadius: SIDE / 2,
    borderWidth: RIM,
    borderColor: '#FFFFFF',
    backgroundColor: 'rgba(255,255,255,0.1)',
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
  },
  // Wider than the window, so that its edges stay out of sight while the waves move and tilt.
  layer: { position: 'absolute', top: 0, left: -LAYER_LEFT, width: LAYER, height: LAYER },
  bubble: { position: 'absolute', borderRadius: 8, backgroundColor: 'rgba(255,255,255,0.4)' },
});
