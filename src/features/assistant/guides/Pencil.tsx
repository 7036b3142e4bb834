import { Animated, StyleSheet } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { inOutSine, thereAndBack, useLoop } from '#/ui/motion';

const LENGTH = 56;
const WIDTH = 11;

/** A pencil with its tip at the left. It moves while `writing` and lies flat while `lying`. */
export function Pencil({ writing = false, lying = false }: { writing?: boolean; lying?: boolean }) {
  const stroke = useLoop(0, thereAndBack(180, inOutSine), { running: writing });
  const move = stroke.interpolate({ inputRange: [0, 1], outputRange: [0, 7] });
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.pencil,
        { transform: [{ translateX: move }, { rotate: lying ? '-5deg' : '-32deg' }] },
        lying ? styles.lying : styles.standing,
      ]}
    >
      <Svg width={LENGTH} height={WIDTH} viewBox="0 0 71 14">
        <Path d="M0 7 14 0.5V13.5Z" fill="#F7DFC0" />
        <Path d="M0 7 5.6 4.4V9.6Z" fill="#22303A" />
        <Rect x={14} y={0.5} width={44} height={13} fill="#FFCF7D" />
        <Rect x={14} y={5} width={44} height={4} fill="#FFE3AE" />
        <Path d="M58 0.5h6.5a6.5 6.5 0 0 1 0 13H58Z" fill="#FFFFFF" />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  pencil: { width: LENGTH, height: WIDTH, transformOrigin: 'left center' },
  standing: { position: 'absolute', left: 5, bottom: -6 },
  lying: { alignSelf: 'flex-end', marginTop: -4 },
});
