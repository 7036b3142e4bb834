import { Asset } from 'expo-asset';
import reader from 'zxing-wasm/reader/zxing_reader.wasm';

export { type BarcodeType, type CameraPictureOptions, CameraView, useCameraPermissions } from 'expo-camera';

/**
 * Some browsers read barcodes by themselves. For the others the camera library has a reader, which it would fetch from
 * a public server: the app serves that file itself, so that it works offline.
 */
async function bringReader(): Promise<void> {
  const { prepareZXingModule } = await import('barcode-detector');
  prepareZXingModule({ overrides: { locateFile: () => Asset.fromModule(reader as never).uri } });
}

if (!('BarcodeDetector' in globalThis)) {
  bringReader().catch((error) => console.warn('Barcodes can not be read in this browser', error));
}
