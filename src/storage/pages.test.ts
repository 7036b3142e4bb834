import { expect, test } from 'vitest';
import { gather, type Layout, layOut } from './pages';

/** A device that holds one value, and how much the last writing cost. */
function device() {
  const rows = new Map<string, string>();
  let layout: Layout | null = null;
  return {
    rows,
    write(value: unknown) {
      const next = layOut(value, layout);
      layout = next.layout;
      if (next.rows.clear) rows.clear();
      for (const row of next.rows.remove) rows.delete(row);
      for (const [row, text] of next.rows.set) rows.set(row, text);
      return next.rows.set.reduce((sum, [, text]) => sum + text.length, next.layout.head.length);
    },
    async read() {
      const found = await gather(layout?.head ?? 'null', [...rows]);
      layout = found.layout;
      return found;
    },
  };
}

const record = (id: number) => ({ id: `r${id}`, text: 'x'.repeat(20 + (Math.abs(id * 37) % 300)) });
const records = (count: number) => Array.from({ length: count }, (_, at) => record(at));

test('a thousand edits of any kind read back as they were, page by page', async () => {
  // A fixed series of "random" numbers: a failure can be run again.
  let seed = 7;
  const dice = (sides: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % sides;
  };
  const store = device();
  let list = records(2000);
  let next = 2000;
  for (let round = 0; round < 20; round++) {
    for (let edit = 0; edit < 50; edit++) {
      const at = dice(list.length);
      const kind = dice(6);
      if (kind === 0) list = [record(next++), ...list];
      else if (kind === 1) list = [...list, record(next++)];
      else if (kind === 2) list = list.with(at, record(next++));
      else if (kind === 3) list = list.toSpliced(at, 1);
      else if (kind === 4) list = list.toSpliced(at, 0, record(next++));
      else list = [...list.slice(1), list[0]!];
      if (dice(3) === 0) store.write(list);
    }
    store.write(list);
    const { value } = await store.read();
    expect(value).toEqual(list);
    list = value as typeof list;
  }
  const text = JSON.stringify(list).length;
  expect(store.rows.size).toBeLessThan(text / 2000);
});

const days = (count: number) =>
  Object.fromEntries(
    Array.from({ length: count }, (_, at) => [`day ${at}`, records(12).map((item) => ({ ...item, at }))]),
  );

test.each<[string, unknown, (value: never) => unknown]>([
  ['a map by day', days(3650), (log: object) => ({ ...log, 'day 3650': records(3) })],
  [
    'a field of a record',
    { currency: 'EUR', expenses: records(30_000), incomes: [] },
    (budget: { expenses: unknown[] }) => ({ ...budget, expenses: [record(-1), ...budget.expenses] }),
  ],
  [
    'a list with a cap',
    records(30_000),
    (list: unknown[]) => [record(-1), ...list.toSpliced(15_000, 1, record(-2)).slice(0, -1)],
  ],
])('one more record in %s costs a few pages', async (_, value, change) => {
  const store = device();
  store.write(value);
  const { value: read } = await store.read();
  expect(read).toEqual(value);
  const changed = change(read as never);
  expect(store.write(changed)).toBeLessThan(60_000);
  expect((await store.read()).value).toEqual(changed);
  expect(store.write({ small: true })).toBeLessThan(20);
  expect([store.rows.size, (await store.read()).value]).toEqual([0, { small: true }]);
});

test('a page full of rubbish costs its own records only', async () => {
  const store = device();
  store.write(records(3000));
  store.rows.set('#' + '#0', '{"id":');
  const { value, unreadable } = await store.read();
  expect(unreadable).toEqual(['##0']);
  expect((value as unknown[]).length).toBeGreaterThan(2800);
});
