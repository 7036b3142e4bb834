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
export type PartOfDay = 'morning' | 'forenoon' | 'noon' | 'afternoon' | 'night' | 'midnight';

/** The hour meant by a part of the day alone. Midnight ends the day that is named. */
export const HOUR_OF_PART: Readonly<Record<PartOfDay, number>> = {
  morning: 9,
  forenoon: 9,
  noon: 12,
  afternoon: 15,
  night: 20,
  midnight: 24,
};

/** What is said after the hour, in minutes. */
export const MINUTES_SAID: Readonly<Record<string, number>> = {
  'y media': 30,
  'y cuarto': 15,
  'menos cuarto': -15,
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
    parts: { morning: 'morning', noon: 'noon', afternoon: 'afternoon', evening: 'night', night: 'night' },
  },
};
