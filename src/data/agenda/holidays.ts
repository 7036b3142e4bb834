import type { Pair } from '#/i18n/pick';

/** A fixed day of a month, or the n-th of its weekdays (0 for Sunday); -1 is the last. */
export type Holiday = Pair & { month: number } & ({ day: number } | { weekday: number; nth: number });

/** The federal holidays of the United States. One that falls on a weekend is not moved. */
export const US_HOLIDAYS: readonly Holiday[] = [
  { month: 1, day: 1, es: 'Año Nuevo', en: 'New Year’s Day' },
  { month: 1, weekday: 1, nth: 3, es: 'Día de MLK', en: 'MLK Day' },
  { month: 2, weekday: 1, nth: 3, es: 'Día de los Presidentes', en: "Presidents' Day" },
  { month: 5, weekday: 1, nth: -1, es: 'Día de los Caídos', en: 'Memorial Day' },
  { month: 6, day: 19, es: 'Juneteenth', en: 'Juneteenth' },
  { month: 7, day: 4, es: 'Día de la Independencia', en: 'Independence Day' },
  { month: 9, weekday: 1, nth: 1, es: 'Día del Trabajo', en: 'Labor Day' },
  { month: 10, weekday: 1, nth: 2, es: 'Día de la Raza', en: 'Columbus Day' },
  { month: 11, day: 11, es: 'Día de los Veteranos', en: 'Veterans Day' },
  { month: 11, weekday: 4, nth: 4, es: 'Acción de Gracias', en: 'Thanksgiving' },
  { month: 12, day: 25, es: 'Navidad', en: 'Christmas Day' },
];

/** Every way to write the country, folded and without blanks or marks. */
export const US_NAMES: readonly string[] = [
  'us',
  'usa',
  'eeuu',
  'eeuua',
  'unitedstates',
  'unitedstatesofamerica',
  'estadosunidos',
  'estadosunidosdeamerica',
];
