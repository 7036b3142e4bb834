import { answerTo } from './indexedDb';
import type { SecureStore } from './secureStore';

export type { SecureStore };

const SECRETS = 'secrets';
/** The name of the key that encrypts all secrets. No script can export it, not even this one. */
const KEY = '';

type Locked = { iv: Uint8Array<ArrayBuffer>; secret: ArrayBuffer };

/** A database of its own, so that backups and exports of the app's data never include it. */
async function inStore<T>(task: (secrets: IDBObjectStore) => Promise<T>): Promise<T> {
  const request = indexedDB.open('tolvex.secrets', 1);
  request.onupgradeneeded = () => request.result.createObjectStore(SECRETS);
  const db = await answerTo(request);
  try {
    return await task(db.transaction(SECRETS, 'readwrite').objectStore(SECRETS));
  } finally {
    db.close();
  }
}

const readKey = () => inStore<CryptoKey | undefined>((secrets) => answerTo(secrets.get(KEY)));

async function keyOfThisBrowser(): Promise<CryptoKey> {
  const known = await readKey();
  if (known) return known;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another window may have been faster: the first key stays.
  return inStore(async (secrets) => {
    const first = await answerTo<CryptoKey | undefined>(secrets.get(KEY));
    if (!first) await answerTo(secrets.put(made, KEY));
    return first ?? made;
  });
}

export const secureStore: SecureStore = {
  async get(name) {
    const locked = await inStore<Locked | undefined>((secrets) => answerTo(secrets.get(name)));
    const key = locked && (await readKey());
    if (!key) return null;
    const { iv, secret } = locked;
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, secret));
  },
  async set(name, text) {
    const key = await keyOfThisBrowser();
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const secret = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
    await inStore((secrets) => answerTo(secrets.put({ iv, secret } satisfies Locked, name)));
  },
  remove: (name) => inStore((secrets) => answerTo(secrets.delete(name))),
};
