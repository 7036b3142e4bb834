import { File, Paths } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { decode } from 'jpeg-js';
import { fromBase64 } from '#/core/base64';
import { noteFailure } from '#/core/failure';

/** Red, green, blue and opacity of each point, row by row. */
export type Pixels = { data: Uint8Array | Uint8ClampedArray; width: number; height: number };

/** The picture at an address, so small that its longer side has this many points. */
export async function readPixels(uri: string, longest: number): Promise<Pixels> {
  const whole = await ImageManipulator.manipulate(uri).renderAsync();
  const size = whole.height >= whole.width ? { height: longest } : { width: longest };
  const small = await ImageManipulator.manipulate(whole).resize(size).renderAsync();
  const saved = await small.saveAsync({ base64: true, compress: 0.95, format: SaveFormat.JPEG });
  deletePicture(saved.uri);
  return decode(fromBase64((saved.base64 ?? '').replace(/^data:[^,]*,/, '')), { useTArray: true });
}

/** Deletes a temporary picture. One from the gallery, or anywhere else outside the cache, is never touched. */
export function deletePicture(uri: string | null | undefined): void {
  if (!uri?.startsWith(Paths.cache.uri)) return;
  try {
    const file = new File(uri);
    if (file.exists) file.delete();
  } catch (error) {
    noteFailure(error);
  }
}
