import { eraseTakes } from './recorder.web';
import { eraseSounds } from './soundFiles.web';

/** Of all files a browser keeps only the sounds. */
export async function eraseFiles(): Promise<void> {
  await eraseSounds();
  await eraseTakes();
}
