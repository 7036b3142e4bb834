import { Directory, File, Paths } from 'expo-file-system';

/** So much room the pictures may take; the oldest go first. */
const MOST_BYTES = 60_000_000;

const folder = () => new Directory(Paths.document, 'tolvex-pictures');

/** Where a picture that was kept under this name can be shown from; null when it isn't there. */
export async function findPicture(name: string): Promise<string | null> {
  const file = new File(folder(), `${name}.jpg`);
  return file.exists && file.size > 0 ? file.uri : null;
}

/** Keeps a picture of the web for when there is no connection. Answers from where it can be shown. */
export async function keepPicture(name: string, url: string): Promise<string> {
  const place = folder();
  place.create({ intermediates: true, idempotent: true });
  const file = new File(place, `${name}.jpg`);
  if (file.exists) file.delete();
  await File.downloadFileAsync(url, file);
  const files = place.list().filter((one) => one instanceof File);
  const newest = files.sort((a, b) => (b.lastModified ?? 0) - (a.lastModified ?? 0));
  let room = MOST_BYTES;
  for (const one of newest) {
    room -= one.size;
    if (room < 0) one.delete();
  }
  return file.uri;
}
