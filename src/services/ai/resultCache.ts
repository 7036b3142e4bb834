import { djb2 } from '#/core/ids';
import { isRecord, recordOr } from '#/core/read';
import { keyOf } from '#/storage/storage';
import { createStored } from '#/storage/stored';

export type CacheMap = Record<string, Record<string, unknown>>;

/** The key of an answer: the version of its prompt, the language, and a hash of everything it was made from. */
export const slotKey = (version: string, lang: string, signature: string): string =>
  `${version}|${lang}|${djb2(signature)}`;

const timeOf = (entry: unknown) => (isRecord(entry) && typeof entry.ts === 'number' ? entry.ts : 0);

/** The map with one entry more, the oldest of the others dropped until `size` are left. */
export function withEntry(
  map: unknown,
  slot: string,
  entry: Record<string, unknown>,
  size: number,
): CacheMap {
  const all = { ...(isRecord(map) ? (map as CacheMap) : {}), [slot]: entry };
  const oldestFirst = Object.keys(all).sort((a, b) => timeOf(all[a]) - timeOf(all[b]));
  for (const key of oldestFirst.slice(0, Math.max(0, oldestFirst.length - size))) delete all[key];
  return all;
}

type Ask<Payload> = {
  slot: string;
  lang: string;
  /** Asks anew although an answer is kept. */
  force?: boolean;
  ask: () => Promise<Payload | null>;
};

/**
 * Answers that are asked for again and again with the same inputs. A kept answer is given at once, the same
 * question asked twice at a time makes one request, and an answer of no use is never kept.
 */
export function createResultCache<Payload>(rules: {
  storageKey: string;
  read: (map: unknown, slot: string, lang: string) => Payload | null;
  write: (map: unknown, slot: string, payload: Payload, lang: string, nowMs: number) => unknown;
  /** Whether asking anew joins a request that is already under way. */
  joinsWhenForced?: boolean;
}): (question: Ask<Payload>) => Promise<Payload | null> {
  const running = new Map<string, Promise<Payload | null>>();
  const kept = createStored<unknown>({ key: keyOf(rules.storageKey), initial: {}, read: recordOr });

  return async ({ slot, lang, force = false, ask }) => {
    if (!force) {
      const known = rules.read(await kept.get(), slot, lang);
      if (known !== null) return known;
    }
    const known = running.get(slot);
    if (known && (!force || rules.joinsWhenForced)) return known;
    const request = ask().then(async (payload) => {
      const nowMs = Date.now();
      if (payload !== null) await kept.set((map: unknown) => rules.write(map, slot, payload, lang, nowMs));
      return payload;
    });
    running.set(slot, request);
    const done = () => {
      if (running.get(slot) === request) running.delete(slot);
    };
    request.then(done, done);
    return request;
  };
}
