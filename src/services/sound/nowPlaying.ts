import { useSyncExternalStore } from 'react';
import type { Track } from './track';

/** The one sound that goes on from screen to screen, and stands above the tab bar. */
export type NowPlaying = {
  /** Tells the thing that is playing from others that could be. */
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
