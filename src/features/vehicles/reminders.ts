import { announcedDues } from '#/rules/vehicles/announced';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

/** Papers, reminders and services of a vehicle, each where its bell is on. */
export const reminders: Reminding = {
  reads: ['vehicles'],
  sources: ({ store, state }) => ({
    vehicleDues: deadlineReminders('vehicles', (now) =>
      store.isLoaded('vehicles') ? announcedDues(state.vehicles, now.getTime()) : null,
    ),
  }),
};
