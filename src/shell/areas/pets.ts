import type { Area } from './area';

export const pets = {
  screens: {
    PetAppointment: () =>
      import('#/features/pets/visit/PetAppointmentScreen').then((m) => m.PetAppointmentScreen),
    PetDetail: () => import('#/features/pets/PetDetailScreen').then((m) => m.PetDetailScreen),
    PetFood: () => import('#/features/pets/PetFoodScreen').then((m) => m.PetFoodScreen),
    PetVets: () => import('#/features/pets/visit/PetVetsScreen').then((m) => m.PetVetsScreen),
    Pets: () => import('#/features/pets/PetsScreen').then((m) => m.PetsScreen),
  },
  widgets: {
    Pets: () => import('#/features/pets/PetsWidget').then((m) => m.PetsWidget),
  },
  reminders: () => import('#/features/pets/reminders').then((m) => m.reminders),
} satisfies Area;
