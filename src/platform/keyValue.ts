import { openDatabaseSync, type SQLiteDatabase } from 'expo-sqlite';
import { createQueue } from '#/core/queue';
import type { StartKey } from './startKeys';

/** One step that happens as a whole or not at all. */
export type Batch = {
  set?: readonly (readonly [key: string, text: string])[];
  remove?: readonly string[];
  /** Everything whose key begins like this goes, before anything is set. */
  clear?: readonly string[];
  /** Only while these keys hold these texts, null standing for a missing key; else nothing happens. */
  when?: readonly (readonly [key: string, text: string | null])[];
};

/** Texts by their keys, kept on the device through restarts. Every operation fails when the device does. */
export type KeyValue = {
  get(key: string): Promise<string | null>;
  getMany(keys: readonly string[]): Promise<(string | null)[]>;
  /** All that lies under keys beginning like this, in the order of the keys. */
  entries(prefix: string): Promise<[key: string, text: string][]>;
  keys(prefix?: string): Promise<string[]>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  /** False when what `when` asks for no longer holds. */
  write(batch: Batch): Promise<boolean>;
  /** For a window that is closing and hears no answer any more: writes the first of these whose condition holds. */
  writeOnClose(batches: readonly Batch[]): void;
  /** Tells which keys (or beginnings of keys) another window has changed. Returns a function that stops it. */
  watch(listener: (keys: readonly string[]) => void): () => void;
};

const ROWS_AT_ONCE = 200;
/** Sorts behind every character that a key contains. */
const LAST = '\uffff';

let opened: SQLiteDatabase | null = null;

function database(): SQLiteDatabase {
  if (!opened) {
    const db = openDatabaseSync('tolvex.db');
    db.execSync(
      'PRAGMA journal_mode = WAL; CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY NOT NULL, text TEXT NOT NULL);',
    );
    opened = db;
  }
  return opened;
}

/** One after the other: the connection is shared, and a read during a transaction would see half of it. */
const queue = createQueue();
const inTurn = <T>(task: (db: SQLiteDatabase) => Promise<T>): Promise<T> => queue(() => task(database()));

const groups = <T>(items: readonly T[]): T[][] =>
  Array.from({ length: Math.ceil(items.length / ROWS_AT_ONCE) }, (_, at) =>
    items.slice(at * ROWS_AT_ONCE, (at + 1) * ROWS_AT_ONCE),
  );
const marks = (items: readonly unknown[], mark = '?') => items.map(() => mark).join(',');

async function read(db: SQLiteDatabase, keys: readonly string[]): Promise<(string | null)[]> {
  const found = new Map<string, string>();
  for (const some of groups(keys)) {
    const sql = `SELECT key, text FROM entries WHERE key IN (${marks(some)})`;
    const rows = await db.getAllAsync<{ key: string; text: string }>(sql, some);
    for (const row of rows) found.set(row.key, row.text);
  }
  return keys.map((key) => found.get(key) ?? null);
}

export const keyValue: KeyValue = {
  get: async (key) => (await keyValue.getMany([key]))[0] ?? null,
  getMany: (keys) => inTurn((db) => read(db, keys)),
  entries: (prefix) =>
    inTurn(async (db) => {
      const sql = 'SELECT key, text FROM entries WHERE key >= ? AND key < ? ORDER BY key';
      const rows = await db.getAllAsync<{ key: string; text: string }>(sql, prefix, prefix + LAST);
      return rows.map((row) => [row.key, row.text]);
    }),
  keys: (prefix = '') =>
    inTurn(async (db) => {
      const sql = 'SELECT key FROM entries WHERE key >= ? AND key < ? ORDER BY key';
      return (await db.getAllAsync<{ key: string }>(sql, prefix, prefix + LAST)).map((row) => row.key);
    }),
  set: async (key, text) => void (await keyValue.write({ set: [[key, text]] })),
  remove: async (key) => void (await keyValue.write({ remove: [key] })),
  // The phone's script engine reads a bare `set =` in the parameters as the beginning of a setter.
  write: ({ set: texts = [], remove = [], clear = [], when = [] }) =>
    inTurn(async (db) => {
      const held = await read(
        db,
        when.map(([key]) => key),
      );
      if (when.some(([, text], at) => text !== held[at])) return false;
      await db.withTransactionAsync(async () => {
        for (const prefix of clear)
          await db.runAsync('DELETE FROM entries WHERE key >= ? AND key < ?', prefix, prefix + LAST);
        for (const some of groups(remove))
          await db.runAsync(`DELETE FROM entries WHERE key IN (${marks(some)})`, some);
        for (const some of groups(texts))
          await db.runAsync(
            `INSERT OR REPLACE INTO entries (key, text) VALUES ${marks(some, '(?,?)')}`,
            some.flat(),
          );
      });
      return true;
    }),
  // The phone finishes a step that has begun; only a browser needs more.
  writeOnClose: (batches) =>
    void (async () => {
      for (const batch of batches) if (await keyValue.write(batch)) return;
    })().catch(() => undefined),
  watch: () => () => undefined,
};

/** Read at once, before anything is drawn. */
export function readAtStart(key: StartKey): string | null {
  try {
    const row = database().getFirstSync<{ text: string }>('SELECT text FROM entries WHERE key = ?', key);
    return row?.text ?? null;
  } catch {
    return null;
  }
}

/** The phone keeps an app's data until the app is removed. */
export const askToKeep = (): void => undefined;
