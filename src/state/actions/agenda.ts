import { type DayKey, dayKey } from '#/core/days';
import { withPatch } from '#/core/lists';
import { toggleEventOn } from '#/rules/agenda/day';
import type { Live } from '../store';

export const toggleEvent = (app: Live, id: string, day: DayKey = dayKey()): void =>
  app.setAgenda((events) => withPatch(events, id, (event) => toggleEventOn(event, day)));
