import { ownCurrency } from '#/rules/money/currency';
import { coupleSpace } from '#/services/community/couple';
import { reunionWishes } from '#/services/community/reunions';
import { coupleBillReminders } from '#/services/reminders/coupleBills';
import { hardAt } from '#/state/dayAt';
import { OF_THE_DAY, type Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['coupleBudget', 'coupleLedger', 'budget', ...OF_THE_DAY],
  sources: ({ store, state }) => ({
    reunions: {
      wishes: () => (store.isLoaded(...OF_THE_DAY) ? reunionWishes(hardAt({ state })) : null),
    },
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
