import { NavigationContext } from '@react-navigation/core';
import { startTransition, useContext, useEffect, useRef } from 'react';

/**
 * Runs when the user leaves the screen that this is part of. With `useIsFocused` the screen would be drawn again on every
 * visit, and the tap that leads to it would have to wait.
 */
export function useLeaving(leave: () => void): void {
  const navigation = useContext(NavigationContext);
  const latest = useRef(leave);
  latest.current = leave;
  useEffect(
    () => navigation?.addListener('blur', () => startTransition(() => latest.current())),
    [navigation],
  );
}
