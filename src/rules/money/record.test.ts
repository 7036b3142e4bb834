/*
 * Checks that loosely typed or older stored values come out as exact amounts and complete records.
 * The readers are called directly on plain input, except in the last test, which loads its modules
 * anew to give them another device region.
 */
import { expect, test, vi } from 'vitest';
import * as locale from '#/platform/locale';
import { readRecords } from '#/rules/readOnce';
import { readMoney, total } from './amount';
import { readBudget, readDebt, readFinanceGoal, readSubscription } from './record';

// With both separators present, the last one marks the decimals; a lone dot before three digits
// groups thousands, so '1.250' is 1250 but '12.50 €' is 12.5. 1e400 overflows to Infinity and
// reads as 0.
test.each([
  ['12,50', 12.5],
  ['12.50 €', 12.5],
  ['1.250,75', 1250.75],
  ['1,250.75', 1250.75],
  ['1.250', 1250],
  ['1 250,75 €', 1250.75],
  ['$1,250.50', 1250.5],
  ['RD$ 50', 50],
  ['MXN 300', 300],
  ['S/.45.50', 45.5],
  ['-$5.20', -5.2],
  ['1500 al mes', 1500],
  ['1e3', 1000],
  ['1e400', 0],
  ['-3,5', -3.5],
  ['gratis', 0],
  [null, 0],
  [Number.POSITIVE_INFINITY, 0],
])('%s is an amount of %d', (written, amount) => {
  expect(readMoney(written)).toBe(amount);
});

test('sums are exact to the cent, and what is below nothing adds nothing', () => {
  // Plain addition of the first three gives 0.6000000000000001, which toBe would reject.
  expect(total([0.1, 0.2, 0.3, -5])).toBe(0.6);
});

test('an old budget is read whole, under its present names', () => {
  const budget = readBudget({
    income: '2.000',
    hasSetup: true,
    cats: [{ id: 'educación', name: 'Cole', budget: 90 }, 'nada'],
    expenses: [{ amount: '12,50', category: 'Educación', ts: Date.UTC(2026, 0, 2) }, null],
    theme: 'kept',
  });
  expect(budget).toMatchObject({
    income: 2000,
    currency: '$',
    setup: true,
    categories: [{ key: 'educacion', label: 'Cole', limit: 90, spent: 0 }],
    expenses: [{ amount: 12.5, category: 'educacion', date: '2026-01-02T00:00:00.000Z', flow: 'expense' }],
    incomes: [],
    theme: 'kept',
  });
  // Identity, not mere equality: reading a budget that is already whole hands back the same
  // object.
  expect(readBudget(budget!)).toBe(budget);
});

test('what is no record is none; what is half a record is made whole', () => {
  // The id keeps the position in the stored list, 3, though the three entries before it are
  // dropped; day 32 lies outside 1 to 31 and becomes null.
  expect(readRecords([null, '500', [], { name: 'Visa', balance: -5, dueDay: '32' }], readDebt)).toEqual([
    { id: 'debt_3', name: 'Visa', balance: 0, aprPct: 0, minPayment: 0, dueDay: null, payments: [] },
  ]);
  expect(readFinanceGoal({ name: 'Coche', kind: 'boat', target: '9000' })).toMatchObject({
    title: 'Coche',
    kind: 'fund',
    target: 9000,
    deadlineISO: null,
  });
  expect(readSubscription({ name: 'Gym', amount: 35 })).toMatchObject({
    cadence: 'monthly',
    lastUsedISO: null,
  });
});

test('a budget with "$" that nobody has set up is in the money of its country, unless dollars were chosen', async () => {
  // doMock reaches only later imports, so loaded modules are dropped first and those under test
  // are imported dynamically below.
  vi.resetModules();
  vi.doMock('#/platform/locale', () => ({
    ...locale,
    deviceLocales: () => [{ language: 'es', region: 'CO' }],
  }));
  const [{ chosenCurrency, fmtMoney }, { readBudget }, { ownCurrency }] = await Promise.all([
    import('#/i18n/money'),
    import('./record'),
    import('./currency'),
  ]);
  const own = (currency: string) => ownCurrency({ setup: false, currency });
  expect([own('$'), own('€')]).toEqual(['COP', 'EUR']);
  const written = (budget: object) => fmtMoney(5, readBudget({ ...budget })!.currency);
  // Not set up, so '$' turns into the sign of the mocked country; the next two count as dollars.
  expect(written({ currency: '$' })).toBe('$5');
  expect(written({ currency: '$', setup: true })).toBe('US$5');
  expect(written({ currency: chosenCurrency('USD') })).toBe('US$5');
  vi.doUnmock('#/platform/locale');
  vi.resetModules();
});
