import { focusBlock } from '#/services/reminders/focus';
import { classes } from '#/services/reminders/time';
import { type Reminding, remindOfEach, remindOfOne } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['focusRun', 'courses', 'agenda', 'trips'],
  sources: (app) => ({
    focusRun: remindOfOne(app, 'focusRun', focusBlock),
    courses: remindOfEach(
      app,
      'courses',
      classes(
        () => app.state.agenda,
        () => app.state.trips,
      ),
      { also: ['agenda', 'trips'], category: 'agendaEvents' },
    ),
  }),
};
