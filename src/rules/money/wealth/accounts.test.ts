import { expect, test } from 'vitest';
import { accountAge, pushSnapshot, staleAccounts, worthOfYear } from './accounts';
import {
  annualLoss,
  erosionSeries,
  futureCost,
  inflationImpact,
  realReturn,
  realValue,
  yearsToHalve,
} from './inflation';

/** The Monday after the clocks went forward. */
const TODAY = '2026-03-30';

test.each([
  ['last night', '2026-03-29T23:00', 1, 'hace 1 día', '1 day ago'],
  ['tomorrow, by another clock', '2026-03-31T08:00', 0, 'hoy', 'today'],
  ['44 days ago', '2026-02-14', 44, 'hace 44 días', '44 days ago'],
  ['nobody knows when', 'ayer', null, 'actualizado: sin fecha', 'updated: unknown'],
])('a balance updated %s', (_, when, days, es, en) => {
  expect(accountAge(when, TODAY)).toEqual({ days, isStale: false, label: { es, en } });
});

test('balances of 45 days ago are stale', () => {
  const accounts = [
    { id: 'a', updatedAt: '2026-02-13T23:59' },
    { id: 'b', createdAt: '2026-02-14' },
    { id: 'c' },
  ];
  expect(staleAccounts(accounts, TODAY)).toMatchObject([{ id: 'a', age: { days: 45 } }]);
});

test('net worth is kept once a month, for two years', () => {
  const accounts = [
    { type: 'cash', balance: 10.5 },
    { type: 'loan', balance: 20 },
  ] as never;
  const before = Array.from({ length: 24 }, (_, at) => ({
    t: `${2024 + Math.floor((at + 2) / 12)}-${String(((at + 2) % 12) + 1).padStart(2, '0')}`,
    netWorth: at,
    assets: 0,
    liabilities: 0,
  }));
  const history = pushSnapshot(before, { accounts, today: TODAY });
  expect([history.length, history[0]!.t, history.at(-1)]).toEqual([
    24,
    '2024-04',
    { t: '2026-03', netWorth: -9.5, assets: 10.5, liabilities: 20 },
  ]);
  expect(pushSnapshot(history, { accounts, today: TODAY })).toHaveLength(24);
});

test.each([
  ['a month without a figure counts, too', ['2026-03', '2026-05', '2026-06'], 3, [1, null, 2, 3]],
  ['each month has its figure', ['2026-04', '2026-05', '2026-06'], 2, [1, 2, 3]],
  ['the first one is older than a year', ['2024-11', '2025-12', '2026-01'], 1, [2, 3]],
])('the net worth of the last year: %s', (_, noted, months, figures) => {
  const history = noted.map((t, at) => ({ t, netWorth: at + 1, assets: 0, liabilities: 0 }));
  expect(worthOfYear(history)).toEqual({ months, figures });
});

test('inflation eats money, and falling prices feed it', () => {
  expect(inflationImpact(1000, 4.2)).toEqual({
    inflationPct: 4.2,
    lossThisYear: 40.31,
    realIn5: 814.07,
    realIn10: 662.71,
    halveYears: 16.67,
  });
  expect([futureCost(1000, 4.2, 10), realReturn(7, 3), yearsToHalve(0), annualLoss(1000, -2)]).toEqual([
    1508.96,
    3.88,
    Number.POSITIVE_INFINITY,
    0,
  ]);
  expect(realValue(1000, -2, 1)).toBe(1020.41);
  expect([erosionSeries(1000, 3, 80).length, erosionSeries(1000, 3, -3)]).toEqual([
    51,
    [{ year: 0, realValue: 1000 }],
  ]);
});
