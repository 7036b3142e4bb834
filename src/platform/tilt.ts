import { Accelerometer } from 'expo-sensors';
import { noteFailure } from '#/core/failure';
import { clamp } from '#/core/read';

const INTERVAL_MS = 100;

/** Tells what the phone feels of gravity along its three axes, until the returned function is called. */
export function watchGravity(tell: (gravity: { x: number; y: number; z: number }) => void): () => void {
  try {
    Accelerometer.setUpdateInterval(INTERVAL_MS);
    const listening = Accelerometer.addListener(tell);
    return () => listening.remove();
  } catch (error) {
    noteFailure(error);
    return () => {};
  }
}

/** Tells how far the phone leans to a side, from -1 to 1. */
export const watchTilt = (tell: (lean: number) => void): (() => void) =>
  watchGravity(({ x }) => tell(clamp(x, -1, 1)));
