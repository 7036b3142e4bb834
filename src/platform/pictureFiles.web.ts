const STORE = 'tolvex-pictures';
/** The browser doesn't say how large they are. Most have between 50 and 200 KB. */
const MOST = 300;

const requestOf = (name: string) => `/${STORE}/${name}`;
/** Without a secure connection a page has no such store. */
const open = () => (typeof caches === 'undefined' ? null : caches.open(STORE));

/** Each has one address while the page is open. */
const shown = new Map<string, string>();

function show(name: string, picture: Blob): string {
  const address = shown.get(name) ?? URL.createObjectURL(picture);
  shown.set(name, address);
  return address;
}

export async function findPicture(name: string): Promise<string | null> {
  const known = shown.get(name);
  if (known) return known;
  const found = await (await open())?.match(requestOf(name));
  return found ? show(name, await found.blob()) : null;
}

export async function keepPicture(name: string, url: string): Promise<string> {
  const store = await open();
  if (!store) return url;
  const answer = await fetch(url);
  if (!answer.ok) throw new Error(`The picture could not be fetched: HTTP ${answer.status}`);
  const picture = await answer.blob();
  await store.put(requestOf(name), new Response(picture));
  for (const oldest of (await store.keys()).slice(0, -MOST)) await store.delete(oldest);
  return show(name, picture);
}

export async function erasePictures(): Promise<void> {
  for (const address of shown.values()) URL.revokeObjectURL(address);
  shown.clear();
  if (typeof caches !== 'undefined') await caches.delete(STORE);
}
