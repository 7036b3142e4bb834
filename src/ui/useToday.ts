import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { type DayKey, dayKey } from '#/core/days';
import { onNewDay } from '#/core/newDay';

let today: DayKey = dayKey();
let stop = () => {};
const listeners = new Set<() => void>();

function update(): void {
  const now = dayKey();
  if (now === today) return;
  today = now;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  if (listeners.size === 1) stop = onNewDay(update);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) stop();
  };
}

// Timers don't run while the phone sleeps.
AppState.addEventListener('change', (state) => {
  if (state === 'active') update();
});

function current(): DayKey {
  // The timer only runs while a component uses it, so midnight may have passed.
  if (listeners.size === 0) today = dayKey();
  return today;
}

/** The current local day. It changes at midnight while the app is open. */
export const useToday = (): DayKey => useSyncExternalStore(subscribe, current, current);
