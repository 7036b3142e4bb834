import { addDays, addMonths, type DayKey, dayKey } from '#/core/days';
import { DATE_WORDS, NUMBERS_SAID, type PartOfDay } from '#/data/agenda/dateWords';
import { isMedicine } from '#/data/health/medicines';
import { isDone } from './alreadyDone';
import {
  A_MONTH,
  A_WEEKDAY,
  DAYS_OF,
  type DayOptions,
  dayNumber,
  IN_WORDS,
  monthOf,
  readDayBehind,
  readWeek,
  weekdayOf,
} from './dayReading';
import { daysOf } from './naturalDate';
import { anyOf, type Found, type PhraseReader, phrase, readPhrases } from './phrases';
import type { Frequency, RecurrenceRule } from './record';
import { FETCHED } from './usualHours';

/** How often something takes place, as a text says it. */
export type SaidSeries = {
  freq: Frequency;
  interval: number;
  /** The days of the week on which it takes place. */
  byweekday?: number[];
  /** "Cada año en octubre": the month in which it begins. */
  month?: number;
  /** The day of the month: "el 5 de cada mes". */
  day?: number;
  /** "Feria viernes y sábado": each of the days is meant once, from this one on. */
  firstDay?: number;
  /** "Hoy y mañana": how many days from today the last one is. */
  lastAhead?: number;
  /** "Cada noche": to which half of the day its hour belongs. */
  part?: PartOfDay;
};

const { es, en } = DATE_WORDS;
const UNTIL = 'hasta|until|till?|through|thru';
/** "Mar" and "sun" are words of their own; among other weekdays they aren't. */
const ANY_DAY = new RegExp(`(?<![a-z])${A_WEEKDAY}(?=s?(?![a-z]))`, 'g');
const NAMES = [...es.weekdays, ...en.weekdays];
const FULL = anyOf(NAMES);

const from = (first: number, last: number): number[] =>
  Array.from({ length: ((last - first + 7) % 7) + 1 }, (_, at) => (first + at) % 7);

const weekly = (days: readonly number[], interval = 1): SaidSeries => ({
  freq: 'weekly',
  interval,
  byweekday: [...new Set(days)].sort((a, b) => a - b),
});

const EVERY = '(?:(?<!de )(?:todos )?los|todas las|cada|every|each)';
const MONDAY_TO_FRIDAY = [1, 2, 3, 4, 5];
const WEEKEND = [0, 6];

/** Days that have a name together, also as initials: in Spanish Wednesday is "X". */
const DAY_SETS: readonly (readonly [form: string, days: readonly number[]])[] = [
  [
    `entre semana|${EVERY} dias? (?:laborables?|laborales?|de trabajo|de diario|de cole)|${EVERY} (?:weekday|workday|working day|school day)|(?:on )?(?:weekdays|workdays|school days)|l a v|m\\s?[-–]\\s?f`,
    MONDAY_TO_FRIDAY,
  ],
  [`${EVERY} (?:fin(?:es)? de semana|findes?|weekend)|(?:on |at )?(?:the )?weekends`, WEEKEND],
  ['l a j', from(1, 4)],
  ['lxv|mwf|m/w/f', [1, 3, 5]],
  ['tu?/th|tth', [2, 4]],
  ['m/w', [1, 3]],
];

const INITIALS = ' lmxjvsd';
/** "L-V", "L, X y V", "M/J". Days go on in the order of the week: "talla S/M" isn't one. */
function byInitials({ said }: Found): SaidSeries | null {
  const days = [...said.matchAll(/[lmxjvsd]/g)].map(([letter]) => INITIALS.indexOf(letter));
  if (days.some((day, at) => at > 0 && day <= days[at - 1]!)) return null;
  const isRange = days.length === 2 && /[-–]/.test(said);
  return weekly((isRange ? from(days[0]!, days[1]!) : days).map((day) => day % 7));
}

/** How many weeks lie between two times, where a weekday is named with it: "every other Monday", "cada 2 viernes". */
const NTH = '(?:(?<other>other|second|2nd|alternate|dos|2) )?';

type Context = {
  /** Today's day of the week. */
  today: number;
  /** "Next week": the days are meant once. */
  isInWeek: boolean;
  /** "Martes por las tardes", or with an end that is weeks away: each Tuesday is meant. */
  isEach: boolean;
};

type Way = { form: RegExp; read: (found: Found, context: Context) => SaidSeries | null };

const way = (form: string, read: Way['read']): Way => ({ form: phrase(form), read });

/** What joins weekdays: "lunes, miércoles y viernes", "Tues/Thurs", "mon wed fri". */
const BETWEEN = '(?:,\\s?|\\s?[/&+]\\s?| y | e | and | )';

const COUNTED: Readonly<Record<string, number>> = { hoy: 0, today: 0, manana: 1, tomorrow: 1, pasado: 2 };
const COUNTED_DAY = anyOf(Object.keys(COUNTED));

/** On which days of the week something takes place. The first of these ways that is found counts. */
const ON_WEEKDAYS: readonly Way[] = [
  // "Todos los días de lunes a viernes", "Mon-Thu": most of the week without its Saturday is a timetable. A fair from
  // Thursday to Sunday takes place once.
  way(
    `(?:(?<all>todos los dias|cada dia|every day|each day),? )?(?:(?:de|del|from) )?(?<first>${A_WEEKDAY})(?:\\s?[-–]\\s?| (?:al?|to|thru|through|hasta) )(?<last>${A_WEEKDAY})`,
    ({ all, first, last }, { isInWeek }) => {
      const days = from(weekdayOf(first!), weekdayOf(last!));
      const isTimetable = all || (days.length >= 4 && !days.includes(6));
      return { ...weekly(days), ...((isInWeek || !isTimetable) && { firstDay: days[0] }) };
    },
  ),
  // "Mañana y el viernes", "hoy, mañana y pasado"; but not "hoy cine y mañana comprar pan".
  way(
    `(?<!(?:la|de|esta|cada) )(?<days>${COUNTED_DAY}(?:, ${COUNTED_DAY})*(?: y | and | & )(?:(?:el|on) )?(?:${COUNTED_DAY}(?: manana)?|${A_WEEKDAY}))(?=\\s*(?:$|[,;.!)]|\\d|(?:a las?|at|con|with|de|from|por la|in the) ))`,
    ({ days }, { today }) => {
      const names = days!.match(new RegExp(`${COUNTED_DAY}(?: manana)?|${A_WEEKDAY}`, 'g'))!;
      const ahead = names.map(
        (name) => COUNTED[name.split(' ')[0]!] ?? ((weekdayOf(name) - today + 6) % 7) + 1,
      );
      return { ...weekly(ahead.map((days) => (today + days) % 7)), lastAhead: Math.max(...ahead) };
    },
  ),
  ...DAY_SETS.map(([form, days]) => way(form, () => weekly(days))),
  way('(?<!\\d )[lmxjvsd](?:(?:\\s?[-–/]\\s?|, ?| y )[lmxjvsd])+|[lmxjv](?: [lmxjvsd]){2,}', byInitials),
  // "Los lunes y miércoles", "gym mon wed fri", "Tues/Thurs"
  way(
    `(?:(?<every>${EVERY}) |(?:el|on) )?(?<days>${A_WEEKDAY}s?(?:${BETWEEN}(?:(?:los|el|on) )?${A_WEEKDAY}s?)+)`,
    ({ every, days, said }, { isInWeek }) => {
      const names = days!.match(ANY_DAY)!.map(weekdayOf);
      const isPlural = /(?<!\p{L})los\s/u.test(days!) || PLURAL.test(days!);
      const isNamed = /^(?:el|on) /.test(said);
      // "Cine viernes y sábado" is once. Days that don't follow each other are a timetable: "fútbol martes y jueves".
      const isRun = names.every((day, at) => !at || day === (names[at - 1]! + 1) % 7);
      const isOnce = !every && !isPlural && (isNamed || isInWeek || isRun);
      return { ...weekly(names), ...(isOnce && { firstDay: names[0] }) };
    },
  ),
  // "Todos los jueves", "Thursdays", "every other Monday"; but "la cena de los jueves" is what it is called.
  way(`${EVERY} ${NTH}(?<day>${A_WEEKDAY})s?`, ({ other, day }) => weekly([weekdayOf(day!)], other ? 2 : 1)),
  way(`un (?<day>${A_WEEKDAY}) si(?:,? y)? otro no|(?<plural>${FULL})s? alternos?`, ({ day, plural }) =>
    weekly([weekdayOf((day ?? plural)!)], 2),
  ),
  way(`(?<alternate>alternate )?(?:(?<!de )on )?(?<!de )(?<day>${FULL})(?<=[^s])s`, ({ alternate, day }) =>
    weekly([weekdayOf(day!)], alternate ? 2 : 1),
  ),
  // "Swimming lesson Sat at 10 for 8 weeks", but not "no swimming until Monday", nor "in the mornings at 8 from Monday"
  way(
    `(?<!(?:${UNTIL}|desde|a partir del?|empezando|from|starting) (?:(?:el|the|next|on) )?)(?:(?:el|on) )?(?<day>${A_WEEKDAY})`,
    ({ day }, { isEach }) => (isEach ? weekly([weekdayOf(day!)]) : null),
  ),
];
/** The plural of a weekday; "lunes" has none of its own. */
const PLURAL = phrase(`${anyOf(NAMES.filter((name) => !name.endsWith('s')))}s`);

const unit = (freq: Frequency, interval = 1): SaidSeries => ({ freq, interval });

/** What is counted: "cada dos semanas", "every 6 months". */
const UNITS: Readonly<Record<string, SaidSeries>> = {
  dia: unit('daily'),
  day: unit('daily'),
  semana: unit('weekly'),
  week: unit('weekly'),
  quincena: unit('weekly', 2),
  fortnight: unit('weekly', 2),
  mes: unit('monthly'),
  month: unit('monthly'),
  bimestre: unit('monthly', 2),
  trimestre: unit('monthly', 3),
  quarter: unit('monthly', 3),
  semestre: unit('monthly', 6),
  ano: unit('yearly'),
  year: unit('yearly'),
};
/** How often in one word. */
const ADVERBS: Readonly<Record<string, SaidSeries>> = {
  diariamente: unit('daily'),
  'a diario': unit('daily'),
  diario: unit('daily'),
  diaria: unit('daily'),
  daily: unit('daily'),
  semanalmente: unit('weekly'),
  semanal: unit('weekly'),
  weekly: unit('weekly'),
  quincenalmente: unit('weekly', 2),
  quincenal: unit('weekly', 2),
  fortnightly: unit('weekly', 2),
  biweekly: unit('weekly', 2),
  mensualmente: unit('monthly'),
  mensual: unit('monthly'),
  monthly: unit('monthly'),
  trimestralmente: unit('monthly', 3),
  quarterly: unit('monthly', 3),
  anualmente: unit('yearly'),
  yearly: unit('yearly'),
  annually: unit('yearly'),
};
/** In Spanish two weeks are fifteen days, and one is often eight. */
const DAYS_OF_WEEKS: Readonly<Record<string, number>> = { '8': 1, ocho: 1, '15': 2, quince: 2 };

const MONTH = anyOf([es, en].flatMap(({ months }) => months.flat().filter((name) => name.length > 3)));
const UNIT = anyOf(Object.keys(UNITS));
const COUNT = `(?:\\d{1,2}|other|second|otro|${anyOf(Object.keys(NUMBERS_SAID))})`;
/** "El día 5 de cada mes", "on the 15th of each month", "cada día 5 a las 10"; but not "cada día 5 km". */
const DAY_OF_MONTH = phrase(
  `(?:cada|todos los) dias? (?<each>\\d{1,2})(?: de(?:l| cada) mes|(?=\\s*(?:$|[,;.](?!\\d)|(?:al?|por la) )))|(?:(?:on|el|the|dia) ){0,2}(?<day>\\d{1,2}|primero|${IN_WORDS.es}|${IN_WORDS.en})(?:st|nd|rd|th)? (?:de|of) (?:cada|every|each|todos los) (?:mes(?:es)?|month)`,
);
const LAST_OF_MONTH = phrase(
  '(?:(?:el|on|the) ){0,2}(?:ultimo dia|last day) (?:de|of) (?:cada|every|each|todos los) (?:mes(?:es)?|month)',
);
const DATE = `(?:\\d{1,2}(?:st|nd|rd|th)? (?:de |of )?${A_MONTH}|${A_MONTH} (?:the )?\\d{1,2}(?:st|nd|rd|th)?)`;
/** "Cada 2 de diciembre", "every December 2", "el 2 de diciembre de cada año". The date itself is read as any other. */
const ON_DATE = phrase(
  `(?:cada|todos los|every|each)(?= ${DATE}(?![a-z\\d:]))|(?<=${DATE} )(?:de|of) (?:cada|todos los|every|each) (?:ano|year)s?`,
);
const OFTEN = [
  `(?:cada|every|each) (?:(?<count>${COUNT}) )?(?<unit>${UNIT})(?:e?s)?`,
  `(?:todos los|todas las) (?<all>${UNIT})(?:e?s)`,
  `(?:(?:una|1)(?: vez)? (?:al|a la|por|cada)|(?:once|one|1) (?:a|every|per|each)) (?<once>${UNIT})`,
  `(?<adverb>${anyOf(Object.keys(ADVERBS))})`,
].join('|');
/**
 * What may follow. "Lo que gastas cada mes en luz" doesn't say when something takes place: that stands at the end of a
 * sentence, or beside a day or an hour.
 */
const ENDS = `(?=\\s*(?:$|[,;.!)]|\\d|(?:a las?|at|@|el|on|los|de (?=\\d)|from|desde|hasta|until|till?|durante|por la|for|in the|(?:en|in) ${MONTH}|starting|empezando|a partir|con|with|antes|despues|before|after|${A_WEEKDAY})(?![a-z]))|\\s{3})`;
/** "Revisar las facturas de todos los meses" */
const NOT_OF = '(?<!(?:de|of|por|per|lo|which|what|twice|times|veces) )';

function readOften({ count, unit: counted, all, once, adverb }: Found): SaidSeries {
  if (adverb) return ADVERBS[adverb]!;
  const { freq, interval } = UNITS[(counted ?? all ?? once)!]!;
  const weeks = freq === 'daily' && count && DAYS_OF_WEEKS[count];
  if (weeks) return unit('weekly', weeks);
  const many = /^(?:other|second|otro)$/.test(count ?? '') ? 2 : Number(count) || NUMBERS_SAID[count!] || 1;
  return unit(freq, interval * many);
}

const OFTEN_AT_END = phrase(`${NOT_OF}(?:${OFTEN})${ENDS}`);
/** "Every two weeks water the plants" */
const OFTEN_FIRST = phrase(`(?<=^\\s*)(?!quarterly|monthly|annual)(?:${OFTEN})`);
const OFTEN_ANYWHERE = phrase(`${NOT_OF}(?:${OFTEN})`);
const ALTERNATE = phrase(
  'un dia si(?:,? y| y)? (?:otro|uno) no|(?:en |a )?dias alternos|(?:on )?alternate days|every second day',
);
const DAILY = phrase('todos los dias|cada dia|a diario|every day|each day');

/** "Cada mañana" isn't tomorrow. What is said with it tells which half of the day the hour means. */
const EVERY_PART = phrase(
  '(?:todas las|cada|every|each) (?<part>manana|tarde|noche|morning|afternoon|evening|night)s?',
);
const PARTS_OF_DAYS = '(?:por las|in the|at) (?<part>manana|tarde|noche|morning|afternoon|evening|night)s';
/** Of other things, "trabajo por las tardes" says on no day that it takes place. */
const MEDICINE_PARTS = phrase(PARTS_OF_DAYS);
const AN_HOUR = '(?:(?:a las?|at) \\d[\\d:.]*|\\d{1,2}:\\d{2})(?: ?(?:[ap]m|h))?';
/** But "por las mañanas a las 8" does, and "a las 8 por las mañanas". */
const PARTS_BEFORE_HOUR = phrase(`${PARTS_OF_DAYS}(?= ${AN_HOUR})`);
const PARTS_BEHIND_HOUR = phrase(`(?<=${AN_HOUR} )${PARTS_OF_DAYS}`);
const PARTS = { ...es.parts, ...en.parts };

/** "Comprar paracetamol para 7 días" is done once. */
export const isMedicineTaken = (text: string): boolean => isMedicine(text) && !phrase(FETCHED).test(text);

/** What is to be done, or left alone, every day until its end: "no conducir hasta el viernes", "dieta blanda". */
export const EACH_DAY = phrase(
  "(?<=^\\s*)(?:(?:no|sin|nada de|evitar|without|avoid|(?:do not|don['’]?t|dont))(?! (?:quiero|puedo|doy|se|voy|estoy|tengo|creo|olvidar|want|know|think|feel|like|forget))|keep(?! (?:trying|looking))|mantener|(?:solo|only) (?:liquidos|agua|caldo|liquids|fluids|water)|(?:\\S+ ){0,2}(?:escayola|plaster cast|mascarilla|dieta|diet|reposo|bed rest|muletas|crutches|ferula|splint|collarin|cabestrillo|sling))",
);
/** What a course of medicine mostly has: "cada 8 horas", "3 times a day". No series can say that. */
export const SEVERAL_A_DAY = phrase(
  `(?:cada|every|each) (?<hours>\\d{1,2}|${anyOf(Object.keys(NUMBERS_SAID))}) ?(?:horas?|hours?|hrs?|hs?)|(?:(?<times>\\d|${anyOf(Object.keys(NUMBERS_SAID))})(?: (?:veces|times)| ?x)|(?<twice>twice)) (?:al dia|por dia|diarias|a day|per day|daily)`,
);

/** An hour on one day with an end weeks away: "taller jueves 18:30 hasta el 30 de junio", but not "fiesta sábado hasta tarde". */
const ENDING = phrase(
  `(?:durante|por|for) ${COUNT} (?:semanas|meses|weeks|months)|(?<=\\d.*)(?:${UNTIL}) (?:\\S+ ){0,4}?${MONTH}`,
);

/** "Todos los días menos el domingo", "weekdays except Friday", "every day but weekends" */
const EXCEPT = phrase(
  `(?:menos|excepto|salvo|except(?: for)?|but(?: not)?|apart from) (?:(?:los|el|on|at|the|en) )*(?:(?<weekend>fin(?:es)? de semana|findes?|weekends?)|(?<not>${FULL}s?(?:${BETWEEN}(?:(?:los|el|on) )?${A_WEEKDAY}s?)*))`,
);

/** How often a text says that something takes place; null where it says nothing of the kind. */
export function readSeries(text: PhraseReader, now: Date): SaidSeries | null {
  const without = text.take(EXCEPT, ({ weekend, not }) =>
    weekend ? WEEKEND : not!.match(ANY_DAY)!.map(weekdayOf),
  );
  const series = readWhole(text, now) ?? readUntilEnd(text, now);
  const days = series?.byweekday ?? (series?.freq === 'daily' ? from(0, 6) : null);
  if (!series || without === null || !days) return series;
  return {
    ...series,
    ...weekly(
      days.filter((day) => !without.includes(day)),
      series.interval,
    ),
  };
}

/** Who writes this many words tells something, and notes nothing to be done each day. */
const LONG = 14;

/** "Colirio hasta el lunes" is every day until then. */
function readUntilEnd(text: PhraseReader, now: Date): SaidSeries | null {
  if (!text.has(MAY_END) || text.has(SEVERAL_A_DAY)) return null;
  const rest = text.rest();
  if (rest.split(' ').length > LONG || isDone(rest)) return null;
  const isCourse = isMedicineTaken(rest);
  if (!isCourse && !text.has(EACH_DAY)) return null;
  const end = readEnd(readPhrases(rest), daysOf({ now, weekday: (ahead) => ahead }), true);
  return end && unit('daily');
}

function readWhole(text: PhraseReader, now: Date): SaidSeries | null {
  const partOf = ({ part }: Found) => PARTS[part!]!;
  const each =
    text.take(EVERY_PART, partOf) ??
    (isMedicineTaken(text.rest()) ? text.take(MEDICINE_PARTS, partOf) : null);
  if (each) return { ...unit('daily'), part: each };
  const part = text.take(PARTS_BEFORE_HOUR, partOf) ?? text.take(PARTS_BEHIND_HOUR, partOf);
  const series = readDays(text, now, part !== null);
  // "Los martes por las tardes a las 7" isn't every day.
  return part ? { ...(series ?? unit('daily')), part } : series;
}

function readDays(text: PhraseReader, now: Date, hasPart: boolean): SaidSeries | null {
  const isInWeek = readWeek(readPhrases(text.rest()), daysOf({ now, weekday: (ahead) => ahead })) !== null;
  const context = { today: now.getDay(), isInWeek, isEach: hasPart || text.has(ENDING) };
  for (const { form, read } of ON_WEEKDAYS) {
    const days = text.take(form, (found) => read(found, context));
    if (!days) continue;
    // "Cada dos semanas los viernes"
    const often = text.take(OFTEN_ANYWHERE, readOften);
    return often?.freq === 'weekly' ? { ...days, interval: often.interval, firstDay: undefined } : days;
  }
  if (text.take(LAST_OF_MONTH, () => true)) return { ...unit('monthly'), day: 31 };
  // "Omeprazol cada día 1 a las 8" is one pill each day.
  const isDose = isMedicineTaken(text.rest());
  const day = text.take(DAY_OF_MONTH, ({ each, day = each, said }) =>
    isDose && each && !said.endsWith('mes') ? null : dayNumber(day),
  );
  if (day) return { ...unit('monthly'), day };
  const often =
    text.take(ALTERNATE, () => unit('daily', 2)) ??
    text.take(DAILY, () => unit('daily')) ??
    text.take(ON_DATE, () => unit('yearly')) ??
    text.take(OFTEN_AT_END, readOften) ??
    text.take(OFTEN_FIRST, readOften);
  const month = often?.freq === 'yearly' ? text.take(IN_MONTH, ({ month }) => monthOf(month)) : null;
  return often && { ...often, ...(month !== null && { month }) };
}

const COUNTED_UNITS = { ...es.units, ...en.units };
const LASTS = phrase(
  `(?:durante|por|for)(?: (?:los|las|the))?(?: (?:proximos|proximas|next))? (?<count>${COUNT}|una?|an?) (?<unit>${anyOf(Object.keys(COUNTED_UNITS))})`,
);
/** "Antibiótico 7 días", "pill 21 days from Monday" */
const LASTS_ALONE = phrase(
  `(?<!(?:en|in|within|dentro de|hace|cada|every) )(?<count>${COUNT}) (?<unit>dias|semanas|meses|days|weeks|months|(?<=(?<![a-z])(?:una?|one|1) )(?:semana|mes|week|month))(?! (?:si|antes|despues|before|after)(?![a-z]))`,
);
const MAY_END = phrase(`${UNTIL}|durante|por|for|dias|semanas|meses|days|weeks|months`);
const TIMES = phrase(
  '(?<count>\\d{1,2}) (?:veces|sesiones|times|sessions)(?! (?:al?|por|cada|an?|per|each|every) )',
);
const UNTIL_MONTH = phrase(`(?:${UNTIL}) (?<month>${MONTH})`);
const IN_MONTH = phrase(`(?:en|in) (?<month>${MONTH})`);

/** The end of a series that began on a day. */
type End = (first: DayKey) => Pick<RecurrenceRule, 'until' | 'count'>;

/** When a series ends: "hasta el 30 de junio", "durante 8 semanas", "10 sesiones". Of a medicine "7 días" is enough. */
export function readEnd(text: PhraseReader, options: DayOptions, isCourse = false): End | null {
  const untilDay = (day: DayKey) => ({ until: `${day}T23:59` });
  // Said on a Tuesday, "hasta el martes" is the next one.
  const weekday = (ahead: number) => ahead || 7;
  const last = readDayBehind(UNTIL, text, { ...options, weekday, isTerse: true });
  if (last) return () => untilDay(dayKey(last.date));
  const month = text.take(UNTIL_MONTH, ({ month }) => monthOf(month));
  if (month !== null) {
    const { now } = options;
    const year = now.getFullYear() + Number(month < now.getMonth());
    return () => untilDay(dayKey(new Date(year, month + 1, 0)));
  }
  const lengthOf = ({ count, unit }: Found) => ({
    many: Number(count) || NUMBERS_SAID[count!] || 1,
    unit: COUNTED_UNITS[unit!]!,
  });
  const lasting = text.take(LASTS, lengthOf) ?? (isCourse ? text.take(LASTS_ALONE, lengthOf) : null);
  if (lasting) {
    const { many, unit } = lasting;
    return (first) =>
      untilDay(addDays(unit === 'month' ? addMonths(first, many) : addDays(first, many * DAYS_OF[unit]), -1));
  }
  const count = text.take(TIMES, ({ count }) => Number(count));
  return count ? () => ({ count }) : null;
}
