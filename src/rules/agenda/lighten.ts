import type { DayKey } from '#/core/days';
import { anyWord, fold, wordsOf } from '#/core/text';
import { isMedicalSupply, isMedicine } from '#/data/health/medicines';
import { whoseIs } from '#/rules/profile/whose';
import type { EventLike } from './calendar';
import { ESSENTIAL_CATEGORIES, liveEventsOn, minutesOfDay } from './day';
import type { AgendaEvent } from './record';
import { isMedicalTitle, isShift } from './titles';

/** The part of a day that is to be made lighter. */
export type LightenScope = 'today' | 'afternoon' | 'outdoor';

const AFTERNOON = 12 * 60;
const OUTDOORS =
  /\b(correr|carrera|bici|senderismo|caminata|paseo|picnic|parque|playa|piscina|futbol|padel|tenis|run|bike|cycling|hik|walk|park(?!ing)|beach|pool|soccer|football|tennis)/;

/** Fun and sport: any other day is as good. */
const LEISURE = anyWord(
  'cines?',
  'peli(cula)?s?',
  'cenas?',
  'cenar',
  'comida con',
  'aperitivo',
  'cafe',
  'canas',
  'copas',
  'merienda',
  'gym',
  'gimnasio',
  'yoga',
  'pilates',
  'zumba',
  'crossfit',
  'spinning',
  'entren\\w*',
  'natacion',
  'nadar',
  'bailar?',
  'peluqueria',
  'peluquero',
  'manicura',
  'cinema',
  'movies?',
  'dinner',
  'lunch',
  'brunch',
  'coffee',
  'drinks',
  'workout',
  'swim\\w*',
  'danc\\w+',
  'hairdresser',
  'haircut',
  'manicure',
);

const ERRAND = /\b(compras?|super(mercado)?|recados|tiendas|shopping|shop|groceries|errands?)\b/;

/** What says no more of an errand than that it is one: "Hacer la compra semanal en Mercadona". */
const NO_MORE = new Set(
  `varios varias compra compras super supermercado recados tiendas mercado centro comercial hacer ir a al la el las los de del en por
  semana semanal semanales mes mensual grande gorda casa comida online shopping groceries grocery errand errands shop
  shops store supermarket run trip food weekly monthly big do go to the at some my of home week month
  mercadona carrefour lidl aldi dia alcampo eroski consum walmart costco target soriana chedraui tesco sainsburys asda`.split(
    /\s+/,
  ),
);

/** What can be bought on any day. Of anything else nobody knows: "Compras: lo de papá" can't wait. */
const BOUGHT_LATER =
  /\b(comprar|compras|buy|shopping)\b.*\b(pastillas? de frenos?|ropa|jerse[yi]|camis(a|eta)|pantalon|vestido|zapat(o|illa)|bolso|mueble|sofa|lampara|cojin|cortina|alfombra|planta|libro|tele|clothes|jumper|sweater|t-?shirt|shirt|trousers|jeans|dress|shoe|handbag|furniture|lamp|cushion|curtain|rug|plant|book|tv)(e?s)?\b/;

/** Somebody or something waits there, whatever else the title says: "Recoger a Leo en el parque". */
const AWAITED = anyWord(
  // People, and animals
  '(recoger|recojo|buscar|llevar|acompanar) al?',
  'pick\\w* (\\w+ )?up',
  'fetch',
  'collect',
  'drop',
  'perr[oa]s?',
  'dogs?',
  'veterinari\\w*',
  'vet',
  // Work, and whoever keeps an office
  'turno\\w*',
  'guardia\\w*',
  'shift\\w*',
  'on call\\w*',
  'junta',
  'cita',
  'reunion\\w*',
  'entrevista\\w*',
  'examen\\w*',
  'notari\\w*',
  'juicio\\w*',
  'embajada\\w*',
  'appointment\\w*',
  'meeting\\w*',
  'interview\\w*',
  'exam',
  'court\\w*',
  'embassy\\w*',
  // What is celebrated, or mourned
  'cumple\\w*',
  'aniversario\\w*',
  'bautizo\\w*',
  'comunion\\w*',
  'boda\\w*',
  'graduacion\\w*',
  'funeral\\w*',
  'entierro\\w*',
  'birthday\\w*',
  'anniversary\\w*',
  'christening\\w*',
  'wedding\\w*',
  'graduation\\w*',
  // What leaves, or begins, without whoever is late
  'tren',
  'train to',
  'ferry',
  'vuelo\\w*',
  'flight\\w*',
  'concierto\\w*',
  'concert\\w*',
);

const MEETING = /\b(reunion|junta|meeting)/;
const OF_SCHOOL =
  /\b(escuela|cole(gio)?|guarderia|instituto|profes\w*|tutor\w*|padres|school|nursery|kindergarten|teacher|parents?)\b/;

/**
 * Whether others have set its time, so that nobody can just move it: a flight, an interview, a parents' meeting. One at work
 * can be moved.
 */
export function isSetByOthers(event: EventLike, { atWork }: { atWork: boolean }): boolean {
  const said = fold(event.title);
  const isOwnMeeting =
    (atWork || event.category === 'meeting') && MEETING.test(said) && !OF_SCHOOL.test(said);
  return isShift(event) || isMedicalTitle(said) || (AWAITED.test(said) && !isOwnMeeting);
}

/** Somebody depends on it: "Dar la cena a papá". Not "Dar un paseo". */
const CARED_FOR =
  /\b((dar(les?)?|give|giving) (?!(a |un |una )?(paseo|vuelta|chapuzon))|feed|alimentar|look(ing)? after|car(e|ing) for|cuidar)/;

/** Who buys it needs it today, as they do a medicine: care, and what a baby or an animal can't do without. */
const NEEDED =
  /\b(farmacia|pharmac|chemist|drugstore|rehab|hidroterap|hydrotherap|aquatherap|panal(es)?\b|biberon|bebes?\b|nappy|nappies|diaper|formula\b|bab(y|ies)\b|gat[oa]s?\b|cats?\b|pienso|pet food)/;

const OF: Record<LightenScope, (event: AgendaEvent) => boolean> = {
  today: () => true,
  afternoon: ({ date }) => (minutesOfDay(date) ?? 0) >= AFTERNOON,
  outdoor: ({ title }) => OUTDOORS.test(fold(title)),
};

/** Whether words name leisure, or an errand of which they say nothing more. */
function isForLater(said: string): boolean {
  if (BOUGHT_LATER.test(said)) return true;
  if (ERRAND.test(said)) return wordsOf(said).every((word) => NO_MORE.has(word));
  return LEISURE.test(said) || OUTDOORS.test(said);
}

/**
 * Whether an event could as well take place on another day. No list knows all appointments, so only what is known to be
 * leisure or an errand can wait: what the user filed as such, or what its title says. What the assistant put down is an
 * activity where nobody said more, and a trip is over by then.
 */
export function canWait(event: EventLike): boolean {
  const { category = 'other', title, source, childId } = event;
  if (ESSENTIAL_CATEGORIES.includes(category) || category === 'meeting') return false;
  if (childId || source === 'travel' || isShift(event)) return false;
  const said = fold(title);
  if ([AWAITED, NEEDED, CARED_FOR].some((words) => words.test(said)) || isMedicalTitle(said)) return false;
  const isOwnActivity = category === 'activity' && source !== 'coach';
  if (!isOwnActivity && !isForLater(said)) return false;
  // Asked last: the names of all medicines needn't be loaded for most events.
  return !isMedicine(said) && !isMedicalSupply(said) && whoseIs(title) === 'mine';
}

/** What of a day can wait, from this minute on. */
export const eventsToLighten = (
  agenda: readonly AgendaEvent[],
  day: DayKey,
  { scope = 'today', from = 0 }: { scope?: LightenScope; from?: number } = {},
): AgendaEvent[] =>
  liveEventsOn(agenda, day).filter(
    (event) => canWait(event) && (minutesOfDay(event.date) ?? 0) >= from && OF[scope](event),
  );
