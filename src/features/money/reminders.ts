import { budgetLogReminder } from '#/services/reminders/budgetLog';
import { subscriptionReminders } from '#/services/reminders/subscriptions';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['subscriptions', 'budget', 'payments', 'debts', 'statementInsights', 'activityLog'],
  sources: ({ store, state }) => ({
    subscriptions: {
      wishes: (now) =>
        store.isLoaded('subscriptions', 'budget', 'payments', 'debts', 'statementInsights')
          ? subscriptionReminders(state, state.statementInsights, now)
          : null,
    },
    budgetLog: budgetLogReminder(() => (store.isLoaded('budget', 'activityLog') ? state : null)),
  }),
};
