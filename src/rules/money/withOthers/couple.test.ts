import { describe, expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import type { CoupleLedgerEntry } from '../record';
import {
  coupleBalances,
  coupleBudgetSummary,
  coupleGoalsSummary,
  defaultCoupleCategories,
  equalSplit,
  payerOnlySplit,
  proportionalSplit,
  recurringDueSoon,
  recurringMonthlyTotal,
  settleSuggestion,
} from './couple';

const shared = (amount: number, more: Partial<CoupleLedgerEntry> = {}): CoupleLedgerEntry => ({
  id: 'e',
  label: '',
  amount,
  paidBy: 'me',
  split: { me: 0, partner: 0 },
  category: null,
  date: null,
  settled: false,
  ...more,
});

test('every cent of a split is carried by somebody', () => {
  expect(equalSplit(10.01)).toEqual({ me: 5.01, partner: 5 });
  expect(equalSplit(-4)).toEqual({ me: 0, partner: 0 });
  expect(proportionalSplit(100, { incomeMe: 3000, incomePartner: 1000 })).toEqual({ me: 75, partner: 25 });
  expect(proportionalSplit(0.01, { incomeMe: 1, incomePartner: 1 })).toEqual({ me: 0.01, partner: 0 });
  expect(proportionalSplit(100, { incomeMe: '', incomePartner: '' })).toEqual({ me: 50, partner: 50 });
  expect(payerOnlySplit(9.99, 'partner')).toEqual({ me: 0, partner: 9.99 });
});

test.each([
  ['amounts', 80, { me: 30, partner: 50 }, 50],
  ['percentages', 80, { me: 60, partner: 40 }, 32],
  ['weights', 80, { me: 1, partner: 3 }, 60],
  ['amounts before percentages', 100.3, { me: 60, partner: 40 }, 40.3],
  ['halves when nothing is said', 0.03, { me: 0, partner: 0 }, 0.01],
])('a split names %s', (_, amount, split, owed) => {
  expect(coupleBalances([shared(amount, { split })])).toMatchObject({ whoOwes: 'partner', amount: owed });
});

test('the balance of two is over what is not squared up', () => {
  const ledger = [shared(100), shared(40, { paidBy: 'partner' }), shared(999, { settled: true })];
  expect(coupleBalances(ledger)).toEqual({
    meBalance: 30,
    partnerBalance: -30,
    whoOwes: 'partner',
    whoIsOwed: 'me',
    amount: 30,
    totalShared: 140,
    count: 2,
  });
  expect(coupleBalances([])).toMatchObject({ whoOwes: null, amount: 0 });
});

test('a shared budget tells what was planned, spent, and spent elsewhere', () => {
  const categories = [
    { key: 'super', label: '', planned: 200 },
    { key: 'salidas', label: 'Salidas', planned: 0 },
  ];
  const ledger = [
    shared(250, { category: 'super', date: '2026-05-03', settled: true }),
    shared(10, { category: 'salidas' }),
    shared(5.5),
    shared(80, { category: 'super', date: '2026-04-30' }),
  ];
  expect(coupleBudgetSummary(categories, ledger, '2026-05-12')).toMatchObject({
    rows: [
      { label: 'super', remaining: -50, pct: 125, over: true },
      { pct: 100, over: false },
    ],
    plannedTotal: 200,
    spentTotal: 265.5,
    remainingTotal: -65.5,
    pctTotal: 133,
    otherSpent: 5.5,
  });
  expect(defaultCoupleCategories(true)[0]).toEqual({ key: 'alquiler', label: 'Rent / mortgage', planned: 0 });
});

test.each([
  ['2026-08-01', 5, 100],
  ['2026-03-31', null, 0],
  [null, null, 0],
])('a joint goal due %s', (deadline, monthsLeft, monthlyNeeded) => {
  const goal = { id: 'g', name: 'Sofá', target: 1000, deadline, contributions: { me: 300, partner: 200 } };
  const { rows, pctTotal } = coupleGoalsSummary([goal], '2026-03-31');
  expect(rows[0]).toMatchObject({ saved: 500, pct: 50, monthsLeft, monthlyNeeded, done: false });
  expect(pctTotal).toBe(50);
});

describe('a shared bill', () => {
  const due = (dueDay: number, today: string, within?: number) =>
    recurringDueSoon([{ dueDay }], { today, within })[0]?.daysUntil;

  test.each([
    ['of the 1st is due tomorrow on the 31st', 1, '2026-03-31', 1],
    ['of the 31st is due today on the last of February', 31, '2026-02-28', 0],
    ['of the 31st is due tomorrow on the 28th in a leap year', 31, '2028-02-28', 1],
    ['of the 15th is due in five days on the 10th', 15, '2026-04-10', 5],
    ['of the 30th waits for March from the last of January', 30, '2027-01-31', 28],
  ])('%s', (_, dueDay, today, days) => {
    expect(due(dueDay, today)).toBe(days);
  });

  test('outside the window is not told', () => {
    expect([due(1, '2026-03-31', 0), due(31, '2026-03-31', 0)]).toEqual([undefined, 0]);
    expect(recurringDueSoon([{ dueDay: 1, label: 'Luz' }], { today: '2026-01-31' })).toEqual([
      { dueDay: 1, label: 'Luz', daysUntil: 1 },
    ]);
    expect(recurringMonthlyTotal([{ amount: 0.1 }, { amount: 0.2 }, { amount: -5 }])).toBe(0.3);
  });
});

test.each([
  ['me', 50, 'Le debes 50\u00a0€ a Ana', 'You owe Ana €50'],
  ['partner', 34, 'Ana te debe 34\u00a0€', 'Ana owes you €34'],
  [null, 0, 'Están a mano 🤝', 'You’re all square 🤝'],
] as const)('who owes is told in a sentence: %s', (whoOwes, amount, es, en) => {
  const options = { currency: '€', partnerName: 'Ana' };
  expect(settleSuggestion({ whoOwes, amount }, options).text).toBe(es);
  changeLang('en');
  expect(settleSuggestion({ whoOwes, amount }, { ...options, isEN: true }).text).toBe(en);
});
