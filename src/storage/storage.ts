import { keyValue } from '#/platform/keyValue';
import { NAMESPACE, readValue, removeValue, writeEverything, writeText } from './device';
import { isOfDevice } from './keys';

/** The key under which a name lies in the device's store. */
export const keyOf = (name: string): string => NAMESPACE + name;

async function orWarn<T>(operation: string, name: string, task: () => Promise<T>, otherwise: T): Promise<T> {
  try {
    return await task();
  } catch (error) {
    console.warn(`storage.${operation} error`, name, error);
    return otherwise;
  }
}

/**
 * One JSON value by its name. Nothing here fails towards the caller: a failure is logged and reads as "nothing
 * there". The collections of the app state are changed through the state, not here.
 */
export const storage = {
  get: <T = unknown>(name: string): Promise<T | null> =>
    orWarn('get', name, async () => (await readValue(keyOf(name))) as T | null, null),
  set: (name: string, value: unknown): Promise<void> =>
    orWarn('set', name, async () => void (await writeText(keyOf(name), JSON.stringify(value))), undefined),
  remove: (name: string): Promise<void> =>
    orWarn('remove', name, async () => void (await removeValue(keyOf(name))), undefined),
  /** Removes every name: what is left are the settings and identities outside the app state. */
  clear: (): Promise<void> =>
    orWarn('clear', 'everything', async () => void (await keyValue.write({ clear: [NAMESPACE] })), undefined),
};

/** Empties the device of its user, in one step, and leaves these texts behind. Fails when the device does. */
export const eraseRecords = (leave: Readonly<Record<string, string>> = {}): Promise<boolean> =>
  writeEverything(leave, isOfDevice);
