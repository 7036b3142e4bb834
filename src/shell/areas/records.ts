import { type Area, soon } from './area';

export const records = {
  screens: {
    RegistroDetail: soon,
    Registros: soon,
    RideBilling: soon,
    RideInvoice: soon,
  },
} satisfies Area;
