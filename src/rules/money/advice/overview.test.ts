import { describe, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import type { Expense } from '../record';
import { percentile } from '../thisMonth/history';
import { buildMoneyInsights } from './advice';
import { MONEY_SECTION_CONFIG } from './headlines';
import { buildMoneyState, type MoneySignals, type MoneyStateInput } from './overview';

const on = (month: number, day: number) => new Date(2026, month - 1, day, 9).getTime();
const spent = (amount: number, category: string, date: string) =>
  ({ id: `${amount}${date}`, amount, category, note: '', date }) as Expense;

/** Rent on the 1st, food on the 20th, and one dear evening out in May; what has no category counts under the last. */
const expenses = [
  ...['01', '02', '03', '04'].flatMap((month) => [
    spent(800, 'hogar', `2026-${month}-01`),
    spent(300, 'comida', `2026-${month}-20`),
    spent(50, 'ocio', `2026-${month}-10`),
  ]),
  spent(800, 'hogar', '2026-05-01'),
  spent(150.5, 'ocio', '2026-05-03'),
  spent(50, 'cine', '2026-05-03'),
];

const life = {
  budget: {
    income: 1500,
    currency: '€',
    setup: true,
    monthlyLimit: 0,
    categories: ['hogar', 'comida', 'ocio'].map((key) => ({ key, label: key, limit: 200, spent: 0 })),
    expenses,
  },
  debts: [{ id: 'v', name: 'Visa', balance: 500, aprPct: 24, minPayment: 150, dueDay: null, payments: [] }],
  subscriptions: [
    { id: 'a', name: 'Diario', amount: 120, cadence: 'yearly', lastUsedISO: null },
    { id: 'b', name: 'Gym', amount: 30, cadence: 'monthly', lastUsedISO: null, used: false },
  ],
  financeGoals: [
    {
      id: 'm',
      title: 'Moto',
      kind: 'fund',
      target: 1200,
      saved: 200.1,
      deadlineISO: '2026-10-31',
      monthlyContribution: 10,
      downPaymentPct: null,
    },
  ],
  payments: [{ amount: 100, dueISO: '2026-05-28', status: 'pending' }, { status: 'paid' }],
  coupleLedger: [{ amount: 20, paidBy: 'partner' }],
  coupleSpace: { incomeMe: '', categories: [] },
  accounts: [
    { type: 'savings', balance: 400 },
    { type: 'loan', balance: 1000 },
  ],
  now: on(5, 4),
} as unknown as MoneyStateInput;

test('the whole money in one picture', () => {
  expect(buildMoneyState(life)).toMatchObject({
    currency: '€',
    budget: {
      available: 499.5,
      categories: [
        { key: 'hogar', name: 'Hogar', spent: 800, over: true, pct: 400, remaining: -600 },
        { key: 'comida', spent: 0, stats: { p50: 300, p90: 300, thisMonth: 0, sampleMonths: 4 } },
        { key: 'ocio', spent: 200.5 },
      ],
    },
    debts: { count: 1, totalBalance: 500, payoffISO: '2026-09-04', dearest: { name: 'Visa' } },
    subs: { count: 2, monthlyTotal: 40, annualTotal: 480, unusedCount: 1, unusedMonthlyTotal: 30 },
    goals: { count: 1, saved: 200.1, target: 1200, behind: { title: 'Moto' } },
    payments: { count: 1 },
    accounts: { count: 2, netWorth: -600 },
    couple: { connected: false, count: 1, whoOwes: 'me', owe: 10 },
    now: life.now,
  });
});

test('rent that was paid does not come again this month', () => {
  const { signals } = buildMoneyState(life);
  // 300 for food and 50 for going out usually follow the 4th, and 100 of it is a bill that is known.
  expect(signals).toMatchObject({
    projectedSpend: 1250.5,
    committed: 100,
    overdraftRisk: false,
    teQueda: 399.5,
  });
  expect(signals).toMatchObject({
    dti: 0.1,
    essentialMonthly: 1100,
    emergencyFund: 400,
    firedCats: [{ key: 'ocio', spent: 200.5 }],
  });
});

test('in the first month the known bills come beside the everyday spending', () => {
  const { signals } = buildMoneyState({
    ...life,
    budget: {
      ...life.budget,
      income: 1000,
      expenses: [spent(70, 'comida', '2026-05-03'), spent(300, 'hogar', '2026-05-01')],
    },
    payments: [{ ...life.payments![0]!, amount: 400 }],
    now: on(5, 7),
  });
  // Ten a day for food, over 24 days.
  expect(signals).toMatchObject({ projectedSpend: 610, committed: 400, overdraftRisk: true });
});

test('only what costs far more than usual stands out', () => {
  const light = (may: number) =>
    buildMoneyState({
      budget: {
        categories: [{ key: 'servicios', label: '', limit: 0, spent: 0 }],
        expenses: [45, 46, 47, may].map((amount, at) => spent(amount, 'servicios', `2026-0${at + 2}-02`)),
      },
      now: on(5, 4),
    }).signals.firedCats.length;
  expect([light(50), light(60)]).toEqual([0, 1]);
});

test('nothing at all is a picture too', () => {
  const state = buildMoneyState(null);
  expect(state).toMatchObject({
    currency: '$',
    budget: { categories: [] },
    debts: { payoffISO: null },
    couple: { connected: false },
  });
  expect(buildMoneyInsights(state)).toEqual([]);
});

describe('advice', () => {
  const quiet: MoneySignals = {
    income: 1000,
    spentSoFar: 0,
    dayOfMonth: 2,
    teQueda: 0,
    projectedSpend: 0,
    committed: 0,
    overdraftRisk: false,
    firedCats: [],
    dti: null,
    emergencyMonths: null,
    essentialMonthly: 0,
    emergencyFund: 0,
    savingsRate: null,
    subsAnnualShock: 0,
  };
  const ids = (signals: Partial<MoneySignals>, max?: unknown) =>
    buildMoneyInsights({ signals: { ...quiet, ...signals } }, { max }).map(({ id }) => id);

  test.each([
    [{ dti: 0.36 }, []],
    [{ dti: 0.43 }, ['dtiHigh']],
    [{ dti: 0.4301 }, ['dtiCrit']],
    [{ savingsRate: 0.1 }, []],
    [{ savingsRate: -0.1 }, []],
    [{ savingsRate: 0.05 }, ['savingsLow']],
    [{ spentSoFar: 5, teQueda: -5 }, []],
    [{ spentSoFar: 5, teQueda: -5, dayOfMonth: 3 }, ['teQuedaNeg']],
    [{ spentSoFar: 0, teQueda: 5, dayOfMonth: 3 }, []],
    [{ emergencyMonths: 2.9, essentialMonthly: 1 }, ['emergencyLow']],
  ])('for %o is %s', (signals, told) => {
    expect(ids(signals)).toEqual(told);
  });

  test('tells what is critical first, in the language of the day', () => {
    const trouble = {
      overdraftRisk: true,
      projectedSpend: 1200.4,
      spentSoFar: 9,
      dayOfMonth: 9,
      teQueda: -1,
      dti: 0.5,
      savingsRate: 0.05,
    };
    expect([ids(trouble), ids(trouble, -1).length, ids(trouble, 5.7).length]).toEqual([
      ['overdraftRisk', 'dtiCrit', 'teQuedaNeg'],
      3,
      4,
    ]);
    const [first] = buildMoneyInsights({ signals: { ...quiet, ...trouble }, currency: '€' });
    expect(first!.text).toBe('Si sigues así, el mes termina 200\u00a0€ por debajo de tu ingreso.');
    changeLang('en');
    expect(buildMoneyInsights({ signals: { ...quiet, ...trouble }, currency: '€' })[0]!.text).toContain(
      'ends €200 below',
    );
  });
});

test('headlines speak of this life, in either language', () => {
  const lines = (lang: string) => {
    const context = { state: buildMoneyState(life), answers: { lang } };
    return MONEY_SECTION_CONFIG.hero
      .filter(({ when }) => when(context))
      .map(({ id, text }) => [id, text(context)]);
  };
  expect(lines('es')).toEqual([
    ['debtApr', 'Visa te cobra un 24% al año. Es tu dinero más caro.'],
    ['goalBehind', 'Moto va con retraso: con 200\u00a0€ al mes llegas.'],
    ['subsUnused', 'Pagas 30\u00a0€ al mes por una suscripción que no usas.'],
    ['coupleOwes', 'Le debes 10\u00a0€ a tu pareja.'],
    ['teQueda', 'Te quedan 399\u00a0€ este mes, con los pagos ya contados.'],
  ]);
  changeLang('en');
  expect(lines('en')[2]![1]).toBe('You pay €30 a month for a subscription you don’t use.');
  expect(MONEY_SECTION_CONFIG.hero.filter(({ when }) => when({ state: {} }))).toEqual([]);
});

test.each([
  [[100, 200, 300, 400], 0.9, 370],
  [[300, 100], 0.5, 200],
  [[5], 0.9, 5],
  [[], 0.5, 0],
])('of %o, the part %d lies below %d', (values, part, value) => {
  expect(percentile(values, part)).toBeCloseTo(value);
});
