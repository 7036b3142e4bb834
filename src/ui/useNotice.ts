import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Animated, type PointerEvent } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { NATIVE_DRIVER, useAnimatedValue } from './motion';

type Motion = {
  /** How far a message moves when it appears and disappears. */
  drop: number;
  enterMs: number;
  leaveMs: number;
};

/** When the pointer or focus leaves a message, it stays visible for at least this time. */
const LEAST_LEFT = 1500;

/**
 * The animation of a message that appears, stays for a while and disappears. `show` starts again if it is already
 * visible.
 */
export function useNotice({ drop, enterMs, leaveMs }: Motion) {
  const [visible, setVisible] = useState(false);
  const opacity = useAnimatedValue(0);
  const translateY = useAnimatedValue(drop);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const time = useRef({ left: 0, since: 0, onUp: () => {} });

  useEffect(() => () => clearTimeout(timer.current), []);

  const hide = useCallback(() => {
    clearTimeout(timer.current);
    const move = { duration: leaveMs, useNativeDriver: NATIVE_DRIVER };
    Animated.parallel([
      Animated.timing(opacity, { toValue: 0, ...move }),
      Animated.timing(translateY, { toValue: isMotionReduced() ? 0 : drop, ...move }),
    ]).start(({ finished }) => finished && setVisible(false));
  }, [opacity, translateY, drop, leaveMs]);

  const show = useCallback(
    (stayMs: number, onTimeUp = hide) => {
      setVisible(true);
      opacity.setValue(0);
      translateY.setValue(isMotionReduced() ? 0 : drop);
      Animated.parallel([
        Animated.timing(opacity, { toValue: 1, duration: enterMs, useNativeDriver: NATIVE_DRIVER }),
        Animated.spring(translateY, { toValue: 0, friction: 7, tension: 90, useNativeDriver: NATIVE_DRIVER }),
      ]).start();
      time.current = { left: stayMs, since: Date.now(), onUp: onTimeUp };
      clearTimeout(timer.current);
      timer.current = setTimeout(onTimeUp, stayMs);
    },
    [opacity, translateY, drop, enterMs, hide],
  );

  /**
   * The timer stops while the pointer or focus is on the message, so that there is enough time to use its button. A mouse
   * that only rests where the message appears doesn't count: it may wait for what is below.
   */
  const held = useMemo(() => {
    let isHeld = false;
    const hold = () => {
      if (isHeld) return;
      isHeld = true;
      clearTimeout(timer.current);
      time.current.left -= Date.now() - time.current.since;
    };
    const goOn = () => {
      if (!isHeld) return;
      isHeld = false;
      clearTimeout(timer.current);
      time.current.since = Date.now();
      timer.current = setTimeout(() => time.current.onUp(), Math.max(LEAST_LEFT, time.current.left));
    };
    const holdIfMoved = ({ nativeEvent }: PointerEvent) => {
      const { movementX, movementY } = nativeEvent as { movementX?: number; movementY?: number };
      if (movementX || movementY) hold();
    };
    return { onPointerMove: holdIfMoved, onPointerLeave: goOn, onFocus: hold, onBlur: goOn };
  }, []);

  return useMemo(
    () => ({ visible, opacity, translateY, show, hide, held }),
    [visible, opacity, translateY, show, hide, held],
  );
}
