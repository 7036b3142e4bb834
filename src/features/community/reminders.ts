import { ownCurrency } from '#/rules/money/currency';
import { coupleSpace } from '#/services/community/couple';
import { reunionReminders } from '#/services/community/reunions';
import { coupleBillReminders } from '#/services/reminders/coupleBills';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['coupleBudget', 'coupleLedger', 'budget'],
  sources: ({ store, state }) => ({
    reunions: reunionReminders,
    coupleBills: {
      async wishes(now) {
        const space = (await coupleSpace.get())?.groupId ?? '';
        if (!store.isLoaded('coupleBudget', 'coupleLedger', 'budget')) return null;
        const { coupleBudget, coupleLedger, budget } = state;
        const currency = coupleBudget.currency ?? ownCurrency(budget);
        return coupleBillReminders({ ...coupleBudget, currency }, coupleLedger, space, now);
      },
    },
  }),
};
