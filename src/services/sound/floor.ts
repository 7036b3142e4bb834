/** Whatever can be heard: a track, somebody who speaks. */
type Speaker = { pause: () => void };

let speaking: Speaker | null = null;

/** One voice at a time in the whole app: whoever begins pauses the one before. */
export function takeFloor(speaker: Speaker | null): void {
  const before = speaking;
  speaking = speaker;
  if (before !== speaker) before?.pause();
}

export function leaveFloor(speaker: Speaker): void {
  if (speaking === speaker) speaking = null;
}

/** For who is about to listen, or speaks with a voice of their own: what was playing waits, and can go on later. */
export const pauseSound = (): void => takeFloor(null);
