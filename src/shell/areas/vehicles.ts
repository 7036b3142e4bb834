import type { Area } from './area';

export const vehicles = {
  screens: {
    VehicleDetail: () => import('#/features/vehicles/VehicleDetailScreen').then((m) => m.VehicleDetailScreen),
    VehicleDiagnosis: () =>
      import('#/features/vehicles/VehicleDiagnosisScreen').then((m) => m.VehicleDiagnosisScreen),
    Vehicles: () => import('#/features/vehicles/VehiclesScreen').then((m) => m.VehiclesScreen),
  },
  widgets: {
    Vehicles: () => import('#/features/vehicles/VehiclesWidget').then((m) => m.VehiclesWidget),
  },
  reminders: () => import('#/features/vehicles/reminders').then((m) => m.reminders),
} satisfies Area;
