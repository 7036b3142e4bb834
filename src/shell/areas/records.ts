import type { Area } from './area';

export const records = {
  screens: {
    RegistroDetail: () =>
      import('#/features/records/books/RegistroDetailScreen').then((m) => m.RegistroDetailScreen),
    Registros: () => import('#/features/records/books/RegistrosScreen').then((m) => m.RegistrosScreen),
    RideBilling: () => import('#/features/records/rides/RideBillingScreen').then((m) => m.RideBillingScreen),
    RideInvoice: () => import('#/features/records/rides/RideInvoiceScreen').then((m) => m.RideInvoiceScreen),
  },
  widgets: {
    registros: () => import('#/features/records/books/RegistrosWidget').then((m) => m.RegistrosWidget),
    rides: () => import('#/features/records/rides/RidesWidget').then((m) => m.RidesWidget),
  },
} satisfies Area;
