import { derivedValues } from './derived';
import { type Live, Store } from './store';

/** The one record in which every screen finds what it reads and what it can do. */
export type AppState = Live & Readonly<ReturnType<typeof derivedValues>>;

export type RunningApp = { store: Store; state: AppState };

export function createRunningApp(store: Store = new Store()): RunningApp {
  // Getters stay getters: a value that nobody reads is never worked out.
  const state = Object.defineProperties(
    store.live,
    Object.getOwnPropertyDescriptors(derivedValues(store.live)),
  ) as AppState;
  return { store, state };
}

/** This run of the app, for code that is no component. A component uses `useApp`. */
export const running: RunningApp = createRunningApp();
