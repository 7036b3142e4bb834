import { Asset } from 'expo-asset';
import { toBase64 } from '#/core/base64';

export async function assetBase64(asset: number): Promise<string> {
  const answer = await fetch(Asset.fromModule(asset).uri);
  return toBase64(new Uint8Array(await answer.arrayBuffer()));
}
