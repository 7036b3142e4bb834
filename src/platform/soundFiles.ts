import { Directory, File, Paths } from 'expo-file-system';

/** "kept" sounds stay until they are deleted. Of the "passing" ones the last few are there, to be heard again. */
export type Shelf = 'kept' | 'passing';

/** Some five minutes each. */
export const MOST_PASSING = 30;

const folder = (shelf: Shelf) =>
  new Directory(shelf === 'kept' ? Paths.document : Paths.cache, 'tolvex-sounds');

/** Where a sound lies; null when it isn't there. */
export async function findSound(shelf: Shelf, name: string): Promise<string | null> {
  const file = new File(folder(shelf), name);
  // One that the phone had no time to write is none.
  return file.exists && file.size > 0 ? file.uri : null;
}

/** Lays down a sound that came as Base64, over one of the same name. Answers where it lies. */
export async function saveSound(shelf: Shelf, name: string, base64: string): Promise<string> {
  const place = folder(shelf);
  place.create({ intermediates: true, idempotent: true });
  const file = new File(place, name);
  file.create({ overwrite: true });
  file.write(base64, { encoding: 'base64' });
  if (shelf === 'passing') {
    const age = (one: File | Directory) => (one instanceof File ? (one.lastModified ?? 0) : 0);
    const oldest = place.list().sort((a, b) => age(b) - age(a));
    for (const passed of oldest.slice(MOST_PASSING)) passed.delete();
  }
  return file.uri;
}

/**
 * Whether a sound can still be played. One from elsewhere counts as there until it is tried; a file of another phone, or
 * of a browser, is not.
 */
export const isSoundThere = async (uri: string): Promise<boolean> =>
  uri.startsWith('file:') ? new File(uri).exists : /^(https?|data|content):/.test(uri);

/** A sound as Base64, to be sent; null when it isn't there. */
export async function readSound(uri: string): Promise<string | null> {
  const file = new File(uri);
  return file.exists ? file.base64() : null;
}

export async function deleteSound(uri: string): Promise<void> {
  const file = new File(uri);
  if (file.exists) file.delete();
}
