import { Asset } from 'expo-asset';
import reader from 'zxing-wasm/reader/zxing_reader.wasm';

export { type BarcodeType, type CameraPictureOptions, CameraView, useCameraPermissions } from 'expo-camera';

/** Without a connection, the reader is asked for again after this time. */
const AGAIN_MS = 3000;

async function startReader(imports: WebAssembly.Imports): Promise<WebAssembly.Instance> {
  try {
    const answer = await fetch(Asset.fromModule(reader as never).uri);
    return (await WebAssembly.instantiate(await answer.arrayBuffer(), imports)).instance;
  } catch {
    await new Promise((resolve) => setTimeout(resolve, AGAIN_MS));
    return startReader(imports);
  }
}

/**
 * Some browsers read barcodes by themselves. For the others the camera library has a reader, which it would fetch from
 * a public server, and only once: if that failed, it would read no code until the app is reloaded. So the app serves
 * and starts it itself.
 */
async function bringReader(): Promise<void> {
  const { prepareZXingModule } = await import('barcode-detector');
  prepareZXingModule({
    overrides: {
      instantiateWasm: (imports: WebAssembly.Imports, done: (reader: WebAssembly.Instance) => void) => {
        void startReader(imports).then(done);
        return {};
      },
    },
  });
}

if (!('BarcodeDetector' in globalThis)) {
  bringReader().catch((error) => console.warn('Barcodes can not be read in this browser', error));
}
