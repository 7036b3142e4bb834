import { keyValue } from '#/platform/keyValue';
import { gather, isPaged } from './pages';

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
  const entries = await keyValue.entries('');
  const paged = entries.filter(([, text]) => isPaged(text)).map(([key]) => key);
  const texts: Record<string, string> = {};
  for (const [key, text] of entries) {
    if (paged.includes(key)) {
      const rows = entries.filter(([name]) => name.startsWith(pagesOf(key)));
      const { value } = await gather(
        text,
        rows.map(([name, page]) => [name.slice(key.length), page]),
      );
      texts[key] = JSON.stringify(value);
    } else if (!paged.some((owner) => key.startsWith(pagesOf(owner)))) texts[key] = text;
  }
  return texts;
}

/** Puts whole texts back under their keys, all or none. Other keys stay as they are. */
export const writeEverything = (texts: Readonly<Record<string, string>>): Promise<boolean> =>
  keyValue.write({ clear: Object.keys(texts).map(pagesOf), set: Object.entries(texts) });
