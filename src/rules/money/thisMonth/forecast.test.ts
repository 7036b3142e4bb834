import { expect, test } from 'vitest';
import { normalizePayment } from '#/rules/household/payments';
import { fcHedgeNote } from '../advice/intake';
import type { Budget, Expense, Subscription } from '../record';
import { balanceForecast, chargesOver, coefVar, dayOfMonthOf } from './forecast';

const nowMs = new Date('2026-05-12T10:00:00').getTime();
const spent = (date: string, amount: number, more: object = {}) =>
  ({ id: `${date} ${amount}`, date, amount, category: 'comida', note: '', ...more }) as Expense;

test('how amounts vary, and which day of the month a date names', () => {
  expect([[100], [100, 100], [50, 150], [0, -3, 100, 300], null].map(coefVar)).toEqual([0, 0, 0.5, 0.5, 0]);
  expect(['2024-05-07', ' 2024-05-31T23:30:00Z', '7 May 2024', null].map(dayOfMonthOf)).toEqual([
    7, 31, 0, 0,
  ]);
});

test('a charge counts once, and knows whether the last months have shown it', () => {
  const { charges, addFixed } = chargesOver([
    spent('2026-04-02', 12, { note: 'Netflix' }),
    spent('2026-04-03', 90, { autoKey: 'auto:debt:d1:2026-04' }),
  ]);
  addFixed('Gym', 0, 'monthly', 'subscription');
  addFixed('Gym', 120, 'yearly', 'subscription');
  addFixed('gym', 50, 'monthly', 'subscription');
  addFixed('NETFLIX', 12, undefined, 'subscription');
  addFixed('Visa', 90, 'monthly', 'debt', { origin: 'debt', originId: 'd1' });
  addFixed('Loan', 90, 'monthly', 'debt', { origin: 'debt', originId: 'd' });
  expect(charges.map(({ label, monthly, inHistory }) => [label, monthly, inHistory])).toEqual([
    ['Gym', 10, false],
    ['NETFLIX', 12, true],
    ['Visa', 90, true],
    ['Loan', 90, false],
  ]);
});

test('what is left at the end of the month: after bills, the usual rest of it, and charges that are new', () => {
  const months = ['02', '03', '04'].flatMap((month) => [
    spent(`2026-${month}-05`, 100),
    spent(`2026-${month}-20`, 200),
  ]);
  const budget = {
    income: 1000,
    categories: [{ key: 'comida', limit: 0, spent: 0 }],
    expenses: [spent('2026-05-05', 100), ...months],
  };
  const payments = [normalizePayment({ id: 'p', name: 'Luz', amount: 60, dueISO: '2026-05-20' })];
  const subscriptions = [
    { id: 's', name: 'Gym', amount: 30, cadence: 'monthly', anchorISO: '2026-05-25' },
    { id: 'y', name: 'Dominio', amount: 90, cadence: 'yearly', anchorISO: '2025-05-30' },
    { id: 't', name: 'Club', amount: 30, cadence: 'monthly', anchorISO: '2026-05-05' },
  ] as Subscription[];
  const forecast = balanceForecast({
    budget: budget as unknown as Budget,
    payments,
    subscriptions,
    nowMs,
  });
  // 1000 less 100 spent, 60 of the bill, 140 that usually follow beside it, 30 for the gym, 90 for the year's domain.
  expect(forecast).toMatchObject({ hasData: true, endBalance: 580, toCome: 140, newCharges: 120 });
  expect(forecast).toMatchObject({ confidence: 'medium', confidenceReasons: ['fewMovements'] });
});

test('a forecast says how far it can be trusted', () => {
  const unsure = { confidence: 'medium', historyMonths: 1 };
  expect(fcHedgeNote({ ...unsure, confidenceReasons: ['thinHistory', 'fewMovements'] }, false)).toBe(
    'Tómalo como una dirección, no como una fecha: solo tengo 1 mes tuyo y aún registras pocos movimientos.',
  );
  expect(fcHedgeNote({ ...unsure, confidenceReasons: ['luck'] }, false)).toBeNull();
  expect(fcHedgeNote({ confidence: 'high', confidenceReasons: ['thinHistory'] }, false)).toBeNull();
});
