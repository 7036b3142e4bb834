import { exerciseReminders } from '#/services/reminders/training';
import { type Reminding, remindDaily } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['exercise', 'trips'],
  sources: (app) => ({
    exercise: remindDaily(app, 'exercise', 'exerciseDaily', (clock, now) =>
      exerciseReminders(app.state.exercise, clock, now),
    ),
  }),
};
