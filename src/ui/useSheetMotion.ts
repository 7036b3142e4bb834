import { useEffect, useMemo, useState } from 'react';
import { Animated, Easing, PanResponder } from 'react-native';
import { motion } from '#/theme/tokens';
import { NATIVE_DRIVER, useAnimatedValue } from './motion';

const SETTLE = Easing.bezier(0.22, 1, 0.36, 1);

/** From here on a sheet that was pulled down is let go of. */
const LET_GO = { distance: 90, speed: 0.6 };

/**
 * Slides a sheet in from below and out again. It stays drawn until it is out of sight, and a sheet that is wanted
 * again on its way out comes back from where it is.
 */
export function useSheetMotion(visible: boolean, travel: number, onPullDown?: () => void) {
  const [shown, setShown] = useState(visible);
  const shift = useAnimatedValue(travel);
  const dim = useAnimatedValue(0);
  if (visible && !shown) setShown(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a window that turns changes the way, not the sheet's state
  useEffect(() => {
    if (!shown) return;
    const { base, fast } = motion.duration;
    const move = (value: Animated.Value, toValue: number, duration: number, easing: (at: number) => number) =>
      Animated.timing(value, { toValue, duration, easing, useNativeDriver: NATIVE_DRIVER });
    const ways = visible
      ? [move(shift, 0, base, SETTLE), move(dim, 1, base, Easing.out(Easing.quad))]
      : [move(shift, travel, fast, Easing.in(Easing.quad)), move(dim, 0, fast, Easing.in(Easing.quad))];
    Animated.parallel(ways).start(({ finished }) => {
      if (finished && !visible) setShown(false);
    });
  }, [visible, shown, shift, dim]);

  const pull = useMemo(() => {
    const back = () =>
      Animated.spring(shift, { toValue: 0, bounciness: 0, useNativeDriver: NATIVE_DRIVER }).start();
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > 6 && dy > Math.abs(dx),
      onPanResponderMove: (_, { dy }) => shift.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_, { dy, vy }) => {
        // The owner may refuse to close; where it agrees, the way out takes over from the way back.
        back();
        if (dy > LET_GO.distance || vy > LET_GO.speed) onPullDown?.();
      },
      onPanResponderTerminate: back,
    }).panHandlers;
  }, [shift, onPullDown]);

  return { shown, shift, dim, pull: onPullDown ? pull : undefined };
}
