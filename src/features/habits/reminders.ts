import { seedDisplayName } from '#/rules/habits/seeds';
import { isUnfit } from '#/rules/habits/unfit';
import { whoseIs } from '#/rules/profile/whose';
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
        wants: (habit, now) => {
          const name = seedDisplayName(habit);
          // "Fútbol de Leo" is her son's: he is taken there, whatever she must not do herself.
          const isHarmful = isUnfit(name, app.state.limits) && whoseIs(name, app.state) === 'mine';
          return isHarmful ? [] : habits.wants(habit, now);
        },
      },
      { also: LIMITING },
    ),
    selfCare: selfCareReminder(() => (app.store.isLoaded('selfcare') ? app.state.selfcare : null)),
  }),
};
