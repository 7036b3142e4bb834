/**
 * How people name days and times, folded: without accents, in lower case. One table a language. Usual misspellings stand
 * among the names; nothing else is forgiven, because "manzana" is one letter from "mañana".
 */
export type DateWords = {
  /** From Sunday. */
  weekdays: readonly string[];
  /** Short, or misspelt. */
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

/** Hours that are named by what is done then. They are only meant beside a day: "mañana después del trabajo". */
export const ROUGH_HOURS: Readonly<Record<string, number>> = {
  'antes del trabajo': 8,
  'before work': 8,
  'a media manana': 11,
  'mid morning': 11,
  'mid-morning': 11,
  'a la hora de comer': 14,
  'at lunchtime': 13,
  lunchtime: 13,
  'despues de comer': 16,
  'after lunch': 14,
  'despues del cole': 17,
  'after school': 16,
  'a media tarde': 18,
  'late afternoon': 17,
  'despues del trabajo': 19,
  'despues de trabajar': 19,
  'after work': 18,
  'early evening': 18,
  'a ultima hora': 19,
  'a ultima hora de la tarde': 19,
  'end of day': 17,
  eod: 17,
  'despues de cenar': 22,
  'after dinner': 20,
};

/** Nights that name their day as well: how many days it is from today. */
export const NIGHTS: Readonly<Record<string, number>> = {
  tonight: 0,
  tonite: 0,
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

/** "Half past five", "ten to five", "cuarto para las cinco": the minutes that are said before the hour. */
export const MINUTES_BEFORE: Readonly<Record<string, number>> = {
  half: 30,
  quarter: 15,
  cuarto: 15,
  cinco: 5,
  diez: 10,
  veinte: 20,
  five: 5,
  ten: 10,
  twenty: 20,
  'twenty five': 25,
};

/** Names in their order, counted from one. */
const fromOne = (names: string) => Object.fromEntries(names.split(' ').map((name, at) => [name, at + 1]));

/** Numbers in words, as dictation writes them. */
export const NUMBERS_SAID: Readonly<Record<string, number>> = {
  ...fromOne(
    'una dos tres cuatro cinco seis siete ocho nueve diez once doce trece catorce quince dieciseis diecisiete dieciocho diecinueve veinte veintiuna veintidos veintitres veinticuatro veinticinco veintiseis veintisiete veintiocho veintinueve treinta',
  ),
  ...{ 'treinta y uno': 31, cuarenta: 40 },
  ...fromOne(
    'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen twenty',
  ),
  ...{ thirty: 30, forty: 40 },
};

const UP_TO_NINTH = 'first second third fourth fifth sixth seventh eighth ninth'.split(' ');
/** "The twenty second of May". */
export const DAYS_IN_WORDS: Readonly<Record<string, number>> = Object.fromEntries([
  ['primero', 1],
  ...[
    ...UP_TO_NINTH,
    ...'tenth eleventh twelfth thirteenth fourteenth fifteenth sixteenth seventeenth eighteenth nineteenth twentieth'.split(
      ' ',
    ),
    ...UP_TO_NINTH.map((name) => `twenty ${name}`),
    'thirtieth',
    'thirty first',
  ].map((name, at) => [name, at + 1]),
]);

/** "The last Thursday of the month": which one of them, from the end below 0. */
export const PLACES_IN_MONTH: Readonly<Record<string, number>> = {
  primer: 1,
  segundo: 2,
  tercer: 3,
  cuarto: 4,
  ultimo: -1,
  first: 1,
  second: 2,
  third: 3,
  fourth: 4,
  last: -1,
  '1er': 1,
  '1st': 1,
  '2nd': 2,
  '3rd': 3,
  '4th': 4,
};

/** Days with a name that is the same date each year: the month and the day. */
export const FEASTS: Readonly<Record<string, readonly [month: number, day: number]>> = {
  ...{ nochebuena: [12, 24], 'christmas eve': [12, 24], 'xmas eve': [12, 24] },
  ...{ navidad: [12, 25], 'christmas day': [12, 25], 'xmas day': [12, 25], 'boxing day': [12, 26] },
  ...{ nochevieja: [12, 31], "new year's eve": [12, 31], 'new years eve': [12, 31], nye: [12, 31] },
  ...{ 'ano nuevo': [1, 1], "new year's day": [1, 1], 'new years day': [1, 1] },
  ...{ 'noche de reyes': [1, 5], 'dia de reyes': [1, 6] },
  ...{ 'san valentin': [2, 14], "valentine's day": [2, 14], 'valentines day': [2, 14], halloween: [10, 31] },
};

/** One line a name, with all its forms. */
const byWords = (lines: readonly string[]) => lines.map((forms) => forms.split(' '));

const TOMORROW =
  'tomorrow tommorow tomorow tommorrow tomorro tomorrw tomrrow tomoz tmrw tmrrw tmrow tmr tmw 2moro 2morrow 2mrw'.split(
    ' ',
  );
const MANANA = 'manana manna mnana manan maniana mnn manyana'.split(' ');

export const DATE_WORDS: Readonly<Record<'es' | 'en', DateWords>> = {
  es: {
    weekdays: ['domingo', 'lunes', 'martes', 'miercoles', 'jueves', 'viernes', 'sabado'],
    shortWeekdays: byWords([
      'dom domigo domngo',
      'lun lunez luens luness',
      'mar martez marte matres',
      'mie mier mierc miercol miercles miercole mircoles miecoles mierocles meircoles',
      'jue juev juevez juebes jueve juves jeuves juevs',
      'vie vier viern vierne viernez vierens biernes virnes veirnes vienres vierns',
      'sab sabdo savado saado sabao sabdao sabadp',
    ]),
    months: byWords([
      'enero ene',
      'febrero feb',
      'marzo mar',
      'abril abr',
      'mayo',
      'junio jun',
      'julio jul',
      'agosto ago',
      'septiembre setiembre septienbre sep sept',
      'octubre oct',
      'noviembre novienbre nov',
      'diciembre dicienbre dic',
    ]),
    days: {
      anteayer: -2,
      'antes de ayer': -2,
      antier: -2,
      ayer: -1,
      hoy: 0,
      ...Object.fromEntries(
        MANANA.flatMap((name) => [
          [name, 1],
          [`pasado ${name}`, 2],
        ]),
      ),
    },
    weeks: {
      'semana que viene': 1,
      'semana q viene': 1,
      'prox semana': 1,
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
    shortWeekdays: byWords([
      'sun sundy sudnay',
      'mon munday mondy monady',
      'tue tues tusday teusday tuesdy tuseday tueday tuesay',
      'wed weds wensday wednsday wendsday wedsday wednesdy wendesday wednesay wedneday',
      'thu thur thurs thrusday thurday thursdy thusday thursay thirsday',
      'fri firday fryday fridy frday friady',
      'sat saterday satuday saturdy satday saurday sturday staurday',
    ]),
    months: byWords([
      'january jan',
      'february febuary feb',
      'march mar',
      'april apr',
      'may',
      'june jun',
      'july jul',
      'august aug',
      'september sep sept',
      'october oct',
      'november nov',
      'december dec',
    ]),
    days: {
      'day before yesterday': -2,
      yesterday: -1,
      today: 0,
      '2day': 0,
      ...Object.fromEntries(
        TOMORROW.flatMap((name) => [
          [name, 1],
          [`day after ${name}`, 2],
        ]),
      ),
    },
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
    parts: {
      morning: 'morning',
      noon: 'noon',
      afternoon: 'afternoon',
      arvo: 'afternoon',
      evening: 'evening',
      night: 'night',
    },
  },
};
