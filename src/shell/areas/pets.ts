import { type Area, soon } from './area';

export const pets = {
  screens: {
    PetAppointment: soon,
    PetDetail: soon,
    PetFood: soon,
    PetVets: soon,
    Pets: soon,
  },
  reminders: () => import('#/features/pets/reminders').then((m) => m.reminders),
} satisfies Area;
