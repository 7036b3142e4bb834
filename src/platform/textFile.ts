import { getDocumentAsync } from 'expo-document-picker';
import { File, Paths } from 'expo-file-system';
import { isAvailableAsync, shareAsync } from 'expo-sharing';

/** What the system is told about a file that it hands on. */
export type FileKind = { mimeType: string; uniformType: string; dialogTitle: string };

/**
 * Writes a text into the app's documents folder, over a file of the same name. Answers where it lies. A file that is
 * only `isPassing`, on its way to another app, goes into the cache, which the phone clears.
 */
export async function writeTextFile(name: string, text: string, { isPassing = false } = {}): Promise<string> {
  const file = new File(isPassing ? Paths.cache : Paths.document, name);
  file.create({ overwrite: true });
  file.write(text);
  return file.uri;
}

/** Opens the share sheet for a file. Answers false where the device has none. */
export async function shareFile(
  uri: string,
  { mimeType, uniformType, dialogTitle }: FileKind,
): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  await shareAsync(uri, { mimeType, UTI: uniformType, dialogTitle });
  return true;
}

/** Phones rarely know what a .json file is: whoever reads the text looks at what it says. */
const TEXTS = ['application/json', 'text/*', 'application/octet-stream'];

/** The text of a file that the user picks; null when they pick none. */
export async function pickTextFile(): Promise<string | null> {
  const { assets } = await getDocumentAsync({ type: TEXTS, copyToCacheDirectory: true });
  const picked = assets?.[0];
  if (!picked?.uri) return null;
  const copy = new File(picked.uri);
  try {
    return await copy.text();
  } finally {
    copy.delete();
  }
}
