import { erasePictures } from './pictureFiles.web';
import { eraseTakes } from './recorder.web';
import { eraseSounds } from './soundFiles.web';

/** Of all files a browser keeps only sounds and pictures of places. */
export async function eraseFiles(): Promise<void> {
  await eraseSounds();
  await eraseTakes();
  await erasePictures();
}
