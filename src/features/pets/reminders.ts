import { dayKey, dayOf } from '#/core/days';
import { vaccineReminderItems } from '#/rules/pets/vaccines';
import { deadlineReminders } from '#/services/reminders/deadlines';
import { petAppointments, petMedications } from '#/services/reminders/pets';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['pets', 'petMeds', 'petAppointments', 'agenda'],
  sources: (app) => {
    const { store, state } = app;
    const pets = () => state.pets;
    return {
      petMeds: remindOfEach(app, 'petMeds', petMedications(pets), { also: ['pets'] }),
      petAppointments: remindOfEach(
        app,
        'petAppointments',
        petAppointments(pets, () => state.agenda),
        { also: ['pets', 'agenda'] },
      ),
      petVaccines: deadlineReminders('Pets', (now) =>
        store.isLoaded('pets', 'agenda')
          ? vaccineReminderItems(state, dayKey(now)).map(({ id, title, dueMs }) => ({
              key: id,
              title,
              day: dayOf(dueMs)!,
            }))
          : null,
      ),
    };
  },
};
