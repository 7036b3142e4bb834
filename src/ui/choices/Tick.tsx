import { memo, type ReactNode, useEffect, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { withAlpha } from '#/theme/colour';
import { dimensions } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';
import { Icon, type IconName } from '#/ui/text/Icon';

/** An animation that plays when it is ticked. */
function usePop(done: boolean) {
  const size = useAnimatedValue(1);
  const was = useRef(done);
  useEffect(() => {
    const ticked = done && !was.current;
    was.current = done;
    if (!ticked || isMotionReduced()) return;
    size.setValue(0.6);
    Animated.spring(size, { toValue: 1, speed: 24, bounciness: 12, useNativeDriver: NATIVE_DRIVER }).start();
  }, [size, done]);
  return { transform: [{ scale: size }] };
}

/**
 * A round checkbox, or a square one for one of several choices. Before it is ticked it can show an icon or a drawing.
 */
export const Tick = memo(function Tick({
  done,
  onPress,
  label,
  icon,
  drawing,
  square = false,
  size = icon || drawing ? 44 : square ? 24 : 36,
  color,
}: {
  done: boolean;
  /** Without it, it is only drawn: the row around it is the checkbox. */
  onPress?: () => void;
  /** The name of the item, for screen readers. */
  label: string;
  icon?: IconName | (string & {});
  drawing?: ReactNode;
  square?: boolean;
  size?: number;
  color?: string;
}) {
  const { accent, ink, fill } = useAccentColours(color);
  const hasSign = Boolean(icon || drawing);
  const side = done && hasSign ? 36 : size;
  const look = {
    width: side,
    height: side,
    margin: (size - side) / 2,
    borderRadius: square ? side / 3 : side / 2,
    ...(done
      ? { backgroundColor: fill }
      : { borderWidth: 2, borderColor: hasSign ? accent : withAlpha(ink, 0.55) }),
  };
  const face = (
    <Animated.View style={usePop(done)}>
      {done ? (
        <Icon name="checkmark" size={Math.round(side * 0.55)} color="#FFFFFF" />
      ) : icon ? (
        <Icon name={icon} size={20} color={accent} />
      ) : (
        drawing
      )}
    </Animated.View>
  );
  return onPress ? (
    <ScalePressable
      role="checkbox"
      aria-checked={done}
      accessibilityLabel={label}
      onPress={onPress}
      haptic={10}
      hitSlop={Math.max(0, (dimensions.touchMin - side) / 2)}
      style={[styles.tick, look]}
    >
      {face}
    </ScalePressable>
  ) : (
    <View aria-hidden style={[styles.tick, look]}>
      {face}
    </View>
  );
});

const styles = StyleSheet.create({ tick: { alignItems: 'center', justifyContent: 'center' } });
