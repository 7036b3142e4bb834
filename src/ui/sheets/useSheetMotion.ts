import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, PanResponder } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { motion } from '#/theme/tokens';
import { ANIMATION_TIMINGS, NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';

const SETTLE = ANIMATION_TIMINGS.easing;

/** A sheet closes if it was dragged down this far or moved down quickly. */
const FAR = 110;
const isFlick = (dy: number, vy: number) => dy > 60 && vy > 0.6;

/** Lets the user drag a sheet down. If that doesn't close it, it moves back. */
function usePull(shift: Animated.Value, onPullDown: (() => void) | undefined) {
  const latest = useRef(onPullDown);
  latest.current = onPullDown;
  const isPulled = useRef(false);
  const [pull] = useState(() => {
    const back = () =>
      Animated.spring(shift, { toValue: 0, bounciness: 0, useNativeDriver: NATIVE_DRIVER }).start();
    const end = () => {
      back();
      // After dragging, the browser still sends a click.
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
        // If the caller closes the sheet, the closing animation replaces the one that moves it back.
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
 * The animation of a sheet that opens and closes. `shown` stays true until it has disappeared. If it is opened again
 * while closing, it moves back from where it is.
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
  const latestMove = useRef(0);
  const { pull, tap } = usePull(shift, onPullDown);
  const gone = useRef(onGone);
  gone.current = onGone;
  if (visible && !shown) setShown(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `travel` doesn't open or close the sheet
  useEffect(() => {
    if (!shown) return;
    if (isAway.current) shift.setValue(travel);
    isAway.current = false;
    const ownMove = ++latestMove.current;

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
          // Keeps the sheet's window for a moment, so that a second tap doesn't hit the screen below.
          Animated.delay(fast),
        ];
    // A finger that still drags the sheet ends its closing early. It is closed all the same, or its window would lie over
    // the page for good, unseen.
    Animated.parallel(ways).start(() => {
      if (visible || ownMove !== latestMove.current) return;
      isAway.current = true;
      setShown(false);
      gone.current?.();
    });
  }, [visible, shown, shift, dim]);

  return { shown, shift, dim, pull, tap };
}
