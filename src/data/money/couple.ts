/** The categories a couple's shared budget begins with. */
export const COUPLE_CATEGORIES: readonly { key: string; icon: string; es: string; en: string }[] = [
  { key: 'alquiler', icon: 'home-outline', es: 'Alquiler / hipoteca', en: 'Rent / mortgage' },
  { key: 'super', icon: 'cart-outline', es: 'Súper', en: 'Groceries' },
  { key: 'servicios', icon: 'flash-outline', es: 'Servicios', en: 'Utilities' },
  { key: 'salidas', icon: 'restaurant-outline', es: 'Salidas', en: 'Going out' },
  { key: 'transporte', icon: 'car-outline', es: 'Transporte', en: 'Transport' },
  { key: 'otros', icon: 'ellipsis-horizontal', es: 'Otros', en: 'Other' },
];
