import { expect, test } from 'vitest';
import { bnplPlan } from '#/rules/money/bills/bnpl';
import { routeMovements } from '#/rules/money/mail/routing';
import { newApp } from '../newApp.fixture';
import { applyBNPLPlan } from './bnpl';
import { takeMail } from './mail';
import { payPayment } from './money';

const NOW = new Date(2026, 4, 12, 10);
const planOf = (days: string[], more: object = {}) =>
  bnplPlan({
    acreedor: 'Zara',
    proveedor: 'klarna',
    moneda: '€',
    ...more,
    cuotas: days.map((fechaISO) => ({ fechaISO, monto: 30 })),
  })!;

test('a plan says what it costs, how often, and whether it adds up', () => {
  const days = ['2026-06-09', '2026-05-12', '2026-05-26', '2026-06-23'];
  expect(planOf(days)).toMatchObject({
    displayName: 'Klarna · Zara',
    sumaCuotas: 120,
    totalAdeudado: 120,
    cuotaMensual: 30,
    cadencia: 'biweekly',
    cuadra: true,
  });
  expect(planOf(days, { totalAdeudado: 130 }).cuadra).toBe(false);
  expect(bnplPlan({ cuotas: [{ fechaISO: '2026-06-31', monto: 30 }] })).toBeNull();
});

test('a purchase in instalments is a debt with a bill for each one to come, once', () => {
  const { state } = newApp();
  const plan = planOf(['2026-04-28', '2026-05-12', '2026-05-26']);
  expect(applyBNPLPlan(state, plan, NOW)).toMatchObject({ duplicated: false, paymentsAdded: 2 });
  expect(state.debts).toMatchObject([{ name: 'Klarna · Zara', balance: 60, source: 'bnpl' }]);
  expect(state.payments.map(({ name }) => name)).toEqual(['Klarna · Zara 3/3', 'Klarna · Zara 2/3']);
  expect(applyBNPLPlan(state, plan, NOW)).toMatchObject({ duplicated: true, paymentsAdded: 0 });

  payPayment(state, state.payments[1]!.id, { now: NOW });
  expect([state.debts[0]?.balance, state.budget.expenses[0]?.amount]).toEqual([30, 30]);
});

test('a purchase that e-mails have told of is owed once when its schedule is read', () => {
  const { state } = newApp();
  const email = { id: 'm', from: 'Klarna', subject: '', body: '', day: '2026-05-11' };
  const told = (type: string, amount: number, date: string) => ({
    ...{ messageId: 'm', merchant: 'Zara', provider: 'klarna' },
    ...{ type, amount, date },
  });
  const finds = routeMovements(
    [told('purchase', 60, '2026-05-11'), told('installment', 30, '2026-05-13')],
    [email],
    state,
  );
  takeMail(state, finds.reverse());
  expect(state.payments[0]?.debtId).toBe(state.debts[0]?.id);
  applyBNPLPlan(state, planOf(['2026-05-12', '2026-05-26']), NOW);
  expect(state.debts).toMatchObject([{ name: 'Klarna · Zara', balance: 60 }]);
  expect(state.payments.map(({ dueISO, debtId }) => [dueISO, debtId])).toEqual([
    ['2026-05-26', state.debts[0]?.id],
    ['2026-05-12', state.debts[0]?.id],
  ]);
});
