import { ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync } from 'expo-haptics';
import { Vibration } from 'react-native';
import { noteFailure } from '#/core/failure';

/** A browser lets a page vibrate only after the first touch, and logs a warning before. */
const isTouched = () =>
  (globalThis.navigator as { userActivation?: { hasBeenActive: boolean } } | undefined)?.userActivation
    ?.hasBeenActive !== false;

/**
 * Vibrates for so many milliseconds, or in a pattern that begins with a pause. Does nothing where that isn't possible.
 */
export function vibrate(ms: number | number[]): void {
  if (!isTouched()) return;
  try {
    Vibration.vibrate(ms);
  } catch (error) {
    noteFailure(error);
  }
}

const STYLES = {
  soft: ImpactFeedbackStyle.Soft,
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
};

/** The phone's own feedback for a touch, where it has one: softer than a vibration. */
export function impact(strength: keyof typeof STYLES): void {
  if (isTouched()) impactAsync(STYLES[strength]).catch(noteFailure);
}

/** What the phone gives when something has succeeded. */
export function chime(): void {
  if (isTouched()) notificationAsync(NotificationFeedbackType.Success).catch(noteFailure);
}
