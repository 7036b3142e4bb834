import { events, ownReminders } from '#/services/reminders/time';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['agenda', 'reminders', 'children'],
  sources: (app) => ({
    agenda: remindOfEach(
      app,
      'agenda',
      events(() => app.state.children),
      { also: ['children'], category: 'agendaEvents' },
    ),
    reminders: remindOfEach(app, 'reminders', ownReminders),
  }),
};
