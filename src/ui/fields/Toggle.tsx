/*
 * Draws a switch that holds no state of its own: a press only calls `onChange` with the opposite
 * of `value`, and the colour and the thumb's goal change once the caller passes the new `value`
 * back. Without `onChange` it is disabled.
 */
import { Animated, StyleSheet } from 'react-native';
import { motion } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFollowing } from '#/ui/motion';
import { useColors } from '#/ui/theme';

const WIDTH = 46;
const HEIGHT = 28;
/**
 * The track's padding and the smaller thumb cancel out: 46 - 2 * 3 leaves 40 inside, minus a thumb
 * of 22 is 18, the same as 46 - 28.
 */
const TRAVEL = WIDTH - HEIGHT;

/** A switch that looks the same on every device. */
export function Toggle({
  value,
  onChange,
  label,
  hint,
  color,
  disabled = false,
}: {
  value: boolean;
  onChange?: (value: boolean) => void;
  label?: string;
  hint?: string;
  color?: string;
  disabled?: boolean;
}) {
  const colors = useColors();
  const { fill } = useAccentColours(color);
  const place = useFollowing(value ? TRAVEL : 0, motion.duration.fast);
  return (
    <ScalePressable
      role="switch"
      aria-checked={value}
      accessibilityLabel={label}
      accessibilityHint={hint}
      disabled={disabled || !onChange}
      onPress={() => onChange?.(!value)}
      haptic={10}
      hitSlop={(44 - HEIGHT) / 2}
      style={[styles.track, { backgroundColor: value ? fill : colors.borderStrong }]}
    >
      <Animated.View style={[styles.thumb, { transform: [{ translateX: place }] }]} />
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  track: { width: WIDTH, height: HEIGHT, borderRadius: HEIGHT / 2, padding: 3 },
  thumb: { width: HEIGHT - 6, height: HEIGHT - 6, borderRadius: HEIGHT / 2, backgroundColor: '#FFFFFF' },
});
