import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { type DayKey, dayKey } from '#/core/days';
import { onNewDay } from '#/core/newDay';

let today: DayKey = dayKey();
let stop = () => {};
const watchers = new Set<() => void>();

function look(): void {
  const now = dayKey();
  if (now === today) return;
  today = now;
  for (const tell of watchers) tell();
}

function watch(tell: () => void): () => void {
  watchers.add(tell);
  if (watchers.size === 1) stop = onNewDay(look);
  return () => {
    watchers.delete(tell);
    if (watchers.size === 0) stop();
  };
}

// A phone that sleeps keeps no timers.
AppState.addEventListener('change', (state) => {
  if (state === 'active') look();
});

function current(): DayKey {
  // Without a watcher no timer runs, so midnight may have passed unnoticed.
  if (watchers.size === 0) today = dayKey();
  return today;
}

/** The local day, for everything that says "today". It changes at midnight while the app is open. */
export const useToday = (): DayKey => useSyncExternalStore(watch, current, current);
