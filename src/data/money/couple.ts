/** The categories a couple's shared budget begins with. */
export const COUPLE_CATEGORIES: readonly { key: string; es: string; en: string }[] = [
  { key: 'alquiler', es: 'Alquiler / hipoteca', en: 'Rent / mortgage' },
  { key: 'super', es: 'Súper', en: 'Groceries' },
  { key: 'servicios', es: 'Servicios', en: 'Utilities' },
  { key: 'salidas', es: 'Salidas', en: 'Going out' },
  { key: 'transporte', es: 'Transporte', en: 'Transport' },
  { key: 'otros', es: 'Otros', en: 'Other' },
];
