import type { Pair } from '#/i18n/pick';

/** A fixed day of a month, the n-th of its weekdays (0 for Sunday; -1 is the last), or so many days after Easter. */
export type Holiday = Pair &
  (
    | { month: number; day: number }
    | { month: number; weekday: number; nth: number }
    | { afterEaster: number }
  );

/** The federal holidays of the United States. One that falls on a weekend is not moved. */
const US_HOLIDAYS: readonly Holiday[] = [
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

const NEW_YEAR: Holiday = { month: 1, day: 1, es: 'Año Nuevo', en: 'New Year’s Day' };
const GOOD_FRIDAY: Holiday = { afterEaster: -2, es: 'Viernes Santo', en: 'Good Friday' };
const EASTER_MONDAY: Holiday = { afterEaster: 1, es: 'Lunes de Pascua', en: 'Easter Monday' };
const LABOUR_DAY: Holiday = { month: 5, day: 1, es: 'Día del Trabajo', en: 'Labour Day' };
const CHRISTMAS: readonly Holiday[] = [
  { month: 12, day: 25, es: 'Navidad', en: 'Christmas Day' },
  { month: 12, day: 26, es: 'San Esteban', en: 'St Stephen’s Day' },
];
/** The n-th Monday of a month, -1 for the last. */
const bankHoliday = (month: number, nth: number): Holiday => ({
  month,
  weekday: 1,
  nth,
  es: 'Festivo',
  en: 'Bank holiday',
});

/** Those of the whole country; regions and towns have more. */
const SPAIN: readonly Holiday[] = [
  NEW_YEAR,
  { month: 1, day: 6, es: 'Reyes', en: 'Epiphany' },
  GOOD_FRIDAY,
  LABOUR_DAY,
  { month: 8, day: 15, es: 'La Asunción', en: 'Assumption Day' },
  { month: 10, day: 12, es: 'Fiesta Nacional', en: 'National Day' },
  { month: 11, day: 1, es: 'Todos los Santos', en: 'All Saints’ Day' },
  { month: 12, day: 6, es: 'Día de la Constitución', en: 'Constitution Day' },
  { month: 12, day: 8, es: 'La Inmaculada', en: 'Immaculate Conception' },
  CHRISTMAS[0]!,
];

const MEXICO: readonly Holiday[] = [
  NEW_YEAR,
  { month: 2, weekday: 1, nth: 1, es: 'Día de la Constitución', en: 'Constitution Day' },
  { month: 3, weekday: 1, nth: 3, es: 'Natalicio de Benito Juárez', en: 'Benito Juárez’s birthday' },
  LABOUR_DAY,
  { month: 9, day: 16, es: 'Día de la Independencia', en: 'Independence Day' },
  { month: 11, weekday: 1, nth: 3, es: 'Día de la Revolución', en: 'Revolution Day' },
  CHRISTMAS[0]!,
];

const IRELAND: readonly Holiday[] = [
  NEW_YEAR,
  { month: 2, weekday: 1, nth: 1, es: 'Santa Brígida', en: 'St Brigid’s Day' },
  { month: 3, day: 17, es: 'San Patricio', en: 'St Patrick’s Day' },
  EASTER_MONDAY,
  bankHoliday(5, 1),
  bankHoliday(6, 1),
  bankHoliday(8, 1),
  bankHoliday(10, -1),
  ...CHRISTMAS,
];

/** Of England and Wales: Scotland and Northern Ireland have others. */
const ENGLAND: readonly Holiday[] = [
  NEW_YEAR,
  GOOD_FRIDAY,
  EASTER_MONDAY,
  bankHoliday(5, 1),
  bankHoliday(5, -1),
  bankHoliday(8, -1),
  CHRISTMAS[0]!,
  { month: 12, day: 26, es: 'Boxing Day', en: 'Boxing Day' },
];

export const HOLIDAYS = { US: US_HOLIDAYS, ES: SPAIN, MX: MEXICO, IE: IRELAND, GB: ENGLAND } as const;

/** Every way to write a country, folded and without blanks or marks. */
export const NAMES_OF_COUNTRY: Record<keyof typeof HOLIDAYS, readonly string[]> = {
  US: [
    'us',
    'usa',
    'eeuu',
    'eeuua',
    'unitedstates',
    'unitedstatesofamerica',
    'estadosunidos',
    'estadosunidosdeamerica',
  ],
  ES: ['es', 'espana', 'spain'],
  MX: ['mx', 'mexico', 'estadosunidosmexicanos'],
  IE: ['ie', 'ireland', 'irlanda', 'eire', 'republicofireland'],
  GB: ['gb', 'uk', 'unitedkingdom', 'greatbritain', 'england', 'wales', 'reinounido', 'inglaterra', 'gales'],
};
