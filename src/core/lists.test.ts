import { expect, test } from 'vitest';
import { withDay, withFirst, withLast, withoutId, withPatch } from './lists';

const [a, b, c] = ['a', 'b', 'c'].map((id) => ({ id, n: 1 })) as [Item, Item, Item];
type Item = { id: string; n: number };

test('records come and go by their id, and what stays is the same object', () => {
  expect(withFirst([a, b], { id: 'b', n: 2 })).toEqual([{ id: 'b', n: 2 }, a]);
  expect(withFirst([a, b], c, 2)).toEqual([c, a]);
  expect(withLast([a, b], { id: 'a', n: 2 })).toEqual([b, { id: 'a', n: 2 }]);
  expect(withLast([a, b], c, 2)).toEqual([b, c]);
  const list = [a, b];
  const patched = withPatch(list, 'b', ({ n }) => ({ n: n + 1, id: 'x' }));
  expect(patched).toEqual([a, { id: 'b', n: 2 }]);
  expect(patched[0]).toBe(a);
  expect([withPatch(list, 'z', { n: 5 }), withoutId(list, 'z')].every((same) => same === list)).toBe(true);
  expect(withoutId(list, 'a')).toEqual([b]);
});

test('of two entries on one local day the later one stays, in its place', () => {
  const log = [
    { dateISO: '2026-05-10T08:00:00.000Z', kg: 70 },
    { dateISO: '2026-05-12T08:00:00.000Z', kg: 71 },
  ];
  // Half past eleven at night in UTC is already the 12th in Madrid.
  const late = { dateISO: '2026-05-11T22:30:00.000Z', kg: 69 };
  expect(withDay(log, late)).toEqual([log[0], late]);
});
