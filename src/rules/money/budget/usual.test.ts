import { expect, test } from 'vitest';
import type { Budget } from '../record';
import { mostUsed, usualCategory } from './usual';

test('whoever has no budget yet can already say what an expense was for', () => {
  const budget: Budget = {
    income: 0,
    currency: '€',
    setup: false,
    categories: [],
    expenses: [],
    monthlyLimit: 0,
  };
  expect(mostUsed(budget, '2026-05-12').map(({ key }) => key)).toEqual(
    expect.arrayContaining(['comida', 'transporte', 'otros']),
  );
  expect(usualCategory(budget, '2026-05-12')).toBe('otros');
});
