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

/** Pauses what is playing, as before a dictation. It can go on later. */
export const pauseSound = (): void => takeFloor(null);
