import { describe, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { fmtWhole } from '#/i18n/money';
import { percentile } from '../thisMonth/history';
import { type Burdens, buildMoneyInsights } from './advice';
import { MONEY_SECTION_CONFIG } from './headlines';
import { buildPlan } from './plan';
import { moneyWith } from './records.fixture';
import { scan } from './scan';
import { gatherFinancialState } from './state';

const spent = (amount: number, category: string, date: string) => ({ amount, category, date });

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

const stored = {
  budget: {
    income: 1500,
    currency: '€',
    setup: true,
    monthlyLimit: 0,
    categories: ['hogar', 'comida', 'ocio'].map((key) => ({ key, label: key, limit: 200, spent: 0 })),
    expenses,
  },
  debts: [{ name: 'Visa', balance: 500, aprPct: 24, minPayment: 150 }],
  subscriptions: [
    { name: 'Diario', amount: 120, cadence: 'yearly' },
    { name: 'Gym', amount: 30, cadence: 'monthly', used: false },
  ],
  financeGoals: [
    { title: 'Moto', target: 1200, saved: 200.1, deadlineISO: '2026-10-31', monthlyContribution: 10 },
  ],
  payments: [{ amount: 100, dueISO: '2026-05-28', status: 'pending' }, { status: 'paid' }],
  coupleLedger: [{ amount: 20, paidBy: 'partner' }],
  accounts: [
    { type: 'savings', balance: 400 },
    { type: 'loan', balance: 1000 },
  ],
};
const state = gatherFinancialState(moneyWith(stored), '2026-05-04');

test('the whole money in one picture', () => {
  expect(state).toMatchObject({
    currency: '€',
    month: { available: 499.5, availableAfterCommitted: 399.5 },
    categories: [
      { key: 'hogar', name: 'Hogar', spent: 800, over: true, pct: 400, remaining: -600 },
      { key: 'comida', spent: 0, stats: { p50: 300, p90: 300, thisMonth: 0, sampleMonths: 4 } },
      { key: 'ocio', spent: 200.5 },
    ],
    debts: [{ name: 'Visa' }],
    debtTotal: 500,
    debtFreeISO: '2026-09-04',
    subs: { monthlyTotal: 40, annualTotal: 480, unusedCount: 1, unusedMonthlyTotal: 30 },
    savedTotal: 200.1,
    goalsTarget: 1200,
    goalsBehind: [{ name: 'Moto', monthly: 167 }],
    netWorth: -1100,
    couple: { count: 1, whoOwes: 'me', amount: 10 },
  });
});

test('rent that was paid does not come again this month', () => {
  // 300 for food and 50 for going out usually follow the 4th; the bill of 100 comes on top, and so does the gym.
  expect(state).toMatchObject({
    forecast: { toCome: 350 },
    month: { committedThisMonth: 100, availableAfterCommitted: 399.5 },
    overdraftRisk: false,
    dti: 0.1,
    essentialMonthly: 1100,
    // What is saved for the motorbike lies on the account of 400, too.
    emergencyFund: 199.9,
    firedCats: [{ key: 'ocio', spent: 200.5 }],
  });
});

test('in the first month the known bills come beside the everyday spending', () => {
  const first = {
    ...stored,
    budget: {
      ...stored.budget,
      income: 1000,
      expenses: [spent(70, 'comida', '2026-05-03'), spent(300, 'hogar', '2026-05-01')],
    },
    payments: [{ ...stored.payments[0], amount: 400 }],
  };
  const { month, forecast, overdraftRisk, monthlyExpenses } = gatherFinancialState(
    moneyWith(first),
    '2026-05-07',
  );
  // Ten a day for food, over 24 days.
  expect([forecast.toCome, month.committedThisMonth, overdraftRisk]).toEqual([240, 400, true]);
  // What the limits plan: seven days tell nothing of a month.
  expect(monthlyExpenses).toBe(600);
});

test('only what costs far more than usual stands out', () => {
  const light = (may: number) => {
    const expenses = [45, 46, 47, may].map((amount, at) => spent(amount, 'servicios', `2026-0${at + 2}-02`));
    const budget = { categories: [{ key: 'servicios' }], expenses };
    return gatherFinancialState(moneyWith({ budget }), '2026-05-04').firedCats.length;
  };
  expect([light(50), light(60)]).toEqual([0, 1]);
});

test('every advice tells the same figure of the same thing', () => {
  const services = ['Uno', 'Dos', 'Tres'].map((name, at) => ({
    name,
    amount: 9.49,
    cadence: 'monthly',
    anchorISO: `2026-04-2${at}`,
  }));
  const picture = gatherFinancialState(
    moneyWith({ ...stored, budget: { ...stored.budget, income: 1330 }, subscriptions: services }),
    '2026-05-04',
  );
  const told = [
    MONEY_SECTION_CONFIG.hero[0]!.text({ state: picture, answers: { lang: 'es' } }),
    scan(picture).find(({ kind }) => kind === 'cashflowRunOut')!.detail,
  ];
  // 1330 less 1000.5 spent, 100 of a bill, 350 that usually follow, and three charges that no month has shown yet.
  expect(picture.forecast.endBalance).toBe(-148.97);
  for (const words of told) expect(words).toContain(fmtWhole(148.97, '€'));
  // In a list each costs 114 a year.
  expect([
    picture.subs.monthlyTotal,
    buildPlan(picture, { today: '2026-05-04' }).summary.subsMonthly,
  ]).toEqual([28.5, 28.5]);
});

describe('advice', () => {
  const empty = gatherFinancialState(moneyWith({ budget: { income: 1000, currency: '€' } }), '2026-05-02');
  type Trouble = Partial<Omit<Burdens, 'month' | 'cushion'>> & {
    day?: number;
    spent?: number;
    left?: number;
    months?: number;
  };
  const pictureOf = ({ day = 2, spent = 0, left = 0, months, ...more }: Trouble): Burdens => ({
    ...empty,
    month: {
      ...empty.month,
      totalSpent: spent,
      availableAfterCommitted: left,
      pocket: { ...empty.month.pocket, dayOfMonth: day },
    },
    cushion:
      months === undefined ? null : { saved: 0, monthly: 1, months, hasGoal: false, missing: 0, target: 0 },
    ...more,
  });
  const ids = (trouble: Trouble, max?: number) =>
    buildMoneyInsights(pictureOf(trouble), { max }).map(({ id }) => id);

  test.each([
    [{ dti: 0.36 }, []],
    [{ dti: 0.43 }, ['dtiHigh']],
    [{ dti: 0.4301 }, ['dtiCrit']],
    [{ savingsRate: 0.1 }, []],
    [{ savingsRate: -0.1 }, []],
    [{ savingsRate: 0.05 }, ['savingsLow']],
    [{ spent: 5, left: -5 }, []],
    [{ spent: 5, left: -5, day: 3 }, ['teQuedaNeg']],
    [{ spent: 0, left: 5, day: 3 }, []],
    [{ months: 2.9, essentialMonthly: 1 }, ['emergencyLow']],
  ])('for %o is %s', (trouble, told) => {
    expect(ids(trouble)).toEqual(told);
  });

  test('tells what is critical first, in the language of the day', () => {
    const trouble = {
      overdraftRisk: true,
      forecast: { ...empty.forecast, endBalance: -200.4 },
      spent: 9,
      day: 9,
      left: -1,
      dti: 0.5,
      savingsRate: 0.05,
    };
    expect([ids(trouble), ids(trouble, 5).length]).toEqual([['overdraftRisk', 'dtiCrit', 'teQuedaNeg'], 4]);
    const [first] = buildMoneyInsights(pictureOf(trouble));
    expect(first!.text).toBe('Si sigues así, el mes termina 200\u00a0€ por debajo de tu ingreso.');
    changeLang('en');
    expect(buildMoneyInsights(pictureOf(trouble))[0]!.text).toContain('ends €200 below');
  });
});

test('headlines speak of this life, in either language', () => {
  const lines = (lang: string) => {
    const context = { state, answers: { lang } };
    return MONEY_SECTION_CONFIG.hero
      .filter(({ when }) => when(context))
      .map(({ id, text }) => [id, text(context)]);
  };
  expect(lines('es')).toEqual([
    ['debtApr', 'Visa te cobra un 24 % al año. Es tu dinero más caro.'],
    ['goalBehind', 'Moto va con retraso: con 167\u00a0€ al mes llegas.'],
    ['subsUnused', 'Pagas 30\u00a0€ al mes por una suscripción que no usas.'],
    ['coupleOwes', 'Le debes 10\u00a0€ a tu pareja.'],
    ['teQueda', 'Te quedan 399\u00a0€ este mes, con los pagos ya contados.'],
  ]);
  changeLang('en');
  expect(lines('en')[2]![1]).toBe('You pay €30 a month for a subscription you don’t use.');
  const nothing = { state: gatherFinancialState(moneyWith({})), answers: {} };
  expect(MONEY_SECTION_CONFIG.hero.filter(({ when }) => when(nothing))).toEqual([]);
});

test.each([
  [[100, 200, 300, 400], 0.9, 370],
  [[300, 100], 0.5, 200],
  [[5], 0.9, 5],
  [[], 0.5, 0],
])('of %o, the part %d lies below %d', (values, part, value) => {
  expect(percentile(values, part)).toBeCloseTo(value);
});
