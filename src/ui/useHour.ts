import { NavigationContext } from '@react-navigation/core';
import { useContext, useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { quarterOf } from '#/theme/ground';

/** The hour of the sky. It changes when a screen opens or the app comes back, never while it is looked at. */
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
