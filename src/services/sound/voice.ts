import { useSyncExternalStore } from 'react';
import { type Audible, piecesOf } from './pieces';
import { createTrack, type Track, type TrackState } from './track';

// What is read aloud without buttons of its own: it begins at once, and what interrupts it ends it.

/** How it came that the voice is silent again. */
export type VoiceEnd = 'finished' | 'stopped' | 'failed';

type Speaking = { text: string; track: Track; end: (how: VoiceEnd) => void };

let speaking: Speaking | null = null;
const listeners = new Set<() => void>();

const tell = () => {
  for (const listener of listeners) listener();
};

/**
 * Reads a text aloud, or plays a recording, in the place of what was heard before. `onDone` is called once, however it
 * ends.
 */
export function playVoice(
  what: string | Audible,
  { onDone }: { onDone?: (how: VoiceEnd) => void } = {},
): void {
  stopVoice();
  const audible = typeof what === 'string' ? { text: what } : what;
  const pieces = piecesOf(audible);
  const track = createTrack(pieces);
  const own: Speaking = {
    text: audible.text ?? '',
    track,
    end(how) {
      if (speaking !== own) return;
      speaking = null;
      track.release();
      tell();
      onDone?.(how);
    },
  };
  speaking = own;
  track.subscribe(() => {
    const { phase } = track.state();
    if (phase === 'ended') own.end('finished');
    else if (phase === 'failed') own.end('failed');
    else if (phase === 'paused') own.end('stopped');
    else tell();
  });
  if (pieces.length) track.play();
  else own.end('failed');
}

export const stopVoice = (): void => speaking?.end('stopped');

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** How far the voice is with this text; null while it says something else, or nothing. */
export function useVoice(text: string): TrackState | null {
  const look = () => (speaking?.text === text ? speaking.track.state() : null);
  return useSyncExternalStore(subscribe, look, look);
}
