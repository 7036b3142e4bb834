import { useSyncExternalStore } from 'react';
import { BY_DEVICE } from './deviceTrack';
import { pauseSound } from './floor';
import { type Audible, piecesOf } from './pieces';
import { say, type VoiceEnd } from './say';
import { createTrack, type TrackState } from './track';

// Texts that are read aloud without a player: they begin at once, and an interruption ends them.

type Speaking = { text: string; state: TrackState; stop: () => void };

let speaking: Speaking | null = null;
const listeners = new Set<() => void>();

const tell = () => {
  for (const listener of listeners) listener();
};

/**
 * Reads a text aloud, or plays a recording, in the place of what was heard before. Without a connection the device reads
 * in its own voice. `onDone` is called once, however it ends.
 */
export function playVoice(
  what: string | Audible,
  { onDone }: { onDone?: (how: VoiceEnd) => void } = {},
): void {
  stopVoice();
  const { text, source } = typeof what === 'string' ? { text: what } : what;
  const track = createTrack(piecesOf({ text, source }));
  const end = (how: VoiceEnd) => {
    if (speaking !== own) return;
    speaking = null;
    track.release();
    tell();
    onDone?.(how);
  };
  const own: Speaking = { text: text ?? '', state: track.state(), stop: () => end('stopped') };
  speaking = own;

  const sayInstead = () => {
    if (!text?.trim()) return end('failed');
    own.state = BY_DEVICE;
    own.stop = () => {
      pauseSound();
      end('stopped');
    };
    tell();
    void say(text).then(end);
  };
  track.subscribe(() => {
    if (speaking !== own) return;
    own.state = track.state();
    const { phase } = own.state;
    if (phase === 'ended') end('finished');
    else if (phase === 'paused') end('stopped');
    else if (phase !== 'failed') tell();
    else if (own.state.position > 0) end('failed');
    else sayInstead();
  });
  track.play();
  if (track.state().phase === 'idle') end('failed');
}

export const stopVoice = (): void => speaking?.stop();

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** How far the voice is with this text; null while it says something else, or nothing. */
export function useVoice(text: string): TrackState | null {
  const look = () => (speaking?.text === text ? speaking.state : null);
  return useSyncExternalStore(subscribe, look, look);
}
