import { pauseSound } from './floor';
import { say } from './say';
import type { Track, TrackState } from './track';

/** The device doesn't say how far it is. */
export const BY_DEVICE: TrackState = { phase: 'playing', position: 0, duration: 0 };

/** A track that the device reads in its own voice if nothing of it could be heard: offline, or without speech on the server. */
export function orByDevice(track: Track, text = ''): Track {
  if (!text.trim()) return track;
  const listeners = new Set<() => void>();
  /** Set as soon as the device has taken over. */
  let own: TrackState | null = null;
  /** Raised by each reading, so that the end of an earlier one is ignored. */
  let readings = 0;

  const become = (state: TrackState | null) => {
    own = state;
    for (const listener of listeners) listener();
  };
  const read = () => {
    const reading = ++readings;
    // It begins before anybody hears of it, so that a pause finds it speaking.
    const said = say(text);
    become(BY_DEVICE);
    void said.then((how) => {
      if (reading !== readings) return;
      const phase = how === 'finished' ? 'ended' : how === 'stopped' ? 'paused' : 'failed';
      become({ ...BY_DEVICE, phase });
    });
  };
  const hush = () => {
    if (own?.phase === 'playing') pauseSound();
  };
  track.subscribe(() => {
    const { phase, position } = track.state();
    if (phase === 'failed' && position === 0) read();
    else become(null);
  });

  return {
    state: () => own ?? track.state(),
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    // The recording is tried again first: there may be a connection by now.
    play: track.play,
    pause: () => (own ? hush() : track.pause()),
    seek: (ms) => {
      if (!own) track.seek(ms);
    },
    release() {
      readings += 1;
      hush();
      listeners.clear();
      track.release();
    },
  };
}
