import { coupleSpace } from '#/services/community/couple';
import { reunionReminders } from '#/services/community/reunions';
import { coupleBillReminders } from '#/services/reminders/coupleBills';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['coupleBudget', 'coupleLedger'],
  sources: ({ store, state }) => ({
    reunions: reunionReminders,
    coupleBills: {
      async wishes(now) {
        const space = (await coupleSpace.get())?.groupId ?? '';
        return store.isLoaded('coupleBudget', 'coupleLedger')
          ? coupleBillReminders(state.coupleBudget, state.coupleLedger, space, now)
          : null;
      },
    },
  }),
};
