import { NavigationContext } from '@react-navigation/core';
import { startTransition, useContext, useEffect, useRef } from 'react';

/**
 * Calls `leave` when the user leaves this screen. Unlike `useIsFocused` it doesn't render the screen again on every
 * visit, which would delay the tap that opens it.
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
