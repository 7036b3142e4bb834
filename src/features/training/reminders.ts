import { exerciseReminders } from '#/services/reminders/training';
import { LIMITING, OF_THE_DAY, type Reminding, remindDaily } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['exercise', 'trips', ...OF_THE_DAY, ...LIMITING],
  sources: ({ store, state }) => ({
    exercise: remindDaily(
      { store, state },
      'exercise',
      'exerciseDaily',
      (clock, now) =>
        // Also for the weeks after the coming one, whose workouts still stand in the plan.
        state.limits.mustRest ? [] : exerciseReminders(state.exercise, clock, now, state.limits),
      LIMITING,
    ),
  }),
};
