import { Animated, StyleSheet, View } from 'react-native';
import { useAccentColours } from '#/ui/accent';
import { inOutQuad, Pulse, thereAndBack, useLoop } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';

const CORNERS = [
  { top: 0, left: 0, borderTopWidth: 3, borderLeftWidth: 3, borderTopLeftRadius: 7 },
  { top: 0, right: 0, borderTopWidth: 3, borderRightWidth: 3, borderTopRightRadius: 7 },
  { bottom: 0, left: 0, borderBottomWidth: 3, borderLeftWidth: 3, borderBottomLeftRadius: 7 },
  { bottom: 0, right: 0, borderBottomWidth: 3, borderRightWidth: 3, borderBottomRightRadius: 7 },
] as const;

/** Four corners that show where to hold the code, with a moving line between them. */
export function ScanFrame({ size }: { size: number }) {
  const { accent } = useAccentColours();
  const sweep = useLoop(0, thereAndBack(1700, inOutQuad), { still: 0.5 });
  const translateY = sweep.interpolate({ inputRange: [0, 1], outputRange: [0.08 * size, 0.88 * size] });
  return (
    <View style={{ width: size, height: size, pointerEvents: 'none' }} aria-hidden>
      <Pulse style={FILL}>
        {CORNERS.map((corner, at) => (
          <View key={at} style={[styles.corner, corner, { borderColor: accent }]} />
        ))}
      </Pulse>
      <Animated.View style={[styles.beam, { backgroundColor: accent, transform: [{ translateY }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', width: 32, height: 32 },
  beam: { width: '90%', height: 3, borderRadius: 2, alignSelf: 'center' },
});
