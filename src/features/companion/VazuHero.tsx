import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { uid } from '#/core/ids';
import type { CompanionMood } from '#/data/companion/stages';
import { vibrate } from '#/platform/haptics';
import { isMotionReduced } from '#/platform/reducedMotion';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { NATIVE_DRIVER, Pulse, useAnimatedValue } from '#/ui/motion';
import { Vazu } from '#/ui/people/Vazu';
import { useTheme } from '#/ui/theme';

const SPARK_COLORS = ['#2DD4BF', '#FB7B45', '#F2C14E', '#34D399', '#22D3EE', '#A78BFA', '#F472B6'];
const BLOOM_MS = { in: 480, out: 720 };

type Spark = { id: string; color: string; dx: number; dy: number; value: Animated.Value };

/** An animation of sparks that fly apart and fade. */
function useSparks() {
  const [sparks, setSparks] = useState<Spark[]>([]);
  const burst = (count: number, near: number, far: number) => {
    if (isMotionReduced()) return;
    const created = Array.from({ length: count }, (_, at): Spark => {
      const angle = Math.random() * 2 * Math.PI;
      const speed = near + Math.random() * (far - near);
      return {
        id: uid(),
        color: SPARK_COLORS[at % SPARK_COLORS.length]!,
        dx: Math.cos(angle) * speed,
        dy: Math.sin(angle) * speed,
        value: new Animated.Value(0),
      };
    });
    setSparks((live) => [...live, ...created]);
    for (const { id, value } of created) {
      Animated.timing(value, {
        toValue: 1,
        duration: 550 + Math.random() * 400,
        easing: Easing.out(Easing.cubic),
        useNativeDriver: NATIVE_DRIVER,
      }).start(() => setSparks((live) => live.filter((spark) => spark.id !== id)));
    }
  };
  const drawn = sparks.map(({ id, color, dx, dy, value }) => (
    <Animated.View
      key={id}
      style={[
        styles.spark,
        {
          backgroundColor: color,
          opacity: value.interpolate({ inputRange: [0, 0.7, 1], outputRange: [1, 0.9, 0] }),
          transform: [
            { translateX: Animated.multiply(value, dx) },
            { translateY: Animated.multiply(value, dy) },
            { scale: value.interpolate({ inputRange: [0, 1], outputRange: [1, 0.2] }) },
          ],
        },
      ]}
    />
  ));
  return { burst, drawn };
}

/** Vazu with its animations: breathing, a reaction to taps, and the change to a new stage. */
export function VazuHero({
  stage,
  mood,
  size,
  onPoke,
}: {
  stage: number;
  mood: CompanionMood;
  size: number;
  onPoke?: () => void;
}) {
  const { isDark } = useTheme();
  const [shown, setShown] = useState(stage);
  const was = useRef(stage);
  const squash = useAnimatedValue(0);
  const bloom = useAnimatedValue(0);
  const { burst, drawn } = useSparks();

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the stage changes
  useEffect(() => {
    const hasGrown = stage > was.current;
    was.current = stage;
    if (!hasGrown || isMotionReduced()) {
      setShown(stage);
      return;
    }
    burst(18, 80, 200);
    const light = (toValue: number, duration: number) =>
      Animated.timing(bloom, { toValue, duration, useNativeDriver: NATIVE_DRIVER });
    bloom.setValue(0);
    // The figure changes while it is covered by light.
    light(0.5, BLOOM_MS.in).start(({ finished }) => {
      setShown(stage);
      if (!finished) return;
      burst(14, 60, 170);
      light(1, BLOOM_MS.out).start();
    });
  }, [stage]);

  const poke = () => {
    vibrate(12);
    squash.setValue(0);
    if (!isMotionReduced()) {
      const spring = (toValue: number) =>
        Animated.spring(squash, { toValue, speed: 16, bounciness: 14, useNativeDriver: NATIVE_DRIVER });
      Animated.sequence([spring(1), spring(0)]).start();
    }
    burst(10, 60, 130);
    onPoke?.();
  };
  const along = (from: number, to: number) =>
    squash.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  return (
    <ScalePressable accessibilityLabel="Vazu" onPress={poke} scaleTo={1} style={styles.hero}>
      <Animated.View style={{ transform: [{ scaleX: along(1, 1.06) }, { scaleY: along(1, 0.94) }] }}>
        <Pulse scale={1.012} duration={2600}>
          <Vazu stage={shown} mood={mood} size={size} dark={isDark} />
        </Pulse>
      </Animated.View>
      <View style={styles.middle}>
        <Animated.View
          style={[
            styles.bloom,
            {
              opacity: bloom.interpolate({ inputRange: [0, 0.5, 0.62, 1], outputRange: [0, 1, 1, 0] }),
              transform: [
                { scale: bloom.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0.1, 1.3, 1.7] }) },
              ],
            },
          ]}
        />
        {drawn}
      </View>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center' },
  middle: {
    position: 'absolute',
    top: '56%',
    left: '50%',
    width: 0,
    height: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  bloom: { position: 'absolute', width: 280, height: 280, borderRadius: 140, backgroundColor: '#FFF4CF' },
  spark: { position: 'absolute', width: 10, height: 10, borderRadius: 5 },
});
