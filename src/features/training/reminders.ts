import { unfitNow } from '#/rules/habits/unfit';
import { exerciseReminders } from '#/services/reminders/training';
import { trainingCleared } from '#/services/therapy/store';
import { dayAt } from '#/state/dayAt';
import { LIMITING, OF_THE_DAY, type Reminding, remindDaily } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['exercise', ...OF_THE_DAY, ...LIMITING],
  sources(app) {
    const { state } = app;
    // By day in Ramadan a run waits, and so it does before a race.
    const limitsAt = (when: Date) => unfitNow(state.limits, state, { dayNow: dayAt(app)(when), now: when });
    const daily = remindDaily(
      app,
      'exercise',
      'exerciseDaily',
      (clock, now) =>
        // Also for the weeks after the coming one, whose workouts still stand in the plan.
        state.limits.mustRest ? [] : exerciseReminders(state.exerciseToTell, clock, now, limitsAt),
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
