import { expect, test } from 'vitest';
import { writtenDay } from './writtenDay';

test.each([
  ['2026-06-20', '2026-06-20'],
  ['2026-06-20T00:00:00Z', '2026-06-20'],
  ['2026-02-30', null],
  ['20 de junio de 2026', '2026-06-20'],
  ['Saturday, June 20, 2026', '2026-06-20'],
  ['20/06/26', '2026-06-20'],
  ['06/20/2026', '2026-06-20'],
  ['31/04/2026', null],
  ['20 de junio', null],
  ['mañana', null],
  ['2026', null],
  [20260620, null],
])('%s is %s', (text, day) => {
  expect(writtenDay(text, new Date(2026, 4, 1))).toBe(day);
});
