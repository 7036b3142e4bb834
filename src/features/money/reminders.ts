import { budgetLogReminder } from '#/services/reminders/budgetLog';
import { subscriptionReminders } from '#/services/reminders/subscriptions';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['subscriptions', 'budget'],
  sources: ({ store, state }) => ({
    subscriptions: {
      wishes: (now) =>
        store.isLoaded('subscriptions', 'budget')
          ? subscriptionReminders(state.subscriptions, state.budget, now)
          : null,
    },
    budgetLog: budgetLogReminder,
  }),
};
