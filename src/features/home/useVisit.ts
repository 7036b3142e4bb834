import { NavigationContext } from '@react-navigation/core';
import { useContext, useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';
import { dayKey, MINUTE } from '#/core/days';
import { dayPhase } from '#/rules/today/day';

/** Coming back within this time continues the same visit. */
const SAME_VISIT = 10 * MINUTE;

/**
 * When the current visit to the home began. Its texts and the order of its blocks stay the same until the next visit,
 * which begins after some time away, on a new day, and with another part of the day.
 */
export function useVisit(): Date {
  const navigation = useContext(NavigationContext);
  const [began, setBegan] = useState(() => new Date());
  const left = useRef<number | null>(null);
  useEffect(() => {
    const leave = () => {
      left.current ??= Date.now();
    };
    const come = () => {
      const away = left.current === null ? 0 : Date.now() - left.current;
      left.current = null;
      setBegan((known) => (away >= SAME_VISIT || dayKey(known) !== dayKey() ? new Date() : known));
    };
    const forget = [navigation?.addListener('blur', leave), navigation?.addListener('focus', come)];
    // A home that stays open would still say good morning in the evening.
    const timer = setInterval(() => {
      const now = new Date();
      const isOther = (known: Date) =>
        dayKey(known) !== dayKey(now) || dayPhase(known).key !== dayPhase(now).key;
      setBegan((known) => (isOther(known) ? now : known));
    }, MINUTE);
    const app = AppState.addEventListener('change', (state) => {
      if (state !== 'active') leave();
      // The user may come back to another tab.
      else if (navigation?.isFocused() !== false) come();
    });
    return () => {
      for (const stop of forget) stop?.();
      app.remove();
      clearInterval(timer);
    };
  }, [navigation]);
  return began;
}
