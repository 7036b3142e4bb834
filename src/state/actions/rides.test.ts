import { describe, expect, test } from 'vitest';
import type { Budget } from '#/rules/money/record';
import { normalizeRideBilling } from '#/rules/records/record';
import { buildInvoiceModel } from '#/rules/records/rides';
import { bringPlan } from '#/services/community/couplePlan';
import { STORAGE_KEYS } from '#/storage/keys';
import { storage } from '#/storage/storage';
import { newApp } from '../newApp.fixture';
import { noteShared, removeShared, reopenShared, settleShared } from './couple';
import { closeCycle, toggleRide } from './rides';

test('a day marked while the record is still being read is added to what was stored', async () => {
  const day = (dateISO: string) => ({ id: dateISO, dateISO, status: 'pending', concept: '', price: 25 });
  const entries = [day('2026-05-11'), day('2026-05-12')];
  await storage.set(STORAGE_KEYS.RIDE_BILLING, { defaultPrice: 25, entries });
  const { state, store } = newApp();
  toggleRide(state, '2026-05-12');
  toggleRide(state, '2026-05-13');
  await store.load();
  const rides = normalizeRideBilling(state.rideBilling);
  expect(rides.defaultPrice).toBe(25);
  expect(rides.entries.map(({ dateISO }) => dateISO)).toEqual(['2026-05-11', '2026-05-12', '2026-05-13']);
});

describe('the days that are billed', () => {
  const close = (direction: 'cobro' | 'pago', budget: Partial<Budget>, isPay?: boolean) => {
    const { state } = newApp();
    state.setBudget((now) => ({ ...now, setup: true, ...budget }));
    state.setRideBilling({ defaultPrice: 20, direction, concept: 'Canguro', isPay });
    for (const day of ['2026-05-04', '2026-05-05', '2026-05-06']) toggleRide(state, day);
    const model = buildInvoiceModel(normalizeRideBilling(state.rideBilling), { currency: '€' })!;
    closeCycle(state, model);
    return state.budget;
  };

  test('are the salary of whoever lives on them', () => {
    expect(close('cobro', { income: 60 }).incomes).toMatchObject([{ amount: 60, source: 'salary' }]);
    expect(close('cobro', { income: 900 }).incomes).toMatchObject([{ amount: 60, source: 'freelance' }]);
  });

  test('are what their user has said they are', () => {
    expect(close('cobro', { income: 900 }, true).incomes).toMatchObject([{ source: 'salary' }]);
    expect(close('cobro', { income: 60 }, false).incomes).toMatchObject([{ source: 'freelance' }]);
  });

  test('are paid once where the payment was noted by hand', () => {
    const noted = { id: 'e', amount: 60, category: 'otros', note: 'Canguro', date: new Date().toISOString() };
    expect(close('pago', { expenses: [noted] }).expenses).toHaveLength(1);
    expect(close('pago', {}).expenses).toHaveLength(1);
  });
});

test('expenses that were settled too early are open again, but not those removed meanwhile', () => {
  const { state } = newApp();
  const entry = {
    label: 'Cena',
    amount: 43,
    paidBy: 'me',
    split: { me: 1, partner: 1 },
    category: null,
    date: null,
  } as const;
  noteShared(state, entry, 'a');
  noteShared(state, entry, 'b');
  const seen = state.coupleLedger;
  settleShared(state, seen);
  removeShared(state, 'b');
  reopenShared(state, seen);
  expect(state.coupleLedger).toMatchObject([{ ...entry, id: 'a', settled: false }]);
});

const rome = (me: number, target = 900) => ({ id: 'rome', target, contributions: { me, partner: 0 } });
test.each([
  ['put in by both adds up', [rome(100)], [rome(150)], [rome(130)], [rome(180)]],
  ['deleted there, changed here', [rome(100)], [rome(100, 800)], [], []],
  ['deleted here, changed there', [rome(100)], [], [rome(100, 800)], []],
  ['deleted there, with more money from here', [rome(100)], [rome(150)], [], [rome(150)]],
  ['deleted here, with more money from there', [rome(100)], [], [rome(130)], [rome(130)]],
])('a couple’s goal, %s', (_, before, after, latest, goals) => {
  expect(bringPlan({ goals: before }, { goals: after }, { goals: latest })).toMatchObject({ goals });
});
