import { dayKey } from '#/core/days';
import type { AgendaEvent } from '#/rules/agenda/record';
import { DAYS_OF_LOSS } from '#/rules/mood/toldNews';
import { isCareOfGonePet, isOfGonePet } from '#/rules/pets/gone';
import { isMourning } from '#/rules/today/dayNow';
import { isLost } from '#/rules/today/lost';
import type { Owner } from '#/services/reminders/owners';
import { type BirthdayTone, events, ownReminders } from '#/services/reminders/time';
import { hardAt, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';
import type { RunningApp } from '#/state/running';

const birthdayTone =
  (app: RunningApp) =>
  (name: string, when: Date): BirthdayTone => {
    // Nobody is told to celebrate a dog that has died.
    if (isOfGonePet(name, app.state)) return 'none';
    const isHard = hardAt(app)(when);
    const day = dayKey(when);
    const isGone = isLost(name, app.state, day, DAYS_OF_LOSS);
    if (isHard && isGone) return 'none';
    return isHard || isGone || isMourning(app.state, day) ? 'plain' : 'glad';
  };

const ownEvents = ({ state }: RunningApp): Owner<AgendaEvent> => {
  const owner = events(
    () => state.children,
    () => state.trips,
  );
  return {
    ...owner,
    // Nor is anybody called to walk it.
    wants: (event, now) =>
      owner
        .wants(event, now)
        .filter(({ when }) => !(when instanceof Date && isCareOfGonePet(event, state, dayKey(when)))),
  };
};

export const reminders: Reminding = {
  reads: ['reminders', 'children', 'pets', ...OF_THE_DAY],
  sources: (app) => ({
    agenda: remindOfEach(app, 'agenda', ownEvents(app), {
      also: ['children', 'trips', 'pets', 'journal', 'mood'],
      category: 'agendaEvents',
    }),
    reminders: remindOfEach(app, 'reminders', ownReminders(birthdayTone(app)), {
      also: ['pets', ...OF_THE_DAY],
    }),
  }),
};
