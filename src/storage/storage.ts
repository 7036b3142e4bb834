import { keyValue } from '#/platform/keyValue';

const NAMESPACE = '@velmora:';

/** The key under which a name lies in the device's store. */
export const keyOf = (name: string): string => NAMESPACE + name;

async function orWarn<T>(what: string, task: () => Promise<T>, otherwise: T): Promise<T> {
  try {
    return await task();
  } catch (error) {
    console.warn(`storage.${what} error`, error);
    return otherwise;
  }
}

/** One JSON value by its name. Nothing here fails towards the caller: a failure is logged and reads as "nothing there". */
export const storage = {
  get: <T = unknown>(name: string): Promise<T | null> =>
    orWarn(
      'get',
      async () => {
        const text = await keyValue.get(keyOf(name));
        return text ? (JSON.parse(text) as T) : null;
      },
      null,
    ),
  set: (name: string, value: unknown): Promise<void> =>
    orWarn('set', () => keyValue.set(keyOf(name), JSON.stringify(value)), undefined),
  remove: (name: string): Promise<void> => orWarn('remove', () => keyValue.remove(keyOf(name)), undefined),
};
