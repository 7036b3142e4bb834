import { useEffect, useMemo } from 'react';
import { Animated, Easing } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { withAlpha } from '#/theme/colour';
import { useAnimatedValue } from '#/ui/motion';

/** One pulse: up, a moment, and down again. */
export const PULSE_MS = 2000;
const TINT = '#0F766E';

const idsOf = (ids: unknown): string[] =>
  ids === undefined || ids === null ? [] : (Array.isArray(ids) ? ids : [ids]).map(String);

/** The entries that somebody was led to. */
export function useHighlightSet(ids: unknown): ReadonlySet<string> {
  const asked = idsOf(ids).join('|');
  return useMemo(() => new Set(asked ? asked.split('|') : []), [asked]);
}

/** Lights up the background of an entry once, so that the eye finds what is new. */
export function useHighlightPulse(id: string, set: ReadonlySet<string>, { tint = TINT } = {}) {
  const active = set.has(id);
  const progress = useAnimatedValue(0);
  useEffect(() => {
    if (!active) return;
    const to = (toValue: number, easing: (value: number) => number) =>
      Animated.timing(progress, { toValue, duration: 700, easing, useNativeDriver: false });
    progress.setValue(isMotionReduced() ? 1 : 0);
    const pulse = Animated.sequence([
      to(1, Easing.out(Easing.cubic)),
      Animated.delay(PULSE_MS - 1400),
      to(0, Easing.in(Easing.cubic)),
    ]);
    pulse.start();
    return () => pulse.stop();
  }, [active, progress]);
  const backgroundColor = progress.interpolate({
    inputRange: [0, 1],
    outputRange: ['rgba(0,0,0,0)', withAlpha(tint, 0.16)],
  });
  return { active, progress, animatedStyle: active ? { backgroundColor } : null };
}
