import { dayKey, dayOf } from '#/core/days';
import { petsGone } from '#/rules/pets/gone';
import { vaccineReminderItems } from '#/rules/pets/vaccines';
import { deadlineReminders } from '#/services/reminders/deadlines';
import { petAppointments, petMedications } from '#/services/reminders/pets';
import { type Reminding, remindOfEach } from '#/state/reminding';

/** They may tell that an animal has died. */
const NOTES = ['journal', 'mood', 'toldNews'] as const;

export const reminders: Reminding = {
  reads: ['pets', 'petMeds', 'petAppointments', 'agenda', ...NOTES],
  sources: (app) => {
    const { store, state } = app;
    const pets = () => {
      const gone = petsGone(state);
      return state.pets.filter((pet) => !gone.includes(pet));
    };
    return {
      petMeds: remindOfEach(app, 'petMeds', petMedications(pets), { also: ['pets', ...NOTES] }),
      petAppointments: remindOfEach(
        app,
        'petAppointments',
        petAppointments(pets, () => state.agenda),
        { also: ['pets', 'agenda', ...NOTES] },
      ),
      petVaccines: deadlineReminders('Pets', (now) =>
        store.isLoaded('pets', 'agenda', ...NOTES)
          ? vaccineReminderItems({ pets: pets(), agenda: state.agenda }, dayKey(now)).map(
              ({ id, title, dueMs }) => ({
                key: id,
                title,
                day: dayOf(dueMs)!,
              }),
            )
          : null,
      ),
    };
  },
};
