import { type Area, soon } from './area';

export const vehicles = {
  screens: {
    VehicleDetail: soon,
    VehicleDiagnosis: soon,
    Vehicles: soon,
  },
} satisfies Area;
