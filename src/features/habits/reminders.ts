import { addDays, dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { isDuty } from '#/rules/habits/duty';
import { seedDisplayName } from '#/rules/habits/seeds';
import { isUnfit, needsOtherLegs, unfitNow, waitsForBetterDay } from '#/rules/habits/unfit';
import { limitsFor } from '#/rules/habits/wantedAnyway';
import { isHabitOfGone, isOffOn } from '#/rules/today/aboutGone';
import { sleepsByDayAt } from '#/rules/today/nightShifts';
import { waitsForReturn } from '#/rules/travel/leftAtHome';
import { habits } from '#/services/reminders/habits';
import { selfCareReminder } from '#/services/reminders/selfCare';
import { dayAt, hardAt } from '#/state/dayAt';
import { LIMITING, OF_THE_DAY, type Reminding, remindOfEach } from '#/state/reminding';

export const reminders: Reminding = {
  reads: ['habits', 'selfcare', 'children', 'pets', ...OF_THE_DAY, ...LIMITING],
  sources(app) {
    const isHard = hardAt(app);
    // On a hard day a run can wait, and so can reading. A pill and the dog's dinner can't, nor water for who has a fever. After a
    // night at work it is the same while they sleep.
    const canWait = (name: string, when: Date) =>
      (isHard(when) || sleepsByDayAt(app.state, when)) &&
      waitsForBetterDay(name, app.state, app.state.limits, dayKey(when));
    const owner = habits(
      (habit, when) => {
        const name = seedDisplayName(habit);
        const limits = unfitNow({}, app.state, { dayNow: dayAt(app)(when), now: when });
        // The dog that was out in the morning has to go out again.
        const toldDone = isDuty(name, app.state) ? undefined : limits.toldDone;
        return (
          canWait(name, when) ||
          isUnfit(name, { ...limits, toldDone }) ||
          isOffOn({ ...habit, title: name }, app.state, dayKey(when)) ||
          waitsForReturn(habit, app.state, when)
        );
      },
      (name) =>
        (app.state.limits.hasEpilepsy && isUnfit(name, { hadSeizure: true }) && t('habits.notAlone')) ||
        (needsOtherLegs(name, app.state, app.state.limits) && t('habits.bySomebody')),
    );
    return {
      habits: remindOfEach(
        app,
        'habits',
        {
          ...owner,
          // Nor is anybody called to walk a dog that has died, to ring a mother who has, or to an office that has sacked them.
          wants(habit, now) {
            const [name, today] = [seedDisplayName(habit), dayKey(now)];
            return (isUnfit(name, limitsFor(name, app.state.limits, app.state, today)) &&
              !needsOtherLegs(name, app.state, app.state.limits)) ||
              isHabitOfGone(habit, app.state, today) ||
              // On a long sick leave they may not open the app for days.
              [0, 7].every((days) => isOffOn({ ...habit, title: name }, app.state, addDays(today, days)))
              ? []
              : owner.wants(habit, now);
          },
        },
        { also: ['children', 'pets', ...OF_THE_DAY, ...LIMITING] },
      ),
      selfCare: selfCareReminder(
        () => (app.store.isLoaded('selfcare', ...OF_THE_DAY) ? app.state.selfcare : null),
        (steps, when) => steps.every(({ name }) => canWait(name, when)),
      ),
    };
  },
};
