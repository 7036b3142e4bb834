import { secureStore } from '#/platform/secureStore';

const NAME = 'tolvex.backup.pin';

/** The PIN that automatic backups lock with. It lies in the secure store and nowhere else. */
export const rememberedPin = {
  get: (): Promise<string | null> => secureStore.get(NAME),
  set: (pin: string): Promise<void> => secureStore.set(NAME, pin),
  forget: (): Promise<void> => secureStore.remove(NAME),
};
