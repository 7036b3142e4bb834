import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const folder = createRequire(import.meta.url)
  .resolve('expo-sqlite/package.json')
  .replace('package.json', 'web/wa-sqlite/');
const ROW = 100;

type Row = Record<string, unknown>;

/** What the app uses of the phone's database, on the engine that the same package brings for browsers. */
export async function phoneDatabase() {
  const [{ default: createEngine }, api] = await Promise.all([
    import(/* @vite-ignore */ `${folder}wa-sqlite.js`),
    import(/* @vite-ignore */ `${folder}sqlite-api.js`),
  ]);
  const engine = api.Factory(await createEngine({ wasmBinary: readFileSync(`${folder}wa-sqlite.wasm`) }));
  const file = await engine.open_v2(':memory:');

  async function perform(sql: string, values: readonly unknown[]): Promise<Row[]> {
    const rows: Row[] = [];
    for await (const statement of engine.statements(file, sql)) {
      if (values.length) engine.bind_collection(statement, values);
      const names: string[] = engine.column_names(statement);
      while ((await engine.step(statement)) === ROW) {
        const row: unknown[] = engine.row(statement);
        rows.push(Object.fromEntries(names.map((name, at) => [name, row[at]])));
      }
    }
    return rows;
  }

  let last: Promise<unknown> = Promise.resolve();
  function run(sql: string, ...values: unknown[]): Promise<Row[]> {
    const turn = last.then(() => perform(sql, Array.isArray(values[0]) ? values[0] : values));
    last = turn.catch(() => undefined);
    return turn;
  }

  return {
    execSync: (sql: string) => void run(sql),
    getAllAsync: run,
    runAsync: run,
    async withTransactionAsync(task: () => Promise<void>) {
      await run('BEGIN');
      try {
        await task();
        await run('COMMIT');
      } catch (error) {
        await run('ROLLBACK');
        throw error;
      }
    },
  };
}
