import { getDocumentAsync } from 'expo-document-picker';

export type PickedSound = { uri: string; name: string };

/** A sound file that the user picks; null when they pick none. */
export async function pickSound(): Promise<PickedSound | null> {
  const { assets } = await getDocumentAsync({ type: 'audio/*', copyToCacheDirectory: true, base64: false });
  const picked = assets?.[0];
  return picked?.uri ? { uri: picked.uri, name: picked.name } : null;
}
