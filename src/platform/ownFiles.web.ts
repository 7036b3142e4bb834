import { eraseSounds } from './soundFiles.web';

/** Of all files a browser keeps only the sounds. */
export const eraseFiles = (): Promise<void> => eraseSounds();
