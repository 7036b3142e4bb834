import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';

/** What an asset of the app holds, in base64. */
export async function assetBase64(asset: number): Promise<string> {
  const { localUri, uri } = await Asset.fromModule(asset).downloadAsync();
  return new File(localUri ?? uri).base64();
}
