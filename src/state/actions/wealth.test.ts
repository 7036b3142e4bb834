import { beforeEach, expect, test, vi } from 'vitest';
import { newApp } from '../newApp.fixture';
import { addPayment } from './bills';
import { payPayment } from './money';
import { removeSubscription, saveAccount, saveDebt, saveSavingsGoal, saveSubscription } from './wealth';

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 3, 12, 10), toFake: ['Date'] });
});

const newState = () => newApp().state;

test('the monthly bill of a debt comes, moves and goes with it, and paying it is paying the debt', () => {
  const state = newState();
  const form = { name: 'Visa', balance: 500, aprPct: 20, minPayment: 50, dueDay: 31 };
  const bills = () => state.payments.map(({ name, amount, dueISO }) => [name, amount, dueISO]);
  const id = saveDebt(state, null, form, { remind: true });
  expect(bills()).toEqual([['Visa', 50, '2026-04-30']]);
  payPayment(state, state.payments[0]!.id);
  expect([state.debts[0]!.balance, bills()]).toEqual([450, [['Visa', 50, '2026-05-31']]]);

  saveDebt(state, id, { ...form, name: 'Visa oro', balance: 450, minPayment: 60 }, { remind: true });
  expect(bills()).toEqual([['Visa oro', 60, '2026-05-31']]);
  saveDebt(state, id, { ...form, balance: 450, dueDay: 5 }, { remind: true });
  expect(bills()).toEqual([['Visa', 50, '2026-05-05']]);
  saveDebt(state, id, { ...form, balance: 450 }, { remind: false });
  expect([bills(), state.debts[0]!.payments.length]).toEqual([[], 1]);
});

test('a form changes only what it holds', () => {
  const state = newState();
  const goal = { title: 'Roma', kind: 'travel' as const, target: 900, saved: 100 };
  const id = saveSavingsGoal(state, null, goal);
  state.setFinanceGoals((goals) => goals.map((one) => ({ ...one, source: 'coach' })));
  saveSavingsGoal(state, id, { monthlyContribution: 80 });
  expect(state.financeGoals).toMatchObject([{ ...goal, monthlyContribution: 80, source: 'coach' }]);
});

test('the open payment into a goal follows its monthly sum, and goes once it is reached', () => {
  const state = newState();
  const id = saveSavingsGoal(state, null, { title: 'Roma', target: 1200, monthlyContribution: 600 });
  const payment = { name: 'Ahorro', amount: 600, dueISO: '2026-04-20', source: 'goal', goalId: id };
  addPayment(state, { ...payment, recurrence: 'monthly' });
  const asked = (change: Parameters<typeof saveSavingsGoal>[2]) => {
    saveSavingsGoal(state, id, change);
    return state.payments.map(({ amount }) => amount);
  };
  expect(asked({ monthlyContribution: 300 })).toEqual([300]);
  // The last time only what is missing, until the goal is put right again.
  expect(asked({ saved: 1000 })).toEqual([200]);
  expect(asked({ saved: 500 })).toEqual([300]);
  saveSavingsGoal(state, id, { saved: 1200 });
  expect(state.payments).toEqual([]);
});

test('saving an account stamps its balance and notes the month’s net worth', () => {
  const state = newState();
  const form = { name: 'Hucha', type: 'savings', balance: 100, institution: '' };
  const id = saveAccount(state, null, form);
  vi.setSystemTime(new Date(2026, 4, 20, 10));
  saveAccount(state, id, { ...form, balance: 300 });
  expect(state.accounts).toMatchObject([{ balance: 300, updatedAt: new Date().toISOString() }]);
  expect(state.netWorthHistory.map(({ t, netWorth }) => [t, netWorth])).toEqual([
    ['2026-04', 100],
    ['2026-05', 300],
  ]);
  // What is owed belongs to it, whether or not it stands among the accounts.
  saveDebt(state, null, { name: 'Visa', balance: 50, aprPct: 0, minPayment: 0, dueDay: null });
  saveAccount(state, id, form);
  expect(state.netWorthHistory.at(-1)).toMatchObject({ netWorth: 50, liabilities: 50 });
});

test('of two cards with one name, each account goes with its own debt', () => {
  const state = newState();
  const debt = { name: 'Visa', aprPct: 0, minPayment: 0, dueDay: null };
  for (const balance of [1200, 300]) saveDebt(state, null, { ...debt, balance });
  const card = { name: 'Visa', type: 'creditCard', institution: '' };
  const [, second] = [1200, 300].map((balance) => saveAccount(state, null, { ...card, balance }));
  saveAccount(state, second!, { ...card, balance: 1100 });
  expect(state.debts.map(({ balance }) => balance)).toEqual([1200, 1100]);
  expect(state.netWorthHistory.at(-1)).toMatchObject({ liabilities: 2300 });
});

test('only a subscription that was cancelled has saved money', () => {
  const state = newState();
  for (const name of ['Series', 'Gimnasio'])
    saveSubscription(state, null, {
      name,
      amount: 120,
      cadence: 'yearly',
      used: undefined,
      trialEndsISO: null,
    });
  const [gym, series] = state.subscriptions;
  removeSubscription(state, series!);
  removeSubscription(state, gym!, { isCancelled: true });
  expect(state.subscriptions).toEqual([]);
  expect(state.activityLog.map(({ title }) => title)).toEqual([
    { es: '+10/mes · Gimnasio', en: '+10/mo · Gimnasio' },
  ]);
});
