import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import { isMedicalSupply, isMedicine } from '#/data/health/medicines';
import type { EventLike } from './calendar';
import { ESSENTIAL_CATEGORIES, liveEventsOn, minutesOfDay } from './day';
import type { AgendaEvent } from './record';
import { isMedicalTitle, isShift } from './titles';

/** The part of a day that is to be made lighter. */
export type LightenScope = 'today' | 'afternoon' | 'outdoor';

const AFTERNOON = 12 * 60;
const OUTDOORS =
  /\b(correr|carrera|bici|senderismo|caminata|paseo|picnic|parque|playa|piscina|futbol|padel|tenis|run|bike|cycling|hik|walk|park(?!ing)|beach|pool|soccer|football|tennis)/;

/** Fun, sport and errands: any other day is as good. */
const LEISURE =
  /\b(cines?|peli(cula)?s?|cenas?|cenar|comida con|aperitivo|cafe|canas|copas|merienda|gym|gimnasio|yoga|pilates|zumba|crossfit|spinning|entren\w*|natacion|nadar|bailar?|peluqueria|peluquero|manicura|compras?|super(mercado)?|recados|tiendas|cinema|movies?|dinner|lunch|brunch|coffee|drinks|workout|swim\w*|danc\w+|hairdresser|haircut|manicure|shopping|groceries|errands?)\b/;

/** What can be bought on any day. Of anything else nobody knows: "Comprar el Sintrom" can't wait. */
const BOUGHT_LATER =
  /\b(comprar|buy)\b.*\b(ropa|jerse[yi]|camis(a|eta)|pantalon|vestido|zapat(o|illa)|bolso|mueble|sofa|lampara|cojin|cortina|alfombra|planta|libro|tele|clothes|jumper|sweater|t-?shirt|shirt|trousers|jeans|dress|shoe|handbag|furniture|lamp|cushion|curtain|rug|plant|book|tv)(e?s)?\b/;

/** Somebody or something waits there, whatever else the title says: "Recoger a Leo en el parque". */
const AWAITED =
  /\b((recoger|recojo|buscar|llevar|acompanar) al?\b|pick\w* (\w+ )?up\b|(fetch|collect|drop)\b|veterinari|vet\b|perr[oa]s?\b|dogs?\b|turno|guardia|shift|on call|aniversario|anniversary|reunion|entrevista|examen|notari|cumple|bautizo|comunion|boda|funeral|entierro|vuelo|meeting|interview|exam\b|birthday|christening|wedding|flight)/;

/** Who buys it needs it today, as they do a medicine: care, and what a baby or an animal can't do without. */
const NEEDED =
  /\b(farmacia|pharmac|chemist|drugstore|rehab|hidroterap|hydrotherap|aquatherap|panal(es)?\b|biberon|bebes?\b|nappy|nappies|diaper|formula\b|bab(y|ies)\b|gat[oa]s?\b|cats?\b|pienso|pet food)/;

const OF: Record<LightenScope, (event: AgendaEvent) => boolean> = {
  today: () => true,
  afternoon: ({ date }) => (minutesOfDay(date) ?? 0) >= AFTERNOON,
  outdoor: ({ title }) => OUTDOORS.test(fold(title)),
};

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
  if (isMedicalTitle(said) || AWAITED.test(said) || NEEDED.test(said)) return false;
  if (isMedicine(said) || isMedicalSupply(said)) return false;
  return (
    (category === 'activity' && source !== 'coach') ||
    [LEISURE, OUTDOORS, BOUGHT_LATER].some((words) => words.test(said))
  );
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
