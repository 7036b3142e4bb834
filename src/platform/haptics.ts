import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';
import { Vibration } from 'react-native';
import { noteFailure } from '#/core/failure';

/** A browser lets a page vibrate only once somebody has touched it, and complains about whoever tries before. */
const isTouched = () =>
  (globalThis.navigator as { userActivation?: { hasBeenActive: boolean } } | undefined)?.userActivation
    ?.hasBeenActive !== false;

/**
 * A short tick under the finger, or a pattern that begins with a pause. A device that cannot vibrate, or may not,
 * stays still.
 */
export function vibrate(ms: number | number[]): void {
  if (!isTouched()) return;
  try {
    Vibration.vibrate(ms);
  } catch (error) {
    noteFailure(error);
  }
}

/** A tap that is felt in the whole hand, apart from the vibrator's ticks. */
export function impact(strength: 'light' | 'medium'): void {
  if (!isTouched()) return;
  const style = strength === 'light' ? ImpactFeedbackStyle.Light : ImpactFeedbackStyle.Medium;
  impactAsync(style).catch(noteFailure);
}
