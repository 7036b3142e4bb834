import { events, ownReminders } from '#/services/reminders/time';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['agenda', 'reminders', 'children', 'trips'],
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
    reminders: remindOfEach(app, 'reminders', ownReminders),
  }),
};
