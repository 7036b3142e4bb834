import { upcomingLifeDeadlines } from '#/rules/assistant/caseFile';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

const READS = ['processes', 'vehicles'] as const;

/** School payments and medications are left out, because they have reminders of their own. */
export const reminders: Reminding = {
  reads: READS,
  sources: ({ store, state }) => ({
    deadlines: deadlineReminders(() =>
      store.isLoaded(...READS)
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
