import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';

export type PickedPdf = { name: string; size: number; base64: string };

/** A PDF that the user picks; of one with more than `most` bytes only the size. Null when they pick none. */
export async function pickPdf(most: number): Promise<PickedPdf | null> {
  const { assets } = await getDocumentAsync({ type: 'application/pdf', copyToCacheDirectory: true });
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
