/*
 * Feeds keys one by one through `afterKey`, starting with an empty text. A refused key leaves the
 * text unchanged: after "1.25" the 9 is dropped.
 */
import { expect, test } from 'vitest';
import { afterKey, BACK } from './padKeys';

test.each([
  ['an amount', ['1', '3', '2', '5', '0', '0'], '132500'],
  ['cents, no more than two', ['1', '.', '2', '5', '9'], '1.25'],
  ['a second mark', ['1', '.', '.', '5'], '1.5'],
  ['a mark first', ['.', '5'], '0.5'],
  ['zeros first', ['0', '0', '7'], '7'],
  ['a deleted digit', ['1', '2', BACK, '3'], '13'],
])('%s', (_, keys, typed) => {
  expect(keys.reduce((text, key) => afterKey(text, key), '')).toBe(typed);
});
