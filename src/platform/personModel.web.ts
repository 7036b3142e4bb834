// @ts-expect-error the library has no types
import runtime from '@litertjs/core/wasm/litert_wasm_compat_internal.js';
// @ts-expect-error the library has no types
import program from '@litertjs/core/wasm/litert_wasm_compat_internal.wasm';
import { Asset } from 'expo-asset';
import model from '#/../assets/models/person.tflite';
import type { PersonModel } from './personModel';

export type { PersonModel };

/** The library fetches a script by its address. Ours comes with the app, so there is nothing left to fetch. */
const NOTHING = 'data:text/javascript,//.js';

const addressOf = (asset: unknown) => Asset.fromModule(asset as never).uri;

export async function loadPersonModel(): Promise<PersonModel> {
  const { getGlobalLiteRtPromise, loadAndCompile, loadLiteRt, Tensor } = await import('@litertjs/core');
  if (!getGlobalLiteRtPromise()) {
    Object.assign(globalThis, {
      ModuleFactory: runtime,
      Module: {
        locateFile: () => addressOf(program),
        // It reports every step as if it were an error.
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
