import { expect, test } from 'vitest';
import type { Debt, Subscription } from '../record';
import { futureActions, futureSelf, futureValueMonthly, simulateFuture } from './futureSelf';

test.each([
  [100, 0.05 / 12, 60, 6800.61],
  [100, 0.05 / 12, 360, 83225.86],
  [100, 0, 60, 6000],
  [0, 0.05 / 12, 60, 0],
])('%s a month at %s for %s months', (perMonth, rate, months, expected) => {
  expect(futureValueMonthly(perMonth, rate, months)).toBe(expected);
});

test('a surplus, subscriptions that nobody uses and debts are moves, the largest first', () => {
  const subscriptions = [
    { id: 's', name: 'Gym', amount: 120, cadence: 'yearly' },
    { id: 't', name: 'gym', amount: 50, cadence: 'monthly' },
  ] as Subscription[];
  const debts = [{ id: 'd', name: 'Visa', balance: 3000, aprPct: 24, minPayment: 100 }] as Debt[];
  const { surplus, levers } = futureSelf({
    monthlySurplus: 100,
    subscriptions,
    debts,
    unusedNames: ['Gym'],
  });
  expect(surplus).toMatchObject({ invested5y: 6800.61, delta5y: 800.61, delta10y: 3528.23 });
  expect(levers).toMatchObject([{ key: 'extraDebt' }, { key: 'cancelSub', id: 's', perMonth: 10 }]);
  expect(futureSelf({ monthlySurplus: 0, debts: [], subscriptions: [], unusedNames: [] })).toMatchObject({
    hasData: false,
    missing: ['surplusOrLevers'],
  });
  expect(simulateFuture(-5, 10)).toMatchObject({ invested: 0, flat: 0, delta: 0 });

  const limits = [300, 0, 200, 150, 400].map((limit, at) => ({ key: `c${at}`, label: `C${at}`, limit }));
  expect(futureActions({ surplus, levers }, limits).map(({ id, perMonth }) => [id, perMonth])).toEqual([
    ['surplus', 100],
    ['sub-s', 10],
    ['cut-c0', 30],
    ['cut-c2', 20],
    ['cut-c3', 15],
  ]);
});
