import { type Area, soon } from './area';

export const pets = {
  screens: {
    PetAppointment: soon,
    PetDetail: () => import('#/features/pets/PetDetailScreen').then((m) => m.PetDetailScreen),
    PetFood: () => import('#/features/pets/PetFoodScreen').then((m) => m.PetFoodScreen),
    PetVets: soon,
    Pets: () => import('#/features/pets/PetsScreen').then((m) => m.PetsScreen),
  },
  reminders: () => import('#/features/pets/reminders').then((m) => m.reminders),
} satisfies Area;
