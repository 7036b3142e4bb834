import { expect, test } from 'vitest';
import { changeLang } from '#/i18n/language';
import { blockOf, catDisplayLabel } from '../category';
import { readIncome } from '../record';
import {
  aiSetupToBudget,
  buildBudgetFromAmounts,
  buildLocalBudget,
  limitsFromCategoryAverages,
  withRoomForBills,
} from './budget';
import { payToCome } from './summary';

const limits = (budget: { categories: { limit: number }[] } | null) =>
  budget?.categories.map(({ limit }) => limit);

test.each([
  [1000, [200, 150, 90, 60, 135, 90, 75, 200], 1000],
  [1234, [247, 185, 111, 74, 167, 111, 93, 247], 1235],
  [1500, [300, 225, 135, 90, 203, 135, 113, 300], 1501],
  [0, [0, 0, 0, 0, 0, 0, 0, 0], 0],
])('an income of %s is split into needs, wishes and savings', (income, expected, monthlyLimit) => {
  const budget = buildLocalBudget(income, String, { currency: '€' });
  expect(limits(budget)).toEqual(expected);
  expect(budget).toMatchObject({ monthlyLimit, currency: '€', setup: true });
});

test('what is known of the month keeps its sum, and the rest is shared out', () => {
  const budget = buildLocalBudget(1800, String, { rentAmount: 800, savePct: '5' });
  expect(limits(budget)).toEqual([280, 800, 126, 84, 189, 126, 105, 90]);
  expect(limits(buildLocalBudget(1800, String, { rentAmount: 612.35 }))?.[1]).toBe(613);
  expect(limits(buildBudgetFromAmounts(1800, { hogar: 612.35 }, String))?.[1]).toBe(613);
});

test('savings are what the user’s own amounts leave', () => {
  const budget = buildBudgetFromAmounts(2000, { comida: 400.4, ocio: 150 }, (key) => key.toUpperCase());
  expect(limits(budget)).toEqual([400, 0, 0, 0, 150, 0, 0, 1450]);
  expect(budget.categories[0]!.label).toBe('COMIDA');
  expect(buildBudgetFromAmounts(1000, { comida: 1300 }, String)).toMatchObject({ monthlyLimit: 1300 });
});

test('a proposed budget keeps its cents, drops empty limits and gives every category a key of its own', () => {
  const proposal = {
    currency: '€',
    categories: [
      { limit: '300,5' },
      { key: 'ocio', limit: 0 },
      { key: 'casa', limit: 9 },
      { key: 'casa', limit: 1 },
    ],
  };
  expect(aiSetupToBudget(proposal, 2000, { currency: '$' })).toMatchObject({
    currency: '€',
    monthlyLimit: 310.5,
    categories: [
      { key: 'cat0', label: 'cat1', limit: 300.5, why: '' },
      { key: 'casa' },
      { key: 'cat3', label: 'casa' },
    ],
  });
  expect(aiSetupToBudget({ categories: [{ key: 'ocio', limit: -1 }] }, 2000)).toBeNull();
});

test('averages become limits with some room', () => {
  const rows = [
    { category: ' Comida ', monthlyAvg: 200 },
    { category: 'ahorro', monthlyAvg: 50 },
  ];
  expect(limitsFromCategoryAverages(rows)).toEqual({ comida: 220 });
});

test.each([
  [{ key: 'comida', label: 'Comida' }, 'Comida', 'Food'],
  [{ key: 'comida', label: '' }, 'Comida', 'Food'],
  [{ key: 'comida', label: 'Food' }, 'Comida', 'Food'],
  [{ key: 'comida', label: 'Comida', customLabel: true }, 'Comida', 'Comida'],
  [{ key: 'comida', label: 'Mercado' }, 'Mercado', 'Mercado'],
  [{ key: 'otros', label: 'Otros' }, 'Otros', 'Other'],
  [{ key: 'otros', label: '' }, 'otros', 'otros'],
  [undefined, '', ''],
])('%o is shown as %s in Spanish and %s in English', (category, es, en) => {
  expect(catDisplayLabel(category)).toBe(es);
  changeLang('en');
  expect(catDisplayLabel(category)).toBe(en);
});

test.each([
  ['comida', 'needs'],
  ['salud', 'life'],
  ['ahorro', 'save'],
  ['Educación', 'needs'],
  ['alquiler_piso', 'needs'],
  ['emergency fund', 'save'],
  ['conciertos', 'life'],
])('%s belongs to %s', (key, block) => {
  expect(blockOf(key)).toBe(block);
});

test('the limits leave room for the bills of every month', () => {
  const made = buildLocalBudget(2000, (key) => key);
  const { categories } = withRoomForBills(made, new Map([['hogar', 525.5]]));
  const limit = (key: string) => categories.find((one) => one.key === key)!.limit;
  expect(limit('hogar')).toBe(526);
  expect(categories.reduce((all, one) => all + one.limit, 0)).toBeCloseTo(made.monthlyLimit, -1);
});

test.each([
  ['of which nothing has come', ['2026-04-28'], 2000],
  ['of which half has come', ['2026-05-02'], 1000],
  ['that nobody notes', [], 0],
  ['that nobody has noted since March', ['2026-03-28'], 0],
])('in the last week the month misses its pay %s', (_, days, missing) => {
  const incomes = days.map((date) => readIncome({ amount: 1000, source: 'salary', date })!);
  expect(payToCome({ income: 2000, incomes }, '2026-05-28')).toBe(missing);
});
