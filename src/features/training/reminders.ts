import { exerciseReminders } from '#/services/reminders/training';
import { type Reminding, remindDaily } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['exercise', 'trips'],
  sources: (app) => ({
    exercise: remindDaily(app, 'exercise', 'exerciseDaily', (clock, now) =>
      // Also for the weeks after the coming one, whose workouts still stand in the plan.
      app.state.limits.mustRest ? [] : exerciseReminders(app.state.exercise, clock, now),
    ),
  }),
};
