import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { useLoop } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';

const COLOURS = ['#5EEAD4', '#FCD34D', '#BAE6FD', '#FFFFFF'];
const COUNT = 22;

const between = (least: number, most: number) => round(least + (most - least) * Math.random());

const drawMote = () => ({
  left: `${between(4, 94)}%` as const,
  top: `${between(10, 72)}%` as const,
  size: between(3, 7),
  color: COLOURS[Math.floor(Math.random() * COLOURS.length)],
  ms: between(2600, 5200),
  wait: between(0, 2400),
});

/** Small lights that rise and fade behind the quick actions. */
export function Motes() {
  const [motes] = useState(() => Array.from({ length: COUNT }, drawMote));
  return (
    <View style={styles.layer}>
      {motes.map((mote, at) => (
        <Mote key={at} {...mote} />
      ))}
    </View>
  );
}

function Mote({ left, top, size, color, ms, wait }: ReturnType<typeof drawMote>) {
  const life = useLoop(0, [{ to: 1, ms, wait }]);
  const along = (inputRange: number[], outputRange: number[]) =>
    life.interpolate({ inputRange, outputRange });
  return (
    <Animated.View
      style={{
        position: 'absolute',
        left,
        top,
        width: size,
        height: size,
        borderRadius: size / 2,
        backgroundColor: color,
        opacity: along([0, 0.2, 0.8, 1], [0, 0.9, 0.7, 0]),
        transform: [{ translateY: along([0, 1], [14, -46]) }, { scale: along([0, 1], [0.6, 1.05]) }],
      }}
    />
  );
}

const styles = StyleSheet.create({ layer: { ...FILL, pointerEvents: 'none' } });
