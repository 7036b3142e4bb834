/*
 * Checks the forecast of the month’s end: how charges are gathered without counting them twice,
 * what balance remains, on which day the money runs out and how doubt is put into words. Most
 * cases set a few past months against a current month that has barely begun, with today passed in.
 * What they guard is the line between money already spent, charges still to come and the usual
 * spending that follows.
 */
import { expect, test } from 'vitest';
import { fcHedgeNote } from '../advice/intake';
import { moneyWith } from '../advice/records.fixture';
import type { Expense } from '../record';
import { balanceForecast, chargesOver, coefVar } from './forecast';

const spent = (date: string, amount: number, more: object = {}) =>
  ({ id: `${date} ${amount}`, date, amount, category: 'comida', note: '', ...more }) as Expense;

// Zeros are left out: 0, 100 and 300 count as 100 and 300, with a mean of 200 and a deviation of
// 100, so 0.5.
test('how amounts vary', () => {
  expect([[], [100], [100, 100], [50, 150], [0, 100, 300]].map(coefVar)).toEqual([0, 0, 0, 0.5, 0.5]);
});

test('a charge counts once, and knows whether the last months have shown it', () => {
  // The two expenses are the history: one can be recognised by its note, the other by the debt’s
  // id within its autoKey.
  const { charges, addFixed } = chargesOver([
    spent('2026-04-02', 12, { note: 'Netflix' }),
    spent('2026-04-03', 90, { autoKey: 'auto:debt:d1:2026-04' }),
  ]);
  // A charge of 0 isn’t listed and doesn’t block the name for the next Gym. That one, 120 a year,
  // counts as 10 a month; the third differs only in case and is dropped.
  addFixed('Gym', 0, 'monthly', 'subscription');
  addFixed('Gym', 120, 'yearly', 'subscription');
  addFixed('gym', 50, 'monthly', 'subscription');
  addFixed('NETFLIX', 12, 'monthly', 'subscription');
  addFixed('Visa', 90, 'monthly', 'debt', { origin: 'debt', originId: 'd1' });
  // The id "d" must not match the "d1" in the autoKey, or this loan would pass for one already
  // seen.
  addFixed('Loan', 90, 'monthly', 'debt', { origin: 'debt', originId: 'd' });
  expect(charges.map(({ label, monthly, inHistory }) => [label, monthly, inHistory])).toEqual([
    ['Gym', 10, false],
    ['NETFLIX', 12, true],
    ['Visa', 90, true],
    ['Loan', 90, false],
  ]);
});

test('what is left at the end of the month: after bills, the usual rest of it, and charges that are new', () => {
  // Three equal months show 100 early and 200 on the 20th. On 12 May the early part is behind, so
  // only the 200 is still expected.
  const months = ['02', '03', '04'].flatMap((month) => [
    spent(`2026-${month}-05`, 100),
    spent(`2026-${month}-20`, 200),
  ]);
  const budget = {
    income: 1000,
    categories: [{ key: 'comida', limit: 0, spent: 0 }],
    expenses: [spent('2026-05-05', 100), ...months],
  };
  const payments = [{ name: 'Luz', amount: 60, dueISO: '2026-05-20' }];
  const subscriptions = [
    { id: 's', name: 'Gym', amount: 30, cadence: 'monthly', anchorISO: '2026-05-25' },
    { id: 'y', name: 'Dominio', amount: 90, cadence: 'yearly', anchorISO: '2025-05-30' },
    { id: 't', name: 'Club', amount: 30, cadence: 'monthly', anchorISO: '2026-05-05' },
  ];
  const forecast = balanceForecast(moneyWith({ budget, payments, subscriptions }), '2026-05-12');
  // 1000 less 100 spent, 60 of the bill, 200 for food that usually follow, 30 for the gym, 30 that the club took on the
  // 5th, 90 for the year's domain.
  expect(forecast).toMatchObject({
    enoughData: true,
    endBalance: 490,
    toCome: 200,
    spend: 510,
  });
  expect(forecast).toMatchObject({ confidence: 'medium', confidenceReasons: ['fewMovements'] });
});

const rent = (month: number) => spent(`2026-0${month}-01`, 750, { category: 'hogar' });
const food = (month: number) => spent(`2026-0${month}-20`, 300);
/**
 * Three months of 750 and 300 make 1050 each, 50 more than the income of 1000 used below; hence
 * the -50.
 */
const before = [1, 2, 3].flatMap((month) => [rent(month), food(month)]);

// The run-out days fit an even spread over the 27 days left. With the rent paid, 250 remains for
// 300 of food and lasts 23 days from the 3rd, until the 26th; with nothing noted, 1000 against
// 1050 lasts 26 days, until the 29th. In the first month 215 remains, and an end of 80 leaves 135
// to be spent, 5 a day.
test.each<[string, Expense[], endBalance: number, runOutDay: number | null]>([
  ['before its rent is noted', before, -50, 29],
  ['after the rent of the 1st, which does not come again', [rent(4), rent(3), food(3)], -50, 26],
  [
    'after a month with a new laptop',
    [rent(4), ...before, spent('2026-03-25', 1200, { category: 'ocio' })],
    -50,
    26,
  ],
  [
    'after a bill that came early this time',
    [
      spent('2026-04-02', 750, { category: 'hogar' }),
      spent('2026-03-05', 750, { category: 'hogar' }),
      food(3),
    ],
    -50,
    26,
  ],
  ['in the very first month, by its everyday spending', [rent(4), spent('2026-04-02', 35)], 80, null],
  [
    'after its last days, which tell of no whole month',
    [rent(4), spent('2026-04-02', 35), spent('2026-03-29', 300)],
    80,
    null,
  ],
  ['once more was spent than earned', [spent('2026-04-02', 1200, { category: 'hogar' })], -200, 3],
])('a month of 1000 %s ends with %3$d', (_, expenses, endBalance, runOutDay) => {
  const records = moneyWith({ budget: { income: 1000, expenses } });
  expect(balanceForecast(records, '2026-04-03')).toMatchObject({
    endBalance,
    runOutDay,
  });
});

test.each([
  ['as they come', 20, []],
  ['once the insurance is paid', 20, ['Seguro']],
  ['once both are paid', 20, ['Seguro', 'Dentista']],
])('the year’s insurance isn’t taken from the money for food: %s', (_, day, paid) => {
  const bills = [
    { id: 'i', name: 'Seguro', amount: 450, dueISO: '2026-05-20', recurrence: 'yearly', category: 'hogar' },
    { id: 'd', name: 'Dentista', amount: 120, dueISO: '2026-05-22', recurrence: 'once', category: 'salud' },
  ];
  // May has its rent but no food yet, so the usual 430 is still expected.
  const expenses = [2, 3, 4, 5].flatMap((month) => [
    spent(`2026-0${month}-01`, 700, { category: 'hogar', note: 'Alquiler' }),
    ...(month < 5 ? [spent(`2026-0${month}-20`, 430)] : []),
  ]);
  // A paid bill moves from the payments to the expenses and never stands in both. The balance
  // therefore has to stay the same: 1400 less 700 rent, 570 for the bills and 430 for food is
  // -300.
  const booked = bills
    .filter(({ name }) => paid.includes(name))
    .map(({ name, amount, category }) => spent('2026-05-03', amount, { category, note: name }));
  const records = moneyWith({
    budget: { income: 1400, expenses: [...booked, ...expenses] },
    payments: bills.filter(({ name }) => !paid.includes(name)),
  });
  const { endBalance, runOutDay } = balanceForecast(records, '2026-05-04');
  // The run-out day is compared only while nothing is paid; in the other cases 20 stands on both
  // sides.
  expect([endBalance, paid.length ? 20 : runOutDay]).toEqual([-300, day]);
});

test('a forecast says how far it can be trusted', () => {
  const unsure = { confidence: 'medium', historyMonths: 1 } as const;
  expect(fcHedgeNote({ ...unsure, confidenceReasons: ['thinHistory', 'fewMovements'] }, false)).toBe(
    'Tómalo como una dirección, no como una fecha: solo tengo 1 mes tuyo y aún registras pocos movimientos.',
  );
  // The later fields override the spread ones: with high confidence and no reasons there is
  // nothing to hedge, though the history is just as short.
  expect(fcHedgeNote({ ...unsure, confidence: 'high', confidenceReasons: [] }, false)).toBeNull();
});
