import { isOfGonePet } from '#/rules/pets/gone';
import { events, ownReminders } from '#/services/reminders/time';
import { type Reminding, remindOfEach } from '#/state/reminding';

/** Nobody is told to celebrate a dog that has died. */
const OF_PETS = ['pets', 'journal', 'mood'] as const;

export const reminders: Reminding = {
  reads: ['agenda', 'reminders', 'children', 'trips', ...OF_PETS],
  sources: (app) => ({
    agenda: remindOfEach(
      app,
      'agenda',
      events(
        () => app.state.children,
        () => app.state.trips,
      ),
      { also: ['children', 'trips'], category: 'agendaEvents' },
    ),
    reminders: remindOfEach(
      app,
      'reminders',
      {
        ...ownReminders,
        wants: (reminder, now) =>
          reminder.kind === 'birthday' && isOfGonePet(reminder.title, app.state)
            ? []
            : ownReminders.wants(reminder, now),
      },
      { also: OF_PETS },
    ),
  }),
};
