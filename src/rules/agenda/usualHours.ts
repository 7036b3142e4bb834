import { HOUR } from '#/core/days';
import { fold } from '#/core/text';
import { isMedicine, isMedicineName } from '#/data/health/medicines';
import { A_MONTH, A_WEEKDAY, atHour } from './dayReading';
import { type PhraseReader, phrase } from './phrases';

/**
 * What "at 8" means where nobody says in which half of the day. It depends on what takes place, and on when it is typed:
 * at half past nine in the evening "alarm at 7" is tomorrow morning, and "take the bins out at 11" is tonight.
 */
export type UsualHours = {
  /** The first hour at which such a thing takes place. Where its day is named, it is the first that is meant. */
  from: number;
  /** The last one. Hours past 24 are in the night that follows. */
  last: number;
  /** Without a day it may also be at night, if that comes first: "taxi to the airport at 4:30". */
  isAlsoAtNight?: boolean;
  /** When it begins where no hour is named: "drinks on Friday". */
  start?: number;
  /** How many hours it takes where nothing else is said. */
  lasts?: number;
};

export const DINNER = phrase('cenas?|cen(?:ar|o|amos|aremos|an|ais)|dinner|supper');

/** "Pastel para el turno de noche", "call Ana about the night shift": what is done for a shift isn't one. */
const ITSELF = '(?<!(?<![a-z])(?:del|para|tras|from|for|before|after|about) (?:(?:el|la|mi|the|my) )?)';

const line = (words: string, hours: UsualHours) => [phrase(words), hours] as const;

/** What isn't listed. */
export const ANYTHING: UsualHours = { from: 8, last: 21 };

/** What is done with a medicine that isn't taken yet. */
export const FETCHED =
  'comprar?|a por|recoger|pedir|encargar|renovar|llevar|buscar|cita|buy|order|pick up|collect|refill|renew|get|reorder';

/**
 * The first line that knows a word of the text counts: what is done comes before where it is done, so that a concert at
 * school is in the evening.
 */
const USUAL: readonly (readonly [words: RegExp, hours: UsualHours])[] = [
  // Meals. Dinner is later in Spanish, and "comida" is also what one eats.
  line('dinner|supper', { from: 12, last: 23, start: 19 }),
  [DINNER, { from: 12, last: 23, start: 21 }],
  line(
    'almuerzo|almorzar|(?<!pack (?:the |kids )?)lunch(?! ?box)|brunch|comida (?:con|en casa|familiar|de empresa|de trabajo)',
    { from: 10, last: 20, start: 13 },
  ),
  line(
    '(?<!(?:comprar|buy|hacer) )(?:tapas|tapeo|picoteo|pizzas?|sushi|hamburguesas?|burgers?|takeaway|takeout)',
    { from: 12, last: 23, start: 21 },
  ),
  line('restaurante?|mesa (?:para|de)|table for', { from: 12, last: 23, start: 20 }),
  line('merienda|merendar|tomar once|once donde|afternoon tea', { from: 12, last: 23, start: 17 }),

  // Getting up and going to bed
  line(
    'desayuno|desayunar|despertar(?:me|nos|se)?|despertador|alarma|levantar(?:me|nos|se)?|madrugar|breakfast|pack (?:the |kids )?lunch(?:es)?|lunch ?box(?:es)?|wake[ -]?up|wake (?:me|kids|the kids|\\S+ up)|get up|alarm',
    { from: 4, last: 15, isAlsoAtNight: true },
  ),
  // But not "leave early at 4".
  line('(?<!(?:salir|salgo|acabar|leave|leaving|finish|close) (?:work )?)(?:temprano|early)', {
    from: 4,
    last: 15,
    isAlsoAtNight: true,
  }),
  line('dormir(?:me)?|acostar(?:me|se)?|a la cama|sleep|(?:to|in) bed|bedtime', {
    from: 19,
    last: 30,
    start: 22,
  }),
  line('bebe|biberon|bibe|baby|bottle|feed|(?:siguiente|proxima|ultima|next|last) (?:toma|dosis|dose)', {
    from: 8,
    last: 24,
    isAlsoAtNight: true,
  }),

  // Going out. What begins at twelve is in the night.
  line('discotecas?|clubbing|botellon|campanadas|uvas (?:en|de) nochevieja|misa del gallo|midnight mass', {
    from: 19,
    last: 30,
    start: 23,
  }),
  line('fiesta|party', { from: 10, last: 28, start: 18 }),
  line(
    [
      'cine|pelicula|peli|concierto|teatro|funcion|copas?|(?<!cita )previa|karaoke|ver (?:el|la|al) (?:partido|serie|final|madrid|barca|atleti)',
      '(?<!(?:comprar|buy) )(?:canas|cervezas?|cervecitas?|birras?|chelas?|vinos|vino con|un vino|beers?|pints?|cocktails?|cocteles)|club de lectura|tomar (?:algo|unas)',
      '(?:partido|final|semifinal) de (?:la )?(?:champions|liga|copa|europa league|euroliga|libertadores)|champions(?: league)?',
      'cinema|movies?|film|concert|gig|theatre|theater|drinks|pub|(?:wine|date|games?|quiz|girls|boys|poker) night|watch (?:the|an?)',
      'date with|book club|happy hour|quiz|bingo|choir',
    ].join('|'),
    { from: 11, last: 28, start: 20 },
  ),

  // Who has to be there fasting is there early.
  line(
    [
      'dialisis|dialysis|quimio(?:terapia)?|chemo(?:therapy)?|ayunas|(?<!(?:recoger|reunion de) (?:los )?)(?:analisis|analitica)|extraccion|quirofano|operacion|operan|cirugia|resonancia|(?<!visit.*)hospital',
      'fasting|blood (?:test|work|draw)|bloods|op|operation|mri|scan',
    ].join('|'),
    { from: 6, last: 21 },
  ),

  // What has opening hours, or takes place at work
  line(
    [
      'reunion|entrevista|cita|dentista|medic[oa]|doctora?|pediatra|veterinari[oa]|peluqueria|barberia|banco|notari[oa]|abogad[oa]|gestor|taller|itv|tienda',
      'meeting|interview|appointment|appt|dentist|doctor|dr|gp|vet|groomer|hairdresser|barber|bank|lawyer|plumber|electrician|repair|shop',
    ].join('|'),
    { from: 8, last: 19 },
  ),

  // "Noches viernes y sábado", but not "noches de chicas"
  line(
    `${ITSELF}(?:(?:turno|guardia|trabajo) (?:de )?noche|night shift)|(?<=^\\s*)(?:noches|nights)(?=\\s*$|\\s{2}| (?:(?:el|del?|on) )?(?:\\d|${A_WEEKDAY}))`,
    { from: 18, last: 30, start: 22, lasts: 8 },
  ),
  line(`${ITSELF}(?:turno (?:de )?tarde|(?:afternoon|evening|late) shift)`, {
    from: 12,
    last: 23,
    start: 15,
    lasts: 7,
  }),
  // "Turno con Ana" is an appointment.
  line(
    [
      '(?<!cambio de )turno(?! (?:en|con|para) )|guardia|entro|entrar a trabajar|trabajo a|trabajar',
      'shift|long day|on call|start work|clock in|(?<!(?:after|from|finish|leave|off) )work at',
    ].join('|'),
    { from: 6, last: 21 },
  ),

  // On the way. On a ticket "7:15" is in the morning; who is fetched may arrive at any hour.
  line('recoger|recogida|pick(?:ing)?[ -]?up|collect', { from: 8, last: 23 }),
  line('vuelos?|avion|aeropuerto|flights?|plane|airport', { from: 5, last: 16, isAlsoAtNight: true }),
  line('tren|ave|bus|autobus|colectivo|micro|taxi|uber|viaje|ferry|train|coach|cab', {
    from: 6,
    last: 23,
    isAlsoAtNight: true,
  }),
  line(
    'cole|colegio|escuela|instituto|guarderia|school|nursery|kindergarten|daycare|preschool|drop[ -]?off',
    { from: 7, last: 18 },
  ),
  line('correr|trotar|run|jog', { from: 6, last: 21 }),

  // At home, or with a telephone, the evening is as good as the morning. Bins are put out for the night.
  line('basuras?|contenedor(?:es)?|reciclaje|bins?|trash|garbage|rubbish|recycling', {
    from: 12,
    last: 24,
    start: 21,
  }),
  line(
    [
      'perr[oa]|gat[oa]|lavadora|lavavajillas|llamar|llamada|quedar',
      'dog|cat|washing|laundry|dishwasher|call|ring|facetime|meet',
    ].join('|'),
    { from: 8, last: 24 },
  ),

  // Of nothing else than "remind me tomorrow at 7:30"
  line('recuerdame|avisame|remind me', { from: 7, last: 24 }),

  // A medicine that is fetched isn't taken.
  line(`(?<!(?<![a-z])(?:y|and) )(?:${FETCHED})`, ANYTHING),
];

/** A medicine is taken when it is due, also at night. */
export const MEDICINE: UsualHours = { from: 6, last: 24, isAlsoAtNight: true };

/** Of a folded text. */
export const usualHours = (text: string): UsualHours =>
  USUAL.find(([words]) => words.test(text))?.[1] ?? (isMedicine(text) ? MEDICINE : ANYTHING);

/** What a number up to twelve may mean: hours of the day, and of the night that follows it. */
const meanings = (hour: number): number[] => [hour % 12, (hour % 12) + 12, (hour % 12) + 24];

/** The hour that is meant on another day: dinner at seven is in the evening, and breakfast in the morning. */
export const usualHour = (hour: number, { from }: UsualHours): number =>
  meanings(hour).find((one) => one >= from)!;

/**
 * The hour to which something is moved: of those at which it may take place, the one next to its hour until now. On another
 * day it is the first of them, unless the other is close: tutoring at five, moved to Friday "at 9", is in the morning.
 */
export function movedHour(hour: number, title: string, before: number, isOtherDay: boolean): number {
  const { from, last } = usualHours(fold(title));
  // Swimming at seven may begin at half past six, however early that is.
  const [earliest, latest] = [Math.min(from, before - 2), Math.max(before, Math.min(last, 23))];
  const [first = hour, other = first] = meanings(hour).filter((one) => one >= earliest && one <= latest);
  const away = (one: number) => Math.abs(one - before);
  return away(other) < (isOtherDay ? 3 : away(first)) ? other : first;
}

/** What is neither bound to the day nor to the evening may also take place at an odd hour, if that comes soon. */
const isFree = ({ from, last }: UsualHours): boolean => from < 10 && last >= 20;

/** The next time at which such a thing may take place. At half past midnight "take the bread out at 1" is soon. */
export function comingTime(hour: number, minute: number, usual: UsualHours, now: Date): Date {
  const from = usual.isAlsoAtNight ? 0 : usual.from;
  const since = atHour(now, now.getHours(), now.getMinutes());
  const soon = isFree(usual) ? since.getTime() + HOUR : 0;
  // What was yesterday's night is still to come after midnight.
  const times = [-1, 0, 1].flatMap((day) =>
    meanings(hour).map((one) => ({
      time: atHour(now, 24 * day + one, minute),
      isUsual: one >= from && one <= usual.last,
    })),
  );
  return times.find(({ time, isUsual }) =>
    isUsual ? time >= since : time > since && time.getTime() <= soon,
  )!.time;
}

/** Behind a medicine's name, a number tells how much is taken: "Dalsy 7,5", "Sintrom 3/4"; but "8:30" and "8 de la mañana" are hours. */
const AMOUNT = phrase(
  `(?<=(?<name>[a-z]+) )(?![1-9]\\d?\\.(?:00|15|30|45)(?!\\d))(?:[1-3]/[234]|\\.?\\d+(?:[.,]\\d+)*)(?![:.,/]\\d| (?:[ap]\\.? ?m|h|horas|hrs|de|in|${A_MONTH})(?![a-z]))`,
);
/** Such numbers are part of the title, and no hours. */
export function keepAmounts(text: PhraseReader): void {
  while (text.keep(AMOUNT, ({ name }) => isMedicineName(name!) || null));
}
