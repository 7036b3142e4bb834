import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { MINUTE } from '#/core/days';

let now = new Date();
let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();

function tick(): void {
  now = new Date();
  clearTimeout(timer);
  // On the full minute, so that the times shown change together with the phone's clock.
  if (listeners.size) timer = setTimeout(tick, MINUTE - (now.getTime() % MINUTE));
  for (const listener of listeners) listener();
}

// Timers don't run while the phone sleeps.
AppState.addEventListener('change', (state) => {
  if (state === 'active' && listeners.size) tick();
});

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  if (listeners.size === 1) tick();
  return () => {
    listeners.delete(listener);
    if (!listeners.size) clearTimeout(timer);
  };
}

/** The current time, updated every minute: the same `Date` until then. All components share one timer. */
export const useNow = (): Date => useSyncExternalStore(subscribe, current, current);

function current(): Date {
  // The timer only runs while a component uses it, so the last value may be old.
  if (!listeners.size && Math.abs(Date.now() - now.getTime()) >= MINUTE) now = new Date();
  return now;
}
