import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';

export type PickedFile = { name: string; size: number; base64: string };

/** A file that the user picks; of one with more than `most` bytes only the size. Null when they pick none. */
async function pickFile(type: string, most: number): Promise<PickedFile | null> {
  const { assets } = await getDocumentAsync({ type, copyToCacheDirectory: true });
  const picked = assets?.[0];
  if (!picked?.uri) return null;
  const copy = new File(picked.uri);
  try {
    const size = picked.size ?? copy.size ?? 0;
    return { name: picked.name ?? '', size, base64: size > most ? '' : await copy.base64() };
  } finally {
    copy.delete();
  }
}

export const pickPdf = (most: number) => pickFile('application/pdf', most);

/** A PDF or a table as text. Phones have many names for a .csv file, so any file can be picked. */
export const pickTable = (most: number) => pickFile('*/*', most);
