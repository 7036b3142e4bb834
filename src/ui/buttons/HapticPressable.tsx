import { Pressable, type PressableProps } from 'react-native';
import { vibrate } from '#/platform/haptics';
import { touchRoom } from '#/platform/touchRoom';
import { dimensions } from '#/theme/tokens';
import { isSecondTap } from '#/ui/secondTap';

/** A tappable area without a style of its own, with haptic feedback. */
export function HapticPressable({
  onPress,
  pulseMs = 10,
  hitSlop = dimensions.hitSlop,
  ...rest
}: PressableProps & { pulseMs?: number }) {
  return (
    <Pressable
      hitSlop={hitSlop}
      {...touchRoom(hitSlop)}
      {...rest}
      onPress={(event) => {
        if (isSecondTap(event, rest.accessibilityLabel ?? rest['aria-label'])) return;
        if (pulseMs) vibrate(pulseMs);
        onPress?.(event);
      }}
    />
  );
}
