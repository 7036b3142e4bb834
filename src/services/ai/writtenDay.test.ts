import { expect, test } from 'vitest';
import { writtenDay, writtenMoment } from './writtenDay';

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

test('a moment is what the clock on the wall shows, or the usual hour of its day', () => {
  const moments = ['2026-06-20T17:30:00.000Z', '2026-06-20 25:00', '20 de junio de 2026', 'mañana', null];
  expect(moments.map((text) => writtenMoment(text, '09:00'))).toEqual([
    '2026-06-20T17:30',
    '2026-06-20T09:00',
    '2026-06-20T09:00',
    null,
    null,
  ]);
});
