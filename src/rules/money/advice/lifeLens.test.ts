import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import type { Expense } from '../record';
import { moneyLifeLens } from './lifeLens';

const TODAY = '2026-05-12';
const now = new Date(`${TODAY}T15:00:00`);
const day = (back: number) => addDays(TODAY, -back);
const spent = (back: number, amount: number, category = 'comida') =>
  ({ date: day(back), amount, category }) as Expense;
/** Eight days of spending: the odd ones after a short night, or in a low mood. */
const eight = (onBad: number, onOthers: number) =>
  Array.from({ length: 8 }, (_, back) =>
    spent(back, back % 2 ? onBad : onOthers, back % 2 ? 'ocio' : 'comida'),
  );
const nights = (short: number) =>
  Object.fromEntries(
    Array.from({ length: 8 }, (_, back) => [day(back), { sleepMin: back % 2 ? short : 480 }]),
  );
const moods = Array.from({ length: 8 }, (_, back) => ({ date: day(back), score: back % 2 ? 2 : 3 }));

const lens = (known: Partial<Parameters<typeof moneyLifeLens>[0]>) =>
  moneyLifeLens({ expenses: [], sleep: [], healthDaily: {}, mood: [], now, ...known });

test.each([
  ['short nights cost more', eight(70, 50), 359, 1],
  ['six hours are no short night', eight(70, 50), 360, 0],
  ['a little more is nothing', eight(69, 50), 359, 0],
  ['three short nights prove nothing', eight(70, 50).slice(0, 7), 359, 0],
])('%s', (_, expenses, short, count) => {
  const { insights } = lens({ expenses, healthDaily: nights(short) });
  expect(insights).toHaveLength(count);
  if (count)
    expect(insights[0]).toMatchObject({ key: 'shortSleepSpend', factor: 1.4, catKey: 'ocio', catLift: 70 });
});

test('the stronger link comes first; a day counts from its noon on, for ninety days', () => {
  const { insights, pairedDays } = lens({
    expenses: eight(100, 50),
    healthDaily: nights(300),
    mood: moods,
  });
  expect(insights.map(({ key }) => key)).toEqual(['shortSleepSpend', 'lowMoodSpend']);
  expect(pairedDays).toEqual({ sleep: 8, mood: 8 });
  const morning = new Date(`${TODAY}T11:00:00`);
  expect(lens({ expenses: [spent(0, 5)], now: morning }).hasData).toBe(false);
  expect(lens({ expenses: [spent(89, 5)] }).hasData).toBe(true);
  expect(lens({ expenses: [spent(90, 5)] }).hasData).toBe(false);
});
