import { seedDisplayName } from '#/rules/habits/seeds';
import { isUnfit } from '#/rules/habits/unfit';
import { isOfGonePet } from '#/rules/pets/gone';
import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { hardAt, LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits', 'selfcare', 'pets', ...OF_THE_DAY, ...LIMITING],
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
          // Nor is anybody called to walk a dog that has died.
          wants: (habit, now) =>
            isUnfit(seedDisplayName(habit), app.state.limits) ||
            isOfGonePet(seedDisplayName(habit), app.state)
              ? []
              : owner.wants(habit, now),
        },
        { also: ['pets', ...OF_THE_DAY, ...LIMITING] },
      ),
      selfCare: selfCareReminder(() => (app.store.isLoaded('selfcare') ? app.state.selfcare : null)),
    };
  },
};
