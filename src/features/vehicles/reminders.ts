import { dayKey } from '#/core/days';
import { tripOn } from '#/rules/travel/away';
import { announcedDues } from '#/rules/vehicles/announced';
import { deadlineReminders } from '#/services/reminders/deadlines';
import type { Reminding } from '#/state/reminding';

/**
 * Reminders for documents, services and the user's own reminders of a vehicle, if they are turned on, and not for
 * what the agenda sees to. On a trip no service is announced.
 */
export const reminders: Reminding = {
  reads: ['vehicles', 'trips', 'agenda'],
  sources: ({ store, state }) => ({
    vehicleDues: deadlineReminders(
      'Vehicles',
      (now) => (store.isLoaded('vehicles', 'trips', 'agenda') ? announcedDues(state, dayKey(now)) : null),
      (day) => tripOn(state.trips, day) !== null,
    ),
  }),
};
