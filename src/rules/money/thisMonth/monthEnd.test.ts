import { expect, test } from 'vitest';
import { normalizePayment } from '#/rules/household/payments';
import { readBudget, readDebt } from '../record';
import { stillToCome } from './monthEnd';

test('a card that costs another sum each month is the same bill, and isn’t expected beside the open one', () => {
  const paid = [100, 200, 300].map((amount, at) => {
    const date = `2026-0${at + 2}-10`;
    return { amount, category: 'debt', date, note: '', autoKey: `auto:debt:d1:b1:${date}` };
  });
  const records = {
    budget: readBudget({ income: 2000, expenses: paid })!,
    payments: [
      normalizePayment({
        id: 'b1',
        name: 'Recibo',
        amount: 150,
        dueISO: '2026-05-15',
        recurrence: 'monthly',
        category: 'debt',
        debtId: 'd1',
      }),
    ],
    subscriptions: [],
    school: [],
    debts: [readDebt({ id: 'd1', name: 'Visa', balance: 900 })!],
  };
  expect(stillToCome(records, '2026-05-12')).toBe(50);
});
