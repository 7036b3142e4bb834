import { seedDisplayName } from '#/rules/habits/seeds';
import { isUnfit } from '#/rules/habits/unfit';
import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { LIMITING, type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits', 'selfcare', ...LIMITING],
  sources: (app) => ({
    habits: remindOfEach(
      app,
      'habits',
      {
        ...habits,
        wants: (habit, now) =>
          isUnfit(seedDisplayName(habit), app.state.limits) ? [] : habits.wants(habit, now),
      },
      { also: LIMITING },
    ),
    selfCare: selfCareReminder(() => (app.store.isLoaded('selfcare') ? app.state.selfcare : null)),
  }),
};
