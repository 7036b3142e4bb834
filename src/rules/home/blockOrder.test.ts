import { expect, test } from 'vitest';
import { DAY, MINUTE } from '#/core/days';
import {
  adaptiveOrder,
  type BlockUsage,
  decayedWeight,
  noteBlockUse,
  partOfDay,
  splitDormant,
} from './blockOrder';

const now = new Date(2026, 4, 12, 9);
const NOW = now.getTime();
const later = (ms: number) => new Date(NOW + ms);
const layout = ['a', 'b', 'c', 'd'].map((id) => ({ id }));
const used = (weights: Record<string, number>, since = NOW - 30 * DAY): BlockUsage['home'] => ({
  since,
  blocks: Object.fromEntries(Object.entries(weights).map(([id, w]) => [id, { w, l: NOW }])),
});
const ids = (blocks: readonly { id: string }[]) => blocks.map(({ id }) => id).join('');

test('a second tap within half an hour is no second use, and uses fade by half in two weeks', () => {
  const once = noteBlockUse({}, 'home', 'a', now);
  expect(noteBlockUse(once, 'home', 'a', later(10 * MINUTE))).toBe(once);
  const twice = noteBlockUse(once, 'home', 'a', later(40 * MINUTE));
  expect(twice.home?.blocks.a?.w).toBe(1.999);
  expect(decayedWeight({ w: 2, l: NOW }, later(14 * DAY))).toBe(1);
});

test.each([
  ['what is used rises', used({ c: 2, d: 1 }), {}, [], 'cdab'],
  ['a trifle moves nothing', used({ a: 1, b: 1.1 }), {}, [], 'abcd'],
  ['the hour counts too', undefined, { d: 0.5 }, [], 'dabc'],
  ['what is pinned stays', used({ d: 3 }), {}, ['b'], 'dbac'],
] as const)('%s', (_, usage, boosts, fixed, order) => {
  expect(ids(adaptiveOrder({ layout, usage, boosts, fixed, now }))).toBe(order);
});

test.each([
  ['after three weeks the unused rest', used({ a: 1 }), ['b'], 'ab', 'cd'],
  ['before that, all stay', used({ a: 1 }, NOW - 20 * DAY), [], 'abcd', ''],
  ['a page never puts all of its blocks away', used({}), ['b'], 'abcd', ''],
])('%s', (_, usage, fixed, active, dormant) => {
  const split = splitDormant({ layout, usage, fixed, now });
  expect([ids(split.active), ids(split.dormant)]).toEqual([active, dormant]);
});

test('the night begins at eleven', () => {
  expect([4, 5, 11, 18, 22, 23].map(partOfDay)).toEqual([
    'night',
    'morning',
    'midday',
    'afternoon',
    'evening',
    'night',
  ]);
});
