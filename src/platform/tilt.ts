import { Accelerometer } from 'expo-sensors';
import { noteFailure } from '#/core/failure';
import { clamp } from '#/core/read';

const INTERVAL_MS = 100;

/** Tells how far the phone leans to a side, from -1 to 1, until the answer is called. Some devices never say. */
export function watchTilt(tell: (lean: number) => void): () => void {
  try {
    Accelerometer.setUpdateInterval(INTERVAL_MS);
    const listening = Accelerometer.addListener(({ x }) => tell(clamp(x, -1, 1)));
    return () => listening.remove();
  } catch (error) {
    noteFailure(error);
    return () => {};
  }
}
