import { isExercise } from '#/data/habits/kinds';
import { seedDisplayName } from '#/rules/habits/seeds';
import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits', 'selfcare'],
  sources: (app) => ({
    habits: remindOfEach(app, 'habits', {
      ...habits,
      wants: (habit, now) =>
        app.state.limits.mustRest && isExercise(seedDisplayName(habit)) ? [] : habits.wants(habit, now),
    }),
    selfCare: selfCareReminder(() => (app.store.isLoaded('selfcare') ? app.state.selfcare : null)),
  }),
};
