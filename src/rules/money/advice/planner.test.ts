/*
 * Checks the money advice from the stored records up to the action that a suggestion offers.
 * Several tests send records through gatherFinancialState and feed the picture to the plan, the
 * scan or the ladder; where one rule matters by itself, a small input made by hand is enough.
 * Today is fixed, so that distances to a day and the months that count as past stay the same.
 * Expected sentences are Spanish unless `isEN` is set, and they pin the figures inside them too.
 * The last test asks several kinds of advice about one picture, since they have to agree on what
 * an emergency fund is.
 */
import { describe, expect, test } from 'vitest';
import { readRecords } from '#/rules/readOnce';
import { readExpense } from '../record';
import { debtStrategy } from '../wealth/strategy';
import { mesesObjetivoEmergencia, nextBestAction } from './ladder';
import { buildPlan, planToMutations } from './plan';
import { deriveProfile, recommendMethod } from './profile';
import { moneyWith } from './records.fixture';
import { scan } from './scan';
import { gatherFinancialState, type MoneyRecords, type PlannerGoal } from './state';
import { type MoneySuggestion, type SuggestionKind, suggestionToAction } from './suggestions';

/**
 * The last day of a July: monthly expenses in the tests lie in the months before it and so belong
 * to finished months.
 */
const NOW = { today: '2026-07-31' };
/**
 * The type checks the names of the slices but takes any object in them, so a test can pass records
 * as rough as stored ones, such as an income written as text.
 */
const gathered = (stored: { [slice in keyof MoneyRecords]?: object }) =>
  gatherFinancialState(moneyWith(stored), NOW.today);
const debt = (name: string, balance: number, aprPct: number, minPayment: number) => ({
  name,
  balance,
  aprPct,
  minPayment,
});

describe('the money picture', () => {
  test('of nothing is whole and empty', () => {
    // Empty goes all the way down: a falsy value, or an object or array in which everything is
    // empty by the same rule. One figure other than 0, however deep, fails the test.
    const isEmpty = (value: unknown): boolean =>
      !value || (typeof value === 'object' && Object.values(value).every(isEmpty));
    // The parts that are filled even without records are taken out first. Of `couple`, the amount
    // alone is compared.
    const { currency: _, budget: __, month: ___, forecast: ____, couple, ...rest } = gathered({});
    expect([isEmpty(rest), couple.amount]).toEqual([true, 0]);
  });

  test('gathers every slice, to the cent', () => {
    // Each slice pairs a record that counts with one that must not, or that is incomplete. The 0.1
    // and 0.2 of the goals are there because their plain sum in floating point is not exactly 0.3.
    const state = gathered({
      budget: {
        income: '2.000,50',
        expenses: [],
        incomes: [
          { amount: 300, recurring: true, date: '2025-01-01' },
          { amount: 9, date: '2026-07-01' },
        ],
      },
      debts: [debt('Visa', 100, 20, 5), debt('Pagada', 0, 9, 5)],
      subscriptions: [{ amount: 5 }],
      financeGoals: [
        { title: 'Moto', saved: 0.1 },
        { name: 'Casa', saved: 0.2 },
      ],
      accounts: [
        { type: 'cash', balance: 5.5, updatedAt: '2026-01-01', name: 'Hucha' },
        { type: 'loan', balance: 9, createdAt: '2026-01-01' },
      ],
      coupleLedger: [{ amount: 10.5 }, { amount: 99, settled: true }],
      registros: [{ entries: [{ amount: 20 }, { amount: -5.5 }, {}] }, { entries: [] }],
      trips: [
        {
          dest: 'Roma',
          startISO: '2026-08-01',
          budget: { categories: [{ amount: 300 }] },
          budgetTarget: 9,
        },
        { dest: 'Hoy', startISO: '2026-07-31', budgetTarget: 100 },
        { dest: 'Lejos', startISO: '2027-01-28' },
      ],
      vehicles: [{ maintenance: [{ cost: 50.25 }], fuel: [{ cost: 20 }, {}] }, {}],
      payments: [
        { name: 'Luz', amount: 49.99, dueISO: '2026-08-31' },
        { amount: 5, dueISO: '2026-07-30' },
        { amount: 7 },
      ],
      statementInsights: [
        {
          type: 'price-increase',
          status: 'nuevo',
          key: 'n',
          payload: { name: 'Netflix', pct: 30, prev: 9.99, current: 12.99 },
        },
        { type: 'price-increase', status: 'descartado', payload: { name: 'Luz' } },
        { type: 'price-increase', status: 'nuevo', payload: {} },
      ],
    });
    // toMatchObject compares the length of arrays, so the single debt also proves that the paid
    // one is gone. The income is 2000.50 plus the recurring 300, without the single 9. The worth
    // is 5.5 - 9 - 100 = -103.5. For Roma the target of 9 wins over the 300 in its categories, and
    // with 100 for Hoy that makes 109. A trip that starts today and one 181 days away are not
    // upcoming. The 54.99 due is 49.99, exactly 31 days ahead, plus the overdue 5; the payment
    // without a day is counted but not due.
    expect(state).toMatchObject({
      incomeMonthly: 2300.5,
      debts: [{ name: 'Visa' }],
      subs: { monthlyTotal: 5, annualTotal: 60 },
      goals: [{ name: 'Moto', deadlineISO: null }, { name: 'Casa' }],
      savedTotal: 0.3,
      netWorth: -103.5,
      liquidAssets: 5.5,
      couple: { totalShared: 10.5, count: 1 },
      registrosIncome: 20,
      registrosExpense: 5.5,
      registrosCount: 1,
      tripsBudgetTotal: 109,
      tripsCount: 2,
      tripsUpcoming: [{ dest: 'Roma', daysUntil: 1, budget: 9, travelers: 1 }],
      vehiclesCost: 70.25,
      vehiclesCount: 1,
      paymentsUpcoming: [{ amount: 5 }, { name: 'Luz' }],
      paymentsOverdueCount: 1,
      paymentsDue31: 54.99,
      paymentsCount: 3,
      priceIncreases: [{ key: 'n', name: 'Netflix', pct: 30, prev: 9.99, current: 12.99 }],
      accountsStaleCount: 2,
      accountsStaleName: 'Hucha',
    });
  });
});

describe('the profile', () => {
  // Twenty expenses fall in each of six months: ten of 700 for the home and ten of 300 for
  // leisure. A month is therefore 10000, of which 7000 is essential, and the surplus of 2000 on
  // 12000 gives 0.167. The 14000 saved cover 1.4 months of all expenses, told as 1; measured by
  // the essentials alone it would be 2.
  test('counts a month, not ten years', () => {
    const expenses = Array.from({ length: 120 }, (_, at) => ({
      amount: at % 2 ? 300 : 700,
      category: at % 2 ? 'ocio' : 'hogar',
      date: `2026-0${1 + Math.floor(at / 20)}-10`,
    }));
    const known = {
      incomeMonthly: 12000,
      expenses: readRecords(expenses, readExpense),
      emergencyFund: 14000,
    };
    expect(deriveProfile(known, NOW)).toMatchObject({
      essentialMonthly: 7000,
      monthlyExpenses: 10000,
      surplus: 2000,
      savingsRate: 0.167,
      emergencyMonthsNow: 1,
      level: 'intermedio',
    });
  });

  // A month of 0 doesn't make an income unstable, a step from 1000 to 1300 is still accepted, and
  // one to 1400 is not.
  test.each([
    [[1000, 0], true],
    [[1000, 1400], false],
    [[1000, 1300], true],
  ])('an income of %o is stable: %s', (incomeHistory, stable) => {
    expect(deriveProfile({ incomeHistory }).incomeStable).toBe(stable);
  });

  // The first two rows also fulfil the condition of a later one, which fixes the order: a beginner
  // gets the simple method even with an irregular income, and an irregular income comes before
  // dear debt.
  test.each([
    ['principiante', { level: 'principiante', incomeStable: false }, '50-30-20'],
    ['irregular income', { incomeStable: false, highInterestDebt: true }, 'lowest-month-buffer'],
    ['dear debt', { highInterestDebt: true }, 'zero-based'],
    ['a heart for it', { behavioral: 'motivacional' }, 'values-based'],
    ['none of it', {}, 'anti-budget'],
  ] as const)('with %s the method is chosen', (_, profile, method) => {
    expect(recommendMethod(profile).method).toBe(method);
  });

  test('a rate of exactly eight percent is not high', () => {
    // A balance of 1 is enough to make the debt an open one, so the rate alone decides.
    const highAt = (aprPct: number) => deriveProfile({ debts: [debt('A', 1, aprPct, 1)] }).highInterestDebt;
    expect([highAt(8), highAt(8.01)]).toEqual([false, true]);
    expect(recommendMethod({}, { isEN: true }).title).toBe('Anti-budget');
  });
});

describe('the ladder', () => {
  // The fund covers exactly 3 months, which puts the ladder past its first rung unless a row
  // changes something.
  const input = { incomeMonthly: 4000, monthlyExpenses: 1000, emergencyFund: 3000 };

  // Each row blocks one rung and expects the ladder to stop there. The 1200 would cover a month
  // but not the deductible of 1500. An employer's match holds the user back only when it is given
  // as false; rows that don't mention it pass on. With one income 3 months are too few, as the
  // next table asks for 6, while two stable incomes need just those 3.
  test.each([
    ['nothing saved', { ...input, emergencyFund: 0 }, {}, 'colchon_min'],
    [
      'a deductible above what is saved',
      { ...input, emergencyFund: 1200 },
      { highestDeductible: 1500 },
      'colchon_min',
    ],
    ['an employer who would add', input, { employerMatch: false }, 'match'],
    ['dear debt', { ...input, debts: [debt('A', 10, 20, 1)] }, {}, 'deuda_cara'],
    ['one income', input, { singleIncome: true }, 'emergencia'],
    ['two stable incomes', input, { doubleIncomeStable: true }, 'fiscal'],
    [
      'everything done',
      input,
      { doubleIncomeStable: true, taxAdvantagedFilled: true, futureGoalsFunded: true },
      'done',
    ],
  ])('with %s stops there', (_, given, options, id) => {
    expect(nextBestAction(given, options).id).toBe(id);
  });

  // The first row sets three flags at once and still wants 12 months, so being self-employed
  // outranks the others. A profile that says nothing gets 4.
  test.each([
    [{ autonomo: true, singleIncome: true, doubleIncomeStable: true }, 12],
    [{ incomeStable: false }, 9],
    [{ singleIncome: true }, 6],
    [{ doubleIncomeStable: true }, 3],
    [{}, 4],
  ])('%o wants an emergency fund of %d months', (profile, months) => {
    expect(mesesObjetivoEmergencia(profile)).toBe(months);
  });

  test('speaks the language it is asked in', () => {
    expect(nextBestAction({}, { isEN: true })).toMatchObject({
      title: 'Minimum cushion',
      ladder: { length: 8 },
    });
  });
});

// Each row gives the debts, the profile, the strategy expected and a piece of its reason. Debts of
// 100 beside one of 10000 call for the smallest first, as does a user moved by early wins. The
// last debt can't shrink: 24% a year on 1000 is about 20 a month in interest, against a payment of
// 10.
test.each([
  ['none', [], {}, 'avalanche', 'Sin deudas'],
  [
    'three small ones beside a big one',
    [...'abc'].map((name) => debt(name, 100, 5, 10)).concat(debt('Casa', 10000, 5, 200)),
    {},
    'snowball',
    'varias deudas pequeñas',
  ],
  [
    'two, and a heart',
    [debt('A', 1000, 20, 100), debt('B', 900, 5, 100)],
    { behavioral: 'motivacional' },
    'snowball',
    'victorias tempranas',
  ],
  ['two', [debt('A', 2000, 30, 100), debt('B', 900, 5, 100)], { surplus: 50 }, 'avalanche', 'ahorra ~'],
  ['one that never shrinks', [debt('A', 1000, 24, 10)], {}, 'avalanche', 'la deuda no baja'],
] as const)('debts: %s', (_, debts, profile, recommended, why) => {
  // The table is `as const`, so its lists are readonly; the copy gives debtStrategy an array it
  // can take.
  const choice = debtStrategy([...debts], profile);
  expect(choice.recommended).toBe(recommended);
  expect(choice.why).toContain(why);
});

describe('the plan', () => {
  // A surplus of 1000 and half a month saved, so a plan built on this begins with the starter
  // buffer.
  const start = { incomeMonthly: 3000, monthlyExpenses: 2000, emergencyFund: 1000 };

  // The target of 6000 is three months of 2000. The starter rung and the emergency fund share one
  // pot, which is why the whole 1000 is found under `emergency`.
  test('begins with a cushion', () => {
    const plan = buildPlan(start, NOW);
    expect(plan.summary).toMatchObject({
      savingsPct: 33,
      savingsRate: 0.333,
      emergencyTarget: 6000,
      rung: 'starter',
    });
    expect(plan.allocations).toEqual({ debt: 0, emergency: 1000, goals: 0 });
    // Compared as a full list, so an extra step or a change of order fails as well as a wrong sum.
    expect(plan.steps.map(({ key, order, amount, detail }) => [key, order, amount, detail])).toEqual([
      ['starter', 1, 2000, 'Apunta a ~1 mes de gastos ($2000). Mete aquí primero tu superávit de $1000/mes.'],
      ['emergency', 2, 6000, 'Objetivo $6000 (3 meses). Aún no tienes ahorrado un mes.'],
    ]);
    expect(plan.note).toContain('colchón');
  });

  test('then attacks dear debt, and promises no day it cannot keep', () => {
    // A fund of 2500 covers 1.25 months, so the starter buffer is done and the surplus is free for
    // the debt.
    const withDebt = (minPayment: number) =>
      buildPlan(
        { ...start, emergencyFund: 2500, debts: [debt('Visa', 5000, 20, minPayment)] },
        { ...NOW, isEN: true },
      );
    expect(withDebt(50)).toMatchObject({ summary: { rung: 'killDebt' }, allocations: { debt: 1000 } });
    // With 1050 a month, the 5000 at 20% a year are down to about 2.85 after five payments, so a
    // sixth month is needed.
    expect(withDebt(50).steps[0]!.detail).toBe(
      'Visa at 20% APR. With $1000/mo extra you’re debt-free in ~6 months.',
    );
    // Interest on 500000 at 19.9% is about 8300 a month, far above the 1000 that can be paid. The
    // text must then leave out the number of months.
    const hopeless = buildPlan(
      { ...start, emergencyFund: 2500, debts: [debt('Visa', 500000, 19.9, 0)] },
      NOW,
    );
    expect(hopeless.steps[0]!.detail).toContain('tu dinero más caro');
  });

  // The goal has no day, so 3200 is spread over 12 months and 266.67 is rounded up to 267. An
  // income of 1500 leaves 20, which the text has to mention without lowering the 267; an income of
  // 3000 leaves 1520 and nothing needs to be added.
  test('a goal that asks for more than is left says what is left, and keeps its figure', () => {
    const goal = { name: 'Viaje', target: 3200, saved: 0, deadlineISO: null, monthlyContribution: 0 };
    const detail = (incomeMonthly: number) =>
      buildPlan({ incomeMonthly, monthlyExpenses: 1480, currency: 'EUR', goals: [goal] }, NOW).steps.find(
        ({ key }) => key === 'goal:Viaje',
      )!.detail;
    expect(detail(1500)).toMatch(/^267.*Ahora te sobran 20.* al mes\.$/);
    expect(detail(3000)).not.toContain('sobra');
  });

  // The same 1200 over the year given to a goal without a day, over the single payment left when
  // the day has passed, and over the five that remain until the end of December.
  test.each([
    [undefined, 12, 100],
    ['2026-07-01', 1, 1200],
    ['2026-12-31', 5, 240],
  ])('a goal due %s has %d months', (deadlineISO, monthsLeft, monthly) => {
    const goal = {
      name: 'Moto',
      target: 1200,
      saved: 0,
      deadlineISO: deadlineISO ?? null,
      monthlyContribution: 0,
    };
    expect(buildPlan({ goals: [goal] }, NOW).proposedGoals).toMatchObject([{ monthsLeft, monthly }]);
  });

  // Three payments remain for 1000, so both ways must ask for 334, the third of it rounded up. Had
  // they rounded down, the plan and the suggestion could disagree about the same goal.
  test('and a suggestion set contributions that nobody is called late for', () => {
    const goal = {
      title: 'Moto',
      target: 1000,
      saved: 0,
      deadlineISO: '2026-10-31',
      monthlyContribution: 200,
    };
    const late = (monthlyContribution: number) =>
      scan(gathered({ financeGoals: [{ ...goal, monthlyContribution }] }));
    // Stored goals carry a `title` and the planner reads `name`, so the name is added for
    // buildPlan.
    const planned = planToMutations(buildPlan({ goals: [{ ...goal, name: 'Moto' }] }, NOW)).goals[0]!;
    const [suggested] = late(200);
    expect([suggested?.amount, planned.monthlyContribution]).toEqual([334, 334]);
    // Paying 333 three times makes 999, and that missing 1 is still not worth a warning.
    expect([late(334), late(333)]).toEqual([[], []]);
  });

  test('writes real prices with their cents', () => {
    const subscriptions = [{ name: 'Netflix', amount: 9.99, cadence: 'monthly' }];
    expect(planToMutations(buildPlan({ subscriptions }, NOW)).subs).toEqual([
      { name: 'Netflix', amount: 9.99, cadence: 'monthly' },
    ]);
  });
});

describe('a suggestion', () => {
  // Only the parts of the picture that these suggestions look at; a test replaces one of them
  // through `known`.
  const state = {
    tripsUpcoming: [
      {
        id: 'roma',
        dest: 'Roma',
        daysUntil: 45,
        budget: 900,
        isSavedFor: false,
        travelers: 2,
        startISO: '2026-09-14',
      },
    ],
    goals: [],
    emergencyFund: 0,
  };
  // The key is the kind and the amount is 0 unless a test says otherwise, so a row that leaves out
  // the amount tests a suggestion with no money in it.
  const act = (kind: SuggestionKind, more: Partial<MoneySuggestion> = {}, known: object = {}, isEN = false) =>
    suggestionToAction({ kind, key: kind, amount: 0, ...more }, { ...state, ...known }, { ...NOW, isEN });

  // A trip that is still in the picture gets its saving tied to its id, with its own budget of 900
  // and not the suggested amount. For one that isn't found, the suggestion's 600 becomes a new
  // goal at 100 a month, without a day.
  test('for a trip saves for that trip; for one that nobody knows any more, the suggested amount', () => {
    expect(act('tripSavingNeeded', { key: 'trip_Roma' })).toMatchObject({
      mutations: { tripSaving: { tripId: 'roma', share: 900 } },
    });
    expect(act('tripSavingNeeded', { key: 'trip_Oslo', amount: 600 })).toMatchObject({
      mutations: { goalsAdd: [{ monthlyContribution: 100, deadlineISO: null }] },
    });
  });

  // The suggested 1000 is what is missing, so it comes on top of what is kept: 500 saved makes a
  // target of 1500. Either way 1000 remains, and a sixth of it, rounded up, is 167 a month.
  test.each([
    ['at nothing, whatever other goals hold', {}, 0, 1000],
    ['at what is kept for it', { emergencyFund: 500 }, 500, 1500],
  ])('for an emergency fund starts it %s', (_, known, saved, target) => {
    expect(act('fundEmergency', { amount: 1000 }, known)).toMatchObject({
      mutations: { goalsAdd: [{ title: 'Fondo de emergencia', saved, target, monthlyContribution: 167 }] },
    });
  });

  test('an emergency fund that is there already gets money, and no second one beside it', () => {
    // The goal has no `kind` here; its name is what shows that it is an emergency fund.
    const goals: PlannerGoal[] = [
      { name: 'Mi colchón', target: 900, saved: 100, deadlineISO: null, monthlyContribution: 0 },
    ];
    expect(act('fundEmergency', { amount: 800 }, { goals })).toMatchObject({ route: 'FinanceGoals' });
  });

  // The first row has an amount but no goal name in its key. The others have an amount of 0, and
  // the goal or trip they name is not in the picture.
  test.each([
    ['goalBehind', { key: 'goal:', amount: 5 }],
    ['goalBehind', { key: 'goal:Moto' }],
    ['tripSavingNeeded', { key: 'trip_Oslo' }],
    ['moveSurplus', {}],
  ] as const)('"%s" with %o offers nothing', (kind, more) => {
    expect(act(kind, more)).toEqual({ applicable: false });
  });

  test('leads to the tool that deals with it', () => {
    expect(act('attackDebt', {}, {}, true)).toEqual({
      applicable: true,
      actionType: 'sheet',
      icon: 'flash-outline',
      label: 'Go to debts',
      sheet: 'debt',
      route: 'Debt',
    });
  });

  // Each slice is set up to call for at least one suggestion, so that the order and the amounts
  // are checked together, and then that each one found leads to an action.
  test('is found where the picture calls for one, and can always be acted on', () => {
    const expenses = [1, 2, 3, 4, 5, 6].map((month) => ({
      amount: 3000,
      category: 'hogar',
      date: `2026-0${month}-10`,
    }));
    const picture = gathered({
      budget: { income: 2500, currency: '€', expenses },
      debts: [debt('Visa', 1000, 20, 50)],
      financeGoals: [{ title: 'Moto', target: 1200, deadlineISO: '2026-10-31', monthlyContribution: 10 }],
      trips: [{ dest: 'Roma', startISO: '2026-09-14', budgetTarget: 900 }],
      subscriptions: [{ name: 'Gym', amount: 200 }],
      accounts: [{ name: 'Banco', type: 'checking', balance: 100, updatedAt: '2026-01-01' }],
      coupleLedger: [{ amount: 10 }],
      statementInsights: [
        {
          type: 'price-increase',
          status: 'nuevo',
          payload: { name: 'Luz', pct: 5, prev: 9.5, current: 10 },
        },
      ],
    });
    const found = scan(picture);
    // The deficit is 3000 - 2500; the debt costs 20% of 1000 a year; the fund lacks three months
    // of 3000, with the 100 on the checking account not taken off; the goal needs 1200 in three
    // payments; and the worth is 100 - 1000, told without its sign. A 0 stands where the
    // suggestion has no sum of its own.
    expect(found.map(({ kind, amount }) => [kind, amount])).toEqual([
      ['cashflowDeficit', 500],
      ['attackDebt', 200],
      ['fundEmergency', 9000],
      ['goalBehind', 400],
      ['tripSavingNeeded', 900],
      ['priceIncrease', 0],
      ['cutSubscriptions', 200],
      ['netWorthNegative', 900],
      ['staleAccounts', 0],
    ]);
    expect(found[5]!.detail).toBe('Son 0,50\u00a0€ más en cada cargo. ¿Te sigue compensando?');
    expect(found.every((suggestion) => suggestionToAction(suggestion, picture, NOW).applicable)).toBe(true);
    // Finds texts that slipped through in English: a bare translation key, a placeholder left
    // unfilled or a letter that points to Spanish.
    for (const { title, detail } of scan(picture, { isEN: true }))
      expect(title + detail).not.toMatch(/budget\.|[{}]|[áéíóúñ¿]/);
    expect(scan(gathered({}))).toEqual([]);
  });
});

// Expenses of 2000 a month make the 20000 worth ten months, well clear of any target met here.
test('savings on an account are an emergency fund for every advice, and a holiday fund is none', () => {
  const expenses = [4, 5, 6].map((month) => ({ amount: 2000, category: 'hogar', date: `2026-0${month}-10` }));
  // Asks the plan, the scan and the ladder about one and the same picture and puts the answers
  // side by side, so a rule that counts the fund in its own way shows up.
  const advice = (slices: object) => {
    const picture = gathered({ budget: { income: 3000, expenses }, ...slices });
    return [
      picture.emergencyFund,
      buildPlan(picture, NOW).steps.map(({ key }) => key),
      scan(picture).some(({ kind }) => kind === 'fundEmergency'),
      nextBestAction(picture, NOW).id,
    ];
  };
  // Saved and target are equal, so the goal is full and adds no step of its own to the plan.
  const goal = (kind: string, saved: number) => ({ title: 'x', kind, saved, target: saved });
  const savings = [{ type: 'savings', balance: 20_000 }];
  // The fund is 20000 and not 29000: money in an emergency goal is not added to the savings on the
  // account, which may well be the same money.
  expect(advice({ accounts: savings, financeGoals: [goal('emergency', 9000)] })).toEqual([
    20_000,
    [],
    false,
    'fiscal',
  ]);
  // The same 20000 set aside for travel counts as no fund at all, and each advice begins again
  // with the first cushion.
  expect(advice({ financeGoals: [goal('travel', 20_000)] })).toEqual([
    0,
    ['starter', 'emergency'],
    true,
    'colchon_min',
  ]);
});
