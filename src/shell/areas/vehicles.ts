import { type Area, soon } from './area';

export const vehicles = {
  screens: {
    VehicleDetail: soon,
    VehicleDiagnosis: soon,
    Vehicles: soon,
  },
  reminders: () => import('#/features/vehicles/reminders').then((m) => m.reminders),
} satisfies Area;
