import { dayKey } from '#/core/days';
import { tripOn } from '#/rules/travel/away';
import { announcedDues } from '#/rules/vehicles/announced';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

/**
 * Reminders for documents, services and the user's own reminders of a vehicle, if they are turned on. On a trip no service
 * is announced.
 */
export const reminders: Reminding = {
  reads: ['vehicles', 'trips'],
  sources: ({ store, state }) => ({
    vehicleDues: deadlineReminders(
      'Vehicles',
      (now) => (store.isLoaded('vehicles', 'trips') ? announcedDues(state.vehicles, dayKey(now)) : null),
      (day) => tripOn(state.trips, day) !== null,
    ),
  }),
};
