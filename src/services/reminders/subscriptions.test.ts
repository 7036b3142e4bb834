import { expect, test } from 'vitest';
import { dayKey } from '#/core/days';
import { normalizePayment } from '#/rules/household/payments';
import { readBudget, type StatementInsight, type Subscription } from '#/rules/money/record';
import { withCancelled } from '#/rules/money/statement/insights';
import { subscriptionReminders } from './subscriptions';

const NOW = new Date('2026-05-12T10:00:00');
const charged = ['02', '03', '04', '05'].map((month) => ({
  amount: 12.99,
  note: 'Netflix.com',
  date: `2026-${month}-07`,
}));
const budget = readBudget({ expenses: charged })!;
const netflix: Subscription = {
  id: 'n',
  name: 'Netflix',
  amount: 12.99,
  cadence: 'monthly',
  lastUsedISO: null,
  anchorISO: '2026-05-07',
};

const bill = (fields: object) => normalizePayment({ name: 'Netflix', dueISO: '2026-06-07', ...fields });
/** The bank has taken June's already. */
const early = [{ amount: 12.99, note: 'NETFLIX.COM', date: '2026-06-05', source: 'statement' }];

test.each<[string, Partial<Parameters<typeof subscriptionReminders>[0]>, StatementInsight[], string[]]>([
  ['paid and not on the list', {}, [], ['05-31', '06-04', '06-06']],
  ['on the list under another spelling', { subscriptions: [netflix] }, [], ['05-31', '06-04', '06-06']],
  ['cancelled after its last charge', {}, withCancelled([], 'Netflix', '2026-05-08'), []],
  [
    'cancelled, and charged again',
    {},
    withCancelled([], 'Netflix', '2026-05-01'),
    ['05-31', '06-04', '06-06'],
  ],
  ['also a bill', { subscriptions: [netflix], payments: [bill({})] }, [], []],
  ['a bill, and not on the list', { payments: [bill({ name: 'netflix.com' })] }, [], []],
  ['a bill that was paid', { payments: [bill({ status: 'paid' })] }, [], ['05-31', '06-04', '06-06']],
])('a service that is %s reminds on its days', async (_, records, insights, days) => {
  const all = { subscriptions: [], payments: [], debts: [], budget, ...records };
  const wishes = await subscriptionReminders(all, insights, NOW);
  expect(wishes.map(({ when }) => dayKey(when as Date).slice(5))).toEqual(days);
});

test('what the bank has taken before its day is announced for the next time only', async () => {
  const paid = readBudget({ expenses: [...charged, ...early] })!;
  const records = { subscriptions: [netflix], payments: [], debts: [], budget: paid };
  const wishes = await subscriptionReminders(records, [], new Date('2026-06-05T10:00:00'));
  expect(wishes.map(({ when }) => dayKey(when as Date))).toEqual(['2026-06-30', '2026-07-04', '2026-07-06']);
});
