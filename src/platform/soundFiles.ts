import { Directory, File, FileMode, Paths } from 'expo-file-system';

/** "kept" sounds stay until they are deleted. Of the "passing" ones only the last `MOST_PASSING` stay. */
export type Shelf = 'kept' | 'passing';

export const MOST_PASSING = 30;

const folder = (shelf: Shelf) =>
  new Directory(shelf === 'kept' ? Paths.document : Paths.cache, 'tolvex-sounds');

/** The address of a saved sound; null when it isn't there. */
export async function findSound(shelf: Shelf, name: string): Promise<string | null> {
  const file = new File(folder(shelf), name);
  // An empty file is left where writing was interrupted.
  return file.exists && file.size > 0 ? file.uri : null;
}

function placeFor(shelf: Shelf, name: string): File {
  const place = folder(shelf);
  place.create({ intermediates: true, idempotent: true });
  return new File(place, name);
}

/** Saves a sound, as Base64 or as its bytes, over one of the same name. Answers its address. */
export async function saveSound(shelf: Shelf, name: string, sound: string | Uint8Array): Promise<string> {
  const file = placeFor(shelf, name);
  file.create({ overwrite: true });
  if (typeof sound === 'string') file.write(sound, { encoding: 'base64' });
  else file.write(sound);
  if (shelf === 'passing') {
    const age = (one: File | Directory) => (one instanceof File ? (one.lastModified ?? 0) : 0);
    const oldest = folder(shelf)
      .list()
      .sort((a, b) => age(b) - age(a));
    for (const passed of oldest.slice(MOST_PASSING)) passed.delete();
  }
  return file.uri;
}

/**
 * Whether a sound can probably be played. Addresses on the web count as there until they are tried; those of another
 * phone's files, or of a browser, don't.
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

/** Keeps a copy of a file that the user has picked, or that was recorded. Answers its address. */
export async function keepSoundFile(uri: string, name: string): Promise<string> {
  const file = placeFor('kept', name);
  await new File(uri).copy(file, { overwrite: true });
  return file.uri;
}

/** A sound that is read a piece at a time: hours of it don't fit into memory. */
export type SoundBytes = {
  size: number;
  read: (start: number, end: number) => Promise<Uint8Array>;
  close: () => void;
};

/** Null when the sound isn't there. */
export async function openSound(uri: string): Promise<SoundBytes | null> {
  const file = new File(uri);
  if (!file.exists) return null;
  const handle = file.open(FileMode.ReadOnly);
  return {
    size: file.size,
    async read(start, end) {
      handle.offset = start;
      return handle.readBytes(end - start);
    },
    close: () => handle.close(),
  };
}
