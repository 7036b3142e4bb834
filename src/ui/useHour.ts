import { NavigationContext } from '@react-navigation/core';
import { useContext, useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { quarterOf } from '#/theme/ground';

/**
 * The hour shown by the sky. It is updated when a screen is focused or the app comes to the foreground, not while the
 * user looks at it.
 */
export function useHour(): number {
  const navigation = useContext(NavigationContext);
  const [hour, setHour] = useState(() => quarterOf());
  useEffect(() => {
    const look = () => setHour(quarterOf());
    const forget = navigation?.addListener('focus', look);
    const returning = AppState.addEventListener('change', (state) => state === 'active' && look());
    return () => {
      forget?.();
      returning.remove();
    };
  }, [navigation]);
  return hour;
}
