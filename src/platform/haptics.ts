import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';
import { Vibration } from 'react-native';
import { noteFailure } from '#/core/failure';

/**
 * A short tick under the finger, or a pattern that begins with a pause. A device that cannot vibrate, or may not,
 * stays still.
 */
export function vibrate(ms: number | number[]): void {
  try {
    Vibration.vibrate(ms);
  } catch (error) {
    noteFailure(error);
    // Feeling nothing is no failure.
  }
}

/** A tap that is felt in the whole hand, apart from the vibrator's ticks. */
export function impact(strength: 'light' | 'medium'): void {
  const style = strength === 'light' ? ImpactFeedbackStyle.Light : ImpactFeedbackStyle.Medium;
  impactAsync(style).catch(noteFailure);
}
