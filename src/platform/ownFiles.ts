import { Directory, type File, Paths } from 'expo-file-system';

/** In the documents folder lie also files of the system and the database; the app's own say whose they are. */
const isOurs = (entry: File | Directory) => entry.name.startsWith('tolvex');

/** Removes the exports, pictures and recordings that were laid down as files. */
export async function eraseFiles(): Promise<void> {
  for (const entry of new Directory(Paths.cache).list()) entry.delete();
  for (const entry of new Directory(Paths.document).list()) if (isOurs(entry)) entry.delete();
}
