import { readClock } from '#/core/days';
import { isExercise } from '#/data/habits/kinds';
import { t } from '#/i18n/t';
import type { SavedPlan } from '#/rules/plan/record';
import { PLAN_KINDS } from '#/rules/plan/saved';
import { clockOf, type Owner } from '#/services/reminders/owners';
import { type Reminding, remindOfEach } from '#/state/reminding';

/** A daily reminder of a saved plan at its chosen time, until the plan is completed. */
const savedPlans = (mustRest: () => boolean): Owner<SavedPlan> => ({
  wants({ id, kind, title, done, remindAt }) {
    const isTooMuch = mustRest() && (kind === PLAN_KINDS.EXERCISE || isExercise(title));
    const minutes = done || isTooMuch ? null : readClock(remindAt);
    if (minutes === null) return [];
    return [
      {
        when: clockOf(minutes),
        request: {
          title: title || t('plans.title'),
          body: t('plans.reminderBody'),
          data: { kind: 'plan', planId: id, opens: 'PlanDetail' },
        },
      },
    ];
  },
  withIds: (plan) => plan,
});

export const reminders: Reminding = {
  reads: ['savedPlans'],
  sources: (app) => ({
    savedPlans: remindOfEach(
      app,
      'savedPlans',
      savedPlans(() => app.state.limits.mustRest),
    ),
  }),
};
