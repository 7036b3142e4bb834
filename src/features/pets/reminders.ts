import { petAppointments, petMedications } from '#/services/reminders/pets';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['pets', 'petMeds', 'petAppointments'],
  sources: (app) => {
    const pets = () => app.state.pets;
    const also = ['pets'] as const;
    return {
      petMeds: remindOfEach(app, 'petMeds', petMedications(pets), { also }),
      petAppointments: remindOfEach(app, 'petAppointments', petAppointments(pets), { also }),
    };
  },
};
