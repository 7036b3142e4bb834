import { petMedications } from '#/services/reminders/health';
import { petAppointments } from '#/services/reminders/household';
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
