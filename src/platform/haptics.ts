import { Vibration } from 'react-native';

/** A short tick under the finger. A device that cannot vibrate, or may not, stays still. */
export function vibrate(ms: number): void {
  try {
    Vibration.vibrate(ms);
  } catch {
    // Feeling nothing is no failure.
  }
}
