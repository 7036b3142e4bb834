/** How people name days and times, folded: without accents, in lower case. One table a language. */
export type DateWords = {
  /** From Sunday. */
  weekdays: readonly string[];
  shortWeekdays: readonly (readonly string[])[];
  /** From January. */
  months: readonly (readonly string[])[];
  /** How many days from today. */
  days: Readonly<Record<string, number>>;
  /** Units of "in three weeks", singular and plural. */
  units: Readonly<Record<string, 'day' | 'week' | 'month'>>;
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

/** What is said after the hour, in minutes. */
export const MINUTES_SAID: Readonly<Record<string, number>> = {
  'y media': 30,
  'y cuarto': 15,
  'menos cuarto': -15,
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
    days: { 'pasado manana': 2, anteayer: -2, manana: 1, ayer: -1, hoy: 0 },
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
    days: { 'day after tomorrow': 2, tomorrow: 1, yesterday: -1, today: 0 },
    units: { day: 'day', days: 'day', week: 'week', weeks: 'week', month: 'month', months: 'month' },
    parts: { morning: 'morning', noon: 'noon', afternoon: 'afternoon', evening: 'evening', night: 'night' },
  },
};
