import { useMemo, useRef } from 'react';
import { PanResponder } from 'react-native';

/** How far the finger has to move sideways. */
const MIN_DISTANCE = 40;

/**
 * Calls `onMove` with 1 or -1 after a swipe to the left or right: `<View {...useSwipe((by) => …)}>`. There must also be
 * a button that does the same.
 */
export function useSwipe(onMove: (by: 1 | -1) => void) {
  const move = useRef(onMove);
  move.current = onMove;
  return useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 16 && Math.abs(dx) > 2 * Math.abs(dy),
        onPanResponderRelease: (_, { dx }) => {
          if (Math.abs(dx) > MIN_DISTANCE) move.current(dx < 0 ? 1 : -1);
        },
        onPanResponderTerminationRequest: () => false,
      }).panHandlers,
    [],
  );
}
