import { dayKey, readClock } from '#/core/days';
import { t } from '#/i18n/t';
import type { Unfitting } from '#/rules/habits/unfit';
import type { SavedPlan } from '#/rules/plan/record';
import { doneCount, isPlanUnfit } from '#/rules/plan/saved';
import { clockOf, type Owner, repeated } from '#/services/reminders/owners';
import { LIMITING, type Reminding, remindOfEach } from '#/state/reminding';

/** A daily reminder of a saved plan at its chosen time, until the plan is completed. A routine is completed day by day. */
const savedPlans = (limits: () => Unfitting): Owner<SavedPlan> => ({
  wants(plan, now) {
    const { id, kind, title, done, remindAt, steps } = plan;
    const minutes = done || isPlanUnfit({ kind, title }, limits()) ? null : readClock(remindAt);
    if (minutes === null) return [];
    const isDone = (next: Date) => steps.length > 0 && doneCount(plan, dayKey(next)) === steps.length;
    return repeated(clockOf(minutes), { isDone, now }).map((time) => ({
      ...time,
      request: {
        title: title || t('plans.title'),
        body: t('plans.reminderBody'),
        data: { kind: 'plan', planId: id, opens: 'PlanDetail' },
      },
    }));
  },
  withIds: (plan) => plan,
});

export const reminders: Reminding = {
  reads: ['savedPlans', ...LIMITING],
  sources: (app) => ({
    savedPlans: remindOfEach(
      app,
      'savedPlans',
      savedPlans(() => app.state.limits),
      { also: LIMITING },
    ),
  }),
};
