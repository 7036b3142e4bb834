import { describe, expect, test } from 'vitest';
import { orderOfOperations } from '../advice/priorities';
import { type Account, readDebt } from '../record';
import { debtPlan, debtWays } from './debts';
import { emergencyTarget, goalProjection } from './goals';
import { affordability2836 } from './housing';
import { netWorth, withDebts } from './netWorth';

const debt = (name: string, balance: number, aprPct: number, minPayment: number) => ({
  name,
  balance,
  aprPct,
  minPayment,
});

describe('paying debts off', () => {
  test('without interest it takes the balance over the payment, counted from the last of January', () => {
    expect(debtPlan([debt('A', 1200, 0, 1200)], 0, 'avalanche', '2026-01-31')).toMatchObject({
      months: 1,
      payoffISO: '2026-02-28',
    });
    expect(debtPlan([debt('A', 1200, 0, 100)], 0, 'avalanche', '2027-02-28')).toEqual({
      order: ['A'],
      months: 12,
      payoffISO: '2028-02-28',
      totalInterest: 0,
      notAmortizing: false,
      perDebt: [{ name: 'A', months: 12, interest: 0, cleared: true }],
    });
  });

  test('a debt that never shrinks is told so, without a total of interest', () => {
    expect(debtPlan([debt('A', 1000, 24, 10)])).toEqual({
      order: ['A'],
      months: 1,
      payoffISO: null,
      totalInterest: null,
      notAmortizing: true,
      perDebt: [{ name: 'A', months: 1, interest: null, cleared: false }],
    });
    expect(debtPlan([debt('A', 1_000_000, 0, 1)])).toMatchObject({ notAmortizing: true, payoffISO: null });
  });

  test('a debt that grows at first is still paid off when the dear part of it shrinks', () => {
    const debts = [debt('Dear', 1000, 24, 0), debt('Cheap', 2000, 12, 0)];
    expect(debtPlan(debts, 39.95)).toMatchObject({ notAmortizing: false, totalInterest: expect.any(Number) });
    expect(debtPlan(debts, 25)).toMatchObject({ notAmortizing: true, totalInterest: null });
  });

  test('the money of a paid debt goes on to the next one', () => {
    const debts = [debt('Dear', 1000, 24, 50), debt('Small', 500, 12, 25)];
    const [avalanche, snowball] = [debtPlan(debts, 20), debtPlan(debts, 20, 'snowball')];
    expect([avalanche.order, snowball.order]).toEqual([
      ['Dear', 'Small'],
      ['Small', 'Dear'],
    ]);
    expect(avalanche.totalInterest!).toBeLessThan(snowball.totalInterest!);
    // 95 a month throughout: 1500 and the interest, whoever is paid first.
    expect(avalanche.months).toBe(Math.ceil((1500 + avalanche.totalInterest!) / 95));
  });

  test('each debt has its way down to zero, also beside one of the same name', () => {
    const debts = [debt('Visa', 300, 0, 100), debt('Visa', 100, 0, 100), debt('Paid', 0, 0, 9)].map(
      (one, at) => readDebt({ ...one, id: `${at}` })!,
    );
    const ways = debtWays(debts, 50, 'snowball', '2026-05-12');
    expect(ways.map(({ debt: { id }, left, endISO }) => [id, left, endISO])).toEqual([
      ['1', [100, 0, 0], '2026-06-12'],
      ['0', [300, 150, 0], '2026-07-12'],
    ]);
    expect(debtWays([readDebt(debt('A', 1000, 24, 10))!])).toMatchObject([{ endISO: null }]);
  });

  test.each([
    ['still to come', [], '2026-11-12'],
    ['paid', [{ id: 'p', amount: 100, dateISO: '2026-05-02' }], '2026-12-12'],
  ])('it ends with its last instalment, where this month’s is %s', (_, payments, endISO) => {
    const loan = readDebt({ ...debt('A', 700, 0, 100), dueDay: 18, payments })!;
    expect(debtWays([loan], 0, 'avalanche', '2026-05-12')[0]!.endISO).toBe(endISO);
    expect(debtPlan([loan], 0, 'avalanche', '2026-05-12').payoffISO).toBe(endISO);
  });

  test('without debts there is nothing to pay, and equals keep their order', () => {
    expect(debtPlan([debt('Paid', 0, 5, 5)])).toMatchObject({
      order: [],
      months: 0,
      totalInterest: 0,
    });
    expect(debtPlan([debt('', 5, 3, 0), debt('B', 5, 3, 5)], 5).order).toEqual(['debt_0', 'B']);
  });
});

const goal = { target: 1000, saved: 0, monthlyContribution: 0, deadlineISO: null };

test.each([
  ['without a deadline', { monthlyContribution: 100 }, [1000, '2026-11-30', true, 0]],
  [
    'five months late',
    { monthlyContribution: 100, deadlineISO: '2026-06-30' },
    [200, '2026-11-30', false, 5],
  ],
  [
    'on its last day, at the end of February',
    { saved: 900, monthlyContribution: 100, deadlineISO: '2026-02-28' },
    [100, '2026-02-28', true, 0],
  ],
  [
    'with interest',
    { target: 1200, monthlyContribution: 100, deadlineISO: '2027-01-31', annualReturnPct: 6 },
    [97.28, '2027-01-31', true, 0],
  ],
  [
    'that needs today’s payment to be full in time',
    { monthlyContribution: 250, deadlineISO: '2026-05-10' },
    [250, '2026-05-10', true, 0],
  ],
  [
    'that this month, too, may still be saved for',
    { monthlyContribution: 250, deadlineISO: '2026-04-20' },
    [333.33, '2026-04-20', true, 0],
  ],
  ['without a contribution', { deadlineISO: '2026-06-30' }, [200, null, false, null]],
  [
    'past its deadline',
    { monthlyContribution: 500, deadlineISO: '2025-12-31' },
    [1000, '2026-03-31', false, 3],
  ],
  [
    'paid with just what is needed, to the cent',
    { monthlyContribution: 333.33, deadlineISO: '2026-04-30' },
    [333.33, '2026-04-30', true, 0],
  ],
  ['of a cent a month is never reached', { monthlyContribution: 0.01 }, [1000, null, false, null]],
  ['reached', { saved: 1000 }, [0, '2026-01-31', true, 0]],
])('a goal %s', (_, more, [pmtRequired, projectedISO, onTrack, slipMonths]) => {
  expect(goalProjection({ ...goal, ...more }, '2026-01-31')).toEqual({
    pmtRequired,
    projectedISO,
    onTrack,
    slipMonths,
  });
});

test('an emergency fund is so many months of expenses', () => {
  expect([
    emergencyTarget({ monthlyExpenses: 1500 }),
    emergencyTarget({ monthlyExpenses: 0.35, months: 0.5 }),
  ]).toEqual([4500, 0.18]);
});

test.each([
  [{ highestAprPct: 20 }, 'starter'],
  [{ highestAprPct: 8.01, hasStarterBuffer: true }, 'killDebt'],
  [{ highestAprPct: 8, emergencyMonths: 1 }, 'emergency'],
  [{ emergencyMonths: 3 }, 'goals'],
])('with %o the next step is "%s"', (state, rung) => {
  expect(orderOfOperations({ emergencyMonths: 0, highestAprPct: 0, ...state }).rung).toBe(rung);
});

test('a home costs what 28 and 36 percent allow', () => {
  expect(affordability2836({ incomeMonthly: 5000, monthlyDebts: 500, downPayment: 20000 })).toEqual({
    maxHousingPayment: 1300,
    maxTotalDebtPayment: 1800,
    estMaxPrice: 215399.84,
  });
  expect(affordability2836({ incomeMonthly: 0, downPayment: 50, ratePct: 0 })).toMatchObject({
    maxHousingPayment: 0,
    estMaxPrice: 50,
  });
});

test('what is owed counts against what is owned', () => {
  const accounts = [
    { type: 'creditCard', balance: 500 },
    { type: 'checking', balance: 1200.1 },
    { type: 'other', balance: 0.2 },
  ];
  expect(netWorth(accounts)).toEqual({
    totalAssets: 1200.3,
    totalLiabilities: 500,
    netWorth: 700.3,
    assetsByType: { checking: 1200.1, other: 0.2 },
    liabilitiesByType: { creditCard: 500 },
    count: 3,
  });
});

test('a debt is owed once, whether or not it is among the accounts, too', () => {
  const account = (type: string, name: string, balance: number) =>
    ({ id: name, type, name, balance, currency: '', institution: '' }) satisfies Account;
  const debts = [
    { name: 'Ortodoncia', balance: 620 },
    { name: 'Visa', balance: 1000 },
  ];
  const bank = account('checking', 'Banco', 5000);
  const worth = (...accounts: Account[]) => netWorth(withDebts(accounts, debts)).netWorth;
  expect([worth(bank), worth(bank, account('loan', 'ortodoncia', 720)), worth()]).toEqual([3380, 3380, 0]);
  // A card of another name that owes as much as a debt is that debt.
  expect(worth(bank, account('creditCard', 'Tarjeta', 1000))).toBe(3380);
  expect(worth(bank, account('creditCard', 'Tarjeta', 200))).toBe(3180);
});

test.each([
  ['after the balance was typed', '2026-05-11T08:00', 4400],
  ['before it was', '2026-05-09', 4500],
  ['so long ago that the next pay has come in', '2026-03-02', 4500, '2026-03-01'],
])('what was paid on a debt %s leaves the worth at %3$d', (_, dateISO, worth, updatedAt = '2026-05-10') => {
  const bank = {
    id: 'b',
    type: 'checking',
    name: 'Banco',
    balance: 5000,
    currency: '',
    institution: '',
    updatedAt,
  };
  const debts = [{ name: 'Visa', balance: 500, payments: [{ id: 'p', amount: 100, dateISO }] }];
  expect(netWorth(withDebts([bank], debts, '2026-05-12')).netWorth).toBe(worth);
});
