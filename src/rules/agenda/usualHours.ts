import { at } from './dayReading';
import { phrase } from './phrases';

/**
 * What "at 8" means where nobody says in which half of the day. It depends on what takes place, and on when it is typed:
 * at half past nine in the evening "alarm at 7" is tomorrow morning, and "take the bins out at 11" is tonight.
 */
export type UsualHours = {
  /** The first hour at which such a thing takes place. On another day than today it is the first that is meant. */
  from: number;
  /** The last one. Hours past 24 are in the night that follows. */
  last: number;
  /** Whether somebody who types after midnight may mean this very night: "taxi to the airport at 4:30". */
  isAlsoAtNight?: boolean;
  /** When it begins where no hour is named: "drinks on Friday". */
  start?: number;
};

export const DINNER = phrase('cena|cenar|cenas|dinner|supper');

/** The first line that knows a word of the text counts. */
const USUAL: readonly (readonly [words: RegExp, hours: UsualHours])[] = [
  // Dinner is later in Spanish.
  [phrase('dinner|supper'), { from: 12, last: 23, start: 19 }],
  [DINNER, { from: 12, last: 23, start: 21 }],
  // "Comida" is also what one eats.
  [
    phrase('almuerzo|almorzar|lunch|brunch|comida (?:con|en casa|familiar|de empresa|de trabajo)'),
    { from: 8, last: 20, start: 13 },
  ],
  [
    phrase(
      'desayuno|desayunar|despertar(?:me|nos|se)?|despertador|alarma|levantar(?:me|nos|se)?|madrugar|breakfast|wake[ -]?up|wake (?:me|\\S+ up)|get up|alarm',
    ),
    { from: 4, last: 15, isAlsoAtNight: true },
  ],
  [
    phrase('dormir(?:me)?|acostar(?:me|se)?|a la cama|sleep|(?:to|in) bed|bedtime'),
    { from: 19, last: 30, start: 22 },
  ],
  // On a ticket "7:15" is in the morning, but hardly anything leaves at four.
  [phrase('vuelos?|avion|aeropuerto|flights?|plane|airport'), { from: 5, last: 16, isAlsoAtNight: true }],
  [phrase('tren|ave|autobus|ferry|train|coach'), { from: 6, last: 23, isAlsoAtNight: true }],
  [
    phrase(
      'cole|colegio|escuela|instituto|guarderia|school|nursery|kindergarten|daycare|preschool|drop[ -]?off',
    ),
    { from: 7, last: 18 },
  ],
  [phrase('correr|trotar|run|running|jog|jogging'), { from: 6, last: 21 }],
  [phrase('fiesta|party'), { from: 10, last: 28, start: 18 }],
  [
    phrase(
      'cine|pelicula|peli|concierto|teatro|copas|previa|discoteca|karaoke|cinema|movies?|film|concert|gig|theatre|theater|drinks|pub|clubbing|ver (?:el|la) (?:partido|serie|final)|watch',
    ),
    { from: 11, last: 28, start: 20 },
  ],
  // Bins are put out for the night.
  [
    phrase('basuras?|contenedor(?:es)?|reciclaje|bins?|trash|garbage|rubbish|recycling'),
    { from: 12, last: 24, start: 21 },
  ],
  // These have opening hours.
  [
    phrase(
      'reunion|entrevista|dentista|medico|doctora?|pediatra|banco|notari[oa]|gestor|taller|itv|meeting|interview|dentist|doctor|gp|bank|appointment|appt|plumber|electrician|cita',
    ),
    { from: 8, last: 19 },
  ],
  // At home, or with a telephone, the evening is as good as the morning.
  [
    phrase(
      'pastillas?|medicinas?|medicacion|medicamento|antibiotico|jarabe|insulina|perr[oa]|gat[oa]|lavadora|lavavajillas|llamar|llamada|quedar|pills?|meds?|medicine|medication|tablets?|antibiotics?|insulin|dog|cat|washing|laundry|dishwasher|call|ring|facetime|meet',
    ),
    { from: 8, last: 24 },
  ],
];
/** What isn't listed. */
export const ANYTHING: UsualHours = { from: 8, last: 20 };

export const usualHours = (has: (words: RegExp) => boolean): UsualHours =>
  USUAL.find(([words]) => has(words))?.[1] ?? ANYTHING;

/** What a number up to twelve may mean: hours of the day, and of the night that follows it. */
const meanings = (hour: number): number[] => [hour % 12, (hour % 12) + 12, (hour % 12) + 24];

/** The hour that is meant on another day: dinner at seven is in the evening, and breakfast in the morning. */
export const usualHour = (hour: number, { from }: UsualHours): number =>
  meanings(hour).find((one) => one >= from)!;

const NIGHT_ENDS = 5;

/** The next time at which such a thing may take place. */
export function comingTime(hour: number, minute: number, usual: UsualHours, now: Date): Date {
  const from = usual.isAlsoAtNight && now.getHours() < NIGHT_ENDS ? 0 : usual.from;
  const hours = meanings(hour).filter((one) => one >= from && one <= usual.last);
  // What was yesterday's night is still to come after midnight.
  const times = [-1, 0, 1].flatMap((day) => hours.map((one) => at(now, 24 * day + one, minute)));
  return times.find((time) => time >= at(now, now.getHours(), now.getMinutes()))!;
}
