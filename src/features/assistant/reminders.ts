import { upcomingLifeDeadlines } from '#/rules/assistant/caseFile';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

const COLLECTIONS = ['processes', 'vehicles'] as const;

/** School payments and medications are left out, because they have reminders of their own. */
export const reminders: Reminding = {
  reads: COLLECTIONS,
  sources: ({ store, state }) => ({
    deadlines: deadlineReminders(() =>
      store.isLoaded(...COLLECTIONS)
        ? upcomingLifeDeadlines({
            processes: state.processes,
            vehicles: state.vehicles,
            meds: [],
            school: [],
          })
        : null,
    ),
  }),
};
