import { useEffect, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { clamp } from '#/core/read';
import { isMotionReduced } from '#/platform/reducedMotion';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ANIMATION_TIMINGS } from '#/ui/motion';
import { useOnHill } from '#/ui/surfaces/hillContext';
import { useColors } from '#/ui/theme';

export const percent = (share: number) => `${clamp(share, 0, 1) * 100}%` as const;

/** The colours of a chart, on a card or on a hill. */
export function useMarks(color?: string) {
  const white = useOnHill();
  const colors = useColors();
  const colours = useAccentColours(color);
  return white
    ? { full: color ?? onHill.text, track: onHill.track, needle: onHill.text, paper: colours.hill }
    : { full: color ?? colours.accent, track: colours.track, needle: colors.text, paper: colors.surface };
}

export type Spoken = {
  /**
   * What a screen reader says instead of the chart. Without it the chart is skipped, and the text beside it has to be
   * enough.
   */
  label?: string;
  style?: StyleProp<ViewStyle>;
};

export const spoken = (label?: string) =>
  label
    ? ({ accessible: true, role: 'img', 'aria-label': label } as const)
    : ({ 'aria-hidden': true } as const);

const GROW_MS = 780;

/** Animates from the last values, or from zero, to the new ones. */
export function useGrownValues(
  values: readonly number[],
  { fromNothing = false, ms = GROW_MS }: { fromNothing?: boolean; ms?: number } = {},
): readonly number[] {
  const [shown, setShown] = useState(() =>
    fromNothing && !isMotionReduced() ? values.map(() => 0) : values,
  );
  const last = useRef(shown);
  last.current = shown;
  const goal = values.join(' ');
  useEffect(() => {
    const [from, to] = [last.current, goal ? goal.split(' ').map(Number) : []];
    if (from.join(' ') === goal) return;
    if (isMotionReduced()) {
      setShown(to);
      return;
    }
    const begun = Date.now();
    let frame = requestAnimationFrame(function walk() {
      const way = ANIMATION_TIMINGS.easing(Math.min(1, (Date.now() - begun) / ms));
      setShown(way < 1 ? to.map((value, at) => (from[at] ?? 0) + (value - (from[at] ?? 0)) * way) : to);
      if (way < 1) frame = requestAnimationFrame(walk);
    });
    return () => cancelAnimationFrame(frame);
  }, [goal, ms]);
  return shown;
}
