import { expedienteView, upcomingLifeDeadlines } from '#/rules/assistant/caseFile';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

/** School payments, medications and vehicles are left out, because they have reminders of their own. */
export const reminders: Reminding = {
  reads: ['processes', 'agenda', 'trips'],
  sources: ({ store, state }) => ({
    deadlines: deadlineReminders('Processes', () => {
      if (!store.isLoaded('processes', 'agenda', 'trips')) return null;
      // What is done has nothing to expire. Its events have reminders of their own.
      const processes = state.processes.filter((run) => expedienteView(run).status !== 'done');
      const { agenda, trips } = state;
      return upcomingLifeDeadlines({ processes, agenda, trips, vehicles: [], meds: [], school: [] });
    }),
  }),
};
