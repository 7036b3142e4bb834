import { useEffect, useMemo } from 'react';
import { Animated, Easing } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import { withAlpha } from '#/theme/colour';
import { useAnimatedValue } from '#/ui/motion';

/** The duration of one pulse. */
export const PULSE_MS = 2000;
const TINT = '#0F766E';

const idsOf = (ids: unknown): string[] =>
  ids === undefined || ids === null ? [] : (Array.isArray(ids) ? ids : [ids]).map(String);

/** The ids of the entries to highlight. */
export function useHighlightSet(ids: unknown): ReadonlySet<string> {
  const asked = idsOf(ids).join('|');
  return useMemo(() => new Set(asked ? asked.split('|') : []), [asked]);
}

/** Highlights the background of an entry for a moment, to show which one is new. */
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
      // The rest of the time, because appearing and fading take 700 ms each.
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
