import { expect, test } from 'vitest';
import { normalizePayment } from '#/rules/household/payments';
import { readBudget, readFinanceGoal } from '../record';
import { beyondPlans } from './planned';

const records = {
  budget: readBudget({
    income: 2000,
    categories: [
      { key: 'hogar', limit: 750 },
      { key: 'otros', limit: 50 },
    ],
  })!,
  payments: [
    normalizePayment({ id: 'r', name: 'Alquiler', amount: 700, dueISO: '2026-05-12', category: 'hogar' }),
  ],
  financeGoals: [readFinanceGoal({ id: 'g', title: 'HMRC tax bill', target: 4000, saved: 4000 })!],
  ...{ school: [], subscriptions: [], debts: [], trips: [] },
};

test.each([
  ['the open rent is set aside already', 'alquiler', 700, 'hogar', 0, 0],
  ['a lamp isn’t', 'lámpara', 40, 'hogar', 40, 40],
  ['a goal has most of the money', 'HMRC tax bill', 4200, 'otros', 200, 200],
  ['what is typed elsewhere leaves its limit alone', 'alquiler', 700, 'otros', 0, 700],
])('%s', (_, note, amount, category, ofMonth, ofCategory) => {
  expect(beyondPlans(records, { note, amount, category }, '2026-05-12')).toEqual({ ofMonth, ofCategory });
});
