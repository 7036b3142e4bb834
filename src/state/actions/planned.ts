import type { DayKey } from '#/core/days';
import { eventDay } from '#/rules/agenda/calendar';
import { statusOf, toggleEventOn } from '#/rules/agenda/day';
import type { AgendaEvent } from '#/rules/agenda/record';
import type { Live } from '../store';

/** A plan gave something an hour: the event that stands for it is ticked with it, or loses its tick. */
export function tickPlanned(app: Live, source: string, day: DayKey, isDone: boolean): void {
  const isToChange = (event: AgendaEvent) =>
    event.source === source && eventDay(event) === day && statusOf(event) === (isDone ? 'live' : 'done');
  if (!app.agenda.some(isToChange)) return;
  app.setAgenda((events) => events.map((event) => (isToChange(event) ? toggleEventOn(event, day) : event)));
}
