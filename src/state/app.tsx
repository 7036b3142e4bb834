import {
  createContext,
  type ReactNode,
  startTransition,
  useContext,
  useEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { uses24h } from '#/i18n/time';
import type { CollectionName } from './collections';
import { startJobs } from './jobs';
import { type AppState, type RunningApp, running } from './running';

export type { AppState };

const AppContext = createContext<RunningApp | null>(null);

export function AppProvider({ children, app = running }: { children?: ReactNode; app?: RunningApp }) {
  useEffect(() => {
    app.store.begin();
    const stopJobs = startJobs(app);
    return () => {
      stopJobs();
      void app.store.keeper.flush();
    };
  }, [app]);
  return <AppContext.Provider value={app}>{children}</AppContext.Provider>;
}

function useRunningApp(): RunningApp {
  const app = useContext(AppContext);
  if (!app) throw new Error('useApp must be used within AppProvider');
  return app;
}

/**
 * The state for one component. It notes which fields the component reads, and is a new object once one of them has
 * changed, or the 12- or 24-hour clock: almost every screen tells times, and few read the profile that decides it.
 */
function createView(state: AppState) {
  const read = new Map<keyof AppState, unknown>();
  const look = () =>
    new Proxy(state, {
      get(target, field: keyof AppState) {
        const value = target[field];
        read.set(field, value);
        return value;
      },
    });
  let view = look();
  let is24h = uses24h();
  return () => {
    let changed = is24h !== uses24h();
    is24h = uses24h();
    for (const [field, value] of read) {
      const now = state[field];
      if (Object.is(now, value)) continue;
      read.set(field, now);
      changed = true;
    }
    if (changed) view = look();
    return view;
  };
}

/** All that the app knows and can do. The component draws again only when a field that it has read changes. */
export function useApp(): AppState {
  const { store, state } = useRunningApp();
  const [view] = useState(() => createView(state));
  return useSyncExternalStore(store.keeper.subscribe, view, view);
}

/**
 * The same for parts of a screen that only show something: they are drawn after the tap that changed them was answered.
 */
export function useAppLater(): AppState {
  const { store, state } = useRunningApp();
  const [look] = useState(() => createView(state));
  const [view, setView] = useState(look);
  useEffect(() => {
    const follow = () => {
      const now = look();
      startTransition(() => setView(now));
    };
    follow();
    return store.keeper.subscribe(follow);
  }, [store, look]);
  return view;
}

/** The state without following it, for what is worked out once or on a tap: the component isn't drawn again for it. */
export const useAppNow = (): AppState => useRunningApp().state;

/** Whether these collections, or all, have been read from the device: before that, an empty list may be untrue. */
export function useLoaded(...names: CollectionName[]): boolean {
  const { store } = useRunningApp();
  const asked = names.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names are the same while their text is
  useEffect(() => store.want(...names), [store, asked]);
  const look = () => store.isLoaded(...names);
  return useSyncExternalStore(store.keeper.subscribe, look, look);
}

/**
 * The same for large parts of a screen: they are drawn in slices, and a tap doesn't have to wait for them. The groups
 * are read one after the other; the answer is how many have been. `groups` has to stay the same object.
 */
export function useLoadedLater(groups: readonly (readonly CollectionName[])[]): number {
  const { store } = useRunningApp();
  const countRead = () => {
    const next = groups.findIndex((names) => !store.isLoaded(...names));
    return next < 0 ? groups.length : next;
  };
  const [count, setCount] = useState(countRead);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the groups matter for counting
  useEffect(() => {
    let wanted = -1;
    const follow = () => {
      const read = countRead();
      if (read === wanted) return;
      wanted = read;
      if (groups[read]) store.want(...groups[read]);
      startTransition(() => setCount(read));
    };
    follow();
    return store.keeper.subscribe(follow);
  }, [store, groups]);
  return count;
}
