/** Whatever makes sound: a track, or the device reading aloud. */
type Speaker = { pause: () => void };

let speaking: Speaker | null = null;

/** Only one thing sounds at a time in the whole app: whoever begins pauses the one before. */
export function takeFloor(speaker: Speaker | null): void {
  const before = speaking;
  speaking = speaker;
  if (before !== speaker) before?.pause();
}

export function leaveFloor(speaker: Speaker): void {
  if (speaking === speaker) speaking = null;
}

let isHeld = false;

/**
 * Keeps the app silent until the returned function is called. While the microphone records, a player would be heard in
 * the recording. It would also change how the phone treats the app's sound, which ends a recording in the background.
 */
export function holdFloor(): () => void {
  takeFloor(null);
  isHeld = true;
  return () => {
    isHeld = false;
  };
}

export const isFloorHeld = (): boolean => isHeld;

/** Pauses what is playing, as before a dictation. It can go on later. */
export const pauseSound = (): void => takeFloor(null);
