import type { DayKey } from '#/core/days';
import { fold, wordsOf } from '#/core/text';
import type { EventLike } from './calendar';
import { ESSENTIAL_CATEGORIES, liveEventsOn, minutesOfDay } from './day';
import type { AgendaEvent } from './record';

/** The part of a day that is to be made lighter. */
export type LightenScope = 'today' | 'afternoon';

const AFTERNOON = 12 * 60;

/** A plan gave it its hour. The habit, the chore or the workout itself stays on its list. */
const PLANNED = /^(habit|chore|ex):/;

const ERRAND = /\b(compras?|super(mercado)?|recados?|tiendas|shopping|shop|groceries|errands?)\b/;

/** What says no more of an errand than that it is one: "Hacer la compra semanal en Mercadona". */
const NO_MORE = new Set(
  `varios varias compra compras super supermercado recado recados tiendas mercado centro comercial hacer ir a al la el las los de del
  en por semana semanal semanales mes mensual grande gorda comida online shopping groceries grocery errand errands shop
  shops store supermarket run trip food weekly monthly big do go to the at some my of week month
  mercadona carrefour lidl aldi dia alcampo eroski consum walmart costco target soriana chedraui tesco sainsburys asda`.split(
    /\s+/,
  ),
);

/** "Lavar el coche". Of "Limpiar la casa de Marta" nobody knows whether she waits. */
const CHORE =
  /^((lavar|limpiar|fregar|ordenar|wash|clean|tidy)( (el|la|los|las|the|my))? (coche|carro|casa|cocina|bano|ropa|platos|garaje|car|house|kitchen|bathroom|clothes|dishes|garage)|planchar|ironing|poner (la |una )?lavadora|(do the )?laundry)$/;

function isErrand(title: unknown): boolean {
  const words = wordsOf(title);
  const said = words.join(' ');
  return CHORE.test(said) || (ERRAND.test(said) && words.every((word) => NO_MORE.has(word)));
}

/**
 * Whether an event can be moved or put off without asking: only an errand or a chore of one's own. Of everything else
 * nobody but its user knows who waits there, or what leaves without them.
 */
export const canWait = ({ category = 'other', title, source = '', childId }: EventLike): boolean =>
  !ESSENTIAL_CATEGORIES.includes(category) &&
  !childId &&
  source !== 'travel' &&
  (PLANNED.test(source) || isErrand(title));

const OUTDOORS =
  /\b(correr|carrera|bici|senderismo|caminata|paseo|picnic|parque|playa|piscina|futbol|padel|tenis|run|bike|cycling|hik|walk|park(?!ing)|beach|pool|soccer|football|tennis)/;

/** Whether rain may concern an event. */
export const isOutdoors = ({ title }: EventLike): boolean => OUTDOORS.test(fold(title));

type Part = { scope?: LightenScope; from?: number };

/** What of a day its user could put off, from this minute on, in its order: all but doctors, school and lessons. */
export const eventsToChoose = (
  agenda: readonly AgendaEvent[],
  day: DayKey,
  { scope = 'today', from = 0 }: Part = {},
): AgendaEvent[] => {
  const first = scope === 'afternoon' ? Math.max(AFTERNOON, from) : from;
  const startOf = ({ date }: AgendaEvent) => minutesOfDay(date) ?? 0;
  return liveEventsOn(agenda, day)
    .filter((event) => !ESSENTIAL_CATEGORIES.includes(event.category) && startOf(event) >= first)
    .sort((a, b) => startOf(a) - startOf(b));
};

/** What of it can wait without asking. */
export const eventsToLighten = (agenda: readonly AgendaEvent[], day: DayKey, part?: Part): AgendaEvent[] =>
  eventsToChoose(agenda, day, part).filter(canWait);
