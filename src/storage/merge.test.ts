import { expect, test } from 'vitest';
import { excerpt, merge } from './merge';

type Item = { id: string; n?: number };
const items = (text: string): Item[] => [...text].map((id) => ({ id }));

test.each([
  ['added by both at the head', 'ab', 'xab', 'yab', 'yxab'],
  ['added by both at the end', 'ab', 'abx', 'aby', 'abxy'],
  ['removed by both', 'abcd', 'acd', 'abd', 'ad'],
  ['put in order here, added there', 'abc', 'cab', 'abcy', 'caby'],
  ['added beside what is gone', 'abcdefgh', 'abcdexfgh', 'abcdfgh', 'abcdxfgh'],
  ['the first of all', '', 'x', 'y', 'yx'],
])('records %s', (_, before, after, latest, expected) => {
  const old = items(before);
  // Records that nobody touched are still the same ones.
  const now = [...after].map((id) => old.find((item) => item.id === id) ?? { id });
  const whole = merge(old, now, items(latest)) as Item[];
  const part = excerpt(old, now);
  const again = merge(part.before, part.after, items(latest)) as Item[];
  expect([whole, again].map((list) => list.map(({ id }) => id).join(''))).toEqual([expected, expected]);
});

test('a line added to ten years is left as a line, and finds its place again', () => {
  const day = (n: number) => [{ id: `${n}`, n }];
  const log = Object.fromEntries(Array.from({ length: 3650 }, (_, at) => [`day ${at}`, day(at)]));
  const history = Array.from({ length: 10_000 }, (_, at) => ({ id: `${at}`, n: at }));
  const before = { log, history, goal: 7, gone: true };
  const { gone: _, ...rest } = before;
  const after = {
    ...rest,
    goal: 8,
    log: { ...log, 'day 9': [...log['day 9']!, { id: 'new', n: 0 }] },
    history: history.map((item) => (item.id === '5000' ? { ...item, n: -1 } : item)),
  };
  const text = JSON.stringify(excerpt(before, after));
  expect(text.length).toBeLessThan(600);
  const change = JSON.parse(text);
  expect(merge(change.before, change.after, before)).toEqual(after);
  const elsewhere = { ...before, log: { ...log, 'day 9': [...log['day 9']!, { id: 'other', n: 1 }] } };
  const merged = merge(change.before, change.after, elsewhere) as typeof after;
  expect(merged.log['day 9']!.map(({ id }) => id)).toEqual(['9', 'new', 'other']);
});

test('a category that two people change at once is still one category', () => {
  const food = { key: 'food', planned: 300, label: 'Comida' };
  const cheaper = [{ ...food, planned: 250 }];
  const renamed = [{ ...food, label: 'Compra' }];
  expect(merge([food], cheaper, renamed)).toEqual([{ key: 'food', planned: 250, label: 'Compra' }]);
});
