import { exerciseReminders } from '#/services/reminders/training';
import { trainingCleared } from '#/services/therapy/store';
import { LIMITING, type Reminding, remindDaily } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['exercise', 'trips', ...LIMITING],
  sources({ store, state }) {
    const daily = remindDaily(
      { store, state },
      'exercise',
      'exerciseDaily',
      (clock, now) =>
        // Also for the weeks after the coming one, whose workouts still stand in the plan.
        state.limits.mustRest ? [] : exerciseReminders(state.exerciseToTell, clock, now, state.limits),
      LIMITING,
    );
    return {
      exercise: {
        async wishes(now) {
          // Whose doctor allows their workouts is reminded of them.
          if (state.limits.hasWeakHeart) await trainingCleared.get();
          return daily.wishes(now);
        },
      },
    };
  },
};
