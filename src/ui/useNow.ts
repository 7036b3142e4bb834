import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { MINUTE } from '#/core/days';

let now = Date.now();
let timer: ReturnType<typeof setTimeout> | undefined;
const watchers = new Set<() => void>();

function tick(): void {
  now = Date.now();
  clearTimeout(timer);
  // On the minute, so that all that shows the time changes with the clock of the phone.
  if (watchers.size) timer = setTimeout(tick, MINUTE - (now % MINUTE));
  for (const tell of watchers) tell();
}

// A phone that sleeps keeps no timers.
AppState.addEventListener('change', (state) => {
  if (state === 'active' && watchers.size) tick();
});

function watch(tell: () => void): () => void {
  watchers.add(tell);
  if (watchers.size === 1) tick();
  return () => {
    watchers.delete(tell);
    if (!watchers.size) clearTimeout(timer);
  };
}

/** The moment, a minute at a time: one clock for everything that runs on a screen. */
export const useNow = (): number => useSyncExternalStore(watch, current, current);

function current(): number {
  // The timer only runs while something shows the time, so the last value may be old.
  if (!watchers.size && Math.abs(Date.now() - now) >= MINUTE) now = Date.now();
  return now;
}
