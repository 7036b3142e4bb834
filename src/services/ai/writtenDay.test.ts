/*
 * Checks how written dates and spoken moments become plain local text, and that impossible or
 * incomplete ones give null.
 */
import { expect, test } from 'vitest';
import { saidMoment, writtenDay } from './writtenDay';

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
  // The reference day doesn't supply a missing year: "20 de junio" stays null.
  expect(writtenDay(text, new Date(2026, 4, 1))).toBe(day);
});

test.each([
  ['2026-06-20T17:30:00.000Z', '2026-06-20T17:30'],
  ['2026-06-20 25:00', '2026-06-20T09:00'],
  ['2026-06-31T10:00', null],
  ['2026-06-2', null],
  ['20/06/2026 18:15', '2026-06-20T18:15'],
  ['el viernes a las 5', '2026-06-12T17:00'],
  ['pronto', null],
  [null, null],
])('%s, said on a Tuesday, is %s', (said, moment) => {
  // The reference is Tuesday 9 June 2026, so "viernes" means the 12th; an impossible hour becomes
  // 09:00.
  expect(saidMoment(said, new Date(2026, 5, 9, 12))).toBe(moment);
});
