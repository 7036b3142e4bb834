import { expect, test } from 'vitest';
import type { Budget } from '../record';
import { applyExpensesToBudget } from './posting';
import { mostUsed, usualCategory } from './usual';

const budget: Budget = {
  income: 0,
  currency: '€',
  setup: false,
  categories: [],
  expenses: [],
  monthlyLimit: 0,
};

test('whoever has no budget yet can already say what an expense was for', () => {
  expect(mostUsed(budget, '2026-05-12').map(({ key }) => key)).toEqual(
    expect.arrayContaining(['comida', 'transporte', 'otros']),
  );
  expect(usualCategory(budget, '2026-05-12')).toBe('otros');
});

test('a rent that is paid before there is a budget counts as housing', () => {
  const { next } = applyExpensesToBudget(budget, [{ amount: 900, category: 'hogar', note: 'Alquiler' }]);
  expect(next.categories).toMatchObject([{ key: 'hogar', spent: 900 }]);
});
