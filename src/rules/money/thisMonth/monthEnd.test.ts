import { expect, test } from 'vitest';
import type { Expense } from '../record';
import { shortMonth } from './monthEnd';

const spent = (amount: number, category: string, date: string) =>
  ({ amount, category, date, note: '' }) as Expense;
const rent = (month: number) => spent(750, 'hogar', `2026-0${month}-01`);
const food = (month: number) => spent(300, 'comida', `2026-0${month}-20`);
const months = [1, 2, 3].flatMap((month) => [rent(month), food(month)]);

test.each<[string, Expense[], ReturnType<typeof shortMonth>]>([
  ['before its rent is noted', months, { by: 50, day: 29 }],
  ['after the rent of the 1st, which does not come again', [rent(4), rent(3), food(3)], { by: 50, day: 26 }],
  [
    'after a month with a new laptop',
    [rent(4), ...months, spent(1200, 'ocio', '2026-03-25')],
    { by: 50, day: 26 },
  ],
  [
    'after a bill that came early this time',
    [spent(750, 'hogar', '2026-04-02'), spent(750, 'hogar', '2026-03-05'), food(3)],
    { by: 50, day: 26 },
  ],
  ['in the very first month, by its everyday spending', [rent(4), spent(35, 'comida', '2026-04-02')], null],
  ['once more was spent than earned', [spent(1200, 'hogar', '2026-04-02')], { by: 200, day: 3 }],
])('what a month of 1000 lacks %s', (_, expenses, expected) => {
  expect(shortMonth({ income: 1000, expenses }, new Date(2026, 3, 3))).toEqual(expected);
});
