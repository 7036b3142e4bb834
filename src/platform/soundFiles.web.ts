import { fromBase64, toBase64 } from '#/core/base64';
import { soundType } from '#/core/soundType';
import type { Shelf, SoundBytes } from './soundFiles';

export type { Shelf, SoundBytes };

export const MOST_PASSING = 30;

/** Sounds lie in the browser's cache for server answers. A scheme of their own tells them from other addresses. */
const STORE = 'tolvex-sounds';
const SCHEME = 'tolvex-sound:';
const requestOf = (uri: string) => `/${STORE}/${uri.slice(SCHEME.length)}`;
const isOwn = (uri: string) => uri.startsWith(SCHEME);

const open = () => caches.open(STORE);

export async function findSound(shelf: Shelf, name: string): Promise<string | null> {
  const uri = `${SCHEME}${shelf}/${name}`;
  return (await (await open()).match(requestOf(uri))) ? uri : null;
}

export async function saveSound(
  shelf: Shelf,
  name: string,
  sound: string | Uint8Array | Blob,
): Promise<string> {
  const uri = `${SCHEME}${shelf}/${name}`;
  const store = await open();
  const headers = { 'Content-Type': soundType(name) };
  const content = typeof sound === 'string' ? fromBase64(sound) : (sound as BodyInit);
  await store.put(requestOf(uri), new Response(content, { headers }));
  if (shelf === 'passing') {
    const passing = (await store.keys()).filter(({ url }) => url.includes(`/${STORE}/passing/`));
    for (const oldest of passing.slice(0, -MOST_PASSING)) await store.delete(oldest);
  }
  return uri;
}

export const isSoundThere = async (uri: string): Promise<boolean> =>
  isOwn(uri) ? (await (await open()).match(requestOf(uri))) !== undefined : /^(https?|data|blob):/.test(uri);

export async function readSound(uri: string): Promise<string | null> {
  const found = isOwn(uri) ? await (await open()).match(requestOf(uri)) : undefined;
  return found ? toBase64(new Uint8Array(await found.arrayBuffer())) : null;
}

export async function deleteSound(uri: string): Promise<void> {
  if (isOwn(uri)) await (await open()).delete(requestOf(uri));
}

export const keepSoundFile = async (uri: string, name: string): Promise<string> =>
  saveSound('kept', name, await (await fetch(uri)).blob());

/** A sound in memory, or in the browser's own storage, read a piece at a time. */
export const bytesOf = (sound: Blob): SoundBytes => ({
  size: sound.size,
  read: async (start, end) => new Uint8Array(await sound.slice(start, end).arrayBuffer()),
  close: () => {},
});

export async function openSound(uri: string): Promise<SoundBytes | null> {
  const found = isOwn(uri) ? await (await open()).match(requestOf(uri)) : undefined;
  return found ? bytesOf(await found.blob()) : null;
}

/** An address that the browser can play. Fails where a saved sound is gone. */
export async function playableAddress(uri: string): Promise<string> {
  if (!isOwn(uri)) return uri;
  const found = await (await open()).match(requestOf(uri));
  if (!found) throw new Error(`No sound is saved under ${uri}`);
  return URL.createObjectURL(await found.blob());
}

/** Without a secure connection a page has no such cache, and so no sounds in it. */
export async function eraseSounds(): Promise<void> {
  if (typeof caches !== 'undefined') await caches.delete(STORE);
}
