import { useSyncExternalStore } from 'react';
import { createCell } from '#/core/cell';
import { instead } from '#/core/failure';

/** null: there is none, and nobody looks again until the app starts anew. */
type Found = string | null;

/** At a time, so that the one in sight doesn't wait behind a whole page. */
const AT_ONCE = 3;
/** Once nobody could be asked, the others in the row needn't be tried. */
const REST_MS = 5000;

/**
 * Pictures that have to be looked for: of dishes, of places. Whoever asks for one that is on its way gets the same
 * answer, and nothing is tried twice.
 */
export function createPictures<Thing>({
  keyOf,
  recall,
  find,
}: {
  /** An empty key means that there can be no picture. */
  keyOf: (thing: Thing) => string;
  /** What was found in an earlier run of the app. */
  recall: (key: string) => Promise<Found>;
  /** Undefined where nobody could be asked: that says nothing about the thing. */
  find: (key: string, thing: Thing) => Promise<Found | undefined>;
}) {
  const known = createCell<Readonly<Record<string, Found>>>({});
  const running = new Map<string, Promise<Found | undefined>>();
  const waiting: (() => void)[] = [];
  let busy = 0;
  let restsUntil = 0;

  async function search(key: string, thing: Thing): Promise<Found | undefined> {
    const before = await recall(key).catch(instead(null));
    if (before) return before;
    if (busy >= AT_ONCE) await new Promise<void>((next) => waiting.push(next));
    busy += 1;
    try {
      if (Date.now() < restsUntil) return undefined;
      const found = await find(key, thing).catch(instead(null));
      if (found === undefined) restsUntil = Date.now() + REST_MS;
      return found;
    } finally {
      busy -= 1;
      waiting.shift()?.();
    }
  }

  /** Its address, null where there can be none, undefined without a connection. Never fails. */
  function ensure(thing: Thing): Promise<Found | undefined> {
    const key = keyOf(thing);
    const now = key ? known.peek()[key] : null;
    if (now !== undefined) return Promise.resolve(now);
    const work =
      running.get(key) ??
      search(key, thing).then((found) => {
        if (found !== undefined) known.set({ ...known.peek(), [key]: found });
        running.delete(key);
        return found;
      });
    running.set(key, work);
    return work;
  }

  /** Shows what an earlier run of the app has found, and asks nobody. */
  async function remember(thing: Thing): Promise<void> {
    const key = keyOf(thing);
    if (!key || known.peek()[key] !== undefined) return;
    const before = await recall(key).catch(instead(null));
    if (before) known.set({ ...known.peek(), [key]: before });
  }

  const peek = (thing: Thing): Found | undefined => known.peek()[keyOf(thing)];

  return { ensure, remember, peek, subscribe: known.subscribe };
}

/** A picture for a component, which is drawn again when this one comes, not with every other. */
export function usePicture<Thing>(
  { peek, subscribe }: Pick<ReturnType<typeof createPictures<Thing>>, 'peek' | 'subscribe'>,
  thing: Thing,
): Found {
  const look = () => peek(thing) ?? null;
  return useSyncExternalStore(subscribe, look, look);
}
