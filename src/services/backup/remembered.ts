import { secureStore } from '#/platform/secureStore';
import { createFlag } from '#/storage/stored';

const NAME = 'tolvex.backup.pin';

/**
 * Set together with a restored copy until its PIN is remembered. An automatic copy made with the PIN remembered before
 * couldn't be opened by somebody who knows only that of the restored one.
 */
export const OTHER_PIN = '@gavro:backup:otherPin';
const isOfAnother = createFlag(OTHER_PIN);

/** The PIN that automatic backups lock with. It lies in the secure store and nowhere else. */
export const rememberedPin = {
  /** Whether a PIN is stored, even that of another copy. */
  isThere: async (): Promise<boolean> => Boolean(await secureStore.get(NAME)),
  get: async (): Promise<string | null> => ((await isOfAnother.get()) ? null : secureStore.get(NAME)),
  async set(pin: string): Promise<void> {
    await secureStore.set(NAME, pin);
    await isOfAnother.set(false);
  },
  async forget(): Promise<void> {
    await secureStore.remove(NAME);
    await isOfAnother.set(false);
  },
};
