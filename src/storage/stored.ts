import { useSyncExternalStore } from 'react';
import { isRecord } from '#/core/read';
import { type CellOptions, type Update, type Vault, vault } from './vault';

/** A small value outside the app state: a setting, a mark that something was seen, what an area remembers for itself. */
export type Stored<T> = {
  /** The value as far as it is known: the initial one until the device has answered. */
  peek(): T;
  isRead(): boolean;
  get(): Promise<T>;
  /** In force at once; answers whether it is on the device. Null or undefined removes the key. */
  set(update: Update<T>): Promise<boolean>;
  subscribe(listener: () => void): () => void;
};

/**
 * Every stored text passes `read` before anybody sees it; what `read` answers undefined for is set aside.
 * With `bare` the value is a text stored as it stands ("light", "1"), without it JSON.
 */
export function createStored<T>(options: CellOptions<T>, within: Vault = vault): Stored<T> {
  const cell = within.cell({ ...options, isApart: true });
  let reading: Promise<void> | null = null;
  const read = () => {
    if (!cell.loaded) reading ??= within.load([cell]);
    return reading;
  };
  return {
    peek: () => cell.value,
    isRead: () => cell.loaded,
    async get() {
      await read();
      return cell.value;
    },
    async set(update) {
      cell.update(update);
      await read();
      await within.flush();
      return cell.loaded && !cell.changes.length;
    },
    subscribe(listener) {
      void read();
      return within.subscribe(() => listener(), cell);
    },
  };
}

/** A flag as tours and notes keep it: the text "1", or nothing. */
export const createFlag = (key: string): Stored<boolean> => {
  const text = createStored<string | null>({ key, initial: null, bare: true, read: String });
  return {
    ...text,
    peek: () => text.peek() === '1',
    get: async () => (await text.get()) === '1',
    set: (update) =>
      text.set((now) => ((typeof update === 'function' ? update(now === '1') : update) ? '1' : null)),
  };
};

/** The value in a component, which draws again when it changes. */
export const useStored = <T>(stored: Stored<T>): T =>
  useSyncExternalStore(stored.subscribe, stored.peek, stored.peek);

/** Whether the value has been read. Until then a screen can't say that there is none. */
export const useIsRead = ({ subscribe, isRead }: Pick<Stored<unknown>, 'subscribe' | 'isRead'>): boolean =>
  useSyncExternalStore(subscribe, isRead, isRead);

type Entries<T> = Record<string, { at: number; value: T }>;

export type Cache<T> = {
  get(id: string, nowMs?: number): Promise<T | null>;
  set(id: string, value: T, nowMs?: number): Promise<void>;
  clear(): Promise<void>;
};

/** Answers worth keeping, the newest `most` of them, each for `maxAge` milliseconds. */
export function createCache<T>(options: {
  key: string;
  most: number;
  maxAge?: number;
  read?: (value: unknown) => T | undefined;
}): Cache<T> {
  const { key, most, maxAge = Number.POSITIVE_INFINITY, read = (value) => value as T } = options;
  const entries = createStored<Entries<T>>({
    key,
    initial: {},
    read: (stored) => (isRecord(stored) ? (stored as Entries<T>) : {}),
  });
  return {
    async get(id, nowMs = Date.now()) {
      const known = await entries.get();
      const entry = Object.hasOwn(known, id) ? known[id] : undefined;
      // Also too old is one that was filed years ahead, by a clock that was wrong.
      if (!isRecord(entry) || !(Math.abs(nowMs - entry.at) < maxAge)) return null;
      return read(entry.value) ?? null;
    },
    async set(id, value, nowMs = Date.now()) {
      await entries.set((known) =>
        Object.fromEntries(
          Object.entries({ ...known, [id]: { at: nowMs, value } })
            .sort(([, a], [, b]) => b.at - a.at)
            .slice(0, most),
        ),
      );
    },
    async clear() {
      await entries.set({});
    },
  };
}
