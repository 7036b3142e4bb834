import { expect, test } from 'vitest';
import { readBudget, type Subscription } from '#/rules/money/record';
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

test.each([
  ['paid and not on the list', [], [], 3],
  ['on the list under another spelling', [netflix], [], 3],
  ['cancelled after its last charge', [], withCancelled([], 'Netflix', '2026-05-08'), 0],
  ['cancelled, and charged again', [], withCancelled([], 'Netflix', '2026-05-01'), 3],
])('a service that is %s reminds %i times', async (_, listed, insights, count) => {
  const wishes = await subscriptionReminders(listed as Subscription[], budget, insights, NOW);
  expect(wishes).toHaveLength(count as number);
});
