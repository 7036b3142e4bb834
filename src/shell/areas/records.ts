import { type Area, soon } from './area';

export const records = {
  screens: {
    RegistroDetail: soon,
    Registros: soon,
    RideBilling: () => import('#/features/records/rides/RideBillingScreen').then((m) => m.RideBillingScreen),
    RideInvoice: () => import('#/features/records/rides/RideInvoiceScreen').then((m) => m.RideInvoiceScreen),
  },
  widgets: {
    rides: () => import('#/features/records/rides/RidesWidget').then((m) => m.RidesWidget),
  },
} satisfies Area;
