import type { Batch, KeyValue } from './keyValue';
import { isStartKey, START_KEYS, type StartKey } from './startKeys';

export type { Batch, KeyValue };

const ENTRIES = 'entries';
/** Sorts behind every character that a key contains. */
const LAST = '\uffff';
const beginningWith = (prefix: string) => IDBKeyRange.bound(prefix, prefix + LAST, false, true);

const answer = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

const ended = (step: IDBTransaction): Promise<void> =>
  new Promise((resolve, reject) => {
    step.oncomplete = () => resolve();
    step.onabort = () => reject(step.error ?? new Error('The browser gave up writing'));
  });

let db: IDBDatabase | null = null;
let opening: Promise<IDBDatabase> | null = null;

function open(): Promise<IDBDatabase> {
  opening ??= (async () => {
    try {
      const request = indexedDB.open('tolvex', 1);
      request.onupgradeneeded = () => request.result.createObjectStore(ENTRIES);
      const opened = await answer(request);
      const closed = () => {
        db = null;
        opening = null;
      };
      opened.onclose = closed;
      opened.onversionchange = () => {
        opened.close();
        closed();
      };
      db = opened;
      return opened;
    } catch (error) {
      opening = null;
      throw error;
    }
  })();
  return opening;
}

async function read<T>(ask: (entries: IDBObjectStore) => Promise<T>): Promise<T> {
  return ask((db ?? (await open())).transaction(ENTRIES).objectStore(ENTRIES));
}

const others = typeof BroadcastChannel === 'undefined' ? null : new BroadcastChannel('tolvex');

/** The browser's own store answers too late for the first frame: what that needs is kept in a second place too. */
function copyForStart({ set = [], remove = [], clear = [] }: Batch) {
  try {
    for (const key of START_KEYS)
      if (remove.includes(key) || clear.some((prefix) => key.startsWith(prefix)))
        localStorage.removeItem(key);
    for (const [key, text] of set) if (isStartKey(key)) localStorage.setItem(key, text);
  } catch {
    // Without it the first frame follows the device.
  }
}

/** Steps that have asked whether their condition holds and wait for the answer. */
const asking = new Set<IDBTransaction>();

export const keyValue: KeyValue = {
  get: async (key) => (await keyValue.getMany([key]))[0] ?? null,
  getMany: (keys) =>
    read((entries) => Promise.all(keys.map(async (key) => (await answer(entries.get(key))) ?? null))),
  entries: (prefix) =>
    read(async (entries) => {
      const range = beginningWith(prefix);
      const [keys, texts] = await Promise.all([
        answer(entries.getAllKeys(range)),
        answer(entries.getAll(range)),
      ]);
      return keys.map((key, at) => [String(key), texts[at]]);
    }),
  keys: (prefix = '') =>
    read(async (entries) => (await answer(entries.getAllKeys(beginningWith(prefix)))).map(String)),
  set: async (key, text) => void (await keyValue.write({ set: [[key, text]] })),
  remove: async (key) => void (await keyValue.write({ remove: [key] })),

  /**
   * Without a condition everything is handed over before the first await, so that a window that is closing
   * still saves what was typed last.
   */
  async write(batch) {
    const { set = [], remove = [], clear = [], when = [], last = false } = batch;
    if (last) for (const step of asking) step.abort();
    const step = (db ?? (await open())).transaction(ENTRIES, 'readwrite');
    const entries = step.objectStore(ENTRIES);
    const end = ended(step);
    end.catch(() => undefined);
    if (when.length) {
      asking.add(step);
      const held = await Promise.all(when.map(([key]) => answer(entries.get(key)))).finally(() =>
        asking.delete(step),
      );
      if (when.some(([, text], at) => text !== (held[at] ?? null))) {
        await end;
        return false;
      }
    }
    for (const prefix of clear) entries.delete(beginningWith(prefix));
    for (const key of remove) entries.delete(key);
    for (const [key, text] of set) entries.put(text, key);
    step.commit?.();
    copyForStart(batch);
    others?.postMessage([...set.map(([key]) => key), ...remove, ...clear]);
    await end;
    return true;
  },

  watch(listener) {
    const hear = (event: MessageEvent) => listener(event.data);
    others?.addEventListener('message', hear);
    return () => others?.removeEventListener('message', hear);
  },
};

/** Read at once, before anything is drawn. */
export function readAtStart(key: StartKey): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}
