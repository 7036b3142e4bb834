/*
 * Pins down when a dragged row changes places, and how the list is rebuilt around it.
 */
import { expect, test } from 'vitest';
import { moved, rowUnder } from './DraggableList';

// The pitch is 74, so 110 / 74 rounds to 1 and 120 / 74 to 2.
test.each([
  [0, 80, 1],
  [0, 110, 1],
  [0, 120, 2],
  [3, -5000, 0],
  [1, 5000, 3],
])('row %d of four, dragged by %d px, lands at index %d', (start, dy, at) => {
  expect(rowUnder(start, dy, 74, 4)).toBe(at);
});

test('the other rows keep their order when one is moved', () => {
  expect(moved(['a', 'b', 'c'], 2, 0)).toEqual(['c', 'a', 'b']);
  expect(moved(['a', 'b', 'c'], 0, 1)).toEqual(['b', 'a', 'c']);
});
