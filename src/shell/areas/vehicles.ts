import { type Area, soon } from './area';

export const vehicles = {
  screens: {
    VehicleDetail: () => import('#/features/vehicles/VehicleDetailScreen').then((m) => m.VehicleDetailScreen),
    VehicleDiagnosis: soon,
    Vehicles: () => import('#/features/vehicles/VehiclesScreen').then((m) => m.VehiclesScreen),
  },
  widgets: {
    Vehicles: () => import('#/features/vehicles/VehiclesWidget').then((m) => m.VehiclesWidget),
  },
  reminders: () => import('#/features/vehicles/reminders').then((m) => m.reminders),
} satisfies Area;
