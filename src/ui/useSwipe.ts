import { useMemo, useRef } from 'react';
import { PanResponder } from 'react-native';

/** So far a finger goes sideways before it means another page, and twice as far as up or down. */
const FAR = 40;

/** Sideways to what comes before or after: `<View {...useSwipe((by) => …)}>`. The same has to be there as a button. */
export function useSwipe(onMove: (by: 1 | -1) => void) {
  const move = useRef(onMove);
  move.current = onMove;
  return useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > 16 && Math.abs(dx) > 2 * Math.abs(dy),
        onPanResponderRelease: (_, { dx }) => {
          if (Math.abs(dx) > FAR) move.current(dx < 0 ? 1 : -1);
        },
        onPanResponderTerminationRequest: () => false,
      }).panHandlers,
    [],
  );
}
