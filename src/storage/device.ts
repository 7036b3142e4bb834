import { attempt } from '#/core/read';
import { slices } from '#/core/slices';
import { keyValue } from '#/platform/keyValue';
import { gather, isPaged, join, layOut, SMALL } from './pages';

/** The pages of a large value lie under its own key, this mark and their names. */
export const pagesOf = (key: string): string => `${key}#`;

type Lying = { head: string | null; rows: [row: string, text: string][] };

/** A large value as it lies on the device: all of one moment. */
export async function readPaged(key: string): Promise<Lying> {
  const entries = await keyValue.entries(key);
  return {
    head: entries.find(([name]) => name === key)?.[1] ?? null,
    rows: entries
      .filter(([name]) => name.startsWith(pagesOf(key)))
      .map(([name, text]) => [name.slice(key.length), text]),
  };
}

/** The value under a key, whatever its size; null when there is none. Throws when it can't be read. */
export async function readValue(key: string): Promise<unknown> {
  const text = await keyValue.get(key);
  if (!text) return null;
  if (!isPaged(text)) return JSON.parse(text);
  const { head, rows } = await readPaged(key);
  return head ? (await gather(head, rows)).value : null;
}

export const writeText = (key: string, text: string): Promise<boolean> =>
  keyValue.write({ clear: [pagesOf(key)], set: [[key, text]] });

export const removeValue = (key: string): Promise<boolean> =>
  keyValue.write({ clear: [pagesOf(key)], remove: [key] });

/** Every key of the device's store with its whole text, as a backup carries it to another phone. */
export async function readEverything(): Promise<Record<string, string>> {
  const texts = new Map(await keyValue.entries(''));
  for (const [key, head] of [...texts].filter(([, text]) => isPaged(text))) {
    const mark = pagesOf(key);
    const rows = [...texts].filter(([name]) => name.startsWith(mark));
    try {
      const whole = await join(
        head,
        rows.map(([name, page]) => [name.slice(key.length), page]),
      );
      for (const [name] of rows) texts.delete(name);
      texts.set(key, whole);
    } catch (error) {
      // A head that nobody can read travels as it lies, and holds up nothing else.
      console.warn(`${key} could not be put together`, error);
    }
  }
  return Object.fromEntries(texts);
}

/** Where values lie as JSON, read by whoever knows that they may be in pages. */
export const NAMESPACE = '@velmora:';

/** A large value is put in pages at once, or every start until its next change would read it in one piece. */
function lieDown(key: string, text: string): [key: string, text: string][] {
  if (text.length <= SMALL || !key.startsWith(NAMESPACE)) return [[key, text]];
  return attempt<[string, string][]>(
    () => {
      const { laid, rows } = layOut(JSON.parse(text), null);
      return [[key, laid.head], ...rows.set.map(([row, page]): [string, string] => [key + row, page])];
    },
    () => [[key, text]],
  );
}

/** Puts whole texts under their keys, all or none. Of the other keys only those remain that `stays` answers true for. */
export async function writeEverything(
  texts: Readonly<Record<string, string>>,
  stays: (key: string) => boolean = () => true,
): Promise<boolean> {
  const pause = slices();
  const set: [string, string][] = [];
  for (const [key, text] of Object.entries(texts)) {
    set.push(...lieDown(key, text));
    await pause();
  }
  const isGone = (row: string) => {
    const [key = row] = row.split('#');
    return !Object.hasOwn(texts, key) && !stays(key);
  };
  const remove = (await keyValue.keys()).filter(isGone);
  return keyValue.write({ clear: Object.keys(texts).map(pagesOf), remove, set });
}
