import type { Pixels } from './pixels';

export type { Pixels };

export async function readPixels(uri: string, longest: number): Promise<Pixels> {
  const image = new Image();
  image.src = uri;
  await image.decode();
  const share = longest / Math.max(image.naturalWidth, image.naturalHeight);
  const width = Math.max(1, Math.round(image.naturalWidth * share));
  const height = Math.max(1, Math.round(image.naturalHeight * share));
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const drawing = canvas.getContext('2d', { willReadFrequently: true })!;
  drawing.imageSmoothingQuality = 'high';
  drawing.drawImage(image, 0, 0, width, height);
  return drawing.getImageData(0, 0, width, height);
}

/** Frees the memory behind a "blob:" address; other pictures need nothing. */
export function deletePicture(uri: string | null | undefined): void {
  if (uri?.startsWith('blob:')) URL.revokeObjectURL(uri);
}
