import { dayKey } from '#/core/days';
import { announcedDues } from '#/rules/vehicles/announced';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

/** Reminders for documents, services and the user's own reminders of a vehicle, if they are turned on. */
export const reminders: Reminding = {
  reads: ['vehicles'],
  sources: ({ store, state }) => ({
    vehicleDues: deadlineReminders('Vehicles', (now) =>
      store.isLoaded('vehicles') ? announcedDues(state.vehicles, dayKey(now)) : null,
    ),
  }),
};
