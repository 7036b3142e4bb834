import { seedDisplayName } from '#/rules/habits/seeds';
import { isUnfit } from '#/rules/habits/unfit';
import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { hardAt, LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits', 'selfcare', ...OF_THE_DAY, ...LIMITING],
  sources(app) {
    const isHard = hardAt(app);
    // On a hard day nobody is called to a run. Other habits are: one may be a pill, or the dog's dinner.
    const owner = habits((habit, when) => isUnfit(seedDisplayName(habit), { isSore: true }) && isHard(when));
    return {
      habits: remindOfEach(
        app,
        'habits',
        {
          ...owner,
          wants: (habit, now) =>
            isUnfit(seedDisplayName(habit), app.state.limits) ? [] : owner.wants(habit, now),
        },
        { also: [...OF_THE_DAY, ...LIMITING] },
      ),
      selfCare: selfCareReminder(() => (app.store.isLoaded('selfcare') ? app.state.selfcare : null)),
    };
  },
};
