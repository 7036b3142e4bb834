/*
 * Checks the scale and the path of the line chart on a plot that runs from y 10 to 90.
 */
import { expect, test } from 'vitest';
import { linePath, onScale } from './line';

const ROOM = { width: 100, height: 100, inset: 0, above: 10, below: 10 };
const scale = (values: (number | null)[], goal?: number) => onScale(values, goal, ROOM);

test('the scale includes the goal and ignores unknown values', () => {
  // The goal of 62 stretches the scale to 62–67, so 65 lies at 10 + 2/5 * 80 = 42 and the goal at
  // 90.
  const { points, highest, lowest, goalAt } = scale([67, null, 65, 66], 62);
  expect(points.map(({ x, y }) => [Math.round(x), Math.round(y)])).toEqual([
    [0, 10],
    [67, 42],
    [100, 26],
  ]);
  expect([highest?.value, lowest?.value, goalAt]).toEqual([67, 65, 90]);
});

test.each<[string, (number | null)[], number]>([
  ['nothing', [null, null], 0],
  ['one value', [5], 1],
  ['values all alike', [5, 5, 5], 3],
])('%s gives a line that can be drawn', (_, values, count) => {
  const { points } = scale(values);
  expect(points).toHaveLength(count);
  expect(linePath(points)).not.toMatch(/NaN|Infinity/);
});
