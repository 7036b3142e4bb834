import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import { ESSENTIAL_CATEGORIES, liveEventsOn, minutesOfDay } from './day';
import type { AgendaEvent } from './record';

/** The part of a day that is to be made lighter. */
export type LightenScope = 'today' | 'afternoon' | 'outdoor';

const AFTERNOON = 12 * 60;
const OUTDOORS =
  /\b(correr|carrera|bici|senderismo|caminata|paseo|picnic|parque|playa|piscina|futbol|padel|tenis|run|bike|cycling|hik|walk|park|beach|pool|soccer|football|tennis)/;

const OF: Record<LightenScope, (event: AgendaEvent) => boolean> = {
  today: () => true,
  afternoon: ({ date }) => (minutesOfDay(date) ?? 0) >= AFTERNOON,
  outdoor: ({ title }) => OUTDOORS.test(fold(title)),
};

/** What of a day can wait, from this minute on: nothing essential, no meeting, and nothing that is a child's. */
export const eventsToLighten = (
  agenda: readonly AgendaEvent[],
  day: DayKey,
  { scope = 'today', from = 0 }: { scope?: LightenScope; from?: number } = {},
): AgendaEvent[] =>
  liveEventsOn(agenda, day).filter(
    (event) =>
      !ESSENTIAL_CATEGORIES.includes(event.category) &&
      event.category !== 'meeting' &&
      !event.childId &&
      (minutesOfDay(event.date) ?? 0) >= from &&
      OF[scope](event),
  );
