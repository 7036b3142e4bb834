// @ts-expect-error the library has no types
import runtime from '@litertjs/core/wasm/litert_wasm_compat_internal.js';
// @ts-expect-error the library has no types
import program from '@litertjs/core/wasm/litert_wasm_compat_internal.wasm';
import { Asset } from 'expo-asset';
import model from '#/../assets/models/person.tflite';
import type { PersonModel } from './personModel';

export type { PersonModel };

/** The library loads its runtime from an address. It is bundled with the app already, so it gets an empty script. */
const NOTHING = 'data:text/javascript,//.js';

const addressOf = (asset: unknown) => Asset.fromModule(asset as never).uri;

export async function loadPersonModel(): Promise<PersonModel> {
  const { getGlobalLiteRtPromise, loadAndCompile, loadLiteRt, Tensor } = await import('@litertjs/core');
  if (!getGlobalLiteRtPromise()) {
    Object.assign(globalThis, {
      ModuleFactory: runtime,
      Module: {
        locateFile: () => addressOf(program),
        // The runtime logs all its notes as errors.
        printErr: (text: string) => /^(INFO|WARNING)/.test(text) || console.warn(text),
      },
    });
    loadLiteRt(NOTHING);
  }
  await getGlobalLiteRtPromise();
  const loaded = await loadAndCompile(addressOf(model), { accelerator: 'wasm' });
  return {
    async run(picture) {
      const input = new Tensor(picture, [1, 256, 256, 3]);
      const answers = await loaded.run(input);
      const read = answers.map((answer) => Float32Array.from(answer.toTypedArray() as Float32Array));
      for (const tensor of [input, ...answers]) tensor.delete();
      return read;
    },
    close: () => loaded.delete(),
  };
}
