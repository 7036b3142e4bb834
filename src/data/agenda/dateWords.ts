/** How people name days and times, folded: without accents, in lower case. One table a language. */
export type DateWords = {
  /** From Sunday. */
  weekdays: readonly string[];
  shortWeekdays: readonly (readonly string[])[];
  /** From January. */
  months: readonly (readonly string[])[];
  /** How many days from today. */
  days: Readonly<Record<string, number>>;
  /** How many weeks from this one. */
  weeks: Readonly<Record<string, number>>;
  /** Units of "in three weeks", singular and plural. */
  units: Readonly<Record<string, 'day' | 'week' | 'fortnight' | 'month'>>;
  parts: Readonly<Record<string, PartOfDay>>;
};

/** The morning of "las 12 de la mañana" reaches up to noon; that of "12 in the morning" begins at midnight. */
export type PartOfDay = 'morning' | 'forenoon' | 'noon' | 'afternoon' | 'evening' | 'night' | 'midnight';

/** The hour meant by a part of the day alone. Midnight ends the day that is named. */
export const HOUR_OF_PART: Readonly<Record<PartOfDay, number>> = {
  morning: 9,
  forenoon: 9,
  noon: 12,
  afternoon: 15,
  evening: 20,
  night: 20,
  midnight: 24,
};

/** Nights that name their day as well: how many days it is from today. */
export const NIGHTS: Readonly<Record<string, number>> = {
  tonight: 0,
  anoche: -1,
  'last night': -1,
  anteanoche: -2,
};

/** What is said after the hour, in minutes. */
export const MINUTES_SAID: Readonly<Record<string, number>> = {
  'y media': 30,
  'y cuarto': 15,
  'y cinco': 5,
  'y diez': 10,
  'y veinte': 20,
  'y veinticinco': 25,
  'menos cuarto': -15,
  'menos cinco': -5,
  'menos diez': -10,
  'menos veinte': -20,
  'menos veinticinco': -25,
};

/** Minutes that follow an hour in words: "las cinco treinta", "five thirty". */
export const MINUTES_IN_WORDS: Readonly<Record<string, number>> = {
  diez: 10,
  quince: 15,
  veinte: 20,
  treinta: 30,
  cuarenta: 40,
  'cuarenta y cinco': 45,
  cincuenta: 50,
  ten: 10,
  fifteen: 15,
  twenty: 20,
  thirty: 30,
  forty: 40,
  'forty five': 45,
  fifty: 50,
};

/** "Half past five", "ten to five": the minutes that English says before the hour. */
export const MINUTES_BEFORE: Readonly<Record<string, number>> = {
  half: 30,
  quarter: 15,
  five: 5,
  ten: 10,
  twenty: 20,
  'twenty five': 25,
};

/** Numbers in words, as dictation writes them. */
export const NUMBERS_SAID: Readonly<Record<string, number>> = {
  una: 1,
  dos: 2,
  tres: 3,
  cuatro: 4,
  cinco: 5,
  seis: 6,
  siete: 7,
  ocho: 8,
  nueve: 9,
  diez: 10,
  once: 11,
  doce: 12,
  trece: 13,
  catorce: 14,
  quince: 15,
  dieciseis: 16,
  diecisiete: 17,
  dieciocho: 18,
  diecinueve: 19,
  veinte: 20,
  veintiuna: 21,
  veintidos: 22,
  veintitres: 23,
  treinta: 30,
  cuarenta: 40,
  one: 1,
  two: 2,
  three: 3,
  four: 4,
  five: 5,
  six: 6,
  seven: 7,
  eight: 8,
  nine: 9,
  ten: 10,
  eleven: 11,
  twelve: 12,
  fifteen: 15,
  twenty: 20,
  thirty: 30,
  forty: 40,
};

export const DATE_WORDS: Readonly<Record<'es' | 'en', DateWords>> = {
  es: {
    weekdays: ['domingo', 'lunes', 'martes', 'miercoles', 'jueves', 'viernes', 'sabado'],
    shortWeekdays: [['dom'], ['lun'], ['mar'], ['mie'], ['jue'], ['vie'], ['sab']],
    months: [
      ['enero'],
      ['febrero'],
      ['marzo'],
      ['abril'],
      ['mayo'],
      ['junio'],
      ['julio'],
      ['agosto'],
      ['septiembre', 'setiembre'],
      ['octubre'],
      ['noviembre'],
      ['diciembre'],
    ],
    days: { 'pasado manana': 2, anteayer: -2, 'antes de ayer': -2, antier: -2, manana: 1, ayer: -1, hoy: 0 },
    weeks: {
      'semana que viene': 1,
      'proxima semana': 1,
      'semana proxima': 1,
      'esta semana': 0,
      'semana pasada': -1,
    },
    units: {
      dia: 'day',
      dias: 'day',
      semana: 'week',
      semanas: 'week',
      mes: 'month',
      meses: 'month',
    },
    parts: { madrugada: 'morning', manana: 'forenoon', mediodia: 'noon', tarde: 'afternoon', noche: 'night' },
  },
  en: {
    weekdays: ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'],
    shortWeekdays: [['sun'], ['mon'], ['tue', 'tues'], ['wed'], ['thu', 'thur', 'thurs'], ['fri'], ['sat']],
    months: [
      ['january', 'jan'],
      ['february', 'feb'],
      ['march', 'mar'],
      ['april', 'apr'],
      ['may'],
      ['june', 'jun'],
      ['july', 'jul'],
      ['august', 'aug'],
      ['september', 'sep', 'sept'],
      ['october', 'oct'],
      ['november', 'nov'],
      ['december', 'dec'],
    ],
    days: { 'day after tomorrow': 2, 'day before yesterday': -2, tomorrow: 1, yesterday: -1, today: 0 },
    weeks: { 'next week': 1, 'this week': 0, 'last week': -1 },
    units: {
      day: 'day',
      days: 'day',
      week: 'week',
      weeks: 'week',
      fortnight: 'fortnight',
      fortnights: 'fortnight',
      month: 'month',
      months: 'month',
    },
    parts: { morning: 'morning', noon: 'noon', afternoon: 'afternoon', evening: 'evening', night: 'night' },
  },
};
