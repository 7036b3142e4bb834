import { expect, test } from 'vitest';
import { readSaid } from '#/rules/notes/said';
import { currencySaid } from './currency';

test.each([
  ['le giré 450.000 pesos colombianos a mi mamá', '€', 450_000, 'COP'],
  ['taxi 20 mil pesos colombianos', '€', 20_000, 'COP'],
  ['lunch 45,000 Colombian pesos', '€', 45_000, 'COP'],
  ['almuerzo 45.000 COP', '€', 45_000, 'COP'],
  ['dinner 40 chf', '€', 40, 'CHF'],
  ['lunch ¥1200', '€', 1200, '¥'],
  ['taxi 15 dollars', 'AU$', 15, 'AU$'],
  ['mercado 350 pesos', '€', 350, null],
  ['mercado 350 pesos', 'COL$', 350, 'COL$'],
])('«%s» with %s is %s %s', (said, own, amount, currency) => {
  const { expense } = readSaid(said, new Date('2026-05-12T10:00:00'));
  expect([expense?.amount, expense && currencySaid(expense.currency, own)]).toEqual([amount, currency]);
});
