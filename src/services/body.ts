import { createQueue } from '#/core/queue';
import type { PersonModel } from '#/platform/personModel';
import { deletePicture, readPixels } from '#/platform/pixels';
import { MODEL_SIDE, personIn } from '#/rules/body/personAnswer';
import { lumaStats, modelInput, personMask } from '#/rules/body/picture';
import type { Scene } from '#/rules/body/preflight';

let loading: Promise<PersonModel> | null = null;
const inTurn = createQueue();

/** The model is read once, however many ask for it; after a failure the next one tries again. */
function theModel(): Promise<PersonModel> {
  loading ??= import('#/platform/personModel')
    .then(({ loadPersonModel }) => loadPersonModel())
    .catch((error) => {
      loading = null;
      throw error;
    });
  return loading;
}

/** Loads the model before the first picture is taken. Answers whether this device can run it. */
export const prepareModel = (): Promise<boolean> =>
  theModel().then(
    () => true,
    (error) => {
      console.warn('The body scan can not run here', error);
      return false;
    },
  );

export function unloadModel(): void {
  const old = loading;
  loading = null;
  void inTurn(async () => (await old)?.close()).catch(() => undefined);
}

/** Finds the person in a picture. Nothing leaves the device, and no copy of the picture stays on it. */
export async function findPerson(uri: string): Promise<Scene> {
  const model = await theModel();
  const pixels = await readPixels(uri, MODEL_SIDE);
  const answer = await inTurn(() => model.run(modelInput(pixels)));
  return { ...personMask(personIn(answer), pixels), luma: lumaStats(pixels) };
}

type Camera = { takePictureAsync(options: object): Promise<{ uri: string } | undefined> };

/** A quick, silent look through the camera. Null where it gives no picture, or nobody waits for it any more. */
export async function glance(camera: Camera | null, isWanted: () => boolean): Promise<Scene | null> {
  const picture = await camera?.takePictureAsync({
    quality: 0.35,
    skipProcessing: true,
    shutterSound: false,
  });
  if (!picture?.uri) return null;
  try {
    return isWanted() ? await findPerson(picture.uri) : null;
  } finally {
    deletePicture(picture.uri);
  }
}
