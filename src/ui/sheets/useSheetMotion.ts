import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, PanResponder } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { motion } from '#/theme/tokens';
import { ANIMATION_TIMINGS, NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';

const SETTLE = ANIMATION_TIMINGS.easing;

/** A sheet is let go of when it was pulled down this far, or flicked. */
const FAR = 110;
const isFlick = (dy: number, vy: number) => dy > 60 && vy > 0.6;

/** Moves a sheet under the finger. A sheet that is not let go of, or may not close, springs back. */
function usePull(shift: Animated.Value, onPullDown: (() => void) | undefined) {
  const latest = useRef(onPullDown);
  latest.current = onPullDown;
  const isPulled = useRef(false);
  const [pull] = useState(() => {
    const back = () =>
      Animated.spring(shift, { toValue: 0, bounciness: 0, useNativeDriver: NATIVE_DRIVER }).start();
    const end = () => {
      back();
      // The browser still reports a click on what was pulled.
      setTimeout(() => {
        isPulled.current = false;
      });
    };
    return PanResponder.create({
      onPanResponderGrant: () => {
        isPulled.current = true;
      },
      onMoveShouldSetPanResponder: (_, { dx, dy }) =>
        latest.current !== undefined && dy > 6 && dy > Math.abs(dx),
      onPanResponderMove: (_, { dy }) => shift.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_, { dy, vy }) => {
        // Where the owner agrees to close, the way out takes over from the way back.
        end();
        if (dy > FAR || isFlick(dy, vy)) latest.current?.();
      },
      onPanResponderTerminate: end,
    }).panHandlers;
  });
  const tap = () => {
    if (!isPulled.current) latest.current?.();
  };
  return { pull, tap };
}

/**
 * Slides a sheet in from below and out again. It stays drawn until it is out of sight, and a sheet that is wanted
 * again on its way out comes back from where it is.
 */
export function useSheetMotion(
  visible: boolean,
  travel: number,
  onPullDown?: () => void,
  onGone?: () => void,
) {
  const [shown, setShown] = useState(visible);
  const shift = useAnimatedValue(travel);
  const dim = useAnimatedValue(0);
  const isAway = useRef(true);
  const { pull, tap } = usePull(shift, onPullDown);
  const gone = useRef(onGone);
  gone.current = onGone;
  if (visible && !shown) setShown(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a window that turns changes the way, not the sheet's state
  useEffect(() => {
    if (!shown) return;
    if (isAway.current) shift.setValue(travel);
    isAway.current = false;

    const { base, fast } = motion.duration;
    const move = (value: Animated.Value, toValue: number, easing: (at: number) => number) =>
      Animated.timing(value, {
        toValue,
        duration: isMotionReduced() ? 0 : visible ? base : fast,
        easing,
        useNativeDriver: NATIVE_DRIVER,
      });
    const ways = visible
      ? [move(shift, 0, SETTLE), move(dim, 1, Easing.out(Easing.quad))]
      : [
          move(shift, travel, Easing.in(Easing.quad)),
          move(dim, 0, Easing.in(Easing.quad)),
          // A second tap must not fall on what lies below, also where nothing moves and the sheet is gone at once.
          Animated.delay(fast),
        ];
    Animated.parallel(ways).start(({ finished }) => {
      if (!finished || visible) return;
      isAway.current = true;
      setShown(false);
      gone.current?.();
    });
  }, [visible, shown, shift, dim]);

  return { shown, shift, dim, pull, tap };
}
