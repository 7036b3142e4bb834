import { useSyncExternalStore } from 'react';
import type { Track } from './track';

/** The sound that goes on when the screen changes, with its player above the tab bar. */
export type NowPlaying = {
  /** Identifies what is playing, so that its own button shows "pause". */
  key: string;
  title: string;
  /** What is said, where it is known: its wave is drawn from it. */
  text: string;
  track: Track;
};

let current: NowPlaying | null = null;
const listeners = new Set<() => void>();

export const nowPlaying = {
  peek: (): NowPlaying | null => current,
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  /** Takes the place of what was there, which ends. */
  set(next: NowPlaying | null): void {
    if (current === next) return;
    current?.track.release();
    current = next;
    for (const listener of listeners) listener();
  },
};

export const stopPlaying = (): void => nowPlaying.set(null);

export const useNowPlaying = (): NowPlaying | null =>
  useSyncExternalStore(nowPlaying.subscribe, nowPlaying.peek, nowPlaying.peek);
