import { describe, expect, test } from 'vitest';
import { readRecords } from '#/rules/readOnce';
import { type Expense, type FinanceGoal, readAccount } from '../record';
import { emergencyFundOf } from '../wealth/emergency';
import { goalsInOrder } from '../wealth/goals';
import { runwayDays } from '../wealth/runway';
import { affordabilityCheck } from './affordability';
import { goalsNow, goalsPlannedThisMonth, type PocketInput, pocketToday } from './pocket';

const goal = (more: Partial<FinanceGoal>): FinanceGoal => ({
  id: 'g',
  title: 'Viaje',
  kind: 'fund',
  target: 1000,
  saved: 0,
  deadlineISO: null,
  monthlyContribution: 100,
  downPaymentPct: null,
  ...more,
});

const noted = (date: string) => ({ id: date, amount: 1, category: 'comida', note: '', date }) as Expense;
const lastYear = ['2025-12-28', '2025-12-29', '2025-12-30'].map(noted);

/** A month of 3000 in which so much is left. */
const pocketOf = ({ available = 0, toPay = 0, ...more }: Partial<PocketInput> & { toPay?: number }) =>
  pocketToday({
    hasSetup: true,
    availBase: 3000,
    available,
    committedThisMonth: toPay,
    availableAfterCommitted: available - toPay,
    goals: [],
    expenses: lastYear,
    ...more,
  });

test.each([
  ['the last day of a long month', '2026-01-31', 1, 310],
  ['the first day', '2026-01-01', 31, 10],
  ['the last day of February', '2026-02-28', 1, 310],
  ['the day before a leap day', '2028-02-28', 2, 155],
])('on %s the pocket is for the days that are left', (_, today, daysLeft, perDay) => {
  expect(pocketOf({ available: 310, today })).toMatchObject({ daysLeft, perDay });
});

test.each([
  ['on the 20th', ['2026-04-20'], 100],
  ['by nobody yet', [], 100],
  ['on the 8th', ['2026-04-20', '2026-04-10', '2026-04-09', '2026-04-08'], 190],
  ['last month', ['2026-04-20', '2026-04-01', '2026-03-31', '2026-03-30'], 190],
  ['on the 20th, and an older bill after it', ['2026-04-20', '2026-04-03'], 100],
  ['on the 20th, beside the bank’s file of last month', ['2026-04-20', 'bank 2026-03-05'], 100],
])('where the first movement was noted %s, the 21st may cost %3$d', (_, days, perDay) => {
  const month = { available: 1900, today: '2026-04-21' };
  const expenses = days.map((day) =>
    day.startsWith('bank') ? { ...noted(day.slice(5)), source: 'statement' } : noted(day),
  );
  expect(pocketOf({ ...month, expenses }).perDay).toBe(perDay);
});

test('who begins late has a day’s share, and what they spend comes out of it; rent doesn’t', () => {
  const spent = (date: string, amount: number, category = 'comida') =>
    ({ id: date + amount, amount, category, note: '', date }) as Expense;
  const on = (day: number, ...expenses: Expense[]) => {
    const { perDay, today, isShareSpent } = pocketToday({
      hasSetup: true,
      availBase: 3200,
      available: 3200 - expenses.reduce((sum, { amount }) => sum + amount, 0),
      committedThisMonth: 0,
      availableAfterCommitted: 3200 - expenses.reduce((sum, { amount }) => sum + amount, 0),
      goals: [],
      expenses,
      today: `2026-05-${day}`,
    });
    return [Math.floor(perDay!), Math.floor(today!), isShareSpent];
  };
  const [food, rent] = [spent('2026-05-21', 57.5), spent('2026-05-21', 800, 'hogar')];
  expect(on(21)).toEqual([103, 103, false]);
  expect(on(21, food)).toEqual([98, 45, true]);
  expect(on(21, food, rent)).toEqual([98, 45, true]);
  expect(on(22, food, rent)).toEqual([103, 103, false]);
  expect(on(21, food, spent('2026-05-21', 900, 'ocio'))).toEqual([16, 0, true]);
  expect(on(21, food, spent('2026-05-21', 1500, 'ocio'))).toEqual([0, 0, true]);
});

test('what is bought today comes out of today whole, and tomorrow has its even part again', () => {
  const on = (today: string, available: number, ...expenses: Expense[]) => {
    const pocket = pocketOf({ available, today, expenses: [...lastYear, ...expenses] });
    return [pocket.today, pocket.perDay];
  };
  const bought = { ...noted('2026-04-21'), amount: 20 };
  expect(on('2026-04-21', 300)).toEqual([30, 30]);
  expect(on('2026-04-21', 280, bought)).toEqual([10, 28]);
  expect(on('2026-04-22', 280, bought)).toEqual([31.11, 31.11]);
  expect(on('2026-04-21', 250, { ...bought, amount: 50 })).toEqual([0, 25]);
});

test.each([
  [-0.01, 'negative'],
  [49, 'tight'],
  [50, 'ok'],
  [119, 'ok'],
  [120, 'roomy'],
])('%d on a day that could have 100 is %s', (available, level) => {
  expect(pocketOf({ available, today: '2026-04-30' }).level).toBe(level);
});

test('without a budget or an income there is no pocket, and it says why', () => {
  expect(pocketOf({ hasSetup: false, availBase: 0, today: '2026-04-30' })).toMatchObject({
    hasData: false,
    missing: ['setup', 'income'],
    monthKey: '2026-04',
    daysLeft: 1,
    perDay: null,
  });
});

test.each([
  ['its contribution', {}, 100],
  ['the little it still needs', { saved: 950 }, 50],
  ['nothing when it is reached', { saved: 1000 }, 0],
  ['nothing after its deadline’s month', { deadlineISO: '2026-03-31' }, 0],
  ['its contribution in its deadline’s month', { deadlineISO: '2026-04-01' }, 100],
  ['nothing on the free day it is for', { source: 'freeday:2026-04-30:x', deadlineISO: '2026-04-30' }, 0],
  ['its contribution before that day', { source: 'freeday:2026-05-01:x', deadlineISO: '2026-05-01' }, 100],
  ['nothing once its trip has begun', { tripId: 't', deadlineISO: '2026-04-28' }, 0],
  ['its contribution without a target', { target: 0 }, 100],
])('a goal takes %s', (_, more, planned) => {
  expect(goalsPlannedThisMonth([goal(more)], [], '2026-04-30')).toMatchObject({
    planned,
    pending: planned,
    counted: planned ? 1 : 0,
  });
});

test.each([
  ['a free day', { source: 'freeday:2026-04-18:x' }],
  ['a trip', { tripId: 't' }],
])('what was set aside for %s is no goal after it, unless money was put there', (_, its) => {
  const trip = { ...its, deadlineISO: '2026-04-18' };
  const goals = [
    goal({ id: 'house' }),
    goal({ ...trip, id: 'empty' }),
    goal({ ...trip, id: 'kept', saved: 5 }),
  ];
  const on = (today: string) => goalsNow(goals, today).map(({ id }) => id);
  expect([on('2026-04-18'), on('2026-04-19')]).toEqual([
    ['house', 'empty', 'kept'],
    ['house', 'kept'],
  ]);
});

test.each([
  ['its deposit is next', 0, '2026-10-30'],
  ['its deposit is there, and the rest is next', 600, '2028-04-30'],
])('a flat is full when %s', (_, saved, fullISO) => {
  const flat = goal({ kind: 'house', target: 3000, saved, downPaymentPct: 20 });
  expect(goalsInOrder([flat], '2026-04-30')[0]?.fullISO).toBe(fullISO);
});

test('what has gone to goals this month is not promised a second time', () => {
  const given = (date: string, more: object) => ({
    id: date,
    amount: 60,
    category: 'ahorro',
    note: '',
    date,
    ...more,
  });
  const expenses = [
    given('2026-04-02', { autoKey: 'auto:goal:local:g' }),
    given('2026-04-03', { origin: { source: 'goal' }, flow: 'transfer' }),
    given('2026-03-31', { autoKey: 'auto:goal:local:g' }),
  ] as Expense[];
  const month = { available: 500, toPay: 100, today: '2026-04-30' };
  expect(pocketOf({ ...month, goals: [goal({})], expenses })).toMatchObject({
    goalsPending: 40,
    pocket: 360,
  });
  // A goal that was filled by its last contribution spares the other one nothing.
  const goals = [goal({ target: 60, saved: 60 }), goal({ id: 'other' })];
  expect(pocketOf({ ...month, goals, expenses }).goalsPending).toBe(100);
});

describe('what can be afforded', () => {
  const pocket = {
    ...pocketOf({}),
    pocket: 100,
    available: 500,
    perDay: 10,
    daysLeft: 10,
  };

  test.each([
    ['nothing', 0, {}, 'yes', ['zero']],
    ['half of the pocket', 50, {}, 'yes', ['fits']],
    ['most of it', 70, {}, 'careful', ['scraping']],
    ['more than the pocket', 150, {}, 'careful', ['overPocket']],
    ['what was promised to goals', 150, { goalsPending: 200 }, 'careful', ['eatsGoals', 'goalDelay']],
    ['more than the month has', 500.01, {}, 'no', ['monthNegative']],
    ['half of an even share', 50, { isEvenShare: true, pocket: 400 }, 'yes', ['fits']],
    ['more than an even share', 150, { isEvenShare: true, pocket: 400 }, 'careful', ['overPocket']],
    [
      'anything once that is spent',
      5,
      { isEvenShare: true, pocket: 400, perDay: 0 },
      'careful',
      ['overPocket'],
    ],
  ])('%s', (_, amount, more, verdict, reasons) => {
    const answer = affordabilityCheck({ amount, pocket: { ...pocket, ...more }, goals: [goal({})] });
    expect([answer.verdict, answer.reasons.map(({ key }) => key)]).toEqual([verdict, reasons]);
  });

  test('the goal with the earliest deadline waits, at least a week', () => {
    const goals = [
      goal({ title: 'Sin fecha', monthlyContribution: 900 }),
      goal({ title: 'Tarde', deadlineISO: '2027-03-01' }),
      goal({ title: 'Pronto', deadlineISO: '2026-12-01' }),
    ];
    const short = { ...pocket, goalsPending: 200 };
    expect(affordabilityCheck({ amount: 150, pocket: short, goals }).goalDelay).toEqual({
      name: 'Pronto',
      weeks: 2,
    });
    expect(affordabilityCheck({ amount: 101, pocket: short, goals }).goalDelay?.weeks).toBe(1);
  });

  test('a forecast speaks before the pocket, and no pocket gives no verdict', () => {
    const forecast = { hasData: true, endBalance: 80 };
    expect(affordabilityCheck({ amount: 100, pocket, forecast, goals: [] }).reasons).toEqual([
      { key: 'monthNegative', monthEndAfter: -20 },
    ]);
    expect(affordabilityCheck({ amount: 5, pocket: pocketOf({ availBase: 0 }), goals: [] })).toMatchObject({
      hasData: false,
      missing: ['income'],
      verdict: 'careful',
    });
  });
});

describe('how long the money lasts', () => {
  const known = {
    hasSetup: true,
    availableAfterCommitted: 0,
    emergencyFund: 0,
    essentialMonthly: 1500,
    today: '2026-04-12',
  };

  test.each([
    [0, 0, 'none'],
    [-50, 0, 'none'],
    [340, 6.8, 'critical'],
    [350, 7, 'low'],
    [9000, 180, 'solid'],
  ])('%d lasts %d days: %s', (availableAfterCommitted, days, level) => {
    expect(runwayDays({ ...known, availableAfterCommitted })).toMatchObject({ days, level, dailyBurn: 50 });
  });

  test('savings and accounts for emergencies count, others do not', () => {
    const accounts = [
      { type: 'savings', balance: 100, updatedAt: '2026-04-12' },
      { type: 'checking', balance: 50.5, emergency: true },
      { type: 'checking', balance: 900 },
    ];
    const fund = (...goals: FinanceGoal[]) => emergencyFundOf(readRecords(accounts, readAccount), goals, []);
    expect(fund()).toBe(150.5);
    // The holiday's money lies on the savings account, not on the one for emergencies.
    expect(fund(goal({ saved: 60 }))).toBe(90.5);
    expect(fund(goal({ saved: 60, tripId: 't', deadlineISO: '2020-04-11' }))).toBe(150.5);
    expect(fund(goal({ saved: 500 }), goal({ id: 'e', kind: 'emergency', saved: 40 }))).toBe(50.5);
  });

  test.each([
    ['a trip has begun', { deadlineISO: '2026-04-20', tripId: 't', saved: 60 }, {}, 40],
    ['its goal has paid for something', { saved: 0 }, { amount: 60, transferPairId: 'goal:g' }, 40],
    ['… for a part of it', { saved: 0 }, { amount: 90, fromGoal: 60, transferPairId: 'goal:g' }, 40],
  ])('since the balance was noted, %s', (_, fields, movement, left) => {
    const accounts = (updatedAt: string) =>
      readRecords([{ type: 'savings', balance: 100, updatedAt }], readAccount);
    const spent = [{ ...noted('2026-04-15'), ...movement }];
    expect(emergencyFundOf(accounts('2026-04-12'), [goal(fields)], spent)).toBe(left);
    expect(emergencyFundOf(accounts('2026-04-21'), [goal(fields)], spent)).toBe(100);
  });

  test.each([
    ['about the same day', { days: 20, day: 10 }, { deltaDays: 0.6, trend: 'flat' }],
    ['another part of the month', { days: 20, day: 16 }, { trend: null, trendBlocked: 'not-comparable' }],
    ['an unknown day', { days: 20, day: null }, { trend: null, trendBlocked: 'no-day', previousDays: 20 }],
  ])('a reading of %s', (_, previous, told) => {
    expect(runwayDays({ ...known, availableAfterCommitted: 1030, previous })).toMatchObject(told);
  });

  test('next to no spending lasts long, not for ever', () => {
    expect(runwayDays({ ...known, essentialMonthly: 0.1, availableAfterCommitted: 10 }).days).toBe(3000);
    expect(runwayDays({ ...known, hasSetup: false, essentialMonthly: 0 }).missing).toEqual([
      'setup',
      'history',
    ]);
  });
});
